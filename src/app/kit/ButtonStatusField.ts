import { ResourcePath } from '../../pyxclientfx/images/paths/ResourcePath';
import { StatusBarButtonControl } from '../../pyxclientfx/statusbar/StatusBarButtonControl';
import { type StatusBarLayout, StatusField } from '../../pyxclientfx/statusbar/StatusField';
import { LayoutScheme } from '../../pyxclientfx/theming/LayoutScheme';

/** A status field that consists of one icon button. It keeps its width while the button is hidden. */
export abstract class ButtonStatusField extends StatusField {
  m_button: StatusBarButtonControl;

  override OnStatusBarLayoutChanged(_layout: StatusBarLayout): void {
    this.SetWidth(LayoutScheme.Current.VerySmallMargin + LayoutScheme.Current.StatusBarIconSize);
  }

  /** Call it from `OnLoad`. */
  protected _AddButton(icon: string, tooltip: string, onPressed: () => void): void {
    const button = new StatusBarButtonControl();
    button.SetButtonIcon(new ResourcePath(icon));
    button.SetTooltip(tooltip);
    button.SetWidth(LayoutScheme.Current.StatusBarIconSize);
    button.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint());
    button.OnPressed(onPressed);
    this.m_button = button;
    this.AddView(button);
  }
}
