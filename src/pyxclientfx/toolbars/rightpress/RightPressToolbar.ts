import { ConfigurableUiEvent } from '../../configurableui/enums';
import { getManager } from '../../configurableui/getManager';
import type { HubOverlay } from '../../configurableui/hub/HubOverlay';
import type { KeyEvent } from '../../core/input/KeyEvent';
import type { Lifetime, Release } from '../../core/lifetime/Lifetime';
import { shared, uiContext } from '../../core/shared';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { ContainerView } from '../../views/ContainerView';
import { noteClosableView } from '../../views/helpers/closableViews';
import { destroyView } from '../../views/helpers/destroyView';
import { View } from '../../views/View';
import { ToolbarDirection } from '../enums';
import { isInside } from '../isInside';
import { createRootedProvider, describeItem, ROOT_GROUP_ID } from '../items/fixedItems';
import type { SimpleToolbarDataProvider } from '../items/SimpleToolbarDataProvider';
import { ToolbarCommandItem } from '../items/ToolbarCommandItem';
import { screenOf, watchScreen } from '../screen';
import { toolbarStrings } from '../strings';
import { Toolbar } from '../Toolbar';
import { isViewportControl } from '../viewports';
import { ContextualToolbar } from './ContextualToolbar';
import { currentHub } from './currentHub';
import type { IEntryEventController } from './EntryEventController';
import { EntryRing } from './EntryRing';
import type { Point } from './entryZone';
import { HubDisabledEntryEventController } from './HubDisabledEntryEventController';
import { HubEnabledEntryEventController } from './HubEnabledEntryEventController';
import { UIToolbarHubButtonItem } from './UIToolbarHubButtonItem';

const ENTRY_HOOKS = [
  'OnLongPressGesture',
  'OnSecondaryMouseButtonDownWpf',
  'OnSecondaryMouseButtonUpWpf',
  'OnPointerDown',
  'OnPointerUp',
  'OnPointerMove',
  'OnKeyUp',
] as const;

/**
 * The bar that a long press, the right mouse button or the space key calls up over a stage's content: a few fixed tools
 * and the hub button, which lies under the pointer, and beside them the contextual items.
 */
export class RightPressToolbar extends ContainerView {
  readonly m_uiManagementToolbar = new Toolbar(ToolbarDirection.Horizontal);
  readonly m_contextualToolbar = new ContextualToolbar();
  readonly m_entryRing = this.Lifetime.Own(new EntryRing(this.m_uiManagementToolbar));
  /** The centre of the hub button after the last placement, where the hub opens. */
  private m_cursorOpeningLocation: Point = { x: 0, y: 0 };
  private m_entryEventController: IEntryEventController = new HubDisabledEntryEventController();
  m_hiddenOverlay: View | null = null;
  private m_screenWidth = 0;
  private m_screenHeight = 0;
  private m_hub: HubOverlay | null = null;
  private m_stopWatchingPresses: Release | null = null;
  private readonly m_bindings = new Map<View, Lifetime>();

  constructor() {
    super();
    const { Toolbar: sizes, ContextualToolbarHeight, ContextualToolbarButtonCornerRadius } = LayoutScheme.Current;
    this.SetTopOffset(-sizes.ButtonSize / 2);
    this.SetDimensions(0, ContextualToolbarHeight);
    this.SetCornerRadius(ContextualToolbarButtonCornerRadius);
    for (const toolbar of this._GetToolbars()) {
      toolbar.AlignTopToTop(this);
      toolbar.SetDimensions(0, sizes.ButtonSize);
    }
    this._ArrangeToolbars(false);
    this.m_uiManagementToolbar.SetDataProvider(createManagementItems());
    this.Hide();
    // The next stage shares this toolbar, but not the press that opened it.
    this.Lifetime.Listen(getManager(), ConfigurableUiEvent.FrontstageClosing, () => this._HideAll());
  }

  /** The two toolbars are added only now, because they put their panels on the screen that they find themselves on. */
  override OnSetParent(): void {
    const screen = screenOf(this);
    if (!screen) return;
    this.LeftTopCorner().Align(screen.LeftTopCorner());
    screen.AddView(this.m_entryRing);
    for (const toolbar of this._GetToolbars()) this.AddView(toolbar);
    this._FollowHub();
  }

  override OnDestroy(): void {
    for (const toolbar of this._GetToolbars()) destroyView(toolbar);
    super.OnDestroy();
  }

  // Showing and hiding

  /** The position is in the coordinates of the stage's screen. */
  ShowEntryIndicatorRing(x: number, y: number): void {
    this._FitToToolbars();
    this.Translate(x, y);
    this.m_entryRing.Show();
    this.m_entryRing.BringToFront();
  }

  /** The position is in the coordinates of the stage's screen. */
  ShowToolbar(x: number, y: number): void {
    this.m_entryRing.Hide();
    this.m_contextualToolbar.UpdateContextualItems();
    this._FitToToolbars();
    this.Translate(x, y);
    this.Show();
  }

  /** Opens the hub where the toolbar was last placed. Does nothing on a stage without a hub. */
  OpenHub(docked: boolean): void {
    const hub = currentHub();
    if (!hub) return;
    this._HideAll();
    hub.Open(this.m_cursorOpeningLocation.x, this.m_cursorOpeningLocation.y, docked);
  }

  /** Centres the hub button on a point, or as near to it as keeps the toolbar on the screen. */
  private Translate(x: number, y: number): void {
    const screen = screenOf(this);
    if (!screen) return;
    const { Toolbar: sizes, HubContextMenuMargin: margin, ContextualToolbarGapWidth: gap } = LayoutScheme.Current;
    const half = sizes.ButtonSize / 2;
    const managementWidth = this.m_uiManagementToolbar.GetWidth();
    this.m_screenWidth = screen.GetWidth();
    this.m_screenHeight = screen.GetHeight();
    const centre = {
      x: clamp(x, margin + managementWidth - half, this.m_screenWidth - margin - half),
      y: clamp(y, margin + half, this.m_screenHeight - margin - half),
    };
    const isFlipped = centre.x + half + gap + this.m_contextualToolbar.GetWidth() + margin > this.m_screenWidth;
    this.m_cursorOpeningLocation = centre;
    this._ArrangeToolbars(isFlipped);
    this.SetTopInset(centre.y);
    // On a phone the contextual items may fit on neither side, and then the whole bar moves.
    this.SetLeftInset(Math.max(margin, centre.x + half - (isFlipped ? this.GetWidth() : managementWidth)));
    this._StopWatchingScreen();
    this.m_hiddenOverlay = this.Lifetime.Own(watchScreen(screen, (...frame) => this.OnWindowResize(...frame)));
  }

  override _OnShow(): void {
    super._OnShow();
    this.m_stopWatchingPresses?.();
    this.m_stopWatchingPresses = this.Lifetime.Listen(uiContext(), 'EPD', (target) => this.OnGlobalPointerDown(target));
    noteClosableView(this, () => this.Hide());
    this.BringToFront();
  }

  override _OnHide(): void {
    super._OnHide();
    this.m_stopWatchingPresses?.();
    this._StopWatchingScreen();
  }

  public OnWindowResize(_left: number, _top: number, width: number, height: number): void {
    if (width !== this.m_screenWidth || height !== this.m_screenHeight) this.Hide();
  }

  /** Hides the toolbar on a press outside it and its panels. Returns false, so that the press reaches its target. */
  public OnGlobalPointerDown(targetView: View): boolean {
    const isInPanel = this._GetToolbars().some((toolbar) => isInside(targetView, toolbar.GetGroupPanel(), true));
    if (!isInPanel && !this.IsChildOfContainer(targetView, this)) this.Hide();
    return false;
  }

  /** Also true for deeper descendants. */
  public IsChildOfContainer(view: View, container: View | null, includeContainer = false): boolean {
    return isInside(view, container, includeContainer);
  }

  // Entry views: the content controls over which the toolbar can be called up

  /** Replaces the view's pointer, long-press and key-up hooks by the toolbar's. */
  BindEntryEvents(entryView: View): void {
    this.UnbindEntryEvents(entryView);
    this._FollowHub();
    // A viewport raises its long presses itself.
    if (!isViewportControl(entryView)) entryView.RegisterPlatformTargetLongPressGestureListener();
    entryView.OnLongPressGesture = () => this.OnEntryViewLongPress(entryView);
    entryView.OnSecondaryMouseButtonDownWpf = (...event) =>
      this.OnEntryViewSecondaryMouseButtonDown(entryView, ...event);
    entryView.OnSecondaryMouseButtonUpWpf = (...event) => this.OnEntryViewSecondaryMouseButtonUp(entryView, ...event);
    entryView.OnPointerDown = (...event) => this.OnEntryViewPointerDown(entryView, ...event);
    entryView.OnPointerUp = (...event) => this.OnEntryViewPointerUp(entryView, ...event);
    entryView.OnPointerMove = (...event) => this.OnEntryViewPointerMove(entryView, ...event);
    entryView.OnKeyUp = (event) => this.OnEntryViewKeyUp(event);

    const binding = entryView.Lifetime.CreateChild();
    this.m_bindings.set(entryView, binding);
    binding.Listen(entryView, 'EPC', () => this.OnEntryViewPointerCancel());
    binding.Add(() => {
      this.m_bindings.delete(entryView);
      for (const hook of ENTRY_HOOKS) Object.assign(entryView, { [hook]: View.prototype[hook] });
    });
  }

  /** Gives a bound view the default hooks, whatever it had before. Other views stay as they are. */
  UnbindEntryEvents(entryView: View): void {
    this.m_bindings.get(entryView)?.End();
  }

  public OnEntryViewPointerDown(entryView: View, x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    return this.m_entryEventController.OnEntryViewPointerDown(this, ...toScreen(entryView, x, y), pointerId, isTouch);
  }

  OnEntryViewPointerUp(entryView: View, x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    return this.m_entryEventController.OnEntryViewPointerUp(this, ...toScreen(entryView, x, y), pointerId, isTouch);
  }

  OnEntryViewPointerMove(entryView: View, x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    const point = toScreen(entryView, x, y);
    return this.m_entryEventController.OnEntryViewPointerMove(entryView, this, ...point, pointerId, isTouch);
  }

  OnEntryViewPointerCancel(): boolean {
    this.m_entryEventController.OnEntryViewPointerCancel();
    this.m_entryRing.Hide();
    return false;
  }

  OnEntryViewSecondaryMouseButtonDown(entryView: View, x: number, y: number, pointerId: number): boolean {
    const point = toScreen(entryView, x, y);
    return this.m_entryEventController.OnEntryViewSecondaryMouseButtonDown(this, ...point, pointerId);
  }

  OnEntryViewSecondaryMouseButtonUp(entryView: View, x: number, y: number, pointerId: number): boolean {
    return this.m_entryEventController.OnEntryViewSecondaryMouseButtonUp(this, ...toScreen(entryView, x, y), pointerId);
  }

  OnEntryViewLongPress(entryView: View): boolean {
    return this.m_entryEventController.OnEntryViewLongPress(entryView, this);
  }

  private OnEntryViewKeyUp(event: KeyEvent): boolean {
    const isSpace = event.Code === shared.s_context?.Keyboard.KeyCodes.Space;
    const isHandled = isSpace && this.m_entryEventController.OnEntryViewSpaceKeyUp(this);
    if (isHandled) this.m_uiManagementToolbar.m_strip.m_itemViews[0]?.SetFocus();
    return isHandled;
  }

  private _GetToolbars(): Toolbar[] {
    return [this.m_uiManagementToolbar, this.m_contextualToolbar];
  }

  /** Stages share this toolbar, and not all of them have a hub: the gestures and the hub button follow the stage. */
  private _FollowHub(): void {
    const hub = currentHub();
    if (hub === this.m_hub) return;
    this.m_hub = hub;
    this.m_entryEventController = hub ? new HubEnabledEntryEventController(hub) : new HubDisabledEntryEventController();
    this.m_uiManagementToolbar.Refresh();
  }

  private _FitToToolbars(): void {
    const strip = this.m_uiManagementToolbar.GetItemViewContainer();
    this.m_uiManagementToolbar.SetDimensions(strip.GetWidth(), strip.GetHeight());
    const gap = LayoutScheme.Current.ContextualToolbarGapWidth;
    this.SetWidth(strip.GetWidth() + gap + this.m_contextualToolbar.GetWidth());
  }

  /** Flipped, the contextual items are on the left. */
  private _ArrangeToolbars(isFlipped: boolean): void {
    const [left, right] = isFlipped ? this._GetToolbars().reverse() : this._GetToolbars();
    left.AlignLeftToLeft(this);
    right.AlignLeftToRight(left, LayoutScheme.Current.ContextualToolbarGapWidth);
  }

  private _HideAll(): void {
    this.m_entryRing.Hide();
    this.Hide();
  }

  private _StopWatchingScreen(): void {
    if (this.m_hiddenOverlay) destroyView(this.m_hiddenOverlay);
    this.m_hiddenOverlay = null;
  }
}

function createManagementItems(): SimpleToolbarDataProvider {
  const texts = toolbarStrings.Texts;
  const select = describeItem(new ToolbarCommandItem('PyxClientFxTools:Select'), {
    label: texts.LABEL_SelectElements,
    tooltip: texts.LABEL_SelectElements,
    icon: 'tools/small/elementselection.png',
  });
  const measure = describeItem(new ToolbarCommandItem('PyxClientFxTools:MeasureBetweenPoints'), {
    label: texts.LABEL_Measure,
    tooltip: texts.TOOLTIP_MeasureBetweenPoints,
    icon: 'tools/small/measure.png',
  });
  const provider = createRootedProvider();
  for (const item of [select, measure, new UIToolbarHubButtonItem()]) provider.AddChildItem(ROOT_GROUP_ID, item);
  return provider;
}

function toScreen(view: View, x: number, y: number): [x: number, y: number] {
  return [x + view.GetXPosition(), y + view.GetYPosition()];
}

/** Where the bounds cross, the lower one wins for a value below it. */
function clamp(value: number, lowest: number, highest: number): number {
  return value < lowest ? lowest : Math.min(value, highest);
}
