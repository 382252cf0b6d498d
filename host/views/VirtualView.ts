import { NativeView } from './NativeView';
import type { ViewHost } from './ViewHost';

/** Stands for a script view that groups others without showing anything itself: it only has a frame. */
export class VirtualView extends NativeView {
  constructor(host: ViewHost, id: number) {
    super(host, id);
    this.layOutWithin(host.defaultScreen?.container ?? null);
  }
}
