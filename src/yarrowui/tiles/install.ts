import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { YarrowUi } from '../YarrowUi';
import { ThumbnailTile } from './ThumbnailTile';

export function installTiles(): void {
  publish(YarrowUi, { ThumbnailTile });
}
