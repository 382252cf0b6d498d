/*
 * Adds a colour of choice to the picture loading of `FileRegion`; the scripts' colour number
 * passes through `toArgb` on its way to the native view.
 */
import { PortableUiIconView } from '../../views/media/PortableUiIconView';
import { toArgb } from '../colors';
import type { RegionHost } from '../RegionHost';
import { FileRegion } from './FileRegion';

export class IconRegion extends FileRegion<PortableUiIconView> {
  constructor(owner: RegionHost) {
    super(owner, PortableUiIconView);
  }

  SetIconColor(color: number): void {
    this.native.View_SetIconColor(toArgb(color));
  }
}
