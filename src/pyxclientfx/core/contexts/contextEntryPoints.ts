import type { HostObject } from '../hostFunctions';
import { getClass } from '../platform/PlatformInterface';
import { s_getPortableUiViewProxyFunction } from '../platform/viewHandles';
import { findView, shared } from '../shared';
import { viewFactory } from '../viewTypes';
import { destroyContext, destroyPlatformInterface, destroyPlatformInterfaceObjects } from './teardown';
import type { UiContext } from './UiContext';

const getTmpObject = getClass('com.vantrel.android.pyx.JavaScriptUi').GetStaticFunction(
  'getTmpObject',
  '',
  'java.lang.Object',
);

/** The codes of the messages that the host sends to the application as a whole. */
const ContextMessage = {
  Start: -3,
  Pause: -4,
  Resume: -5,
  Stop: -6,
  Destroy: -7,
  BackButton: -8,
  ScreenSizeChange: -15,
} as const;

/** The message id of a back button press that may only close something. */
const CLOSES_ONLY = 1;

/** Dispatches a message to the UI context and returns the result for the host. */
function dispatchToContext(context: UiContext, messageType: number, id: number, content: number): number | undefined {
  switch (messageType) {
    case ContextMessage.Start:
      context._OnStart();
      return context.OnStart();
    case ContextMessage.Pause:
      context._OnPause();
      return context.OnPause();
    case ContextMessage.Resume:
      context._OnResume();
      return context.OnResume();
    case ContextMessage.Stop:
      context._OnStop();
      return context.OnStop();
    case ContextMessage.Destroy:
      return shutDown();
    case ContextMessage.BackButton:
      return context._OnBackButtonPressedAndroid(id === CLOSES_ONLY) ?? context.OnBackButtonPressedAndroid();
    case ContextMessage.ScreenSizeChange:
      return reportScreenSizeChange(context, id, content);
    default:
      return undefined;
  }
}

function shutDown(): number {
  destroyContext();
  destroyPlatformInterface();
  destroyPlatformInterfaceObjects();
  return 0;
}

function reportScreenSizeChange(context: UiContext, widthChange: number, heightChange: number): number {
  const result = context._OnAvailableScreenSizeChangeAndroid(widthChange, heightChange);
  if (result !== undefined) return result;
  context.OnAvailableScreenSizeChangeAndroid(widthChange, heightChange);
  return 0;
}

/** The global functions through which the host notifies views and the application. They do nothing after shutdown. */
export const contextEntryPoints = {
  /** A view that asked for layout reports has a new frame. */
  __setPyxClientFxJsViewLayout(viewId: number, left: number, top: number, width: number, height: number): void {
    findView(viewId)?._OnLayoutChanged(left, top, width, height);
  },

  /** Wraps a container of the host, which `getTmpObject` returns, in a view and returns the view's id. */
  __registerPyxClientFxJsContainerViewJsFunction(identifier: string | number): number {
    if (!shared.s_views) return 0;
    const target: HostObject | null = getTmpObject.Call();
    const container = viewFactory.createContextContainerView();
    container.m_platformTarget = target;
    container.m_viewProxy = target && s_getPortableUiViewProxyFunction.Call(target);
    container.m_platformIdentifier = identifier;
    shared.s_containerViews.set(identifier, container);
    return container.GetId();
  },

  /** Delivers a message to the view or dialog with this id, or to the application if the id is negative. */
  __onMessageForPyxClientFxJsUiContext(
    messageType: number,
    messageId: number,
    messageContent: number,
    messageGroup: number,
    viewId: number,
  ): unknown {
    if (viewId > -1) {
      const receiver = shared.s_views?.get(viewId);
      return receiver?._OnPlatformTargetMessage
        ? receiver._OnPlatformTargetMessage(messageType, messageId, messageContent, messageGroup)
        : 0;
    }
    if (!shared.s_context) return 0;
    return dispatchToContext(shared.s_context, messageType, messageId, messageContent);
  },

  /** The host has removed a view. */
  __removePyxClientFxJsView(viewId: number): void {
    const view = findView(viewId);
    view?._RemoveFromParent();
    view?._OnDestroy();
  },

  /** Sets the screen size that is available to the application. */
  __setPyxClientFxJsPlatformContextDimensions(width: number, height: number): void {
    shared.s_availableScreenWidth = width;
    shared.s_availableScreenHeight = height;
  },
};
