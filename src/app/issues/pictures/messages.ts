import type { NoData } from '../../../pyxclientfx/core/bridge/messageTypes';

/** A photo that the user has taken or chosen, and that waits to be marked up. */
export interface PickedImage {
  type?: 'Camera' | 'Gallery';
}

declare module '../../../pyxclientfx/core/bridge/messageTypes' {
  interface Requests {
    /** Opens the redline frontstage on the picked image, or without one on a screenshot of the model. */
    'Tessivane.Method.CreateRedline': { request: PickedImage; reply: unknown };
    'Tessivane.Method.SaveRedline': { request: NoData; reply: unknown };
    'Tessivane.Method.CloseRedline': { request: NoData; reply: unknown };
    'Tessivane.Method.RemoveTemporaryRedlineImages': {
      request: { redlineImagePaths: readonly { FileName: string }[] };
      reply: unknown;
    };
  }

  interface Events {
    /** The path of the marked-up image. */
    'Tessivane.Method.SaveRedline': string;
    'Tessivane.Ui.Message.SelectImageForRedline.Completed': PickedImage;
    'Tessivane.Ui.Message.SelectImageForRedline.Cancelled': undefined;
    'Tessivane.Message.SelectImageFromUWPDevice': undefined;
  }
}
