/*
 * Shows an operator as a button and lets the user swap it through a menu. A press merely runs the
 * caller's handler; the menu appears when `OpenMenu` is called. Its entries are instances of the
 * same class with the same look, whose handlers pass the choice back to the button that opened it.
 */
import { Button } from '../../../pyxclientfx/controls/buttons/Button';
import type { PackedColor } from '../../../pyxclientfx/core/colors';
import { HorizontalAlignment, VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { keepInsideParent } from '../../../pyxclientfx/views/helpers/keepInsideParent';
import { paintState } from '../../../yarrowui/buttons/stateColors';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { PresentForContextPosition } from '../../../yarrowui/extensions/anchoredPresentation';
import { GetDeviceScreenHeight } from '../../../yarrowui/helpers/device';

const CORNER_RADIUS = 5;
const MENU_OFFSET = 3;
const LABEL_PADDING = [4, 0, 4, 0] as const;
const ENTRY_MARGIN = [3, 1, 3, 1] as const;

/** What tells the operator buttons of the search and of the clash rules apart. */
export interface OperatorButtonLook {
  width: number;
  height: number;
  borderColor: PackedColor;
  labelColor?: PackedColor;
  mouseOverColor: PackedColor;
  pressedColor: PackedColor;
  /** The text size of labels with more than nine characters. */
  longLabelSize: number;
  menuWidth: number;
  menuColor: PackedColor;
  opensMenuToRight: boolean;
}

/** Shows one operator, and offers others in a menu of buttons like itself. */
export class OperatorButtonBase<Operator extends { DisplayLabel: string }> extends Button {
  operator: Operator;
  /** What its menu offers. */
  operators: Operator[] = [];

  constructor(
    private readonly m_look: OperatorButtonLook,
    operator: Operator,
    onPressed?: () => void,
  ) {
    super();
    const { width, height, borderColor, mouseOverColor: mouseOver, pressedColor: pressed } = m_look;
    this.Configure({ width, height, corner: { radius: CORNER_RADIUS }, border: { width: 1, color: borderColor } });
    // This reads `m_look`, which is assigned when `super()` returns, so it can't move into the
    // base constructor's work.
    this.SetOperator(operator);
    this.OnPressed(onPressed);
    this.OnApplyStyle((state) => {
      // The colour is read at each styling, so that a changed scheme takes effect the next time
      // the button is painted.
      const normal = ColorScheme.Current.BackgroundColor;
      paintState({ normal, disabled: normal, mouseOver, pressed }, state, (color) => this.SetBackgroundColor(color));
      return false;
    });
  }

  /**
   * Replaces the operator and restyles the label, without telling anyone; `OpenMenu` reports a
   * choice through its own callback.
   */
  SetOperator(operator: Operator): void {
    this.operator = operator;
    const text = operator.DisplayLabel;
    this.SetLabel(text);
    const isLong = text.length > 9;
    // Up to 3 characters get size 16, 4 to 9 get 12, and from 10 on the label takes the look's own
    // size and may wrap.
    const size = isLong ? this.m_look.longLabelSize : text.length > 3 ? 12 : 16;
    const placement = {
      alignment: HorizontalAlignment.Center,
      verticalAlignment: VerticalAlignment.Middle,
      padding: LABEL_PADDING,
    };
    this.GetLabelView()?.Configure({ text: { size, color: this.m_look.labelColor, ...placement } });
    this.GetLabelView()?.SetIsMultiline(isLong);
  }

  /** Offers `operators` beside the button, unless there is nothing to choose. */
  OpenMenu(onChosen?: (index: number) => void): void {
    if (this.operators.length <= 1) return;
    // The button owns the menu, so a menu that is still open ends together with it.
    const menu = this.Lifetime.Own(new ContainerView());
    const entries = this.operators.map((operator, index) => {
      const entry = new OperatorButtonBase(this.m_look, operator, () => {
        // The button has its new operator before `onChosen` runs, so the callback can read it
        // there. The index is the position in `operators`.
        this.SetOperator(operator);
        onChosen?.(index);
        menu.Dismiss();
      });
      entry.Configure({ margin: ENTRY_MARGIN });
      return entry;
    });
    // All entries must fit on a phone that is held sideways.
    const entryHeight = Math.min(this.m_look.height, Math.floor((GetDeviceScreenHeight() - 1) / entries.length) - 1);
    // Replaces the look's height, which the constructor has set. With 10 entries on a screen 320
    // high, an entry gets at most floor(319 / 10) - 1 = 30.
    for (const entry of entries) entry.SetHeight(entryHeight);
    const { menuWidth: width, menuColor: background } = this.m_look;
    // Each entry takes one unit more than its height, and one more closes the menu: 10 entries of
    // 30 make 311, which fits into 320.
    const height = (entryHeight + 1) * entries.length + 1;
    menu.Configure({ width, height, background, corner: { radius: CORNER_RADIUS } });
    menu.FillV(entries, 0, 0, 0, null);
    keepInsideParent(menu);
    menu.PresentForContextAtXY(...this._GetMenuAnchor(), background, true);
  }

  private _GetMenuAnchor(): [x: number, y: number, side: PresentForContextPosition] {
    const left = this.GetLeftPositionRelativeToScreen();
    // On WPF the menu starts a quarter of the button's height further up: for a button 32 high at
    // 100, that is 92.
    const y = this.GetTopPositionRelativeToScreen() - (uiContext().IsWpfPlatform() ? this.GetHeight() / 4 : 0);
    // The anchor lies 3 outside the button. With its left edge at 200 and a width of 60, that is x
    // = 263 to the right or 197 to the left.
    return this.m_look.opensMenuToRight
      ? [left + this.GetWidth() + MENU_OFFSET, y, PresentForContextPosition.Right]
      : [left - MENU_OFFSET, y, PresentForContextPosition.Left];
  }
}
