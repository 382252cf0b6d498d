import type { NativeViewOf } from '../../src/pyxclientfx/core/platform/PlatformViewProxy';
import type { IconViewMethods } from '../../src/pyxclientfx/images/IconView';
import { PortableUiFile } from './PortableUiFile';

/** An icon in one colour. */
export class PortableUiIconView extends PortableUiFile implements NativeViewOf<IconViewMethods> {
  /** Unsigned 0xAARRGGBB; null until the scripts say so: the icon's own colours. */
  tint: number | null = null;

  View_SetIconColor(color: number): void {
    this.tint = color >>> 0;
    this.looksChanged();
  }

  /** An icon as older scripts name it: by a file's path or by a packaged name. */
  View_SetIconCompat(path: string): void {
    this.load(path.startsWith('/') ? 'absolute' : 'resource', path);
  }
}
