import { getClass } from './PlatformInterface';

const PYX = 'com.vantrel.android.pyx';

/** What every native view offers. */
export const s_IPortableUiViewClass = getClass(`${PYX}.IPortableUiView`);

/** A native view's proxy. */
export const s_getPortableUiViewProxyFunction = s_IPortableUiViewClass.GetFunction(
  'getPortableUiViewProxy',
  '',
  `${PYX}.PortableUiViewProxy`,
);

/** The base of all proxies. */
export const s_viewProxyClass = getClass(`${PYX}.PortableUiViewProxy`);

/** Tells the host the id to which the native view that it makes next belongs. */
export const s_setViewProxyTmpValuesFunction = s_viewProxyClass.GetStaticFunction(
  'setTmpValues',
  `${PYX}.JavaScriptUiContext, int`,
  'void',
);

/** Redraws a native spinner after its items changed. */
export const s_requestSpinnerViewUpdate = getClass(`${PYX}.JavaScriptUi`).GetStaticFunction(
  'requestSpinnerViewUpdate',
  'android.widget.AbsSpinner',
  'void',
);
