/*
 * Builds a pressable row with a square icon at the left and a multiline title in the remaining
 * width. The constructor lays out both parts and registers a style handler, which recolours them
 * together when the button's state changes.
 */
import { Button } from '../../../pyxclientfx/controls/buttons/Button';
import type { PackedColor } from '../../../pyxclientfx/core/colors';
import { ButtonState, FontWeight, VerticalAlignment } from '../../../pyxclientfx/core/enums';
import type { IconView } from '../../../pyxclientfx/images/IconView';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { CreateResourceIconView } from '../../../yarrowui/helpers/views';
import { Theme } from '../../kit/theme/Theme';
import { BLACK, ICON_COLOR, smallMargin } from '../pageLayout';

export const ROW_HEIGHT = 48;
const TITLE_SIZE = 16;
const HIGHLIGHTED_STATES: ButtonState[] = [ButtonState.Pressed, ButtonState.Active, ButtonState.MouseOver];

/** A row of the open page's left pane: an icon and a title. */
export class LeftButton extends Button {
  private readonly m_color: PackedColor = ICON_COLOR;
  private readonly m_leftIcon: IconView;
  readonly m_title = new TextView();

  constructor(iconPath: string, title: string, tooltip?: string | null, onPressGesture?: (() => void) | null) {
    super();
    this.SetHeight(ROW_HEIGHT);
    // The icon is as wide as the row is high, which is why the title below starts at `ROW_HEIGHT`
    // plus a margin.
    this.m_leftIcon = CreateResourceIconView(iconPath, this.m_color, ROW_HEIGHT, ROW_HEIGHT);
    this.m_leftIcon.LeftTopCorner().Align(this.LeftTopCorner());
    this.AddView(this.m_leftIcon);

    const style = { color: BLACK, size: TITLE_SIZE, weight: FontWeight.Bold };
    this.m_title.Configure({ text: { ...style, text: title, verticalAlignment: VerticalAlignment.Middle } });
    this.m_title.SetIsMultiline(true);
    this.m_title.FitInView(this, ROW_HEIGHT + smallMargin());

    if (tooltip) this.SetTooltip(tooltip);
    if (onPressGesture) this.OnPressed(onPressGesture);
    this.OnApplyStyle((state) => {
      if (state === ButtonState.Normal) this._SetHighlightColor(this.m_color);
      else if (HIGHLIGHTED_STATES.includes(state)) this._SetHighlightColor(Theme.activeForegroundColor);
      return true;
    });
  }

  /**
   * The label replaces the tooltip too, even one that the constructor was given separately.
   */
  override SetLabel(label?: string | null): void {
    this.m_title.SetText(label);
    this.SetTooltip(label);
  }

  private _SetHighlightColor(color: PackedColor): void {
    this.m_title.SetTextColor(color);
    this.m_leftIcon.SetIconColor(color);
  }
}
