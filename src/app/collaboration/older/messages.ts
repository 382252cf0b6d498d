import type { NoData } from '../../../pyxclientfx/core/bridge/messageTypes';

// The messages that only the older screens use. They share all others with the current ones.
declare module '../../../pyxclientfx/core/bridge/messageTypes' {
  interface Requests {
    'Tessivane.Message.Collabration.RequestForLoggedInUser': { request: NoData; reply: unknown };
    'Tessivane.Message.Collabration.SearchUsers': { request: string; reply: unknown };
    'Tessivane.Message.Collabration.AddUserToFavorite': { request: string; reply: unknown };
  }

  interface Events {
    /** The name of the signed-in user. */
    'Tessivane.Message.Collabration.LoggedIn': string;
    'Tessivane.Message.FileRequestRejected': '';
  }
}
