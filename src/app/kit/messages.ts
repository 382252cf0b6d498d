import type { NoData } from '../../pyxclientfx/core/bridge/messageTypes';

export const YARROW_MESSAGE_PromptForString = 'Yarrow.Message.PromptForString';
export const YARROW_MESSAGE_PromptForStringDone = 'Yarrow.Message.PromptForStringDone';
export const YARROW_MESSAGE_PromptForStringCancel = 'Yarrow.Message.PromptForStringCancel';

export interface PromptRequest {
  /** True shows the prompt and false destroys it. Anything else only hides it. */
  open?: boolean;
  /** The key of the abstract UI state that mirrors the text. */
  key?: string;
  placeholder?: string;
  value?: string;
}

declare module '../../pyxclientfx/core/bridge/messageTypes' {
  interface Requests {
    'Yarrow.Message.PromptForStringDone': { request: { string: string; key: string }; reply: unknown };
    'Yarrow.Message.PromptForStringCancel': { request: { key: string }; reply: unknown };
  }

  interface Events {
    'Yarrow.Message.PromptForString': PromptRequest | null;
    'Tessivane.FrontStage.Message.StartWalkTool': NoData | null;
    'Tessivane.FrontStage.Message.CopyText': { text: string };
  }
}
