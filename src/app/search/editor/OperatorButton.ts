/*
 * Gives the shared operator button the size, colours and menu width of the search editor, so the
 * join and the comparison of a row look alike.
 */
import { PlatformColors } from '../../../pyxclientfx/theming/PlatformColors';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { OperatorButtonBase } from '../../kit/buttons/OperatorButtonBase';
import { Theme } from '../../kit/theme/Theme';
import type { Operator } from '../query/operators';
import { CONTROL_HEIGHT, OPERATOR_WIDTH } from './editorLayout';

/** Shows a comparison or a join. */
export class OperatorButton extends OperatorButtonBase<Operator> {
  /**
   * The press handler may be left out here and attached later through OnPressed, as QueryItemView
   * does for its menus.
   */
  constructor(operator: Operator, onPressed?: () => void) {
    const look = {
      width: OPERATOR_WIDTH,
      height: CONTROL_HEIGHT,
      borderColor: Theme.foregroundColor,
      mouseOverColor: PlatformColors.Background._2,
      pressedColor: PlatformColors.Background._3,
      longLabelSize: 10,
      menuWidth: 72,
      menuColor: PlatformColors.Background._2,
      opensMenuToRight: uiContext().IsIosPlatform() || uiContext().IsAndroidPlatform(),
    };
    super(look, operator, onPressed);
  }
}
