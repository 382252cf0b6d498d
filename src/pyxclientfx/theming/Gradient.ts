import { VaAssert } from '../core/log';
import type { IView } from '../core/viewTypes';

/** A colour gradient for the background of any number of views. */
export class Gradient {
  _ApplyBackground(_view: IView): void {
    VaAssert(false, 'Gradient._ApplyBackground is abstract. Use a subclass of Gradient.');
  }
}
