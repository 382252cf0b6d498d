import type { PackedColor } from '../../pyxclientfx/core/colors';
import { Cursor, FontWeight, HorizontalAlignment, VerticalAlignment } from '../../pyxclientfx/core/enums';
import { TextView } from '../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../pyxclientfx/theming/ColorScheme';
import { PlatformColors } from '../../pyxclientfx/theming/PlatformColors';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { setShown } from '../../pyxclientfx/views/helpers/setShown';
import type { View } from '../../pyxclientfx/views/View';
import { LayoutScheme } from '../core/LayoutScheme';
import { DeviceIsPhone } from '../helpers/device';

const MARGIN = LayoutScheme.current.SmallMargin;
const GAP = 4;
const LIST_EXTRA_LINES = 3;

const PHONE_SIZES = { name: 24, loneTileName: 56, loneListName: 40, nameText: 14, extra: 18, extraText: 12 };
const OTHER_SIZES = { name: 30, loneTileName: 52, loneListName: 30, nameText: 18, extra: 24, extraText: 14 };

/** The text area of a thumbnail tile: the name and the extra lines. Owners may add views of their own. */
export class TileInfoView extends ContainerView {
  readonly m_nameLabel: TextView;
  /** Two on one line in a tile, three below each other in a list row, none when the tile shows only the name. */
  readonly m_extraInfoLabels: TextView[] = [];
  private readonly m_sizes = DeviceIsPhone() ? PHONE_SIZES : OTHER_SIZES;
  private m_isRightTextLong = false;
  private m_coverTextWidth = 0;

  constructor(
    private readonly m_isList: boolean,
    noExtraInfo: boolean,
  ) {
    super();
    this.SetDisablePointerEvents();
    this.m_nameLabel = this._AddName(noExtraInfo);
    if (noExtraInfo) return;
    if (m_isList) this._AddStackedLines();
    else this._AddSplitLine();
  }

  SetExtraText(index: number, text?: string | null): void {
    this.m_extraInfoLabels[index]?.SetText(text);
    if (this.m_isList) this._ArrangeStackedLines();
    else this._ShareLine();
  }

  /** Returns where the text of the name would end if it had enough room. */
  GetNameEnd(): number {
    const name = this.m_nameLabel;
    return name.GetLeftPosition() + name.MeasureText(name.GetText(), this.m_sizes.nameText);
  }

  /** A row hides its first extra text where the text of the cover, which is as wide as this, would stand over it. */
  MakeRoomForCover(coverTextWidth: number): void {
    this.m_coverTextWidth = coverTextWidth;
    if (this.m_isList) this._ArrangeStackedLines();
  }

  /** Also colours the text views that owners have added. */
  SetForegroundColor(color: PackedColor): void {
    for (const view of this.GetViews()) if (takesTextColor(view)) view.SetTextColor(color);
  }

  SetupTextLabel(label: TextView): void {
    label.SetTextColor(this.m_isList ? ColorScheme.Current.ListRowForegroundColor : PlatformColors.Text.Light._100);
    label.SetIsMultiline(label.m_platformTargetType === TextView.MultiTextViewType);
    label.SetCursor(Cursor.Pointer);
    label.SetDisablePointerEvents();
  }

  SetupSmallTextLabel(label: TextView): void {
    label.Configure({ height: this.m_sizes.extra, text: { size: this.m_sizes.extraText } });
    this.SetupTextLabel(label);
  }

  private _AddName(isAlone: boolean): TextView {
    const { name, loneListName, loneTileName, nameText } = this.m_sizes;
    const label = new TextView(isAlone && !this.m_isList ? TextView.MultiTextViewType : TextView.ViewType);
    const loneHeight = this.m_isList ? loneListName : loneTileName;
    label.Configure({ height: isAlone ? loneHeight : name, text: { size: nameText, weight: FontWeight.Bold } });
    label.AlignLeftToLeft(this, MARGIN);
    label.AlignTopToTop(this, MARGIN);
    label.AlignRightToRight(this, MARGIN);
    if (isAlone && this.m_isList) {
      label.AlignBottomToBottom(this, MARGIN);
      label.SetTextVerticalAlignment(VerticalAlignment.Middle);
    }
    this.SetupTextLabel(label);
    this.AddView(label);
    return label;
  }

  private _AddStackedLines(): void {
    for (let line = 0; line < LIST_EXTRA_LINES; line++) {
      const above = this.m_extraInfoLabels.at(-1);
      const label = this._AddExtraLabel();
      label.AlignTopToBottom(above ?? this.m_nameLabel, above ? 0 : GAP);
      label.AlignLeftToLeft(this.m_nameLabel);
      label.AlignRightToRight(this, GAP);
    }
    this.OnLayoutChanged = () => this._ArrangeStackedLines();
    this.RequestLayoutChangedCallback();
  }

  private _ArrangeStackedLines(): void {
    const [first] = this.m_extraInfoLabels;
    if (first) setShown(first, !this._IsUnderCoverText(first));
    this._PlaceLastText();
  }

  /** The cover's text is in the middle of the row. */
  private _IsUnderCoverText(label: TextView): boolean {
    const row = this.GetParent();
    if (!row || this.m_coverTextWidth === 0) return false;
    const coverTextStart = row.GetLeftPosition() + (row.GetWidth() - this.m_coverTextWidth) / 2;
    return label.GetLeftPosition() + label.MeasureText(label.GetText(), this.m_sizes.extraText) > coverTextStart;
  }

  /** In a row that is too low for a third line, as on phones, the last text follows the second one. */
  private _PlaceLastText(): void {
    const [, second, last] = this.m_extraInfoLabels;
    if (!last?.GetText()) return;
    const { name, extra, extraText } = this.m_sizes;
    const textWidth = second.MeasureText(second.GetText(), extraText);
    // On a host that can't measure text, the third line stays below the second.
    if (textWidth < 0 || MARGIN + name + GAP + LIST_EXTRA_LINES * extra <= this.GetHeight()) {
      last.AlignTopToBottom(second);
      last.SetLeftInset(0);
    } else {
      last.AlignTopToTop(second);
      last.SetLeftInset(textWidth + 2 * MARGIN);
    }
  }

  private _AddSplitLine(): void {
    const left = this._AddExtraLabel();
    left.AlignTopToBottom(this.m_nameLabel, GAP);
    left.AlignLeftToLeft(this.m_nameLabel);
    left.RightEdge().Align(this.HorizontalAxisCenterline());
    const right = this._AddExtraLabel();
    right.AlignTopToTop(left);
    right.AlignLeftToRight(left);
    right.AlignRightToRight(this, GAP);
    right.SetTextAlignment(HorizontalAlignment.Right);
    this.OnLayoutChanged = () => this._ShareLine();
    this.RequestLayoutChangedCallback();
  }

  /** On a small tile, a right text that is longer than its half takes the place of the left one too. */
  private _ShareLine(): void {
    const [left, right] = this.m_extraInfoLabels;
    const text = right?.GetText();
    const isLong = !!text && right.MeasureText(text, this.m_sizes.extraText) > this.GetWidth() / 2 - GAP;
    if (isLong === this.m_isRightTextLong) return;
    this.m_isRightTextLong = isLong;
    setShown(left, !isLong);
    if (isLong) right.AlignLeftToLeft(left);
    else right.AlignLeftToRight(left);
  }

  private _AddExtraLabel(): TextView {
    const label = new TextView();
    this.SetupSmallTextLabel(label);
    this.m_extraInfoLabels.push(label);
    this.AddView(label);
    return label;
  }
}

function takesTextColor(view: View): view is View & Pick<TextView, 'SetTextColor'> {
  return 'SetTextColor' in view;
}
