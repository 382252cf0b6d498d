import type { NativeViewOf } from '../../../src/pyxclientfx/core/platform/PlatformViewProxy';
import type { IconViewMethods } from '../../../src/pyxclientfx/images/IconView';
import { PortableUiFile } from './PortableUiFile';

/** An icon in one colour. */
export class PortableUiIconView extends PortableUiFile implements NativeViewOf<IconViewMethods> {
  /** Unsigned 0xAARRGGBB. Null until the scripts set it, which leaves the icon in its own colours. */
  tint: number | null = null;

  View_SetIconColor(color: number): void {
    this.tint = color >>> 0;
    this.looksChanged();
  }

  /** Sets the icon as older scripts do, by file path or by packaged name. */
  View_SetIconCompat(path: string): void {
    this.load(path.startsWith('/') ? 'absolute' : 'resource', path);
  }
}
