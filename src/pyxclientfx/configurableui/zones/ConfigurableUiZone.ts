import { LOGD, LOGW, VaAssert } from '../../core/log';
import type { ResourcePath } from '../../images/paths/ResourcePath';
import { configuredIcon } from '../configuredIcon';
import { ConfigurableUiEvent, LOG_NAMESPACE, WidgetState, type ZoneState } from '../enums';
import type { IConfigurableCreateInfo } from '../items/IConfigurable';
import { getItemManager } from '../items/itemManager';
import type { StateChange } from '../messages';
import type { ConfigurableUiWidgetControl } from '../widgets/ConfigurableUiWidgetControl';
import { TabbedWidgetStack } from '../widgets/TabbedWidgetStack';
import { TabLayoutControllers } from '../widgets/tabs/TabLayoutControllers';
import type { ZoneStateChangeEventArgs } from '../widgets/ZoneStateChangeEventArgs';
import type { ConfigurableUiMergedZone } from './ConfigurableUiMergedZone';
import { isMergedZone } from './guards';
import { IConfigurableUiZone, type ZoneStateOptions } from './IConfigurableUiZone';
import type { ZoneStage } from './ZoneStage';

interface ZoneOptions extends ZoneStateOptions {
  location: string;
  iconPath?: string;
  platformIconPath?: string;
  label?: string;
  allowsMerging?: boolean;
}

interface Cell {
  column: number;
  row: number;
  /** The side of the widgets that faces the content. */
  tabs: 'Top' | 'Left' | 'Right' | 'Bottom';
}

const CELLS = new Map<string, Cell>([
  ['topLeft', { column: 0, row: 0, tabs: 'Right' }],
  ['topCenter', { column: 1, row: 0, tabs: 'Bottom' }],
  ['topRight', { column: 2, row: 0, tabs: 'Left' }],
  ['centerLeft', { column: 0, row: 1, tabs: 'Right' }],
  ['centerRight', { column: 2, row: 1, tabs: 'Left' }],
  ['bottomLeft', { column: 0, row: 2, tabs: 'Right' }],
  ['bottomCenter', { column: 1, row: 2, tabs: 'Top' }],
  ['bottomRight', { column: 2, row: 2, tabs: 'Left' }],
]);

/**
 * One of the eight cells around the content, with its widgets. As a member of a merged zone it keeps its widgets, but
 * shares the merged zone's state.
 */
export class ConfigurableUiZone extends IConfigurableUiZone {
  static readonly ClassId: string = 'Zone';

  m_isZone: true;
  private m_location: string;
  private m_iconPath: string;
  private m_platformIconPath: string;
  private m_label: string;
  private m_allowsMerging: boolean;
  m_isMerged: boolean;
  private m_widgetStack: TabbedWidgetStack | null;
  /** The zone's widget that is shown in the footer of the screen. */
  m_footerWidget: ConfigurableUiWidgetControl | null;

  override _InitFields(): void {
    super._InitFields();
    this.m_isZone = true;
    this.m_isMerged = false;
    this.m_widgetStack = null;
    this.m_footerWidget = null;
  }

  constructor(createInfo: IConfigurableCreateInfo, options: ZoneOptions) {
    super(createInfo, options);
    this.m_location = options.location;
    this.m_iconPath = options.iconPath ?? '';
    this.m_platformIconPath = options.platformIconPath ?? '';
    this.m_label = options.label ?? '';
    this.m_allowsMerging = !!options.allowsMerging;
  }

  override OnDestroy(): void {
    this.m_widgetStack?._RemoveFromParent();
    // A widget that has moved on to another stage is no longer this zone's to destroy.
    if (this.m_footerWidget?.CurrentStage === this.CurrentStage) this.m_footerWidget?._RemoveFromParent();
    this.m_footerWidget = null;
    super.OnDestroy();
  }

  /** Creates the widget stack for the zone's cell, or moves it to the screen of the next stage. */
  override OnStageChanged(stage: ZoneStage): void {
    this.m_widgetStack ??= this._CreateStack();
    this.m_widgetStack?.ChangeParent(stage.GetViewContext()?.GetContainerView());
  }

  private _CreateStack(): TabbedWidgetStack | null {
    const cell = CELLS.get(this.m_location);
    if (cell) return new TabbedWidgetStack(this, TabLayoutControllers[cell.tabs]);
    LOGW(LOG_NAMESPACE, `There is no place for a zone at '${this.m_location}'`);
    return null;
  }

  // Position

  override GetLocation(): string {
    return this.m_location;
  }
  /** Returns -1 for an unknown location. */
  override GetColumnIndex(): number {
    return CELLS.get(this.m_location)?.column ?? -1;
  }
  override GetRowIndex(): number {
    return CELLS.get(this.m_location)?.row ?? -1;
  }
  override GetColumnSpan(): number {
    return 1;
  }
  override GetRowSpan(): number {
    return 1;
  }

  GetLabel(): string {
    return this.m_label;
  }
  GetIconPath(): ResourcePath | null {
    return configuredIcon(this.m_iconPath, this.m_platformIconPath);
  }

  // Merging

  override AllowsMerging(): boolean {
    return this.m_allowsMerging;
  }
  override IsMerged(): boolean {
    return this.m_isMerged;
  }
  GetParentMergedZone(): ConfigurableUiMergedZone | null {
    const parent = this.GetParent();
    return isMergedZone(parent) ? parent : null;
  }

  /** The zone has become a member of the merged zone that is its parent now. */
  OnMerged(): void {
    this.m_isMerged = true;
    getItemManager().BroadcastMessage(ConfigurableUiEvent.ZoneMerged, [this]);
  }

  /** The zone is by itself again, in the state of the merged zone that it left. */
  OnUnmerged(mergedZone: ConfigurableUiMergedZone): void {
    this.m_isMerged = false;
    this.m_currentState = mergedZone.GetCurrentState();
    this.m_previousState = mergedZone.GetPreviousState();
    getItemManager().BroadcastMessage(ConfigurableUiEvent.ZoneUnmerged, [this]);
  }

  // State

  override GetCurrentState(): ZoneState {
    return this._GetStateOwner()?.GetCurrentState() ?? this.m_currentState;
  }
  override GetPreviousState(): ZoneState {
    return this._GetStateOwner()?.GetPreviousState() ?? this.m_previousState;
  }
  /** A zone becomes the child of a merged zone before it becomes its member, and keeps its own state until then. */
  private _GetStateOwner(): ConfigurableUiMergedZone | null {
    return this.m_isMerged ? this.GetParentMergedZone() : null;
  }

  override OnChangeZoneState(change: StateChange): boolean {
    LOGD(LOG_NAMESPACE, `Zone at '${this.m_location}' changing to state '${change.NewState}'`);
    return super.OnChangeZoneState(change);
  }

  override _OnZoneStateChange(args: ZoneStateChangeEventArgs): void {
    for (const widget of [...(this.m_widgetStack?.m_widgets ?? [])]) widget.OnZoneStateChange(args);
  }

  // Widgets

  override GetWidgetStack(): TabbedWidgetStack | null {
    return this.m_widgetStack;
  }
  override HasVisibleWidgets(): boolean {
    return this.m_footerWidget !== null || this.m_widgetStack?.IsEmpty() === false;
  }

  public AddWidget(widget: ConfigurableUiWidgetControl): void {
    this.m_widgetStack?.AddWidget(widget, true);
  }

  /** Removes a widget that is about to be destroyed. */
  RemoveWidget(widget: ConfigurableUiWidgetControl): void {
    if (widget !== this.m_footerWidget) {
      this.m_widgetStack?.RemoveWidget(widget);
      return;
    }
    this.m_footerWidget = null;
    widget._RemoveFromParent();
  }

  /** Called by each widget of the zone after its state has changed. */
  _OnWidgetStateChanged(widget: ConfigurableUiWidgetControl): void {
    if (widget.GetCurrentState() === WidgetState.Footer) this.m_footerWidget = widget;
    else if (widget === this.m_footerWidget) this.m_footerWidget = null;
  }

  SetFooterWidget(widget: ConfigurableUiWidgetControl | null): void {
    VaAssert(
      !widget || widget.GetCurrentState() === WidgetState.Footer,
      'Only a widget in the footer is a footer widget',
    );
    this.m_footerWidget = widget;
  }
}
