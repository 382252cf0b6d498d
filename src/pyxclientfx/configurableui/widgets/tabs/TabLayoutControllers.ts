import type { AbstractTabLayoutController } from './AbstractTabLayoutController';
import { BottomTabLayoutController } from './BottomTabLayoutController';
import { LeftTabLayoutController } from './LeftTabLayoutController';
import { RightTabLayoutController } from './RightTabLayoutController';
import { TopTabLayoutController } from './TopTabLayoutController';

/** The shared tab layouts, by the side of the widget that the tabs are on. */
export class TabLayoutControllers {
  static readonly Top: AbstractTabLayoutController = new TopTabLayoutController();
  static readonly Left: AbstractTabLayoutController = new LeftTabLayoutController();
  static readonly Right: AbstractTabLayoutController = new RightTabLayoutController();
  static readonly Bottom: AbstractTabLayoutController = new BottomTabLayoutController();
}
