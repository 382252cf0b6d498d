import type { Host } from '../createHost';
import { NativeView } from './NativeView';

/** Stands for a script view that groups others without showing anything itself: it only has a frame. */
export class VirtualView extends NativeView {
  constructor(host: Host, id: number) {
    super(host, id);
    this.layOutWithin(host.defaultScreen?.container ?? null);
  }
}
