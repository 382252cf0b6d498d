import { sendRequest, sendWithoutReply } from '../../core/bridge/send';
import type { Promise } from '../../core/Promise';
import type { QxId } from '../keys/QxInstanceKey';
import {
  RulesDrivenPresentationMessages,
  type TypedUserSettingRequest,
  UserSettingType,
  type UserSettingValue,
} from './messages';

/**
 * The settings that the host keeps for one rule set, and that its rules can read. The host applies a new value before
 * it answers any later request, so callers need not wait; a refusal is logged.
 */
export class UserSettings {
  constructor(private readonly m_rulesetId: string) {}

  public SetSettingValue(settingId: string, value: string): void {
    this._Set(settingId, UserSettingType.String, value);
  }

  /** An id may be passed as text, so that it keeps all its digits. */
  SetSettingIntValue(settingId: string, value: QxId): void {
    this._Set(settingId, UserSettingType.Number, value);
  }

  SetSettingBoolValue(settingId: string, value: boolean): void {
    this._Set(settingId, UserSettingType.Boolean, value);
  }

  public SetSettingIntValues(settingId: string, values: QxId[]): void {
    this._Set(settingId, UserSettingType.NumbersArray, values);
  }

  public GetSettingValue(settingId: string): Promise<UserSettingValue> {
    return this._Get(settingId, UserSettingType.String);
  }

  GetSettingIntValue(settingId: string): Promise<UserSettingValue> {
    return this._Get(settingId, UserSettingType.Number);
  }

  public GetSettingBoolValue(settingId: string): Promise<UserSettingValue> {
    return this._Get(settingId, UserSettingType.Boolean);
  }

  GetSettingIntValues(settingId: string): Promise<UserSettingValue> {
    return this._Get(settingId, UserSettingType.NumbersArray);
  }

  HasSetting(SettingId: string): Promise<boolean> {
    const request = { ConnectionId: '', RulesetId: this.m_rulesetId, SettingId };
    return sendRequest(RulesDrivenPresentationMessages.HasUserSetting, request);
  }

  private GetParameters(SettingId: string, Type: UserSettingType): TypedUserSettingRequest {
    return { ConnectionId: '', RulesetId: this.m_rulesetId, SettingId, Type };
  }

  private _Set(settingId: string, type: UserSettingType, Value: UserSettingValue): void {
    const request = { ...this.GetParameters(settingId, type), Value };
    sendWithoutReply(RulesDrivenPresentationMessages.SetUserSettingValue, request);
  }

  private _Get(settingId: string, type: UserSettingType): Promise<UserSettingValue> {
    return sendRequest(RulesDrivenPresentationMessages.GetUserSettingValue, this.GetParameters(settingId, type));
  }
}
