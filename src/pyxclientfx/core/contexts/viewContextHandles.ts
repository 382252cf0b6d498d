import { getClass } from '../platform/PlatformInterface';

const PYX = 'com.vantrel.android.pyx';

export const s_IPortableUiViewContextClass = getClass(`${PYX}.IPortableUiViewContext`);

/** A fragment's proxy. */
export const s_getPortableUiViewContextProxyFunction = s_IPortableUiViewContextClass.GetFunction(
  'getPortableUiViewContextProxy',
  '',
  `${PYX}.PortableUiViewContextProxy`,
);

export const s_viewContextProxyClass = getClass(`${PYX}.PortableUiViewContextProxy`);

/** Sets the id of the view context for which the host creates the next fragment. */
export const s_setViewContextProxyTmpValuesFunction = s_viewContextProxyClass.GetStaticFunction(
  'setTmpValues',
  `${PYX}.JavaScriptUiContext, int`,
  'void',
);

/** A fragment's native container. */
export const s_getViewContextProxyViewFunction = s_viewContextProxyClass.GetFunction(
  'getView',
  '',
  `${PYX}.PortableUiContextContainerView`,
);
