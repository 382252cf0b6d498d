import { Message } from './bridge/Message';
import type { DataArgument, MessageData, ReplyData, RequestType } from './bridge/messageTypes';
import { sendWithoutReply } from './bridge/send';
import { StatusType } from './enums';
import { builtInText } from './facade/builtInTexts';
import { MsgDetails } from './facade/MsgDetails';
import { PyxClientFx } from './facade/PyxClientFx';
import { LOGE } from './log';
import type { Promise } from './Promise';

const FRAMEWORK_STRINGS = 'pyxClientControls_msg';

const OTHER_PRIORITY = 13;
const PRIORITIES = new Map<StatusType, number>([
  [StatusType.OK, 12],
  [StatusType.Info, 12],
  [StatusType.Warning, 11],
  [StatusType.Error, 17],
]);

/** Helpers shared by widgets and screens. The theming and image layers add theirs when they are installed. */
export class Utils {
  /** Resolves with the key's localized text, or undefined if the key is missing or the lookup fails. Never rejects. */
  static QueryString(namespace: string, key: string): Promise<string | undefined> {
    return PyxClientFx.GetLocalizedStrings({ nameSpace: namespace, names: [key], debug: false }).Then(
      (strings) => strings[key] ?? builtInText(namespace, key),
      () => {
        LOGE(`LocalizeStrings failed for namespace/id ${namespace}/${key}`);
        return undefined;
      },
    );
  }

  static GetTrueString(): Promise<string> {
    return Utils.QueryString(FRAMEWORK_STRINGS, 'COMMON_True').Then((text) => text || 'True');
  }

  static GetFalseString(): Promise<string> {
    return Utils.QueryString(FRAMEWORK_STRINGS, 'COMMON_False').Then((text) => text || 'False');
  }

  /** Shows a message in the message centre. */
  static OutputMessage(briefMessage: string, status: StatusType, detailedMessage?: string | null): void {
    const details = new MsgDetails(PRIORITIES.get(status) ?? OTHER_PRIORITY, briefMessage, detailedMessage);
    sendWithoutReply('ClientNotificationsManager.Messages.OutputMessage', details);
  }

  /** Shows a prompt in a status field, by default the tool prompt field. */
  static OutputPrompt(prompt: string, fieldId?: string | null): void {
    const data = { fieldId: fieldId || 'PyxToolPrompt', prompt };
    PyxClientFx.Messages.SendToUiThread(new Message('ClientNotificationsManager.Messages.SetTextStatusField', data));
  }

  /** Sends a request and reports through callbacks. `onError` also receives anything that `onSuccess` throws. */
  static RequestApplicationQuery<Type extends RequestType>(
    type: Type,
    data: MessageData<Type>,
    onSuccess?: ((reply: ReplyData<Type>) => void) | null,
    onError?: ((reason: unknown) => void) | null,
  ): void {
    PyxClientFx.Messages.Send(new Message(type, ...([data] as DataArgument<MessageData<Type>>)))
      .Then(onSuccess)
      .Catch(onError);
  }

  /** Notifies the host that the abstract UI state of this name has just changed. */
  static SendUISyncMessage(stateName: string): void {
    sendWithoutReply('PyxClientFx.Message.SendUISyncMessage', { uiSyncMessage: stateName });
  }
}
