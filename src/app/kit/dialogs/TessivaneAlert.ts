/*
 * Hands `tessivaneDialogLook` and its own arguments to `AlertBase`, which builds the whole alert.
 */
import { type AlertArguments, AlertBase } from './AlertBase';
import { tessivaneDialogLook } from './dialogLooks';

/** The alert that matches `TessivaneDialog`. */
export class TessivaneAlert extends AlertBase {
  constructor(...args: AlertArguments) {
    super(tessivaneDialogLook, ...args);
  }
}
