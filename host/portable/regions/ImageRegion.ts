import { PortableUiImageView } from '../../views/media/PortableUiImageView';
import type { RegionHost } from '../RegionHost';
import { FileRegion } from './FileRegion';

/** By the scripts' numbers. */
const STRETCH_MODES = ['View_StretchImage', 'View_FillImage', 'View_FitImage'] as const;

/** A picture in its own colours. */
export class ImageRegion extends FileRegion<PortableUiImageView> {
  constructor(owner: RegionHost) {
    super(owner, PortableUiImageView);
  }

  /** An addition of this host. */
  SetImageStretchMode(mode: number): void {
    this.native[STRETCH_MODES[mode]]();
  }
}
