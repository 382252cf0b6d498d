import { DropDownControl } from '../../controls/dropdown/DropDownControl';
import { sendWithoutReply } from '../../core/bridge/send';
import { VerticalAlignment } from '../../core/enums';
import { TextView } from '../../text/TextView';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { PlatformTextSizes } from '../../theming/platformStyles';
import type { View } from '../../views/View';

export interface RenderModeEntry {
  label: string;
  value: number;
}

/** The drop-down of the render modes. It sends the user's choices to the host, but not selections made by code. */
export class RenderModePicker extends DropDownControl {
  m_avaliableValues: RenderModeEntry[] | null = null;
  m_selectedValue: RenderModeEntry | null = null;
  /** The option view that was created last. */
  m_textView: TextView | null = null;

  LoadPickListValues(entries: RenderModeEntry[]): boolean {
    this.ClearCurrentOptionView();
    this.m_selectedValue = null;
    this.m_avaliableValues = entries;
    this.SetOptionCount(entries.length);
    this.ReloadOptions();
    return true;
  }

  /** A mode without an entry leaves nothing selected, so that the user can choose any entry. */
  SetSelectedMode(mode?: number): boolean {
    const index = this.m_avaliableValues?.findIndex(({ value }) => value === mode) ?? -1;
    if (index >= 0) {
      this.SetActivePickListIndex(index);
    } else {
      this.m_selectedValue = null;
      this.ClearCurrentOptionView();
    }
    return true;
  }

  /** An index without an entry selects the first entry. */
  SetActivePickListIndex(index: number): void {
    const validIndex = this.m_avaliableValues?.[index] ? index : 0;
    this.m_selectedValue = this.m_avaliableValues?.[validIndex] ?? null;
    if (this.m_selectedValue) this.SelectOption(validIndex);
  }

  SetEnableState(isEnabled: boolean): void {
    this.SetEnabled(isEnabled);
  }

  override OnCreateOptionView(): View {
    this.m_textView = new TextView();
    this.m_textView.SetTextSize(PlatformTextSizes.Current.Body);
    this.m_textView.SetTextVerticalAlignment(VerticalAlignment.Middle);
    this.m_textView.SetTextPadding(LayoutScheme.Current.SmallMargin, 0, 0, 0);
    return this.m_textView;
  }

  override OnConfigureOptionView(view: View, position: number): void {
    const entry = this.m_avaliableValues?.[position];
    if (entry) (view as TextView).SetText(entry.label);
  }

  override OnOptionSelected(position: number): void {
    const entry = this.m_avaliableValues?.[position];
    if (!entry || entry === this.m_selectedValue) return;
    this.m_selectedValue = entry;
    sendWithoutReply('PyxClientFx.Message.ApplyViewSetting', {
      propertyName: 'renderMode',
      propertyValue: entry.value,
    });
  }

  override _RefreshStyle(): void {
    super._RefreshStyle();
    const { ForegroundColor, DisabledForegroundColor } = ColorScheme.Current;
    this.m_textView?.SetTextColor(this.IsEnabled() ? ForegroundColor : DisabledForegroundColor);
  }
}
