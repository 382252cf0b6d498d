import { type AlertArguments, AlertBase } from './AlertBase';
import { dialogLook } from './dialogLooks';

/** The alert that matches `Dialog`. */
export class Alert extends AlertBase {
  constructor(...args: AlertArguments) {
    super(dialogLook, ...args);
  }
}
