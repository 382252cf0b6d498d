import type { ItemsQuery } from '../../app/display/messages';
import type { AppSettings } from '../../app/settings/messages';
import { Spinner } from '../../app/shell/Spinner';
import { sendRequest, sendToUiThread } from '../../pyxclientfx/core/bridge/send';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import { Promise } from '../../pyxclientfx/core/Promise';
import { Dialog } from '../../pyxclientfx/popups/native/Dialog';
import * as buttonUtilities from './buttonUtilities';
import { l10n } from './l10n';
import type { Binding, StatementReply } from './messages';

/** The row limit that stands for every row. */
export const ALL_ROWS = 1_000_000;

let busyCount = 0;
let cachedSettings: AppSettings | null = null;

/** Forgets the busy period and the cached settings of an earlier run. */
export function resetUtilities(): void {
  busyCount = 0;
  cachedSettings = null;
}

function alert(message: string): Promise<void> {
  Dialog.Alert(message, null, l10n.TEXT_ClashDetection);
  return Promise.Resolve();
}

/** The queries, buttons and small services that all clash screens use. A failed query rejects with the host's error data. */
export const Utilities = {
  ...buttonUtilities,
  RequestApplicationQuery: sendRequest,

  /** Runs a statement on the clash results store. */
  ExecuteQxSql(
    qxSql: string,
    bindings: Binding[] | null | undefined,
    stepCount: number,
    closeTransaction?: boolean,
  ): Promise<StatementReply | null> {
    return sendRequest('ClashDetection.Message.ExecuteQxSql', { qxSql, bindings, stepCount, closeTransaction });
  },

  /** Resolves with the open model's file name up to its first dot. */
  GetCurrentModelName(): Promise<string> {
    const request = sendRequest('Tessivane.Query.GetCurrentModelFileName', {});
    return request.Then((reply) => reply?.filename?.split('.')[0] ?? '');
  },

  GetLevels(options: ItemsQuery) {
    return sendRequest('CnM.Message.GetViewedCategories', options);
  },

  GetModels(options: ItemsQuery) {
    return sendRequest('CnM.Message.GetViewedModels', options);
  },

  /** Wraps the value, and likewise the reason of a failure, in a record. */
  GetAbstractUiStateValue<Value>(key: string, defaultValue?: Value): Promise<{ value: Value }> {
    return PyxClientFx.AbstractUiState.GetValue(key, defaultValue).Then(
      (value) => ({ value }),
      (value) => Promise.Reject({ value }),
    );
  },

  /** Asks the host once per run, unless `refresh` is set. Rejects without a value. */
  GetAppSettings(refresh = false): Promise<AppSettings> {
    if (cachedSettings && !refresh) return Promise.Resolve(cachedSettings);
    return sendRequest('AppSettings.Message.LoadAppSettings', {}).Then(
      (settings) => {
        cachedSettings = settings;
        return settings ?? {};
      },
      () => Promise.Reject(),
    );
  },

  /** Shows a spinner until every call has been matched by `HideBusyCursor`. */
  ShowBusyCursor(): void {
    // A new spinner replaces the screen's earlier one, so they never pile up.
    if (busyCount++ === 0) new Spinner();
    sendToUiThread('Tessivane.Message.ActivityStart', {});
  },

  HideBusyCursor(): void {
    if (busyCount > 0 && --busyCount === 0) sendToUiThread('Tessivane.Message.ActivityEnd', {});
  },

  ShowSuccess: alert,
  ShowError: alert,
};
