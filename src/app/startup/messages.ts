import type { NoData } from '../../pyxclientfx/core/bridge/messageTypes';
import type { EmbeddedDocument } from '../opening/messages';

/** A file of the desktop script list. The object form is loaded only when `wpf` is true. */
export type ScriptEntry = string | { wpf?: boolean; path?: string } | null;

export interface ScriptGroup {
  /** Joined to each file name as it is, so it ends with a separator. */
  path?: string;
  files?: ScriptEntry[];
}

declare module '../../pyxclientfx/core/bridge/messageTypes' {
  interface Requests {
    'Tessivane.Query.GetJsonFromFile': { request: { FileName: string }; reply: { data?: unknown } | null };
    'Tessivane.Message.Collabration.Login': { request: ''; reply: unknown };
    'PyxComparer.Message.AddToolToFrontStage': { request: NoData; reply: unknown };
  }

  interface Events {
    'Tessivane.FrontStage.Message.PreviewEmbeddedFile': EmbeddedDocument;
    'Yarrow.Message.Scheduling': NoData | null;
  }
}
