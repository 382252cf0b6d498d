import type { Host } from '../createHost';
import type { NativeView } from './NativeView';
import { PortableUiView } from './PortableUiView';
import { PortableUiViewGroup } from './PortableUiViewGroup';

/** The native view classes by the name that the scripts give, without its package. */
export const nativeViews: Record<string, new (host: Host, id: number) => NativeView> = {
  PortableUiView,
  PortableUiViewGroup,
};
