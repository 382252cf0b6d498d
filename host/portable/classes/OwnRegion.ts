import { callByName } from '../../bridge/scripts';
import type { NativeView } from '../../views/NativeView';
import { NativeRegion } from '../regions/NativeRegion';

/** The region of a view class of the host's own. The object model has no slots for it, so it calls its view by name. */
export class OwnRegion<Native extends NativeView = NativeView> extends NativeRegion<Native> {
  override report(method: string, args: readonly (string | number)[]): unknown {
    return callByName(this.native.id, method, 'Integer', args);
  }
}
