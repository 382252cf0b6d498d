/*
 * Builds a label in a parent container from an optional plate, a shadow and the text, added in
 * that order. The constructor fixes sizes and horizontal places, but the label has no vertical
 * place until SetTopInset is called. SetText keeps both copies of the text equal and fits the
 * plate to it.
 */
import type { PackedColor } from '../../../pyxclientfx/core/colors';
import { FontWeight, HorizontalAlignment } from '../../../pyxclientfx/core/enums';
import { TextView } from '../../../pyxclientfx/text/TextView';
import type { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import { View } from '../../../pyxclientfx/views/View';
import { DeviceIsPhone } from '../../helpers/device';

const WIDTH = 200;
/** How far the shadow lies to the right of the text and below it. */
const SHADOW_OFFSET = 1;
const PLATE = { background: 0x00000080, corner: { radius: 4 } };
const PLATE_PADDING = 4;

/**
 * A right-aligned white text that is readable on any picture. It lies over a black copy of itself, or over a dark plate
 * where shadows are hidden.
 */
export class ShadowedText {
  readonly shadow: TextView;
  readonly text: TextView;
  private readonly m_plate?: View;
  private readonly m_textSize = DeviceIsPhone() ? 12 : 18;
  private readonly m_height = DeviceIsPhone() ? 24 : 30;

  constructor(
    private readonly m_parent: ContainerView,
    rightInset: number,
    hideShadow: boolean,
  ) {
    if (hideShadow) this.m_plate = this._AddPlate(rightInset);
    // A smaller right inset moves a view to the right: with a rightInset of 10 the shadow gets 9.
    this.shadow = this._AddText(0x000000ff, rightInset - SHADOW_OFFSET);
    this.shadow.Configure({ text: { weight: FontWeight.Bold } });
    this.text = this._AddText(0xffffffff, rightInset);
    this.SetShown(true);
  }

  SetText(text: string): void {
    this.shadow.SetText(text);
    this.text.SetText(text);
    // A text 40 wide gets a plate of 40 + 2 * 4 = 48. An empty text gets 0, because the padding
    // alone would leave a strip 8 wide. The text is measured at the size it is drawn with, or the
    // plate would not fit.
    this.m_plate?.SetWidth(text ? this.text.MeasureText(text, this.m_textSize) + 2 * PLATE_PADDING : 0);
  }

  SetTopInset(inset: number): void {
    this.shadow.AlignTopToTop(this.m_parent, inset + SHADOW_OFFSET);
    this.text.AlignTopToTop(this.m_parent, inset);
    this.m_plate?.AlignTopToTop(this.m_parent, inset + PLATE_PADDING);
  }

  SetShown(isShown: boolean): void {
    // With a plate the shadow stays hidden, whatever isShown says.
    setShown(this.shadow, isShown && !this.m_plate);
    setShown(this.text, isShown);
    setShown(this.m_plate, isShown);
  }

  private _AddText(color: PackedColor, rightInset: number): TextView {
    const view = new TextView();
    const text = { size: this.m_textSize, color, alignment: HorizontalAlignment.Right };
    view.Configure({ width: WIDTH, height: this.m_height, text });
    view.AlignRightToRight(this.m_parent, rightInset);
    this.m_parent.AddView(view);
    return view;
  }

  private _AddPlate(rightInset: number): View {
    const plate = new View();
    // On a phone the height is 24 - 2 * 4 = 16, which together with the top offset of 4 centres
    // the plate on the text box.
    plate.Configure({ ...PLATE, width: 0, height: this.m_height - 2 * PLATE_PADDING });
    plate.AlignRightToRight(this.m_parent, rightInset - PLATE_PADDING);
    this.m_parent.AddView(plate);
    return plate;
  }
}
