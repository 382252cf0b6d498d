import { VaAssert } from '../core/log';
import type { View } from '../views/View';

/** A colour gradient for the background of any number of views. */
export class Gradient {
  _ApplyBackground(_view: View): void {
    VaAssert(false, 'Gradient._ApplyBackground is abstract. Use a subclass of Gradient.');
  }
}
