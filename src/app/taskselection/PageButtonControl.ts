/*
 * Builds a wide button from separate views laid out by hand: an optional icon, two lines of text,
 * an optional chevron and an optional strip that rounds the right edge. The constructor adds the
 * wanted parts once, and from then on `_OnApplyStyle` recolors the button and its strip as the
 * state changes. The parts let pointer events through, so the button itself handles the presses.
 */
import { Button } from '../../pyxclientfx/controls/buttons/Button';
import { ButtonState, Corners, Cursor, FontWeight } from '../../pyxclientfx/core/enums';
import { IconView } from '../../pyxclientfx/images/IconView';
import { ImageView } from '../../pyxclientfx/images/ImageView';
import { ResourcePath } from '../../pyxclientfx/images/paths/ResourcePath';
import { shrinkWhereCut } from '../../pyxclientfx/text/shrinkWhereCut';
import { TextView } from '../../pyxclientfx/text/TextView';
import { setShown } from '../../pyxclientfx/views/helpers/setShown';
import { View } from '../../pyxclientfx/views/View';

export const SmallMargin = 8;
export const MediumMargin = 16;
const ForegroundColor = 0x212529ff;
const PageButtonColor = 0xffffffff;
const PageButtonColor_MouseOver = 0xcdecffff;
const PageButtonColor_Active = 0x7fceffff;
const PageButtonIconSize = 48;
const PageButtonHeight = 64;
const Right_16 = 'icons/chevronright_dark_16.png';
const CHEVRON_SIZE = 16;
const LABEL_HEIGHT = 24;
const LINE_GAP = 4;

/** A large button with an icon, a label and a second line of text. Without a label it stays empty. */
export class PageButtonControl extends Button {
  _labelView?: TextView;
  private m_secondLineView?: TextView;
  private m_decoration?: View;

  /** A mask is the name of one of the app's icons, and is tinted. Any other icon is the absolute path of an image. */
  constructor(
    iconPath?: string | null,
    iconIsMask?: boolean,
    label?: string | null,
    secondLine?: string | null,
    showsChevron?: boolean,
    hasRoundedRightEdge?: boolean,
  ) {
    super();
    // An empty button gets no height, parts or style from here, which is why the fields are
    // optional and the style code tolerates a missing strip.
    if (!label) return;
    this.SetHeight(PageButtonHeight);
    if (iconPath) this._AddIcon(iconPath, iconIsMask);
    if (showsChevron) this._AddChevron();
    this._AddTexts(label, secondLine ?? '');
    if (hasRoundedRightEdge) this.m_decoration = this._AddDecoration();
    // Comes last, so that the strip already exists when the style sets its color and visibility.
    this.UpdateStyle();
  }

  override OnDestroy(): void {
    this._labelView = undefined;
    this.m_secondLineView = undefined;
    super.OnDestroy();
  }

  override _GetButtonStatesPriorityList(): ButtonState[] {
    const { Disabled, Pressed, Active, MouseOver, Normal } = ButtonState;
    // Active ranks before MouseOver but after Pressed and Disabled.
    return [Disabled, Pressed, Active, MouseOver, Normal];
  }

  override _OnApplyStyle(state: ButtonState): void {
    super._OnApplyStyle(state);
    const isActive = state === ButtonState.Active;
    const isPointedAt = state === ButtonState.MouseOver || state === ButtonState.Pressed;
    const restingColor = isActive ? PageButtonColor_Active : PageButtonColor;
    const color = isPointedAt ? PageButtonColor_MouseOver : restingColor;
    this.SetBackgroundColor(color);
    this.m_decoration?.SetBackgroundColor(color);
    // While the button is pointed at or pressed, the strip only changes color and stays shown or
    // hidden as it was. Active shows it, and the other resting states hide it.
    if (!isPointedAt) setShown(this.m_decoration, isActive);
  }

  private _AddIcon(path: string, isMask?: boolean): View {
    // A mask is looked up by name and tinted, while an image keeps its own colors. Both are forced
    // to the same square size.
    const icon = isMask ? createMask(path) : createImage(path);
    icon.SetDimensions(PageButtonIconSize, PageButtonIconSize);
    icon.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint(), SmallMargin);
    return this._AddPart(icon);
  }

  private _AddChevron(): void {
    const chevron = this._AddPart(createMask(Right_16));
    chevron.SetDimensions(CHEVRON_SIZE, CHEVRON_SIZE);
    chevron.RightEdgeMidpoint().Align(this.RightEdgeMidpoint(), SmallMargin);
  }

  private _AddTexts(label: string, secondLine: string): void {
    this._labelView = this._AddLine(label, 18);
    this._labelView.SetTextWeight(FontWeight.Bold);
    this._labelView.SetHeight(LABEL_HEIGHT);
    this._labelView.AlignTopToTop(this, SmallMargin);
    this.m_secondLineView = this._AddLine(secondLine, 14);
    this.m_secondLineView.AlignTopToBottom(this._labelView, LINE_GAP);
    // Fixing both edges gives the second line what is left of the height: the label spans 8 to 32,
    // the gap ends at 36, and the bottom margin begins at 56, so 20 remain.
    this.m_secondLineView.AlignBottomToBottom(this, SmallMargin);
  }

  private _AddLine(text: string, size: number): TextView {
    const line = this._AddPart(new TextView());
    line.Configure({ text: { text, size, color: ForegroundColor } });
    line.SetIsMultiline(false);
    // The text starts at 2 * 8 + 48 = 64, which leaves a margin on both sides of the icon. The
    // inset is the same without an icon, so the texts of stacked buttons line up.
    line.AlignLeftToLeft(this, 2 * SmallMargin + PageButtonIconSize);
    // The inset of 32 holds the chevron, which takes up 8 to 24 from the right edge, and a gap of
    // 8.
    line.AlignRightToRight(this, 2 * MediumMargin);
    shrinkWhereCut(line);
    return line;
  }

  private _AddDecoration(): View {
    const decoration = this._AddPart(new View());
    decoration.SetDimensions(2 * SmallMargin, PageButtonHeight);
    decoration.SetCornerRadius(SmallMargin, Corners.Right);
    decoration.AlignTopToTop(this);
    // The strip is 16 wide and starts 8 before the button's right edge, so half of it covers the
    // button and the rounded half sticks out.
    decoration.AlignLeftToRight(this, -SmallMargin);
    return decoration;
  }

  private _AddPart<T extends View>(part: T): T {
    part.SetCursor(Cursor.Pointer);
    part.SetDisablePointerEvents();
    this.AddView(part);
    return part;
  }
}

function createMask(name: string): IconView {
  const icon = new IconView();
  icon.SetPath(new ResourcePath(name));
  icon.SetIconColor(ForegroundColor);
  return icon;
}

function createImage(path: string): ImageView {
  const image = new ImageView();
  image.SetImagePathAbsolute(path);
  return image;
}
