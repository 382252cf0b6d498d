import type { PackedColor } from '../../../pyxclientfx/core/colors';
import { FontWeight, HorizontalAlignment } from '../../../pyxclientfx/core/enums';
import { TextView } from '../../../pyxclientfx/text/TextView';
import type { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import { DeviceIsPhone } from '../../helpers/device';

const WIDTH = 200;
/** How far the shadow lies to the right of the text and below it. */
const SHADOW_OFFSET = 1;

/** A right-aligned white text over a black copy of itself, which keeps it readable on any picture. */
export class ShadowedText {
  readonly shadow: TextView;
  readonly text: TextView;

  constructor(
    private readonly m_parent: ContainerView,
    rightInset: number,
  ) {
    this.shadow = this._AddText(0x000000ff, rightInset - SHADOW_OFFSET);
    this.shadow.Configure({ text: { weight: FontWeight.Bold } });
    this.text = this._AddText(0xffffffff, rightInset);
    this.SetShown(true);
  }

  SetText(text: string): void {
    this.shadow.SetText(text);
    this.text.SetText(text);
  }

  SetTopInset(inset: number): void {
    this.shadow.AlignTopToTop(this.m_parent, inset + SHADOW_OFFSET);
    this.text.AlignTopToTop(this.m_parent, inset);
  }

  SetShown(isShown: boolean): void {
    setShown(this.shadow, isShown);
    setShown(this.text, isShown);
  }

  private _AddText(color: PackedColor, rightInset: number): TextView {
    const view = new TextView();
    const [size, height] = DeviceIsPhone() ? [12, 24] : [18, 30];
    view.Configure({ width: WIDTH, height, text: { size, color, alignment: HorizontalAlignment.Right } });
    view.AlignRightToRight(this.m_parent, rightInset);
    this.m_parent.AddView(view);
    return view;
  }
}
