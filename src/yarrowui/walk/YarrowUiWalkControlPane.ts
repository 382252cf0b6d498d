import { Analytics } from '../../larkspur/Analytics';
import { ZoneState } from '../../pyxclientfx/configurableui/enums';
import type { IConfigurableCreateInfo } from '../../pyxclientfx/configurableui/items/IConfigurable';
import {
  ConfigurableUiWidgetControl,
  type WidgetOptions,
} from '../../pyxclientfx/configurableui/widgets/ConfigurableUiWidgetControl';
import type { Message } from '../../pyxclientfx/core/bridge/Message';
import { sendToUiThread, sendWithoutReply } from '../../pyxclientfx/core/bridge/send';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import { startTool } from '../../pyxclientfx/core/facade/startTool';
import type { KeyEvent } from '../../pyxclientfx/core/input/KeyEvent';
import { LOGW } from '../../pyxclientfx/core/log';
import { LayoutScheme } from '../../pyxclientfx/theming/LayoutScheme';
import type { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { uiContext } from '../core/uiContext';
import { isWindowsHost } from '../helpers/device';
import { MobileWalkControls } from './controls/MobileWalkControls';
import { modelViewport } from './controls/modelViewport';
import { UniversalWalkControls } from './controls/UniversalWalkControls';
import type { WalkControls } from './controls/WalkControls';
import { WpfWalkControls } from './controls/WpfWalkControls';
import type { WalkInfo } from './messages';
import { SHOW_JOYSTICKS, startWalkTool } from './walkTools';

const MODE_WALK = 0;
const MODE_SELECT_ELEMENTS = 1;
const WALK_MODE_STATE = 'WalkStage.State.WalkMode';
const BUILD_DELAY_MS = 500;
const REQUESTED_HEIGHT = 64;

/**
 * The widget that runs walk navigation. It switches the host between its walk tool and its select tool, and owns the
 * joysticks and gauges that are shown while walking.
 */
export class YarrowUiWalkControlPane extends ConfigurableUiWidgetControl {
  private readonly m_walkContainer: ContainerView;
  m_mode: typeof MODE_WALK | typeof MODE_SELECT_ELEMENTS | null = null;
  /** Null until the delayed build has run. */
  controls: WalkControls | null = null;
  // The latest values that arrived while there were no controls.
  private walkInfo?: WalkInfo;
  private showJoysticks?: boolean;
  private m_isBuildPending = false;
  /** Whether the host has switched to the walk mode while there were no controls. */
  private m_isWalkAwaited = false;

  constructor(createInfo: IConfigurableCreateInfo, options: WidgetOptions) {
    super(createInfo, options);
    this.m_walkContainer = this.GetViewContext()!.GetContainerView()!;
  }

  override _Initialize(): void {
    super._Initialize();
    Analytics.trackFeature('WALK');
    this.LeftTopCorner().Align(this.m_walkContainer.LeftTopCorner());
    this.RightBottomCorner().Align(this.m_walkContainer.RightBottomCorner());
    this.OnWalkMode();
    const lifetime = this.Lifetime;
    lifetime.OnWholeMessage('Yarrow.Message.WalkMode', (message) => this.OnWalkMode(message));
    lifetime.OnMessage('Yarrow.Message.SelectMode', () => this.OnSelectMode());
    lifetime.OnWholeMessage('Yarrow.Message.WalkInfo', (message) => this.OnWalkInfo(message));
    lifetime.OnMessage('Tessivane.Message.DidOpenView', () => this.OnOpenSavedView());
    if (isWindowsHost()) {
      lifetime.OnWholeMessage('Yarrow.Tool.Settings.Change', (message) => this.OnSettingsChange(message));
    }
    lifetime.Listen(uiContext(), 'EKD', (event) => this._OnContextKeyDown(event));
    // Not in `OnDestroy`: a pane that gives way to one from an earlier stage is destroyed without ever having run.
    lifetime.Add(() => this._EndWalk());
    Analytics.log('WALK');
    this.FixZoomIssue();
  }

  GetRequestedWidth(): number {
    return LayoutScheme.Current.WidgetCardWidth;
  }
  GetRequestedHeight(): number {
    return REQUESTED_HEIGHT;
  }

  // Modes

  /** Handles the host's message. The pane also calls it without one, when it starts. */
  private OnWalkMode(message?: Message<'Yarrow.Message.WalkMode'>): void {
    if (message) this.m_isWalkAwaited = !this.controls;
    if (this.m_mode === MODE_WALK) return;
    if (!this.controls) {
      this._RequestBuild();
      return;
    }
    this.controls.Show();
    this._OnWalkMode();
  }

  private _OnWalkMode(): void {
    hideOutputPrompt();
    sendWithoutReply('Yarrow.Message.ClearSelection', {});
    startWalkTool('DesktopWalk');
    this._SetMode(MODE_WALK);
  }

  OnSelectMode(): void {
    this.m_isWalkAwaited = false;
    if (this.m_mode === MODE_SELECT_ELEMENTS) return;
    this.HideWalkControls();
    startTool('PyxClientFxTools', 'Select');
    if (uiContext().IsWpfPlatform()) sendWithoutReply('Yarrow.Message.SelectElementsStart', {});
    this._SetMode(MODE_SELECT_ELEMENTS);
  }

  /** Opening a saved view may have ended the host's walk tool. */
  public OnOpenSavedView(): void {
    if (this.m_mode === MODE_WALK) startWalkTool('DesktopWalk');
  }

  /** A zoom may end the host's walk tool; the next press on the pane starts it again. Presses go no further. */
  private FixZoomIssue(): void {
    let hasZoomed = false;
    this.Lifetime.OnMessage('MVC.Command.TrackEvent', ({ type }) => {
      if (type === 'zoom_view') hasZoomed = true;
    });
    this._OnPointerDown = () => {
      if (hasZoomed) startWalkTool('DragWalkStart');
      hasZoomed = false;
    };
  }

  private _SetMode(mode: typeof MODE_WALK | typeof MODE_SELECT_ELEMENTS): void {
    this.m_mode = mode;
    PyxClientFx.AbstractUiState.SetValue(WALK_MODE_STATE, mode === MODE_WALK);
    sendWithoutReply('Yarrow.Message.OnChangeWalkMode', {});
  }

  private _EndWalk(): void {
    startTool('PyxTools', 'Select');
    // The next walk begins in walk mode.
    PyxClientFx.AbstractUiState.SetValue(WALK_MODE_STATE, true);
    hideOutputPrompt();
    if (!isWindowsHost()) modelViewport()?.CancelAlignWithGyroscope();
  }

  // Controls

  /** Builds the controls, unless they exist. */
  private AddWalkControls(): void {
    if (this.controls) return;
    this.controls = this._CreateControls();
    if (!this.controls) return;
    this.Lifetime.Own(this.controls.basePlate).Lifetime.Add(() => this._OnControlsDestroyed());
    if (this.showJoysticks !== undefined) this.ShowJoysticks(this.showJoysticks);
    if (this.walkInfo) this.SetWalkInfo(this.walkInfo);
    this.GetZone()?.ChangeZoneState(ZoneState.Floating);
  }

  private HideWalkControls(): void {
    this.controls?.Hide();
  }

  OnWalkInfo(message: Message<'Yarrow.Message.WalkInfo'>): void {
    const info = message.GetData();
    if (this.controls) this.SetWalkInfo(info);
    else this.walkInfo = info;
  }

  public SetWalkInfo(info: WalkInfo): void {
    this.controls?.SetWalkInfo(info);
  }

  OnSettingsChange(message: Message<'Yarrow.Tool.Settings.Change'>): void {
    const { tool, setting, value } = message.GetData();
    if (tool !== SHOW_JOYSTICKS.tool || setting !== SHOW_JOYSTICKS.setting) return;
    if (this.controls) this.ShowJoysticks(value === 'true');
    else this.showJoysticks = value === 'true';
  }

  ShowJoysticks(show: boolean): void {
    this.controls?.ShowJoysticks(show);
  }

  private _RequestBuild(): void {
    if (this.m_isBuildPending) return;
    this.m_isBuildPending = true;
    this.Lifetime.Delay(BUILD_DELAY_MS, () => {
      this.m_isBuildPending = false;
      this.AddWalkControls();
      // A Windows host says when the walk begins, which it may have done already.
      if (this.controls && (this.m_isWalkAwaited || !isWindowsHost())) this._OnWalkMode();
      this.m_isWalkAwaited = false;
    });
  }

  private _CreateControls(): WalkControls | null {
    if (uiContext().IsWpfPlatform()) return new WpfWalkControls(this, this.m_walkContainer);
    if (uiContext().IsUniversalWindowsPlatform()) return new UniversalWalkControls(this, this.m_walkContainer);
    const viewport = modelViewport();
    if (viewport?.GetParent()) return new MobileWalkControls(viewport, this.m_walkContainer);
    LOGW('YarrowUi', 'The walk controls cannot be shown without a viewport');
    return null;
  }

  /** A new content layout destroys the plate with the viewport's old parent. The next walk mode builds a new one. */
  private _OnControlsDestroyed(): void {
    this.controls = null;
    this.m_mode = null;
  }

  private _OnContextKeyDown(event: KeyEvent): boolean {
    if (event.Code === uiContext().Keyboard.KeyCodes.Escape) this.controls?.elevationSlider.Release();
    return false;
  }
}

function hideOutputPrompt(): void {
  sendToUiThread('Yarrow.Message.HideOutputPrompt', { message: '' });
}
