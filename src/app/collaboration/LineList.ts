import { SectionListView } from '../../pyxclientfx/lists/SectionListView';
import type { TextView } from '../../pyxclientfx/text/TextView';

/** The lines of a chat. Each row is as high as its text needs, and the newest stays in sight. */
export abstract class LineList extends SectionListView {
  private m_fittedWidth = 0;

  /** The probe is never shown: it tells how high a text is in a row, and the list destroys it. */
  constructor(private readonly m_probe: TextView) {
    super();
    this.Lifetime.Own(m_probe);
    this.SetSectionCount(1);
    this.RequestLayoutChangedCallback();
  }

  protected abstract _CountLines(): number;
  /** Measures the line with `_MeasureText`. */
  protected abstract _ComputeRowHeight(position: number): number;

  /** The on-screen keyboard leaves less room for the list. */
  override OnLayoutChanged(_left: number, _top: number, width: number): void {
    if (width === 0) return;
    if (width !== this.m_fittedWidth) {
      this.m_fittedWidth = width;
      for (let position = 0; position < this._CountLines(); position++) this._FitRow(position);
      this.Update();
    }
    this.ScrollToBottom();
  }

  /** Shows all lines, and scrolls to the newest. */
  UpdateMessageList(): void {
    const count = this._CountLines();
    for (let position = this.GetItemCount(); position < count; position++) this._FitRow(position);
    this.SetItemCount(count);
    this.FlashScrollIndicators();
    this.ScrollToBottom();
  }

  /** The list reads a row's height before it configures the row, so a changed line is measured at once. */
  protected _FitRow(position: number): void {
    this.SetCustomRowHeight(position, this._ComputeRowHeight(position));
  }

  /** Returns 0 before the first layout, and on hosts that can't measure. */
  protected _MeasureText(text: string, insets: number): number {
    if (this.m_fittedWidth === 0) return 0;
    this.m_probe.SetText(text);
    return Math.ceil(this.m_probe.Measure(this.m_fittedWidth - insets, 0).height);
  }
}
