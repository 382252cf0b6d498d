import type { Message } from '../../pyxclientfx/core/bridge/Message';
import type { EventType } from '../../pyxclientfx/core/bridge/messageTypes';

/** Another user, as the host's collaboration service describes them. */
export interface CollaborationUser {
  /** The chat address, which identifies the user. */
  jid: string;
  name: string;
  /** Usually one of the `Presence` values. */
  status: string;
  isFavorited: boolean;
  /** Identifies the user's chat client. */
  resource: string;
}

/** `sessionId` and `device` mean nothing to the scripts, which return them unchanged in their answer. */
export interface IncomingSessionRequest {
  userinfo: CollaborationUser;
  sessionId: unknown;
  device: unknown;
}

interface SessionRequest {
  jid: string;
  sessionReqStatus: true;
}

export interface SessionAnswer {
  jid: string;
  sessionReqStatus: boolean;
  sessionId?: unknown;
  device?: unknown;
}

/** A text that holds JSON, and has to be parsed a second time. */
type JsonText = string;

/** The service answers with separate messages, so nobody reads the reply. */
type Command<Data> = { request: Data; reply: unknown };

// The spelling "Collabration" is part of the protocol. Only two messages are spelt "Collaboration".
declare module '../../pyxclientfx/core/bridge/messageTypes' {
  interface Requests {
    'Tessivane.Message.Collaboration.RequestUsers': Command<{ group: string }>;
    'Tessivane.Message.Collabration.SearchUsersInProject': Command<{ searchValue: string }>;
    'Tessivane.Message.Collabration.SyncUsers': Command<''>;
    'Tessivane.Message.Collabration.AddUserToFavorites': Command<string>;
    /** The older screens name the group in `gName`. */
    'Tessivane.Message.Collabration.RemoveUserFromGroup': Command<{ jid: string; group?: string; gName?: string }>;
    'Tessivane.Message.Collabration.AddUserToRecent': Command<string>;

    'Tessivane.Message.Collabration.InitSessionRequest': Command<SessionRequest>;
    'Tessivane.Message.Collabration.InitSessionRequestResponse': Command<SessionAnswer>;
    /** Ends the session with this user, or withdraws the request to them. */
    'Tessivane.Message.Collabration.SessionStopped': Command<SessionRequest>;
    /** Only the older screens send the `jid`. */
    'Tessivane.Message.Collabration.SendMsg': Command<{ message: string; jid?: string }>;

    'Tessivane.Message.Collabration.SyncView': Command<string>;
    'Tessivane.Message.Collabration.SyncViewReqAccept': Command<''>;
    /** Ends the shared view, or refuses a request for it. */
    'Tessivane.Message.Collabration.StopSyncView': Command<string>;

    'Tessivane.Message.Collabration.SendFileRequest': Command<{ jid: string; filePath: string; resource: string }>;
    /** The path at which to save the offered file. */
    'Tessivane.Message.Collabration.FileRequestAccepted': Command<string>;
    'Tessivane.Message.Collabration.FileRequestRejected': Command<''>;
  }

  interface Events {
    // From one screen to another. They arrive in the order in which they were sent.

    'Tessivane.Message.SetEngagedUserJid': string;
    'Tessivane.Message.InvokeChatWindow': CollaborationUser | null;
    'Tessivane.Message.DisableChatWindowContent': '';
    'Tessivane.Message.RemoveCollabMainDialog': '';

    // To the host's file dialogs, and their answers

    'Tessivane.Message.SelectFile': '';
    'Tessivane.Message.FileSelected': string;
    'Tessivane.Message.SaveFile': { fileName: string };
    /** Empty if the user cancelled. */
    'Tessivane.Message.SavedFilePath': string;
    'Tessivane.Message.FileTransferNotSupported': '';

    // From the host

    'Tessivane.Message.CollaborationTool': unknown;
    /** The users of the group that was asked for last. The older screens expect all groups, by name. */
    'Tessivane.Message.Collabration.Update': JsonText;
    'Tessivane.Message.Collabration.SearchResults': JsonText;
    'Tessivane.Message.Collabration.UserUpdated': JsonText;
    /** The members of a group have changed. */
    'Tessivane.Message.Collabration.RosterStatus': unknown;
    'Tessivane.Message.Collaboration.SyncUsersResponse': unknown;

    /** An `IncomingSessionRequest`. The older screens expect the bare user. */
    'Tessivane.Message.Collabration.InitSessionRequestReceive': JsonText;
    'Tessivane.Message.Collabration.InitSessionRequestAccepted': unknown;
    'Tessivane.Message.Collabration.InitSessionRequestRejected': unknown;
    /** The `jid` of a user who ended the session or withdrew a request. */
    'Tessivane.Message.Collabration.SessionStoppedResponse': string;
    'Tessivane.Message.Collabration.UserDisconnected': unknown;
    'Tessivane.Message.Collabration.EndSessionOnProjectClose': unknown;
    /** `{ message }`. The older screens also expect `username`. */
    'Tessivane.Message.Collabration.RecvdMsg': JsonText;

    /** The name of the user who asks. */
    'Tessivane.Message.Collabration.SyncViewReqRecv': string;
    /** False when the sharing has ended or was refused. */
    'Tessivane.Message.Collabration.SyncViewReqAccepted': boolean;
    'Tessivane.Message.Collabration.SyncViewReqRejected': unknown;

    /** `{ from, fileName }` */
    'Tessivane.Message.Collabration.FileRequestReceived': JsonText;
    'Tessivane.Message.Collabration.SentFileRequestRejected': unknown;
    /** `{ progress }`. The older screens expect a plain status text. */
    'Tessivane.Message.Collabration.FileSharingResponse': JsonText;
    /** `{ sizeLimit }` */
    'Tessivane.Message.Collabration.FileLargeWarning': JsonText;
    'Tessivane.Message.Collabration.FileTransferNotSupported': unknown;
    'Tessivane.Message.Collabration.StatusFileTransferStarted': unknown;
    'Tessivane.Message.Collabration.StatusFileSent': unknown;
    'Tessivane.Message.Collabration.StatusFileReceived': unknown;
  }
}

type Prefix = 'Tessivane.Message.Collabration.';
type ShortName<Type> = Type extends `${Prefix}${infer Name}` ? Name : never;

/** A message of the collaboration service, by the last part of its name. */
export type ServiceMessage<Name extends ShortName<EventType>> = Message<`${Prefix}${Name}` & EventType>;
