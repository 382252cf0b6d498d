import { getClass } from './PlatformInterface';

const PYX = 'com.vantrel.android.pyx';

/** The interface that every native view implements. */
export const s_IPortableUiViewClass = getClass(`${PYX}.IPortableUiView`);

/** A native view's proxy. */
export const s_getPortableUiViewProxyFunction = s_IPortableUiViewClass.GetFunction(
  'getPortableUiViewProxy',
  '',
  `${PYX}.PortableUiViewProxy`,
);

/** The base of all proxies. */
export const s_viewProxyClass = getClass(`${PYX}.PortableUiViewProxy`);

/** Sets the id of the view for which the host creates the next native view. */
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
