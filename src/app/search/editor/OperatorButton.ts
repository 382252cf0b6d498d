import { Button } from '../../../pyxclientfx/controls/buttons/Button';
import { HorizontalAlignment, VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { PlatformColors } from '../../../pyxclientfx/theming/PlatformColors';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { keepInsideParent } from '../../../pyxclientfx/views/helpers/keepInsideParent';
import { paintState } from '../../../yarrowui/buttons/stateColors';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { PresentForContextPosition } from '../../../yarrowui/extensions/anchoredPresentation';
import { GetDeviceScreenHeight } from '../../../yarrowui/helpers/device';
import { Theme } from '../../kit/theme/Theme';
import type { Operator } from '../query/operators';
import { CONTROL_HEIGHT, OPERATOR_WIDTH } from './editorLayout';

const CORNER_RADIUS = 5;
const MENU_WIDTH = 72;
const MENU_OFFSET = 3;
const ENTRY_MARGIN = [3, 1, 3, 1] as const;

/** Shows a comparison or a join. */
export class OperatorButton extends Button {
  operator: Operator;
  /** What its menu offers. */
  operators: Operator[] = [];

  constructor(operator: Operator, onPressed?: () => void) {
    super();
    const border = { width: 1, color: Theme.foregroundColor };
    this.Configure({ width: OPERATOR_WIDTH, height: CONTROL_HEIGHT, corner: { radius: CORNER_RADIUS }, border });
    this.SetOperator(operator);
    this.OnPressed(onPressed);
    this.OnApplyStyle((state) => {
      const normal = ColorScheme.Current.BackgroundColor;
      const { _2: mouseOver, _3: pressed } = PlatformColors.Background;
      paintState({ normal, disabled: normal, mouseOver, pressed }, state, (color) => this.SetBackgroundColor(color));
      return false;
    });
  }

  SetOperator(operator: Operator): void {
    this.operator = operator;
    const text = operator.DisplayLabel;
    this.SetLabel(text);
    const size = text.length > 9 ? 10 : text.length > 3 ? 12 : 16;
    const placement = { alignment: HorizontalAlignment.Center, verticalAlignment: VerticalAlignment.Middle };
    this.GetLabelView()?.Configure({ text: { size, ...placement } });
  }

  /** Offers `operators` beside the button, unless there is nothing to choose. */
  OpenMenu(onChosen: () => void): void {
    if (this.operators.length === 1) return;
    const menu = this.Lifetime.Own(new ContainerView());
    const entries = this.operators.map((operator) => {
      const entry = new OperatorButton(operator, () => {
        this.SetOperator(operator);
        onChosen();
        menu.Dismiss();
      });
      entry.Configure({ margin: ENTRY_MARGIN });
      return entry;
    });
    // All entries must fit on a phone that is held sideways.
    const entryHeight = Math.min(CONTROL_HEIGHT, Math.floor((GetDeviceScreenHeight() - 1) / entries.length) - 1);
    for (const entry of entries) entry.SetHeight(entryHeight);
    const background = PlatformColors.Background._2;
    const height = (entryHeight + 1) * entries.length + 1;
    menu.Configure({ width: MENU_WIDTH, height, background, corner: { radius: CORNER_RADIUS } });
    menu.FillV(entries, 0, 0, 0, null);
    keepInsideParent(menu);
    menu.PresentForContextAtXY(...this._GetMenuAnchor(), background, true);
  }

  private _GetMenuAnchor(): [x: number, y: number, side: PresentForContextPosition] {
    const context = uiContext();
    const left = this.GetLeftPositionRelativeToScreen();
    const top = this.GetTopPositionRelativeToScreen();
    if (context.IsIosPlatform() || context.IsAndroidPlatform()) {
      return [left + this.GetWidth() + MENU_OFFSET, top, PresentForContextPosition.Right];
    }
    const lift = context.IsWpfPlatform() ? this.GetHeight() / 4 : 0;
    return [left - MENU_OFFSET, top - lift, PresentForContextPosition.Left];
  }
}
