import { getClass } from './PlatformInterface';

const PYX = 'com.vantrel.android.pyx';

/** Tells the host the id to which the native view that it makes next belongs. */
export const s_setViewProxyTmpValuesFunction = getClass(`${PYX}.PortableUiViewProxy`).GetStaticFunction(
  'setTmpValues',
  `${PYX}.JavaScriptUiContext, int`,
  'void',
);

/** A native view's proxy. */
export const s_getPortableUiViewProxyFunction = getClass(`${PYX}.IPortableUiView`).GetFunction(
  'getPortableUiViewProxy',
  '',
  `${PYX}.PortableUiViewProxy`,
);
