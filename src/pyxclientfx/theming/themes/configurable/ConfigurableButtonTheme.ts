/*
 * Turns a theme event and a button's current state into a named target, and applies the
 * configuration stored for that target. GetConfiguration makes the choice, and the event handlers
 * then apply the configuration they are given. The creation and parent handlers also register the
 * pointer listeners, and destruction unregisters them. The text setters are called by name from a
 * configuration and pass their values on to the button's label. Views that are not buttons get no
 * configuration.
 */
import { ButtonState, ThemeEvents } from '../../../core/enums';
import type { IView } from '../../../core/viewTypes';
import type { ThemeConfiguration } from '../themeConfiguration';
import { themedViewClasses } from '../themedViewClasses';
import { ConfigurableTheme } from './ConfigurableTheme';

/** What themes need of a button's label. */
interface ThemedLabel {
  SetTextSize(size: number): void;
  SetTextColor(redOrPacked: number, green?: number, blue?: number, alpha?: number): void;
  SetTextAlignment(alignment: number): void;
  SetTextPadding(left: number, top: number, right: number, bottom: number): void;
  SetTextStyle(style: number): void;
  SetTextTransform(transform: number): void;
  SetTextVerticalAlignment(alignment: number): void;
  SetTextWeight(weight: number): void;
}

/** What themes need of a button. */
interface ThemedButton extends IView {
  IsEnabled(): boolean;
  _HasState(state: ButtonState): boolean;
  GetLabelView(): ThemedLabel | null | undefined;
  SetLabel(text: string): void;
}

/**
 * These strings are the keys that configurations name in their "Target", so they must match
 * exactly, including case. A target without a configuration of its own falls back to the default
 * one.
 */
export type ButtonTarget = 'Enabled' | 'Disabled' | 'Hovered' | 'Active' | 'Pressed';

/**
 * Takes the parameter list from the label's method, so each setter below stays in step with the
 * label's signature.
 */
type Arguments<Name extends keyof ThemedLabel> = Parameters<ThemedLabel[Name]>;

/** Styles buttons and their labels according to the button's state. */
export class ConfigurableButtonTheme extends ConfigurableTheme {
  override GetConfiguration(view: IView, event: ThemeEvents, _addedView?: IView | null): ThemeConfiguration | null {
    const target = isButton(view) ? this._GetButtonTarget(view, event) : null;
    // A null target stops here. Passing it on would return the default configuration instead of
    // none.
    return target && this.GetConfigurationForTarget(target);
  }

  /** Returns the button state whose configuration applies, or null if the event changes nothing. */
  private _GetButtonTarget(button: ThemedButton, event: ThemeEvents): ButtonTarget | null {
    const isEnabled = button.IsEnabled();
    switch (event) {
      case ThemeEvents.OnCreated:
      case ThemeEvents.OnSetParent:
      case ThemeEvents.OnThemeReapply:
        // These events look only at whether the button is enabled. A reapply while the pointer is
        // over the button therefore gives 'Enabled', not 'Hovered'.
        return isEnabled ? 'Enabled' : 'Disabled';
      case ThemeEvents.OnPointerDown:
      case ThemeEvents.OnPointerUp:
      case ThemeEvents.OnPointerCancel:
      case ThemeEvents.OnPointerEnter:
      case ThemeEvents.OnPointerLeave:
        // A disabled button gets null for pointer events, so it keeps the look it has.
        return isEnabled ? this._GetPointerTarget(event, button._HasState(ButtonState.MouseOver)) : null;
      default:
        return null;
    }
  }

  _GetPointerTarget(event: ThemeEvents, isMouseOver: boolean): ButtonTarget {
    if (event === ThemeEvents.OnPointerDown) return 'Pressed';
    if (event === ThemeEvents.OnPointerEnter) return 'Hovered';
    // Releasing over the button gives 'Hovered', because the pointer is still there. Releasing
    // elsewhere, cancelling and leaving all give 'Active'.
    return event === ThemeEvents.OnPointerUp && isMouseOver ? 'Hovered' : 'Active';
  }

  /** Always false, because the configuration depends on the button's state. */
  override IsCacheable(_event: ThemeEvents): boolean {
    return false;
  }

  override OnCreated(view: IView, configuration: ThemeConfiguration): void {
    // Registered even if the button is disabled at this point, so that pointer events can restyle
    // it once it is enabled.
    this.RegisterPointerMessageListeners(view);
    this.ApplyConfiguration(view, configuration);
  }

  override OnSetParent(view: IView, configuration: ThemeConfiguration): void {
    this.RegisterPointerMessageListeners(view);
    this.ApplyConfiguration(view, configuration);
  }

  override OnDestroyed(view: IView): void {
    // Counterpart of the registration in OnCreated and OnSetParent.
    this.UnregisterPointerMessageListeners(view);
  }

  override OnPointerDown(view: IView, _x: number, _y: number, _id: number, configuration: ThemeConfiguration): void {
    this._ApplyWhenEnabled(view, configuration);
  }

  override OnPointerUp(view: IView, _x: number, _y: number, _id: number, configuration: ThemeConfiguration): void {
    this._ApplyWhenEnabled(view, configuration);
  }

  override OnPointerCancel(view: IView, _x: number, _y: number, _id: number, configuration: ThemeConfiguration): void {
    this._ApplyWhenEnabled(view, configuration);
  }

  override OnPointerEnter(
    view: IView,
    _x: number,
    _y: number,
    _id: number,
    _isTouch: boolean | undefined,
    configuration: ThemeConfiguration,
  ): void {
    this._ApplyWhenEnabled(view, configuration);
  }

  override OnPointerLeave(
    view: IView,
    _x: number,
    _y: number,
    _id: number,
    _isTouch: boolean | undefined,
    configuration: ThemeConfiguration,
  ): void {
    this._ApplyWhenEnabled(view, configuration);
  }

  /**
   * The base class looks for a setting's name on the theme before the view, and calls it with the
   * view first. A setting { SetTextSize: 20 } thus arrives here as SetTextSize(button, 20).
   * Renaming one of these setters would break the configurations that use its name. Without a
   * label the value is dropped, not kept for later.
   */
  SetTextSize(button: ThemedButton, ...values: Arguments<'SetTextSize'>): void {
    button.GetLabelView()?.SetTextSize(...values);
  }

  /**
   * Takes either one packed number or separate channels, so a configuration may hold a single
   * value or a list.
   */
  SetTextColor(button: ThemedButton, ...values: Arguments<'SetTextColor'>): void {
    button.GetLabelView()?.SetTextColor(...values);
  }

  SetTextAlignment(button: ThemedButton, ...values: Arguments<'SetTextAlignment'>): void {
    button.GetLabelView()?.SetTextAlignment(...values);
  }

  /** Creates an empty label first if the button has none. */
  SetTextPadding(button: ThemedButton, ...values: Arguments<'SetTextPadding'>): void {
    if (!button.GetLabelView()) button.SetLabel('');
    // The label is fetched again because the first call found none. Settings applied after this
    // one find the new label, while text settings applied earlier to a button without a label have
    // had no effect.
    button.GetLabelView()?.SetTextPadding(...values);
  }

  SetTextStyle(button: ThemedButton, ...values: Arguments<'SetTextStyle'>): void {
    button.GetLabelView()?.SetTextStyle(...values);
  }

  SetTextTransform(button: ThemedButton, ...values: Arguments<'SetTextTransform'>): void {
    button.GetLabelView()?.SetTextTransform(...values);
  }

  SetTextVerticalAlignment(button: ThemedButton, ...values: Arguments<'SetTextVerticalAlignment'>): void {
    button.GetLabelView()?.SetTextVerticalAlignment(...values);
  }

  SetTextWeight(button: ThemedButton, ...values: Arguments<'SetTextWeight'>): void {
    button.GetLabelView()?.SetTextWeight(...values);
  }

  private _ApplyWhenEnabled(view: IView, configuration: ThemeConfiguration): void {
    // Checks the state again when applying, so a configuration passed directly to a pointer
    // handler doesn't restyle a disabled button either.
    if (isButton(view) && view.IsEnabled()) this.ApplyConfiguration(view, configuration);
  }
}

function isButton(view: IView): view is ThemedButton {
  // Read on each call, not once at load time. Until a Button class is set, the answer is false;
  // instanceof with undefined on its right side would throw.
  const { Button } = themedViewClasses;
  return Button !== undefined && view instanceof Button;
}
