/*
 * Keeps the user settings in memory and answers the scripts' requests to write, read and look them
 * up. A write that alters a value is announced through `changed`, on which `Presentation` drops a
 * hierarchy that has read the setting.
 */
import type { UserSettingType, UserSettingValue } from '../../../src/pyxclientfx/presentation/rules/messages';
import type { Bridge } from '../../bridge/Bridge';
import { Signal } from '../Signal';

/** What a setting that was never set reads as. */
const DEFAULTS: Record<UserSettingType, UserSettingValue> = { 0: '', 1: 0, 2: false, 3: [] };

/** The user settings of the rule sets. The scripts set them whenever they create a view, so they are not stored. */
export class RuleSetSettings {
  readonly changed = new Signal<[rulesetId: string, settingId: string]>();
  readonly #values = new Map<string, UserSettingValue>();

  constructor(bridge: Bridge) {
    bridge.onWork('PyxClientFx.RulesDrivenPresentation.Messages.SetUserSettingValue', (request) =>
      this.set(request.RulesetId, request.SettingId, request.Value),
    );
    // The default belongs to this reply alone: `get` still returns undefined for a setting that
    // was never set.
    bridge.onWork(
      'PyxClientFx.RulesDrivenPresentation.Messages.GetUserSettingValue',
      ({ RulesetId, SettingId, Type }) => this.get(RulesetId, SettingId) ?? DEFAULTS[Type],
    );
    bridge.onWork('PyxClientFx.RulesDrivenPresentation.Messages.HasUserSetting', ({ RulesetId, SettingId }) =>
      this.#values.has(keyOf(RulesetId, SettingId)),
    );
  }

  get(rulesetId: string, settingId: string): UserSettingValue | undefined {
    return this.#values.get(keyOf(rulesetId, settingId));
  }

  set(rulesetId: string, settingId: string, value: UserSettingValue): void {
    // Arrays are equal here if their contents are, so sending the same list again reloads nothing.
    if (JSON.stringify(value) === JSON.stringify(this.get(rulesetId, settingId))) return;
    // Stored before the signal, so that a subscriber reads the new value.
    this.#values.set(keyOf(rulesetId, settingId), value);
    this.changed.emit(rulesetId, settingId);
  }
}

function keyOf(rulesetId: string, settingId: string): string {
  return JSON.stringify([rulesetId, settingId]);
}
