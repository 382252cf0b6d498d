/*
 * Defines the texts of the collaboration feature in two tables that share one namespace, a small
 * one for the main dialog and a large one for the rest. Each table starts with texts taken from
 * the shared kit and adds its own. Code reads the large table through `l10n` and passes a text
 * that contains "{0}" through `withValue` to fill in a name or number.
 */
import { StringTable } from '../../pyxclientfx/core/facade/StringTable';
import { sharedTexts } from '../kit/sharedTexts';

/**
 * The shared texts are spread first, so an entry below with the same key would replace the shared
 * one.
 */
export const mainDialogStrings = new StringTable('Tessivane', {
  ...sharedTexts('Text_Cancel'),
  TITLE_Collaboration: 'Collaboration',
});

/**
 * Texts here hold at most one "{0}", which is all that `withValue` fills in. A session request has
 * four wordings, for the combinations of two conditions: whether a session is already running, and
 * whether the model is active. A change to one wording usually concerns its three siblings too.
 */
export const collaborationStrings = new StringTable('Tessivane', {
  ...sharedTexts('LABEL_Favorites', 'LABEL_Recent', 'LABEL_Search'),
  LABEL_StartSession: 'Start Session',
  LABEL_PresenceAvailable: 'Available',
  LABEL_PresenceAway: 'Away',
  LABEL_PresenceOffline: 'Unavailable',
  LABEL_PresenceBusy: 'Do not Disturb',
  TEXT_SyncUsers: 'Refresh the users',
  TEXT_Loading: 'Loading…',
  TEXT_PleaseWaitPopulatingLists: 'The list is on its way.',
  TEXT_SearchUsers: 'Find a colleague',
  TEXT_PleaseUseSearchBoxForSearching: 'Type a name or an e-mail address into the search box.',
  TEXT_NoResultFound: 'Nobody was found',
  TITLE_NoRecentUser: 'No recent partners',
  TEXT_StartCollaborationAndGetRecentUsers: 'Colleagues who accept your request for a session are listed here.',
  TITLE_NoFavoriteUser: 'No favorites',
  TEXT_ClickOnStarIconToFavorite: 'Press the star beside a name to list that colleague here.',
  TOOLTIP_AddToFavorites: 'Add to favorites',
  TOOLTIP_RemoveFromFavorites: 'Remove from favorites',
  TITLE_Info: 'Information',
  TEXT_IsNotAvailableForCollaboration:
    '{0} is not available. A colleague has to be signed in and to have opened a model.',
  TEXT_CloseCurrentSessionToStartNew: 'End your current session before you start a new one.',
  TITLE_UserRequest: 'Session Request',
  TEXT_WantsToConnect: '{0} would like to work with you.',
  TEXT_WantsToConnectBut3dModelNotActive: '{0} would like to work with you. The chat opens when you go to the model.',
  TEXT_AlreadyInSession: '{0} would like to work with you. Accepting ends your current session.',
  TEXT_AlreadyInSessionBut3dModelNotActive:
    '{0} would like to work with you, which ends your current session. The chat opens when you go to the model.',
  TITLE_AcceptButton: 'Accept',
  TITLE_RejectButton: 'Decline',
  TITLE_OKButton: 'OK',
  TITLE_CancelButton: 'Cancel',
  TOOLTIP_Attach: 'Send a file',
  TOOLTIP_EndSession: 'End the session',
  TOOLTIP_SyncView: 'Share your view',
  TOOLTIP_EndSyncView: 'Stop sharing the view',
  TEXT_ChatTxtBoxPlaceholder: 'Type a message',
  TEXT_WaitingForSessionResponse: 'Waiting for an answer…',
  TEXT_RequestAccepted: 'Your request was accepted.',
  TEXT_RequestRejected: 'Your request was declined.',
  TEXT_ClosedSession: '{0} has ended the session.',
  TEXT_MessageNotSent: 'Your message was not sent.',
  TEXT_ViewSyncRequestSent: 'You offered to share your view.',
  TEXT_ViewSyncRequestReceived: 'You are invited to follow a view.',
  TEXT_ViewSyncStopped: 'You stopped the shared view.',
  TEXT_ShareRequestAccepted: 'Your view is being followed.',
  TEXT_ShareRequestRejected: 'Your offer to share was declined.',
  TEXT_EndedViewSync: '{0} declined or stopped the shared view.',
  TEXT_AllowSynchronization: '{0} would like to share their view. Let your camera follow theirs?',
  TEXT_YourTessivaneIsBeingControlledBy: 'Your view follows {0}.',
  TITLE_SyncView: 'Shared View',
  TITLE_AttachmentRequest: 'Incoming File',
  TEXT_AllowReceivingFile: '{0} would like to send you a file.',
  TEXT_FileTransferRequestRejected: 'The file was declined.',
  TEXT_WarningFileTooLarge: 'The file is larger than {0} MB.',
  TEXT_StatusFileProgress: 'Transferring the file: {0}%',
  TEXT_StatusFileSent: 'The file was sent.',
  TEXT_StatusFileReceived: 'The file was received.',
  TEXT_StatusReceivingFile: 'Receiving a file…',
  TEXT_StatusSendingFile: 'Sending a file…',
});

/**
 * Taken once, when the module loads.
 */
export const l10n = collaborationStrings.Texts;

/** Puts a value in place of the first "{0}". A function inserts it, because a name may contain "$&". */
export function withValue(text: string, value: string): string {
  // With the text "{0} has ended the session." and the name "A$&B", the result starts with "A$&B".
  // As a plain string argument, the same name would come out as "A{0}B", because `replace` expands
  // "$&" to the matched text. A text without "{0}" is returned unchanged and the value is dropped;
  // a second "{0}" would stay visible.
  return text.replace('{0}', () => value);
}
