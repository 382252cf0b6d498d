/*
 * Builds a page with a label and a switch, and keeps the switch, the stored setting and the host
 * in agreement. Loading the page creates the views and then asks the store for the last value,
 * which is shown and sent on when it arrives. Turning the switch saves the new value and sends it.
 * A flag shared by both paths makes a late stored value yield to the user's choice.
 */
import { sendToUiThread } from '../../pyxclientfx/core/bridge/send';
import { TextView } from '../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../pyxclientfx/theming/ColorScheme';
import { LayoutScheme } from '../../pyxclientfx/theming/LayoutScheme';
import type { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { ViewGroup } from '../../pyxclientfx/views/ViewGroup';
import { LocalStateAdapter } from '../core/LocalStateAdapter';
import { uiContext } from '../core/uiContext';
import { SwitchControl } from '../fields/SwitchControl';
import { SHOW_JOYSTICKS } from './walkTools';

/**
 * The label's height of 30 plus the padding of 10 above it leaves 10 below.
 */
const WPF_PAGE_HEIGHT = 50;
const LABEL_HEIGHT = 30;
/** Stored settings have no separator between the two names. */
const STORAGE_KEY = SHOW_JOYSTICKS.tool + SHOW_JOYSTICKS.setting;

const settings = LocalStateAdapter('Vantrel.Tessivane');

/** The settings of the desktop walk tool: a switch that shows or hides the joysticks. Only WPF hosts show the page. */
export class WalkToolSettingsViewGroup extends ViewGroup {
  static readonly Name = 'WalkToolSettings';

  private readonly horizontalPadding = 10;
  private showJoysticksLabel: TextView;
  showJoysticksToggle: SwitchControl;
  /** False once the user has turned the switch or the page is unloaded: the stored value is then out of date. */
  private m_awaitsStoredValue = false;

  override GetName(): string {
    return WalkToolSettingsViewGroup.Name;
  }

  override OnLoad(): void {
    const page = this.GetContainerView();
    // At height 0 the page still builds its views and sends the stored state to the host.
    page.SetHeight(uiContext().IsWpfPlatform() ? WPF_PAGE_HEIGHT : 0);
    page.SetBackgroundColor(ColorScheme.Current.ToolSettingsBackground);
    // The label has to come first, because the switch takes its top and bottom from it.
    this._AddLabel(page);
    this._AddSwitch(page);
    this._LoadState();
  }

  override OnUnload(): void {
    this.m_awaitsStoredValue = false;
  }

  /**
   * The value travels as the text 'true' or 'false', and the walk pane compares it with 'true'.
   */
  private SendJoystickState(state: boolean): void {
    sendToUiThread('Yarrow.Tool.Settings.Change', { ...SHOW_JOYSTICKS, value: String(state) });
  }

  private _AddLabel(page: ContainerView): void {
    const label = new TextView();
    const text = { color: ColorScheme.Current.ToolSettingsForeground, size: LayoutScheme.Current.ToolSettingsFontSize };
    label.Configure({ text, height: LABEL_HEIGHT });
    label.SetLocalizedText('WALK_ShowJoysticksLabel', 'Tools');
    label.AlignTopToTop(page, this.horizontalPadding);
    label.AlignLeftToLeft(page, this.horizontalPadding);
    page.AddView(label);
    this.showJoysticksLabel = label;
  }

  private _AddSwitch(page: ContainerView): void {
    const toggle = new SwitchControl();
    toggle.AlignRightToRight(page, this.horizontalPadding);
    toggle.AlignTopToTop(this.showJoysticksLabel);
    toggle.AlignBottomToBottom(this.showJoysticksLabel);
    toggle.OnChecked = () => this._OnTurned(true);
    toggle.OnUnchecked = () => this._OnTurned(false);
    page.AddView(toggle);
    this.showJoysticksToggle = toggle;
  }

  /**
   * A failed read counts as a missing value. With nothing stored, the state is on for Universal
   * Windows and off elsewhere; a stored 'false' is off on both.
   */
  private _LoadState(): void {
    // Universal Windows devices have touch screens, so their joysticks show until they are switched off.
    const isOn = (value: unknown) => (uiContext().IsUniversalWindowsPlatform() ? value !== 'false' : value === 'true');
    // Set before the read, or an answer given during the call would be dropped.
    this.m_awaitsStoredValue = true;
    settings.GetValue(
      STORAGE_KEY,
      (value) => this._OnLoaded(isOn(value)),
      () => this._OnLoaded(isOn(undefined)),
    );
  }

  private _OnLoaded(state: boolean): void {
    if (!this.m_awaitsStoredValue) return;
    this.showJoysticksToggle.SetState(state);
    this.SendJoystickState(state);
  }

  private _OnTurned(state: boolean): void {
    // Cleared first, so that a read still under way cannot turn the switch back.
    this.m_awaitsStoredValue = false;
    settings.SaveValue(STORAGE_KEY, String(state));
    this.SendJoystickState(state);
  }
}
