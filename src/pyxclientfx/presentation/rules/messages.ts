import type { QxId } from '../keys/QxInstanceKey';
import type { ConnectionRequest } from '../messages';
import type { NodeUpdateRecord } from '../nodes/INavNode';

export const RulesDrivenPresentationMessages = {
  NodeCheckboxValueChanged: 'PyxClientFx.RulesDrivenPresentation.Messages.NodeCheckboxValueChanged',
  SetUserSettingValue: 'PyxClientFx.RulesDrivenPresentation.Messages.SetUserSettingValue',
  GetUserSettingValue: 'PyxClientFx.RulesDrivenPresentation.Messages.GetUserSettingValue',
  HasUserSetting: 'PyxClientFx.RulesDrivenPresentation.Messages.HasUserSetting',
  Update: 'PyxClientFx.RulesDrivenPresentation.Messages.Update',
} as const;

export const UserSettingType = { String: 0, Number: 1, Boolean: 2, NumbersArray: 3 } as const;
export type UserSettingType = (typeof UserSettingType)[keyof typeof UserSettingType];

/** A number that is an id may be text, so that it keeps all its digits. */
export type UserSettingValue = string | number | boolean | QxId[];

interface UserSettingRequest extends ConnectionRequest {
  RulesetId: string;
  SettingId: string;
}

export interface TypedUserSettingRequest extends UserSettingRequest {
  Type: UserSettingType;
}

/** Reports what has changed on the host. `FullUpdateRecords` are ids of rule sets; "*" stands for all of them. */
export interface UpdateNotice {
  Hierarchy?: { UpdateRecords?: NodeUpdateRecord[]; FullUpdateRecords?: string[] };
  Content?: { FullUpdateRecords?: string[] };
}

/** Whether the `FullUpdateRecords` of an update notice concern a rule set. */
export function includesRuleset(fullUpdateRecords: readonly string[], rulesetId: string): boolean {
  return fullUpdateRecords.includes(rulesetId) || fullUpdateRecords.includes('*');
}

declare module '../../core/bridge/messageTypes' {
  interface Requests {
    [RulesDrivenPresentationMessages.NodeCheckboxValueChanged]: {
      request: ConnectionRequest & { NodeId: QxId; IsChecked: boolean };
      reply: unknown;
    };
    [RulesDrivenPresentationMessages.SetUserSettingValue]: {
      request: TypedUserSettingRequest & { Value: UserSettingValue };
      reply: unknown;
    };
    [RulesDrivenPresentationMessages.GetUserSettingValue]: {
      request: TypedUserSettingRequest;
      reply: UserSettingValue;
    };
    [RulesDrivenPresentationMessages.HasUserSetting]: { request: UserSettingRequest; reply: boolean };
  }

  interface Events {
    [RulesDrivenPresentationMessages.Update]: UpdateNotice | null;
  }
}
