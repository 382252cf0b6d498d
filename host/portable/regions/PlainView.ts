import type { Size } from '../../views/Face';
import { PortableUiViewGroup } from '../../views/PortableUiViewGroup';

/** A view without content of its own. Asked to measure itself, it keeps the size that was set, as on iOS. */
export class PlainView extends PortableUiViewGroup {
  override measureContent(): Size {
    return { width: this.horizontal.size ?? 0, height: this.vertical.size ?? 0 };
  }
}
