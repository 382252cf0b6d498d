/*
 * Loads status fields into one container, spaces them over its width and moves the bar between a
 * zone and a strip along the bottom of the screen. Zone and widget state changes meet in
 * UpdateStatusBarLayout, which picks a StatusBarLayout and passes it to the fields; they set their
 * own widths, and AdjustFieldSpacing then measures and places them. Messages that show, hide or
 * reconfigure fields end in the same spacing step. That step also records the minimum width that
 * GetRequestedWidth reports, so it has to run before the stage is asked to lay out its zones
 * again.
 */
import { WidgetState, ZoneState } from '../configurableui/enums';
import type { IConfigurableCreateInfo } from '../configurableui/items/IConfigurable';
import { STATUS_BAR_HEIGHT } from '../configurableui/room/statusBarHeight';
import { ConfigurableUiWidgetControl, type WidgetOptions } from '../configurableui/widgets/ConfigurableUiWidgetControl';
import type { ZoneStateChangeEventArgs } from '../configurableui/widgets/ZoneStateChangeEventArgs';
import { Borders, Corners } from '../core/enums';
import { LOGE, LOGI, VaAssert } from '../core/log';
import { ColorScheme } from '../theming/ColorScheme';
import { LayoutScheme } from '../theming/LayoutScheme';
import { ContainerView } from '../views/ContainerView';
import { freeEdges } from '../views/helpers/edges';
import { keepPointers } from '../views/helpers/keepPointers';
import { setShown } from '../views/helpers/setShown';
import type { View } from '../views/View';
import type { FieldVisibility, StatusBarContent } from './messages';
import { type IStatusField, StatusBarLayout } from './StatusField';

interface StatusBarOptions extends WidgetOptions, StatusBarContent {}

type Field = View & IStatusField;

/** A row of status fields, spread evenly over its width. The fields are loaded by name and size themselves. */
export class StatusBarWidget extends ConfigurableUiWidgetControl {
  private m_config: StatusBarOptions;
  m_statusFieldsContainer: ContainerView;
  /** The width for which the fields were spaced last; 0 forces the next run. */
  private m_lastStatusBarWidth = 0;
  /**
   * The result of the last spacing run: visible field widths plus the smallest gaps and outer
   * margins. It is 0 until the first run.
   */
  m_minimumStatusBarWidth = 0;
  /**
   * Stays null until the bar is first set up in a zone or as a footer. Minimizing the zone keeps
   * the former value.
   */
  private m_currentLayout: StatusBarLayout | null = null;
  private m_initialized = false;

  constructor(createInfo: IConfigurableCreateInfo, options: StatusBarOptions) {
    super(createInfo, options);
    this.m_config = options;
  }

  override _Initialize(): void {
    super._Initialize();
    // The container comes first because its OnAddView hook must be in place before a field is
    // loaded; a field added earlier would get no target id and could not trigger respacing.
    const fields = this._AddFieldsContainer();
    this.LoadStatusBarFields(this.m_config);
    this.Lifetime.Listen(this, 'refreshItemDisplay', (entries) => this._OnRefreshItemDisplay(entries));
    this.Lifetime.Listen(this, 'refreshItemLayout', (content) => this._OnRefreshItemLayout(content));
    fields.OnLayoutChanged = (left, top, width, height) => {
      this.AdjustFieldSpacing(left, top, width, height);
      this.m_lastStatusBarWidth = width;
    };
    fields.RequestLayoutChangedCallback();
    this.Init(false);
    this.m_initialized = true;
  }

  private _AddFieldsContainer(): ContainerView {
    const fields = new ContainerView();
    fields.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint());
    fields.RightEdgeMidpoint().Align(this.RightEdgeMidpoint());
    fields.SetBackgroundColor(ColorScheme.Current.StatusBarButtonBackgroundColor_Normal);
    keepPointers(fields);
    fields.OnAddView = (field: Field) => {
      const id = field.GetFieldId?.();
      // The host finds the fields by these ids to measure them.
      if (id) field.SetPlatformTargetId(id);
      // Only a field that already has the callback gets the replacement. It passes no width, so
      // the respacing is never skipped as unchanged.
      if (field.OnSizeChanged) field.OnSizeChanged = () => this.AdjustFieldSpacing();
    };
    this.m_statusFieldsContainer = fields;
    this.AddView(fields);
    return fields;
  }

  /** With `cleanup`, destroys all fields. */
  Init(cleanup: boolean): void {
    if (cleanup) this.m_statusFieldsContainer.RemoveAllViews();
  }

  // Fields

  /** A field that fails to load is logged and left out. */
  private LoadStatusBarFields(options: StatusBarContent): void {
    for (const fieldId of options.fields ?? []) {
      LOGI(`Loading StatusBar field with Id=${fieldId}`);
      try {
        this.LoadContainerViewForField(fieldId, options);
      } catch (error) {
        LOGE(`The status field "${fieldId}" could not be loaded: ${error}`);
      }
    }
  }

  private LoadContainerViewForField(fieldId: string, options: StatusBarContent): void {
    const { StatusFieldId, StatusFieldName, StatusFieldSourcePath, StatusFieldParams } = options.items?.[fieldId] ?? {};
    // An entry without both an id and a name is not enough to load from a file, so the key from
    // the field list is itself used as the registered name.
    if (!StatusFieldId || !StatusFieldName) {
      this.m_statusFieldsContainer.LoadContainerViewByName(fieldId, null);
      return;
    }
    LOGI(`Loading StatusBar ViewGroup Id=${StatusFieldId} SourceFilePath=${StatusFieldSourcePath}`);
    // The id is written into the params object of the message itself, and replaces a fieldId that
    // was already there.
    const params = Object.assign(StatusFieldParams ?? {}, { fieldId: StatusFieldId });
    this.m_statusFieldsContainer.LoadContainerViewFromFile(StatusFieldSourcePath, StatusFieldName, params);
  }

  /** Spaces the visible fields. A layout report passes its frame, and is skipped if the width has not changed. */
  private AdjustFieldSpacing(
    _left?: number | null,
    _top?: number | null,
    width?: number | null,
    _height?: number | null,
  ): void {
    const container = this.m_statusFieldsContainer;
    const available = container.GetWidth();
    // Only a layout report can stop here. Calls without arguments leave width undefined and always
    // go on, because field widths may have changed while the bar's width did not.
    if (this.m_lastStatusBarWidth === available && width === available) return;

    const { SmallMargin, MediumMargin } = LayoutScheme.Current;
    const fields = this._GetFields().filter((field) => field.IsVisible());
    const gapCount = fields.length - 1;
    // Example with a small margin of 4, a medium margin of 8 and fields 100, 60 and 40 wide: 2 * 4
    // + 2 * 8 + 200 = 224. In a container 400 wide the gap becomes 4 + (400 - 224) / 2 = 92, and
    // the last field ends at 392, a medium margin before the edge.
    const needed = fields.reduce((sum, field) => sum + field.GetWidth(), gapCount * SmallMargin + 2 * MediumMargin);
    // In a bar that is too narrow the gap stays at the small margin, so the fields run on past the
    // right margin instead of overlapping. With a single field the division is by zero, but the
    // gap is then not used.
    const gap = SmallMargin + Math.max((available - needed) / gapCount, 0);
    fields.forEach((field, index) => {
      // The neighbour to the left may have been hidden or shown since the last run, so the old
      // alignment is dropped before a new one is made.
      field._UnsetLeftDependency();
      if (index === 0) field.AlignLeftToLeft(container, MediumMargin);
      else field.AlignLeftToRight(fields[index - 1], gap);
    });
    this.m_minimumStatusBarWidth = needed;
    this.m_lastStatusBarWidth = available;
  }

  _OnRefreshItemDisplay(entries: FieldVisibility[]): boolean {
    // The filter is run for its effect too: it visits every field, whereas a search that stops at
    // the first match would leave later fields unchanged.
    const changed = this._GetFields().filter((field) => applyVisibility(field, entries));
    if (changed.length === 0) return false;
    this.AdjustFieldSpacing();
    // Spacing has just renewed the minimum width that the zone layout asks for. A footer is
    // stretched between the screen's edges, so its zones need no new layout.
    if (!this._IsFooter()) this.CurrentStage?.UpdateZonesLayout();
    return false;
  }

  private _OnRefreshItemLayout({ items = {} }: StatusBarContent): void {
    for (const field of this._GetFields()) {
      // Items are matched by their StatusFieldId, not by the key under which they are listed.
      const item = Object.values(items).find((candidate) => candidate?.StatusFieldId === field.GetFieldId?.());
      if (item) field.SetLayoutParams?.(item.StatusFieldParams);
    }
    // Before the first layout the new params are only stored by the fields; the first layout
    // change applies them.
    if (this.m_currentLayout === null) return;
    this.InformStatusFieldsOfLayoutChange(this.m_currentLayout);
    this.AdjustFieldSpacing();
    if (!this._IsFooter()) this.CurrentStage?.UpdateZonesLayout();
  }

  InformStatusFieldsOfLayoutChange(layout: StatusBarLayout): void {
    for (const field of this._GetFields()) field.OnStatusBarLayoutChanged?.(layout);
  }

  private _GetFields(): Field[] {
    return [...this.m_statusFieldsContainer.GetViews()];
  }

  // Layouts

  /** A zone that is minimized or off leaves the layout as it is. */
  private UpdateStatusBarLayout(zoneState?: ZoneState): void {
    // The fields can change width while the bar keeps its own, so the next layout report must not
    // be skipped. The footer relies on this, as it does no spacing itself.
    this.m_lastStatusBarWidth = 0;
    // Footer is a state of the widget, and takes precedence over whatever state the zone is in.
    if (this._IsFooter()) this.SetupFooterState();
    else if (zoneState === ZoneState.Open) this.SetupOpenState();
    else if (zoneState === ZoneState.Popup) this.SetupPopupState();
    else VaAssert(zoneState !== ZoneState.Floating, `The state '${zoneState}' is not supported by StatusBarWidget`);
  }

  public SetupOpenState(): void {
    this._SetUpInZone(StatusBarLayout.Open);
  }

  private SetupPopupState(): void {
    this._SetUpInZone(StatusBarLayout.Popup);
  }

  private _SetUpInZone(layout: StatusBarLayout): void {
    const { WidgetBorderSize, WidgetCornerRadius } = LayoutScheme.Current;
    this.m_currentLayout = layout;
    this.GetZone()?.GetContainer().SetBottomInset(0);
    this.m_statusFieldsContainer.SetBorderColor(ColorScheme.Current.WidgetBorder);
    this.m_statusFieldsContainer.SetBorderWidth(WidgetBorderSize, Borders.All);
    this.m_statusFieldsContainer.SetCornerRadius(WidgetCornerRadius, Corners.All);
    // The fields choose their widths in this call, so spacing them earlier would use the widths of
    // the former layout.
    this.InformStatusFieldsOfLayoutChange(layout);
    this.AdjustFieldSpacing();
  }

  /** The layout report that follows the move spaces the fields. */
  private SetupFooterState(): void {
    this.m_currentLayout = StatusBarLayout.Footer;
    this.m_statusFieldsContainer.SetBorderWidth(0, Borders.None);
    this.m_statusFieldsContainer.SetCornerRadius(0, Corners.None);
    this._FillStripBelowZones();
    this.InformStatusFieldsOfLayoutChange(StatusBarLayout.Footer);
    this.Show();
  }

  private _FillStripBelowZones(): void {
    const zones = this.GetZone()?.GetContainer();
    const screen = this.CurrentStage?.GetViewContext()?.GetContainerView();
    // Without a zone or a screen there is nothing to align to, and the bar keeps its present
    // place.
    if (!zones || !screen) return;
    // Raising the bottom of the zones makes the room. The bar is then pinned between that edge and
    // the screen's bottom, which gives it the height STATUS_BAR_HEIGHT.
    zones.AlignBottomToBottom(screen, STATUS_BAR_HEIGHT);
    freeEdges(this);
    this.SetLeftOffset(0);
    this.SetTopOffset(0);
    this.AlignTopToBottom(zones, 0);
    this.AlignLeftToLeft(screen, 0);
    this.AlignRightToRight(screen, 0);
    this.AlignBottomToBottom(screen, 0);
    // All four edges are aligned now, so a height or width left from the zone would compete with
    // them.
    this.UnsetHeight();
    this.UnsetWidth();
  }

  private _IsFooter(): boolean {
    return this.GetCurrentState() === WidgetState.Footer;
  }

  // Hooks

  override OnZoneStateChange(args: ZoneStateChangeEventArgs): void {
    this.UpdateStatusBarLayout(args.GetNewState());
    super.OnZoneStateChange(args);
  }

  override OnWidgetStateChange(): void {
    // Only entering or leaving Footer matters here. On leaving, the zone's current state decides
    // between the open and the popup layout.
    if (this._IsFooter() || this.GetPreviousState() === WidgetState.Footer) {
      this.UpdateStatusBarLayout(this.GetZone()?.GetCurrentState());
    }
  }

  override ShouldAutoActivate(): boolean {
    if (!this._IsFooter()) return super.ShouldAutoActivate();
    // As a footer the bar activates only if the zone's widget stack is empty; with no zone or no
    // stack it does not.
    return this.GetZone(true)?.GetWidgetStack()?.IsEmpty() ?? false;
  }

  override GetRequestedHeight(_state: ZoneState): number {
    return STATUS_BAR_HEIGHT;
  }

  override GetRequestedWidth(_state: ZoneState): number {
    return this.m_minimumStatusBarWidth;
  }

  override OnDestroy(): void {
    // A bar destroyed before its initialization finished leaves the zone container alone.
    if (this.m_initialized && this._IsFooter()) this.GetZone()?.GetContainer().SetBottomInset(0);
    super.OnDestroy();
  }
}

/** Applies the entries that name the field, and returns whether any of them changed it. */
function applyVisibility(field: Field, entries: FieldVisibility[]): boolean {
  if (!field.GetFieldId) return false;
  const id = field.GetFieldId();
  if (!id) {
    LOGE(`ERROR: [StatusBarWidget._OnRefreshItemDisplay] fieldId is null for ${field.constructor.name}`);
    VaAssert(false, 'GetFieldId must return a non empty string');
    return false;
  }
  let hasChanged = false;
  // Entries apply in order and visibility is read anew for each, so the last one for a field wins.
  // A visible field that is hidden and shown again by two entries still counts as changed.
  for (const { StatusFieldId, isVisible } of entries) {
    if (StatusFieldId !== id || field.IsVisible() === isVisible) continue;
    setShown(field, isVisible);
    hasChanged = true;
  }
  return hasChanged;
}
