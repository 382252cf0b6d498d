/*
 * Gathers classes, functions and host handles from across the core and copies them by name onto
 * three objects: the host's global scope, `shared` and `ui`. The last two are linked into
 * `vantrel`, so an outside script reaches the same objects that the modules import, not snapshots
 * of them. Each step goes through `publish`, which assigns in argument order and overwrites a name
 * that is already there. It copies the values held at the time of the call, so an export that its
 * module reassigned later would keep its old value here.
 */
import {
  Message,
  PYXCLIENTFX_MESSAGE_DATA,
  PYXCLIENTFX_MESSAGE_ID,
  PYXCLIENTFX_MESSAGE_RESPONSE_STATUS,
  PYXCLIENTFX_RESPONSE_MESSAGE_PREFIX,
  PYXCLIENTFX_RESPONSE_MESSAGE_TYPE,
} from '../bridge/Message';
import { MessageManager } from '../bridge/MessageManager';
import { s_pyxClientFxPluginResponseHandler } from '../bridge/pluginBridge';
import { getPackedColorInt, packColor, rgbaToArgb, toArgb, toSigned } from '../colors';
import { s_isGyroAvailableFunction } from '../contexts/HostServices';
import { PlatformViewContextProxy } from '../contexts/PlatformViewContextProxy';
import { destroyContext, destroyPlatformInterface, destroyPlatformInterfaceObjects } from '../contexts/teardown';
import { s_setUiContextDefaultViewContextFunction, UiContext } from '../contexts/UiContext';
import { ViewContext } from '../contexts/ViewContext';
import {
  s_getPortableUiViewContextProxyFunction,
  s_getViewContextProxyViewFunction,
  s_IPortableUiViewContextClass,
  s_setViewContextProxyTmpValuesFunction,
  s_viewContextProxyClass,
} from '../contexts/viewContextHandles';
import { Exception } from '../Exception';
import * as enums from '../enums';
import { AbstractUiStateManager } from '../facade/AbstractUiStateManager';
import { LocalState } from '../facade/LocalState';
import { MarkupConnection } from '../facade/MarkupConnection';
import { MsgDetails } from '../facade/MsgDetails';
import { _PyxClientFx, PyxClientFx } from '../facade/PyxClientFx';
import { PyxProjectConnection } from '../facade/PyxProjectConnection';
import { host } from '../hostFunctions';
import { _GetKeyboard, _Keyboard } from '../input/Keyboard';
import { KeyEvent } from '../input/KeyEvent';
import { _LOG } from '../log';
import { PickListDataType } from '../PickListDataType';
import { Promise } from '../Promise';
import {
  convertDirectoryPathToAndroidResourceName,
  createAndroidStyleFilePath,
  createIosStyleFilePath,
  createWindowsStyleFilePath,
  isFilePathAbsolute,
} from '../paths';
import { nameAndroidClasses } from '../platform/AndroidInterface';
import { JavaClassFunctionWrapper } from '../platform/JavaClassFunctionWrapper';
import { JavaClassWrapper } from '../platform/JavaClassWrapper';
import { convertJavaTypeToJniIdentifier } from '../platform/jniTypes';
import { createNetStringObject, getNetTypeIdentifier, resolveAssemblyName } from '../platform/netTypes';
import { PlatformInterface, platformInterface } from '../platform/PlatformInterface';
import { PlatformViewProxy } from '../platform/PlatformViewProxy';
import {
  s_getPortableUiViewProxyFunction,
  s_IPortableUiViewClass,
  s_requestSpinnerViewUpdate,
  s_setViewProxyTmpValuesFunction,
  s_viewProxyClass,
} from '../platform/viewHandles';
import { createSharedResourceId, shared, uid } from '../shared';
import {
  createMessageHandler,
  s_UiObject_BroadcastMessage,
  s_UiObject_OnMessageReceived,
  s_UiObject_RegisterMessageListener,
  s_UiObject_UnregisterMessageListener,
  UiObject,
} from '../UiObject';
import { Utils } from '../Utils';
import { VaSharedResource } from '../VaSharedResource';
import { exportObjectToGlobal } from './exportObjectToGlobal';
import * as globals from './globals';
import { publish, ui, vantrel } from './namespaces';

/** Makes the core reachable for scripts outside the bundle: as globals, on `vantrel.pyxclientfx` and on its `ui`. */
export function publishCoreNames(): void {
  // Links the state object itself rather than a copy. What is assigned to `shared` below, or by
  // any module later, therefore appears on `vantrel.pyxclientfx` too, and a script that writes a
  // field there changes the state that the core reads.
  publish(vantrel, { pyxclientfx: shared });
  // Unlike `using`, this replaces a global of the same name even if it holds an object, so an
  // earlier `vantrel` would be lost rather than merged. The framework's `Promise` is left out here
  // and goes on `shared` only, which keeps the engine's own `Promise` global.
  publish(host.__global__, globals, { vantrel, PyxClientFx, UiContext });
  // The names join the state fields on one object, so a new name must not equal a field such as
  // `s_views`, which it would overwrite. The getter `s_displayDensity` survives because it belongs
  // to the target, which is only written to. `Promise` in this list is the imported class, not the
  // built-in one.
  publish(
    shared,
    { ui, PlatformViewProxy },
    {
      _LOG,
      _PyxClientFx,
      AbstractUiStateManager,
      convertDirectoryPathToAndroidResourceName,
      convertJavaTypeToJniIdentifier,
      createAndroidStyleFilePath,
      createIosStyleFilePath,
      createMessageHandler,
      createNetStringObject,
      createSharedResourceId,
      createWindowsStyleFilePath,
      destroyContext,
      destroyPlatformInterface,
      destroyPlatformInterfaceObjects,
      exportObjectToGlobal,
      getNetTypeIdentifier,
      getPackedColorInt,
      isFilePathAbsolute,
      LocalState,
      MarkupConnection,
      Message,
      MessageManager,
      packColor,
      PlatformViewContextProxy,
      Promise,
      PyxClientFx,
      PYXCLIENTFX_MESSAGE_DATA,
      PYXCLIENTFX_MESSAGE_ID,
      PYXCLIENTFX_MESSAGE_RESPONSE_STATUS,
      PYXCLIENTFX_RESPONSE_MESSAGE_PREFIX,
      PYXCLIENTFX_RESPONSE_MESSAGE_TYPE,
      PyxProjectConnection,
      resolveAssemblyName,
      rgbaToArgb,
      s_getPortableUiViewContextProxyFunction,
      s_getPortableUiViewProxyFunction,
      s_getViewContextProxyViewFunction,
      s_IPortableUiViewClass,
      s_IPortableUiViewContextClass,
      s_isGyroAvailableFunction,
      s_pyxClientFxPluginResponseHandler,
      s_requestSpinnerViewUpdate,
      s_setUiContextDefaultViewContextFunction,
      s_setViewContextProxyTmpValuesFunction,
      s_setViewProxyTmpValuesFunction,
      s_UiObject_BroadcastMessage,
      s_UiObject_OnMessageReceived,
      s_UiObject_RegisterMessageListener,
      s_UiObject_UnregisterMessageListener,
      s_viewContextProxyClass,
      s_viewProxyClass,
      toArgb,
      toSigned,
      uid,
      UiObject,
      VaSharedResource,
    },
  );
  // `ui` stays open for additions after this call. For example, `createNetStringObject` looks its
  // method up on `ui` each time it runs, so it finds one that a script adds later.
  publish(ui, {
    Exception,
    JavaClassFunctionWrapper,
    JavaClassWrapper,
    KeyEvent,
    MsgDetails,
    PickListDataType,
    PlatformInterface,
    UiContext,
    Utils,
    ViewContext,
  });
  // Later sources win: `enums` and `input` replace entries of those names from
  // `nameAndroidClasses`, whose entries in turn replace equal names published above. The spread
  // turns the module object, which can't be extended or assigned to, into a plain one. That
  // matters for `using(ui)`: without a global `enums`, this very object becomes the global, and a
  // later namespace with its own `enums` is merged into it.
  publish(ui, nameAndroidClasses(platformInterface), { enums: { ...enums }, input: { _GetKeyboard, _Keyboard } });
}
