import { Button } from '../../../controls/buttons/Button';
import { Cursor, HorizontalAlignment } from '../../../core/enums';
import { ColorScheme } from '../../../theming/ColorScheme';
import type { ViewDescription } from '../../../views/ViewDescription';
import { CORNER_RADIUS } from './buttons';
import { HintedText } from './HintedText';

const TEXT_SIZE = 16;

/** What a value field needs from the compass panel. */
export interface FieldOwner {
  ShowNumericEntryPanel(field: VirtualMouseNumericEntryTextView): void;
}

/** A value field that opens the keypad when it is pressed, instead of the device's keyboard. */
export class VirtualMouseNumericEntryTextView extends Button {
  private m_plumbsetPanel: FieldOwner | null;
  private readonly m_text: HintedText;

  constructor(
    plumbsetPanel: FieldOwner,
    public readonly m_hint: string,
  ) {
    super();
    this.m_plumbsetPanel = plumbsetPanel;
    this.SetLabel(m_hint);
    this.m_text = new HintedText(this.GetLabelView()!, m_hint, TEXT_SIZE);
    this.SetBackgroundColor(ColorScheme.Current.VirtualMouseTextViewBackground);
    this.SetCornerRadius(CORNER_RADIUS);
    this.SetCursor(Cursor.None);
  }

  /** Empty while the hint shows. */
  GetText(): string {
    return this.m_text.Get();
  }

  SetText(text: string): void {
    if (text === this.GetText()) return;
    this.m_text.Set(text);
    this.m_text.View.SetTextAlignment(text ? HorizontalAlignment.Right : HorizontalAlignment.Left);
    this.OnChange();
  }

  /** Called when the text has really changed. */
  OnChange(): void {}

  /** Tells screen readers whose value it is, which sighted users see from the icon beside it. */
  override _Describe(): ViewDescription {
    return { ...super._Describe(), name: `${this.m_hint} ${this.GetText()}`.trim() };
  }

  /** The field looks the same in every state. */
  override _OnApplyStyle(): void {}

  override _OnPressed(): void {
    this.m_plumbsetPanel?.ShowNumericEntryPanel(this);
  }

  override OnDestroy(): void {
    this.m_plumbsetPanel = null;
    super.OnDestroy();
  }
}
