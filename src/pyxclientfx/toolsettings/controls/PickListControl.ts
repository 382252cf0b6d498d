/*
 * Keeps the entries behind a drop-down and supplies the views that show their labels. Loading
 * stores the entries, then sets the count and reloads, and each option view takes its label from
 * the stored array by position. The selection is kept apart from the choices, and this class only
 * ever clears it; setting it is left to subclasses.
 */
import { DropDownControl } from '../../controls/dropdown/DropDownControl';
import { VerticalAlignment } from '../../core/enums';
import { TextView } from '../../text/TextView';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';

/** A drop-down of labelled entries. A subclass decides what a selection sends to the host. */
export abstract class PickListControl<Entry extends { label: string }> extends DropDownControl {
  m_avaliableValues: Entry[] | null = null;
  m_selectedValue: Entry | null = null;
  /** The option view that was created last. */
  m_textView: TextView | null = null;

  /** Replaces the choices, and selects none of them. */
  LoadPickListValues(entries: Entry[]): boolean {
    this.ClearCurrentOptionView();
    this.m_selectedValue = null;
    // The array is kept, not copied, and must be in place before the reload, since option views
    // read it by position.
    this.m_avaliableValues = entries;
    this.SetOptionCount(entries.length);
    this.ReloadOptions();
    return true;
  }

  SetEnableState(enabled: boolean): void {
    this.SetEnabled(enabled);
  }

  override OnCreateOptionView(): TextView {
    const { SmallMargin } = LayoutScheme.Current;
    this.m_textView = new TextView();
    this.m_textView.SetTextVerticalAlignment(VerticalAlignment.Middle);
    this.m_textView.SetTextPadding(SmallMargin, 0, SmallMargin, 0);
    return this.m_textView;
  }

  override OnConfigureOptionView(view: TextView, position: number): void {
    // Before the first load, or past the end of the list, the label is undefined.
    view.SetText(this.m_avaliableValues?.[position]?.label);
  }

  override _RefreshStyle(): void {
    const { ForegroundColor, DisabledForegroundColor } = ColorScheme.Current;
    if (this.IsEnabled()) this.UnsetDisablePointerEvents();
    else this.SetDisablePointerEvents();
    // Recolours just the view created last, and does nothing before one exists.
    this.m_textView?.SetTextColor(this.IsEnabled() ? ForegroundColor : DisabledForegroundColor);
  }
}
