/*
 * Builds the strip of tool settings in which the user picks a colour and a transparency for the
 * selection tool. Loading first asks whether the appearance mode is on, and collapses the strip if
 * not. The switches, the palette and the slider write to one shared record, which goes to the host
 * whole after a change. Two flags order the start: sending waits until both sections exist, and
 * measuring waits for a later turn. A press on the button over the 3D view applies the settings
 * and returns to the Select tool.
 */
import { Button } from '../../../pyxclientfx/controls/buttons/Button';
import { SliderControl } from '../../../pyxclientfx/controls/native/SliderControl';
import { sendWithoutReply } from '../../../pyxclientfx/core/bridge/send';
import { PyxClientFx } from '../../../pyxclientfx/core/facade/PyxClientFx';
import { startTool } from '../../../pyxclientfx/core/facade/startTool';
import { LOGI } from '../../../pyxclientfx/core/log';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { LayoutScheme } from '../../../pyxclientfx/theming/LayoutScheme';
import { BaseUiDataViewGroup } from '../../../pyxclientfx/toolsettings/BaseUiDataViewGroup';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { destroyView } from '../../../pyxclientfx/views/helpers/destroyView';
import { alignEdges } from '../../../pyxclientfx/views/helpers/edges';
import { setAccessibleName } from '../../../pyxclientfx/views/helpers/setAccessibleName';
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import type { View } from '../../../pyxclientfx/views/View';
import { LayoutScheme as LibraryLayoutScheme } from '../../../yarrowui/core/LayoutScheme';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { SwitchControl } from '../../../yarrowui/fields/SwitchControl';
import { TessivaneUi } from '../../shell/TessivaneUi';
import { appearanceStrings } from '../strings';
import { APPEARANCE_MODE_KEY } from './appearanceMode';
import { ColorGrid, PALETTE } from './ColorGrid';

/**
 * Holds only until `_FixAppearanceHeight` computes the real height, which it does not do before
 * `_SetUp` has run.
 */
const HEIGHT_WHILE_BUILDING = 10;
/**
 * In percent, like the slider's values: 98 is sent to the host as 0.98.
 */
const MOST_TRANSPARENCY = 98;
/** Universal Windows measures its controls late, so these sizes stand in for them. */
const UNIVERSAL = { sliderHeight: 30, mostTransparency: 99, emptyColorBox: 30, emptyTransparencyBox: 40 };
/** The Windows desktop passes presses through a view that is fully transparent. */
const WPF_APPLY_BACKGROUND = 0xffffff01;

/**
 * A function, so that the margin is read from the current scheme at each use and not once when the
 * module loads.
 */
const margin = () => LibraryLayoutScheme.current.SmallMargin;

/**
 * The settings of the appearance tool: a colour and a transparency, of which at least one stays on. Every change goes
 * to the host at once, and a press on the 3D view applies them.
 */
export class HideIsolateAppearanceSettingsViewGroup extends BaseUiDataViewGroup {
  static readonly Name = 'HideIsolateAppearanceSettings';

  /**
   * `colorIndex` is a position in `PALETTE`, where 3 is the red, and `transparencyValue` is in
   * percent. At least one section must start enabled, because the handlers enforce that rule only
   * when a switch goes off after building.
   */
  private readonly s_appearance = {
    colorEnabled: false,
    colorIndex: 3,
    transparencyEnabled: true,
    transparencyValue: 50,
  };
  /**
   * The switches, the boxes and the slider are created while loading, not in the constructor. They
   * stay unset if the appearance mode is off.
   */
  private m_colorToggle: SwitchControl;
  colorBox?: ColorGrid;
  private m_transparencyToggle: SwitchControl;
  private m_transparencyBox?: ContainerView;
  slider: SliderControl;
  /** Invisible, and as large as the 3D view. */
  applyButton: Button | null = null;
  /** The switches report the states that they are built with. Nothing is sent until this is set. */
  private initDone = false;
  /** The host has had the time to measure the controls. */
  private layoutFixed = false;

  constructor() {
    super('Tessivane: HideIsolateAppearance');
  }

  override GetName(): string {
    return HideIsolateAppearanceSettingsViewGroup.Name;
  }

  override OnLoad(): void {
    this.Lifetime.Guard(PyxClientFx.AbstractUiState.GetValue(APPEARANCE_MODE_KEY, false)).Then((isAppearanceMode) => {
      // Nothing is built in this case, so there are no switches, no apply button and no listener
      // for opened models.
      if (!isAppearanceMode) return this.HideToolSettings();
      this.OnLoad_SetAppearance();
      this.AddEventListeners();
    });
  }

  private OnLoad_SetAppearance(): void {
    const background = ColorScheme.Current.ToolSettingsBackground;
    this.GetContainerView().Configure({ height: HEIGHT_WHILE_BUILDING, background });
    // The colour section must come first, since the transparency switch is placed below the box
    // that it returns.
    this._AddTransparencySection(this._AddColorSection());
    // Both switches exist from here on, so the handler of one may now set the other.
    this.initDone = true;
    this._AddApplyButton();
    // `_SetUp` reads the heights of the controls, so it waits until the current turn has ended.
    this.Lifetime.Delay(0, () => this._SetUp());
    super.OnLoad();
  }

  public AddEventListeners(): void {
    this.Lifetime.OnMessage('Tessivane.FrontStage.Message.ModelOpened', () => this.OnModelOpened());
  }

  OnModelOpened(): void {
    // The strip and its settings stay. Only the button over the 3D view goes.
    this._RemoveApplyButton();
  }

  OnSetParent(): void {
    // `_FixAppearanceHeight` also calls this after a new height, so that the system lays out the
    // strip again.
    this.Lifetime.Delay(0, () => this.GetContainerView().RequestSystemViewLayout());
  }

  private HideToolSettings(): void {
    // A late layout report must not open the strip again.
    this.layoutFixed = false;
    this.GetContainerView().SetHeight(0);
  }

  // The switches

  private OnAppearanceColorEnabled(): void {
    this.s_appearance.colorEnabled = true;
    this.OnAppearanceColorEnabledChanged();
  }

  private OnAppearanceColorDisabled(): void {
    this.s_appearance.colorEnabled = false;
    this.OnAppearanceColorEnabledChanged();
    // Setting the switch, rather than the record, keeps the control itself in step with the state.
    // The check of `initDone` comes first because the colour switch reports its first state before
    // the transparency switch exists.
    if (this.initDone && !this.s_appearance.transparencyEnabled) this.m_transparencyToggle.SetState(true);
  }

  private OnAppearanceTransparencyEnabled(): void {
    this.s_appearance.transparencyEnabled = true;
    this._OnAppearanceTransparencyEnabledChanged();
  }

  private OnAppearanceTransparencyDisabled(): void {
    this.s_appearance.transparencyEnabled = false;
    this._OnAppearanceTransparencyEnabledChanged();
    // The counterpart of the rule for the colour: switching off transparency while the colour is
    // off turns the colour on. The two cannot call each other in a loop, because only switching
    // off leads to a change of the other switch, and that change is to on.
    if (this.initDone && !this.s_appearance.colorEnabled) this.m_colorToggle.SetState(true);
  }

  private OnAppearanceColorEnabledChanged(): void {
    // The box does not exist yet when the switch gets its first state, so only the record changes
    // then.
    if (this.colorBox) showSection(this.colorBox, this.s_appearance.colorEnabled, this.colorBox.FullHeight);
    this._FixAppearanceHeight();
    this._SendSetupAppearance();
  }

  private _OnAppearanceTransparencyEnabledChanged(): void {
    const isOn = this.s_appearance.transparencyEnabled;
    if (this.m_transparencyBox) {
      // The box is as high as the slider with a margin above and below: a slider of 30 and a
      // margin of 8 give 46. Before the layout is fixed the slider's height cannot be relied on,
      // so the box stays closed.
      const height = this.layoutFixed ? this.slider.GetHeight() + 2 * margin() : 0;
      showSection(this.m_transparencyBox, isOn, height);
      LOGI(isOn && height > 0 ? `Trans Box Height Set to: ${height}` : 'Trans Box Height Set to 0');
    }
    this._FixAppearanceHeight();
    this._SendSetupAppearance();
  }

  private _SendSetupAppearance(): void {
    if (!this.initDone) return;
    const { colorEnabled, colorIndex, transparencyEnabled, transparencyValue } = this.s_appearance;
    // The whole record is sent, including the colour or transparency of a section that is off,
    // with the enabled flags telling which count. The colour goes as its value and not as its
    // index, and a transparency of 50 percent as 0.5.
    sendWithoutReply('Tessivane.Command.SetupAppearance', {
      colorEnabled,
      color: PALETTE[colorIndex].color,
      transparencyEnabled,
      transparency: transparencyValue / 100,
    });
  }

  private _FixAppearanceHeight(): void {
    // The boxes report layout changes while the strip is still being built, and again after it is
    // hidden. Both kinds are ignored here.
    if (!this.layoutFixed) return;
    const standIns = uiContext().IsUniversalWindowsPlatform() ? UNIVERSAL : null;
    const colorHeight = this.colorBox?.GetHeight() || (standIns?.emptyColorBox ?? 0);
    const transparencyHeight = this.m_transparencyBox?.GetHeight() || (standIns?.emptyTransparencyBox ?? 0);
    const togglesHeight = this.m_colorToggle.GetHeight() + this.m_transparencyToggle.GetHeight();
    // The margins lie above the colour switch, above the transparency switch and at the bottom.
    // With the colour box closed, a transparency box of 46, switches of 30 and a margin of 8, the
    // strip is 0 + 46 + 60 + 24 = 130 high.
    const height = colorHeight + transparencyHeight + togglesHeight + 3 * margin();
    // A new height asks for another layout, which can make the boxes report again. Stopping at an
    // equal height keeps that from going round without end.
    if (height === this.GetContainerView().GetHeight()) return;
    this.GetContainerView().SetHeight(height);
    this.OnSetParent();
  }

  private _EndAppearanceMode(apply: boolean): void {
    LOGI('End Appearance Mode');
    // The host gets the decision before the button and the strip go and before another tool
    // starts.
    sendWithoutReply('Tessivane.Command.SetAppearance', { apply });
    this._RemoveApplyButton();
    this.HideToolSettings();
    startTool('PyxTools', 'Select');
  }

  // Construction

  private _SetUp(): void {
    // Must come before the handlers below, which leave the transparency box closed and the strip's
    // height alone while this is false.
    this.layoutFixed = true;
    // Runs the handlers again for the states already held. This time they open the boxes to their
    // measured heights and, as `initDone` is set, send the starting settings to the host.
    if (this.s_appearance.colorEnabled) this.OnAppearanceColorEnabled();
    else this.OnAppearanceColorDisabled();
    if (this.s_appearance.transparencyEnabled) this.OnAppearanceTransparencyEnabled();
    else this.OnAppearanceTransparencyDisabled();
    if (uiContext().IsAndroidPlatform()) {
      this._OnAppearanceTransparencyEnabledChanged();
      this.OnAppearanceColorEnabledChanged();
    }
    this._FixAppearanceHeight();
  }

  private _AddColorSection(): View {
    const toggle = this._AddToggle(appearanceStrings.Texts.LABEL_Color);
    this.m_colorToggle = toggle;
    toggle.AlignTopToTop(this.GetContainerView(), margin());
    toggle.OnChecked = () => this.OnAppearanceColorEnabled();
    toggle.OnUnchecked = () => this.OnAppearanceColorDisabled();
    // The handlers are attached before this, so that they receive the starting state.
    toggle.SetState(this.s_appearance.colorEnabled);
    this.colorBox = new ColorGrid(this.s_appearance.colorIndex, (index) => {
      // The record must change before the sending, which reads the colour from it.
      this.s_appearance.colorIndex = index;
      this._SendSetupAppearance();
    });
    return this._AddBox(this.colorBox, toggle);
  }

  private _AddTransparencySection(above: View): void {
    const toggle = this._AddToggle(appearanceStrings.Texts.LABEL_Transparency);
    this.m_transparencyToggle = toggle;
    toggle.AlignTopToBottom(above, margin());
    toggle.OnChecked = () => this.OnAppearanceTransparencyEnabled();
    toggle.OnUnchecked = () => this.OnAppearanceTransparencyDisabled();
    toggle.SetState(this.s_appearance.transparencyEnabled);
    this.slider = this._CreateSlider();
    this.m_transparencyBox = new ContainerView();
    this.m_transparencyBox.FillV([this.slider], margin(), margin(), margin(), null);
    this._AddBox(this.m_transparencyBox, toggle);
  }

  private _AddToggle(text: string): SwitchControl {
    const container = this.GetContainerView();
    const toggle = new SwitchControl();
    setAccessibleName(toggle, text);
    toggle.AlignRightToRight(container, margin());
    container.AddView(toggle);
    const label = new TextView();
    const color = ColorScheme.Current.ToolSettingsForeground;
    label.Configure({ text: { text, color, size: LayoutScheme.Current.ToolSettingsFontSize } });
    label.GetHeightFromPlatformTarget();
    label.RightEdgeMidpoint().Align(toggle.LeftEdgeMidpoint(), margin());
    label.AlignLeftToLeft(container, margin());
    container.AddView(label);
    return toggle;
  }

  private _AddBox(box: View, toggle: View): View {
    const container = this.GetContainerView();
    // Both boxes start closed. The handlers that `_SetUp` runs open those whose section is on.
    box.SetHeight(0);
    box.AlignTopToBottom(toggle);
    box.AlignLeftToLeft(container);
    box.AlignRightToRight(container);
    // A box that changes its size later, for instance once its content is measured, thus corrects
    // the height of the whole strip.
    box.OnLayoutChanged = () => this._FixAppearanceHeight();
    box.RequestLayoutChangedCallback();
    container.AddView(box);
    return box;
  }

  private _CreateSlider(): SliderControl {
    const isUniversal = uiContext().IsUniversalWindowsPlatform();
    const slider = new SliderControl();
    setAccessibleName(slider, appearanceStrings.Texts.LABEL_Transparency);
    // Universal Windows gets a fixed height, which `_OnAppearanceTransparencyEnabledChanged` then
    // reads back for the box. Elsewhere the platform's own control decides.
    if (isUniversal) slider.SetHeight(UNIVERSAL.sliderHeight);
    else slider.GetHeightFromPlatformTarget();
    slider.SetMaxValue(isUniversal ? UNIVERSAL.mostTransparency : MOST_TRANSPARENCY);
    slider.SetCurrentValue(this.s_appearance.transparencyValue + (isUniversal ? 0 : 1));
    slider.OnValueChanged = (value) => {
      this.s_appearance.transparencyValue = value;
      this._SendSetupAppearance();
    };
    return slider;
  }

  /** The strip owns the button: left behind, it would take the user's next press on the model. */
  private _AddApplyButton(): void {
    const viewport = TessivaneUi.GetPyxViewport();
    const parent = viewport?.GetParent();
    // Without a viewport in a container there is no place for the button. The settings still reach
    // the host, but no press applies them.
    if (!viewport || !(parent instanceof ContainerView)) return;
    const button = this.Lifetime.Own(new Button());
    button._Describe = () => ({ role: 'button', name: appearanceStrings.Texts.LABEL_ApplyAppearance });
    button.OnPressed(() => this._EndAppearanceMode(true));
    // The button is added beside the viewport, to the same parent, and follows its edges to cover
    // exactly the 3D view.
    alignEdges(button, viewport);
    this.applyButton = parent.AddView(button);
    // On the other platforms the button needs no background and keeps the place in the stack that
    // `AddView` gave it.
    if (!uiContext().IsWpfPlatform()) return;
    button.SetBackgroundColor(WPF_APPLY_BACKGROUND);
    // Behind all but the 3D view, whose presses it takes.
    button.SendToBack();
    // Has to follow the button's own move to the back: in the opposite order, the viewport would
    // lie over the button and take the presses.
    viewport.SendToBack();
  }

  private _RemoveApplyButton(): void {
    // Both opening a model and ending the mode come here, so the button may already be gone.
    // Clearing the field keeps it from being destroyed twice.
    if (this.applyButton) destroyView(this.applyButton);
    this.applyButton = null;
  }
}

function showSection(box: View, isShown: boolean, height: number): void {
  // A hidden box must also lose its height, because `_FixAppearanceHeight` adds up heights without
  // asking what is shown.
  box.SetHeight(isShown ? height : 0);
  setShown(box, isShown);
}
