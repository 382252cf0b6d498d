import type { PackedColor } from '../../core/colors';
import type { ButtonState } from '../../core/enums';
import { ColorScheme } from '../../theming/ColorScheme';
import { type QxButtonArguments, QxIconButton } from './QxIconButton';

const BUTTON_TYPE = 'QxLockableToggleButton';
/** The accent colour, dark enough for the background of a locked button. */
const LOCKED_ACTIVE_COLOR = 0x2c6008ff;

/** A toggle that a long press asks the host to lock. The lock shows only when the host's value comes back. */
export class QxLockableToggleButton extends QxIconButton {
  m_locked = false;

  constructor(...args: QxButtonArguments) {
    super(...args);
    this.OnLongPressed(() => this._Report(BUTTON_TYPE, { locked: true }));
    this._StartStyling();
  }

  /** Takes only an object with both `Locked` and `Value`. */
  override SetInternalValue(value: unknown): boolean {
    if (!value || typeof value !== 'object' || !('Locked' in value) || !('Value' in value)) return false;
    this.SetLocked(!!value.Locked);
    this.SetActive(!!value.Value);
    return true;
  }

  public SetLocked(locked: boolean): void {
    this.m_locked = locked;
    this.UpdateStyle();
  }

  protected override _ReportPress(): void {
    this._Report(BUTTON_TYPE, { locked: this.m_locked });
  }

  protected override _ApplyColors(state: ButtonState): void {
    const locked = ColorScheme.Current.ActionButtonLockedSnapsBackground;
    this.SetBackgroundColor(this.m_locked ? locked : ColorScheme.Transparent);
    super._ApplyColors(state);
  }

  /** The colours of other buttons cannot be read on the background of a locked one. */
  protected override _GetColor(state: ButtonState): PackedColor | null {
    const color = super._GetColor(state);
    if (color === null || !this.m_locked) return color;
    return this.IsActive() ? LOCKED_ACTIVE_COLOR : ColorScheme.Current.StatusBarButtonBackgroundColor_Normal;
  }
}
