import { NativeView } from './NativeView';
import type { ViewHost } from './ViewHost';

/** The counterpart of a script view that groups others without showing anything itself. It only has a frame. */
export class VirtualView extends NativeView {
  constructor(host: ViewHost, id: number) {
    super(host, id);
    this.layOutWithin(host.defaultScreen?.container ?? null);
  }
}
