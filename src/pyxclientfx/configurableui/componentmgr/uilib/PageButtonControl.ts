import { Button } from '../../../controls/buttons/Button';
import { ButtonState, Cursor, FontWeight } from '../../../core/enums';
import { IconView } from '../../../images/IconView';
import { ImageView } from '../../../images/ImageView';
import type { Path } from '../../../images/paths/Path';
import { TextView } from '../../../text/TextView';

const Properties = {
  ForegroundColor: 0x212529ff,
};

const HEIGHT = 64;
const MARGIN = 8;
const ICON_SIZE = 48;
const TEXT_LEFT = MARGIN + ICON_SIZE + MARGIN;
const TEXT_RIGHT = 32;
const TITLE = { height: 24, textSize: 18 };
const DESCRIPTION = { gap: 4, textSize: 14 };

/** The background for each state; a state that is not listed keeps the previous background. */
const BACKGROUNDS = new Map<ButtonState, number>([
  [ButtonState.Normal, 0xffffffff],
  [ButtonState.Disabled, 0xffffffff],
  [ButtonState.MouseOver, 0xcdecffff],
  [ButtonState.Pressed, 0xcdecffff],
  [ButtonState.Active, 0x7fceffff],
]);

/** A tall button for lists of pages: an icon, a title and a line that describes the page. */
export class PageButtonControl extends Button {
  // The views are null once the button is destroyed.
  m_labelControl: TextView | null;
  m_tooltipControl: TextView | null;
  m_icon: IconView | ImageView | null;
  /** A number for the owner's own use. */
  public m_userIndex: number;

  override _InitFields(): void {
    super._InitFields();
    this.m_icon = null;
    this.m_userIndex = 0;
  }

  constructor() {
    super();
    this.m_labelControl = new TextView();
    this.m_tooltipControl = new TextView();
    this.SetHeight(HEIGHT);
  }

  override _OnApplyStyle(state: ButtonState): void {
    super._OnApplyStyle(state);
    const background = BACKGROUNDS.get(state);
    if (background !== undefined) this.SetBackgroundColor(background);
  }

  override OnDestroy(): void {
    super.OnDestroy();
    // Texts that were never set have no parent to destroy them.
    for (const text of [this.m_labelControl, this.m_tooltipControl]) if (!text?.GetParent()) text?._OnDestroy();
    this.m_labelControl = null;
    this.m_tooltipControl = null;
    this.m_icon = null;
  }

  /** Shows a picture, or an icon in the colour of the text. */
  SetButtonIcon(path: Path | null | undefined, isMask: boolean): void {
    if (!path?.GetPath()) return;
    if (this.m_icon) this.RemoveView(this.m_icon);
    const icon = isMask ? new IconView() : new ImageView();
    if (icon instanceof IconView) icon.SetIconColor(Properties.ForegroundColor);
    icon.SetPath(path);
    icon.SetDimensions(ICON_SIZE, ICON_SIZE);
    icon.SetDisablePointerEvents();
    icon.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint(), MARGIN);
    this.m_icon = icon;
    this.AddView(icon);
  }

  /** Sets the title; an empty one adds nothing. */
  override SetLabel(text?: string | null): void {
    const title = this.m_labelControl;
    if (!text || !title) return;
    title.SetText(text);
    this._AddTitle(title);
  }

  private _AddTitle(title: TextView): void {
    if (title.GetParent()) return;
    title.LeftTopCorner().Align(this.LeftTopCorner(), TEXT_LEFT, false, MARGIN);
    title.AlignRightToRight(this, TEXT_RIGHT);
    title.SetHeight(TITLE.height);
    title.SetTextSize(TITLE.textSize);
    title.SetTextWeight(FontWeight.Bold);
    this._AddText(title);
  }

  /** Sets the description under the title; an empty one adds nothing. */
  SetToolTip(text?: string | null): void {
    const description = this.m_tooltipControl;
    if (!text || !description || !this.m_labelControl) return;
    description.SetText(text);
    if (description.GetParent()) return;
    // The description is aligned below the title, so the title is added even when it is empty.
    this._AddTitle(this.m_labelControl);
    description.LeftTopCorner().Align(this.m_labelControl.LeftBottomCorner(), 0, false, DESCRIPTION.gap);
    description.RightBottomCorner().Align(this.RightBottomCorner(), TEXT_RIGHT, false, MARGIN);
    description.SetTextSize(DESCRIPTION.textSize);
    this._AddText(description);
  }

  private _AddText(text: TextView): void {
    text.SetTextColor(Properties.ForegroundColor);
    text.SetIsMultiline(false);
    text.SetCursor(Cursor.Pointer);
    text.SetDisablePointerEvents();
    this.AddView(text);
  }

  public SetUserIndex(index: number): void {
    this.m_userIndex = index;
  }
}
