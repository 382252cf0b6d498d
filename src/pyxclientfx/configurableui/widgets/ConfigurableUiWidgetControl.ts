import type { IrregularButton } from '../../controls/buttons/IrregularButton';
import { findNamed } from '../../core/bridge/hostMistakes';
import { Corners } from '../../core/enums';
import { LOGD, LOGW, VaAssert } from '../../core/log';
import type { ResourcePath } from '../../images/paths/ResourcePath';
import type { ContainerView } from '../../views/ContainerView';
import { layOutSoon } from '../../views/helpers/layOutSoon';
import type { View } from '../../views/View';
import { configuredIcon } from '../configuredIcon';
import { ConfigurableUiControlType, LOG_NAMESPACE, WidgetState, type ZoneState } from '../enums';
import { ConfigurableUiControl } from '../items/ConfigurableUiControl';
import type { IConfigurable, IConfigurableCreateInfo } from '../items/IConfigurable';
import type { StateChange } from '../messages';
import { zoneStrings } from '../strings';
import { ConfigurableUiWidgetDecoratorLayersController } from './ConfigurableUiWidgetDecoratorLayersController';
import { coverWithPage, type InWidgetPage } from './InWidgetPage';
import type { HomeZone, WidgetZone } from './WidgetZone';
import type { ZoneStateChangeEventArgs } from './ZoneStateChangeEventArgs';

export interface WidgetOptions {
  /** The location of the widget's zone. */
  position: string;
  iconPath?: string;
  platformIconPath?: string;
  label?: string;
  toolTip?: string;
  /** Widgets of a higher priority come first among the tabs. 0 is no priority. */
  priority?: number;
  isFreeform?: boolean;
  settingsCorner?: string;
  defaultState?: string;
  previousState?: string;
  currentState?: string;
}

export interface WidgetStates {
  Default: WidgetState;
  Previous: WidgetState;
  Current: WidgetState;
}

/** The button in a corner of a widget that opens the settings of its zone. */
interface ZoneSettingsButtonLike extends IrregularButton {
  AlignCornerToCorner(view: View): void;
}

/** The zone settings classes, registered by the installer. Without them a widget has no settings button. */
export const zoneSettingsClasses: {
  Button?: new (corner: Corners) => ZoneSettingsButtonLike;
  Page?: new (widget: ConfigurableUiWidgetControl) => InWidgetPage;
} = {};

const STATES = new Map([
  ['off', WidgetState.Off],
  ['open', WidgetState.Open],
  ['hidden', WidgetState.Hidden],
  ['footer', WidgetState.Footer],
]);

const CORNERS = new Map<string, Corners>([
  ['topRight', Corners.TopRight],
  ['topLeft', Corners.TopLeft],
  ['bottomRight', Corners.BottomRight],
  ['bottomLeft', Corners.BottomLeft],
  ['none', Corners.None],
]);

/**
 * The base of every widget: a panel of a feature in one of the zones around the content. It changes its state only when
 * the host announces that, and then moves to the place for widgets in that state.
 */
export abstract class ConfigurableUiWidgetControl extends ConfigurableUiControl {
  m_zoneName: string;
  private m_iconPath: string;
  private m_platformIconPath: string;
  private m_label: string;
  private m_toolTip: string;
  private m_priority: number | null;
  private m_isFreeform: boolean;
  m_settingsCorner: Corners;
  private m_isZoneSettingsOpen: boolean;
  private m_isOpeningZoneSettings: boolean;
  m_state: WidgetStates;
  /** The state last requested from the host, until the host responds. */
  private m_pendingState: WidgetState | null;
  m_decoratorLayers: ConfigurableUiWidgetDecoratorLayersController;
  private m_settingsButton: ZoneSettingsButtonLike | null;
  /** The page that covers the content, with its header. */
  private m_openPage: View[];

  override _InitFields(): void {
    super._InitFields();
    this.m_isZoneSettingsOpen = false;
    this.m_isOpeningZoneSettings = false;
    this.m_pendingState = null;
    this.m_settingsButton = null;
    this.m_openPage = [];
  }

  constructor(createInfo: IConfigurableCreateInfo, options: WidgetOptions) {
    super(createInfo, options);
    this.m_zoneName = options.position;
    this.m_iconPath = options.iconPath ?? '';
    this.m_platformIconPath = options.platformIconPath ?? '';
    this.m_label = options.label ?? '';
    this.m_toolTip = options.toolTip ?? '';
    this.m_priority = options.priority || null;
    this.m_isFreeform = !!options.isFreeform;
    this.m_settingsCorner = ConfigurableUiWidgetControl.GetCornerFromString(options.settingsCorner ?? 'none');
    this.m_state = {
      Default: ConfigurableUiWidgetControl.GetWidgetStateFromString(options.defaultState),
      Previous: ConfigurableUiWidgetControl.GetWidgetStateFromString(options.previousState),
      Current: ConfigurableUiWidgetControl.GetWidgetStateFromString(options.currentState),
    };
    this.m_decoratorLayers = this.Lifetime.Own(new ConfigurableUiWidgetDecoratorLayersController(this));
    this.m_decoratorLayers.PushLayer();
    this.m_decoratorLayers.Detach();
    this.RegisterMessageListener('ChangeState', (change) => this.OnChangeWidgetState(change));
  }

  /** An unknown or missing name gives `Open`. */
  private static GetWidgetStateFromString(name?: string): WidgetState {
    return findNamed('widget state', STATES, name) ?? WidgetState.Open;
  }
  static GetStringFromWidgetState(state: WidgetState): string {
    return [...STATES].find(([, candidate]) => candidate === state)?.[0] ?? 'open';
  }
  /** An unknown name gives `TopRight`. */
  static GetCornerFromString(name: string): Corners {
    return findNamed('settings corner', CORNERS, name) ?? Corners.TopRight;
  }

  // Members that subclasses must or may override

  /**
   * Returns the width that the widget wants for a zone state; `WidgetSizeFillAvailable` asks for all available room.
   */
  abstract GetRequestedWidth(state: ZoneState): number;
  abstract GetRequestedHeight(state: ZoneState): number;

  /** Called while the widget is open and its zone changes state; the zone still returns its old state. */
  OnZoneStateChange(_args: ZoneStateChangeEventArgs): void {}
  /** Called after the widget's state has changed. */
  OnWidgetStateChange(): void {}
  /** Called after the user has brought the widget to the front by its tab. */
  OnTabSelected(): void {}
  /** Whether the widget replaces the active widget as soon as it opens. */
  ShouldAutoActivate(): boolean {
    return this.GetZone()?.GetWidgetStack()?.IsEmpty() ?? false;
  }

  override _Initialize(): void {
    super._Initialize();
    this._AddSettingsButton();
  }

  // Configuration

  override GetType(): ConfigurableUiControlType {
    return ConfigurableUiControlType.Widget;
  }
  /** The location of the widget's own zone, such as "topLeft". Merging doesn't change it. */
  public GetZoneName(): string {
    return this.m_zoneName;
  }
  GetIconPath(): ResourcePath | null {
    return configuredIcon(this.m_iconPath, this.m_platformIconPath);
  }
  GetToolTip(): string {
    return this.m_toolTip;
  }
  GetLabel(): string {
    return this.m_label;
  }
  /** In a stack, widgets with a higher priority come first. */
  GetPriority(): number | null {
    return this.m_priority;
  }
  /** A free-form widget draws its own card, apart from the tabs. */
  IsFreeform(): boolean {
    return this.m_isFreeform;
  }

  // State

  GetDefaultState(): WidgetState {
    return this.m_state.Default;
  }
  /** The current state stays as it is. */
  public SetDefaultState(state: WidgetState): void {
    this.m_state.Default = state;
  }
  GetPreviousState(): WidgetState {
    return this.m_state.Previous;
  }
  /** Returns the requested state while a request to the host is pending. */
  GetCurrentState(): WidgetState {
    return this.m_pendingState ?? this.m_state.Current;
  }

  /** Asks the host for the state, which the widget takes once the host has announced it. */
  ChangeWidgetState(state: WidgetState): void {
    this._ChangeWidgetState(state, false);
  }

  /** Asks the host for a state; with force, applies it at once. */
  _ChangeWidgetState(state: WidgetState, force: boolean): void {
    const NewState = ConfigurableUiWidgetControl.GetStringFromWidgetState(state);
    if (force) {
      this.OnChangeWidgetState({ NewState, Force: true });
      return;
    }
    if (state === this.m_pendingState) return;
    this.m_pendingState = state;
    const current = ConfigurableUiWidgetControl.GetStringFromWidgetState(this.m_state.Current);
    this._RequestState({ NewState }, current, () => this._EndPending(state));
  }

  /** The host has dealt with the request for a state. */
  private _EndPending(state: WidgetState): void {
    if (this.m_pendingState === state) this.m_pendingState = null;
  }

  /** Applies a state that the host announced, unless another one has been asked for since. */
  OnChangeWidgetState({ NewState, Force }: StateChange): boolean {
    LOGD(LOG_NAMESPACE, `Widget '${this.GetConfigurableUiControlId()}' changing to state '${NewState}'`);
    const state = ConfigurableUiWidgetControl.GetWidgetStateFromString(NewState);
    if (Force === true || this._IsExpected(state)) this._ApplyState(state);
    else if (state === this.m_state.Current) this._EndPending(state);
    return false;
  }

  private _IsExpected(state: WidgetState): boolean {
    return state !== this.m_state.Current && (this.m_pendingState === null || state === this.m_pendingState);
  }

  private _ApplyState(state: WidgetState): void {
    this.m_pendingState = null;
    const zone = this.GetZone(true) as HomeZone | null;
    if (!zone || !this._MoveToPlace(state, zone)) {
      LOGW(LOG_NAMESPACE, `There is no zone for widget '${this.GetConfigurableUiControlId()}'`);
      return;
    }
    this.m_state.Previous = this.m_state.Current;
    this.m_state.Current = state;
    this.OnWidgetStateChange();
    zone._OnWidgetStateChanged(this);
    this.CurrentStage?.UpdateZonesLayout();
  }

  /** Moves the widget first, because a stack destroys the children that it removes. */
  private _MoveToPlace(state: WidgetState, zone: HomeZone): boolean {
    const stack = zone.GetWidgetStack();
    const screen = this.CurrentStage?.GetViewContext()?.GetContainerView();
    if (!stack || !screen) return false;
    switch (state) {
      case WidgetState.Open:
        this.ChangeParent(stack);
        stack.AddWidget(this, this.ShouldAutoActivate());
        break;
      case WidgetState.Footer:
        this.ChangeParent(screen);
        stack.RemoveWidget(this);
        this.Show();
        break;
      default:
        this.ChangeParent(state === WidgetState.Off ? zone : stack);
        stack.HideWidget(this);
        this.Hide();
    }
    return true;
  }

  /**
   * A widget reused from an earlier stage moves to its zone in the new stage, and asks the host to adopt the state in
   * which the user left it.
   */
  override _Adopt(other: IConfigurable): void {
    super._Adopt(other);
    this.m_zoneName = (other as ConfigurableUiWidgetControl).GetZoneName();
    const announced = (other as ConfigurableUiWidgetControl).GetCurrentState();
    const own = this.GetCurrentState();
    this.m_pendingState = null;
    if (own === announced) this.m_state.Current = announced;
    else this.ChangeWidgetState(own);
  }

  // Zone

  /** The zone of the widget. While that is merged it is the merged zone, unless merges are to be ignored. */
  GetZone(ignoreMerge = false): WidgetZone | null {
    return this._GetZone(this.m_zoneName, ignoreMerge);
  }

  /** Returns the stage's zone at a location such as "topLeft". */
  protected _GetZone(location: string, ignoreMerge: boolean): WidgetZone | null {
    const zones = this.CurrentStage?.GetZones();
    if (!zones) return null;
    const zone = zones.GetZone(zones.GetColumnIndex(location), zones.GetRowIndex(location), ignoreMerge);
    return zone as WidgetZone | null;
  }

  // Size

  override SetWidth(width: number): void {
    VaAssert(false, 'The stack of a widget decides on its size');
    super.SetWidth(width);
  }
  override SetHeight(height: number): void {
    VaAssert(false, 'The stack of a widget decides on its size');
    super.SetHeight(height);
  }
  public _SetWidthFromLayoutManager(width: number): void {
    super.SetWidth(width);
  }
  public _SetHeightFromLayoutManager(height: number): void {
    super.SetHeight(height);
  }

  // Decorations are siblings of the widget while it is shown, and its children while it is hidden

  /** Adds a new layer that covers the existing decorations. */
  PushDecoratorsLayer(): ContainerView {
    return this.m_decoratorLayers.PushLayer();
  }
  /** The first layer is never removed. */
  PopDecoratorsLayer(): void {
    if (this.m_decoratorLayers.GetLayersCount() > 1) this.m_decoratorLayers.PopLayer();
  }
  SetDecoratorPointerEventsEnabled(enabled: boolean): void {
    if (enabled) this.m_decoratorLayers.UnsetDisablePointerEvents();
    else this.m_decoratorLayers.SetDisablePointerEvents();
  }

  private _AttachDecorators(): void {
    if (this.m_visible && this.m_hasRoom) this.m_decoratorLayers.Attach();
  }

  override OnSetParent(): void {
    super.OnSetParent();
    this._AttachDecorators();
  }
  override OnParentSwapped(): void {
    this.m_decoratorLayers.Detach();
    this._AttachDecorators();
    super.OnParentSwapped();
  }
  /** The decorations were added to the new parent before the widget, but must be above it. */
  override _AddViewPlatformTargetToParent(): void {
    super._AddViewPlatformTargetToParent();
    this.m_decoratorLayers.BringToFront();
  }
  override BringToFront(): void {
    super.BringToFront();
    this.m_decoratorLayers.BringToFront();
  }
  override SendToBack(): void {
    this.m_decoratorLayers.SendToBack();
    super.SendToBack();
  }
  override Hide(): void {
    this.m_decoratorLayers.Detach();
    super.Hide();
  }
  override Show(): void {
    super.Show();
    this._AttachDecorators();
  }
  override SetHasRoom(hasRoom: boolean): void {
    if (!hasRoom) this.m_decoratorLayers.Detach();
    super.SetHasRoom(hasRoom);
    this._AttachDecorators();
  }

  // Zone settings, and other pages over the content

  _GetZoneSettingsButton(): ZoneSettingsButtonLike | null {
    return this.m_settingsButton;
  }
  IsZoneSettingsOpen(): boolean {
    return this.m_isZoneSettingsOpen;
  }
  _SetIsZoneSettingsOpen(isOpen: boolean): void {
    this.m_isZoneSettingsOpen = isOpen;
  }

  private _AddSettingsButton(): void {
    if (this.m_settingsCorner === Corners.None || !zoneSettingsClasses.Button) return;
    const button = new zoneSettingsClasses.Button(this.m_settingsCorner);
    button.AlignCornerToCorner(this);
    button.OnPressed(() => this.OnZoneSettingsButtonPressed());
    // The search for the view underneath must skip the layer that holds the button.
    button.OnBeforeResolveViewUnderneath(() => this.SetDecoratorPointerEventsEnabled(false));
    button.OnViewUnderneathResolved(() => this.SetDecoratorPointerEventsEnabled(true));
    this.m_decoratorLayers.GetLayer(0)!.AddView(button);
    this.m_settingsButton = button;
  }

  /** Opens the zone settings once their title has loaded, if the widget can still show them. */
  OnZoneSettingsButtonPressed(): void {
    if (this.m_isOpeningZoneSettings || this.m_isZoneSettingsOpen) return;
    this.m_isOpeningZoneSettings = true;
    this.Lifetime.Guard(zoneStrings.Load()).Then(() => {
      this.m_isOpeningZoneSettings = false;
      if (!this.GetZone() || !zoneSettingsClasses.Page) return;
      this.EnterInWidgetNavigation(zoneStrings.Texts.TITLE_ZoneSettings, new zoneSettingsClasses.Page(this));
    });
  }

  /** Covers the widget with a page under a header that leads back. */
  EnterInWidgetNavigation(title: string | undefined, page: InWidgetPage): void {
    const views = coverWithPage(this, title, page, () => {
      this.m_openPage = [];
    });
    this.m_openPage = views;
    for (const view of views) this.AddView(view);
    layOutSoon(this);
  }

  /** What the widget adds to its content meanwhile stays under the page. */
  override AddView<T extends View>(view: T): T | null {
    const added = super.AddView(view);
    for (const part of this.m_openPage) part.BringToFront();
    return added;
  }
}
