import type { MsgDetails } from '../facade/MsgDetails';
import type { NoData } from './messageTypes';

interface LocalStateKey {
  namespace: string;
  key: string;
}

/** Names a tool by its namespace (`ns`) and name (`id`); other members are options of the tool. */
export interface StartToolOptions {
  ns?: string;
  id?: string;
  [option: string]: unknown;
}

/** The result of an asynchronous plug-in action, with the id of the callbacks that wait for it. */
export interface PluginCompletion {
  callbackId?: string | number;
  [member: string]: unknown;
}

export interface LocalizedStringsOptions {
  /** The string table. */
  nameSpace: string;
  /** The keys of the wanted texts. */
  names: string[];
  debug?: boolean;
  fromFramework?: boolean;
}

export interface UiStateRequest {
  requestId: 'GetValue' | 'GetValueInt64' | 'SetValue' | 'SetValueInt64' | 'ToggleValue';
  arg: { key: string; value?: unknown; defaultValue?: unknown };
}

export interface GeoPosition {
  latitude: number;
  longitude: number;
}

declare module './messageTypes' {
  interface Requests {
    'PyxClientFx.Message.GetAppInfo': { request: { pathFormat: 'uri' }; reply: unknown };
    'PyxClientFx.Message.OpenProject': { request: object; reply: unknown };
    'PyxClientFx.Message.StartTool': { request: StartToolOptions; reply: unknown };
    'PyxClientFx.Message.SendUISyncMessage': { request: { uiSyncMessage: string }; reply: unknown };

    /** Refused when nothing is stored under the key. */
    'PyxClientFx.Message.LocalState.GetValue': { request: LocalStateKey; reply: unknown };
    'PyxClientFx.Message.LocalState.GetValueAsFilePathArray': {
      request: LocalStateKey & { pathProp: string };
      reply: unknown;
    };
    'PyxClientFx.Message.LocalState.SaveValue': { request: LocalStateKey & { value: unknown }; reply: unknown };

    'PyxClientFx.Message.ProjectConnection.OpenMarkup': { request: unknown; reply: unknown };
    'PyxClientFx.Message.ProjectConnection.IsOpen': { request: NoData; reply: unknown };
    'PyxClientFx.Message.MarkupConnection.CloseMarkup': { request: null; reply: unknown };
    'PyxClientFx.Message.MarkupConnection.CreateRedline': { request: unknown; reply: unknown };
    'PyxClientFx.Message.MarkupConnection.OpenRedline': { request: unknown; reply: unknown };
    'PyxClientFx.Message.MarkupConnection.CloseRedline': { request: unknown; reply: unknown };

    'ClientNotificationsManager.Messages.OutputMessage': { request: MsgDetails; reply: unknown };
  }

  interface PluginActions {
    /** Keys that the table lacks are left out of the reply. */
    getLocalizedStringsRequest: {
      request: LocalizedStringsOptions | undefined;
      reply: Record<string, string | undefined>;
    };
    handleAbstractUiStateRequest: { request: UiStateRequest; reply: { value: unknown } };
    beginTracking: { request: object; reply: undefined };
    endTracking: { request: NoData; reply: undefined };
    getLastPoint: { request: NoData; reply: GeoPosition };
    getServicesEnabled: { request: NoData; reply: unknown };
  }

  interface Events {
    'PyxClientFx.Plugin.ResponseSuccess': PluginCompletion;
    'PyxClientFx.Plugin.ResponseError': PluginCompletion;
    'ClientNotificationsManager.Messages.SetTextStatusField': { fieldId: string; prompt: string };
  }
}
