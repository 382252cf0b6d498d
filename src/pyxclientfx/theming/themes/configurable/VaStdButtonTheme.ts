import { ThemeEvents } from '../../../core/enums';
import { type ButtonTarget, ConfigurableButtonTheme } from './ConfigurableButtonTheme';

/** The standard themes' button theme. It has no pressed state: a press swaps the hovered and the active look. */
export class VaStdButtonTheme extends ConfigurableButtonTheme {
  override _GetPointerTarget(event: ThemeEvents, isMouseOver: boolean): ButtonTarget {
    if (event === ThemeEvents.OnPointerDown) return isMouseOver ? 'Active' : 'Hovered';
    return super._GetPointerTarget(event, isMouseOver);
  }
}
