import { sendWithoutReply } from '../../core/bridge/send';
import type { TextView } from '../../text/TextView';
import { PlatformTextSizes } from '../../theming/platformStyles';
import { PickListControl } from '../../toolsettings/controls/PickListControl';

export interface RenderModeEntry {
  label: string;
  value: number;
}

/** The drop-down of the render modes. It sends the user's choices to the host, but not selections made by code. */
export class RenderModePicker extends PickListControl<RenderModeEntry> {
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

  override OnCreateOptionView(): TextView {
    const view = super.OnCreateOptionView();
    view.SetTextSize(PlatformTextSizes.Current.Body);
    return view;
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
}
