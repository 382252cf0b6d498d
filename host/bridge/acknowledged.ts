import type { RequestType } from '../../src/pyxclientfx/core/bridge/messageTypes';

/** Requests that need no work in this host. It replies with success. */
export const acknowledged: RequestType[] = [
  'PyxClientFx.Message.SendUISyncMessage',
  'Yarrow.Message.DeleteProjectSucceeded',
  'Yarrow.Message.OnChangeWalkMode',
  'Yarrow.Message.OnProjectSelected',
  'Yarrow.Message.PromptForStringCancel',
  'Yarrow.Message.PromptForStringDone',
  'Yarrow.Message.SelectElementsStart',
  'Yarrow.Message.TrackFeature',
];
