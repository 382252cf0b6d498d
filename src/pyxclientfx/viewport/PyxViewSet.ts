import { LOGW } from '../core/log';
import { ContainerView } from '../views/ContainerView';
import { PyxView } from './PyxView';
import { computeAlignment, MAX_VIEWS, placeTiles, type ViewportsAlignment } from './tiling';
import { ViewportSelector } from './ViewportSelector';
import type { PyxViewId } from './viewportMethods';

declare module '../core/UiObject' {
  interface ListenerCodes {
    viewport_created: [index: number, viewport: PyxView];
    viewport_destroyed: [index: number];
  }
}

/** Tiles up to eight viewports over its area. The user switches them on and off in a list. */
export class PyxViewSet extends ContainerView {
  public static readonly MAX_VIEWS = MAX_VIEWS;

  m_viewports: (PyxView | null)[] = new Array(MAX_VIEWS).fill(null);
  private m_viewportsContainer: ContainerView | null = null;
  private m_selectedViewportHandle: number | null = null;
  /** The grid that the last layout change chose. */
  private m_viewportsAlignment: ViewportsAlignment | null = null;
  /** The view that a viewport opens when it is switched on in the list. */
  private m_activePyxViewId: PyxViewId = 0;
  private readonly m_selector: ViewportSelector;
  private readonly m_layoutHandler = () => this._OnContainerLayoutChanged();

  constructor() {
    super();
    this.m_selector = new ViewportSelector(this, {
      OnOpening: () => {
        this.m_activePyxViewId = this._GetViewports()[0]?.PyxViewId() ?? 0;
      },
      IsOn: (index) => this.HasViewport(index),
      Switch: (index, isOn) => this._SwitchViewport(index, isOn),
    });
    this._FollowLayoutOf(this);
    this.Lifetime.OnMessage('PyxClientFx.Message.SelectedViewportChanged', (report) => {
      if (report) this.m_selectedViewportHandle = report.current;
    });
  }

  /** Returns the viewport of a slot from 0 to 7, and creates it if the slot is empty. */
  GetViewport(index: number): PyxView {
    if (!(index in this.m_viewports)) throw new RangeError(`There is no viewport slot ${index}`);
    return this.m_viewports[index] ?? this._CreateViewport(index);
  }

  HasViewport(index: number): boolean {
    return Boolean(this.m_viewports[index]);
  }

  /** Destroys the viewport of a slot and tiles the others. */
  RemoveViewport(index: number): void {
    this.m_viewports[index]?._RemoveFromParent();
    this._LayoutViewports();
  }

  /** The viewport that the host last reported as selected, if it is one of this set. */
  GetSelectedViewport(): PyxView | null {
    return this._GetViewports().find((view) => view.GetViewportHandle() === this.m_selectedViewportHandle) ?? null;
  }

  /** New viewports are added to this container, and all viewports are tiled over it. */
  public SetViewportsContainer(container: ContainerView): void {
    this._StopFollowingLayout();
    this.m_viewportsContainer = container;
    this._FollowLayoutOf(container);
  }

  public GetViewportsContainer(): ContainerView {
    return this.m_viewportsContainer ?? this;
  }

  private OnViewportDestroyed(index: number): void {
    this.m_viewports[index] = null;
    this.BroadcastMessage('viewport_destroyed', [index]);
    this.m_selector.Refresh();
  }

  override OnDestroy(): void {
    this._StopFollowingLayout();
    this.m_viewports.fill(null);
    this.m_viewportsContainer = null;
    this.m_viewportsAlignment = null;
    super.OnDestroy();
  }

  private _ComputeViewportsAlignment(): ViewportsAlignment {
    const container = this.GetViewportsContainer();
    return computeAlignment(this._GetViewports().length, container.GetWidth(), container.GetHeight());
  }

  /** The insets are percentages, so the tiles follow the container's size without another call. */
  private _LayoutViewports(alignment = this._ComputeViewportsAlignment()): void {
    const container = this.GetViewportsContainer();
    const viewports = this._GetViewports();
    for (const [i, { left, top, right, bottom }] of placeTiles(viewports.length, alignment).entries()) {
      viewports[i].LeftTopCorner().Align(container.LeftTopCorner(), left, true, top, true);
      viewports[i].RightBottomCorner().Align(container.RightBottomCorner(), right, true, bottom, true);
      viewports[i].SendToBack();
    }
  }

  private _GetViewports(): PyxView[] {
    return this.m_viewports.filter((viewport) => viewport !== null);
  }

  private _CreateViewport(index: number): PyxView {
    const viewport = new PyxView();
    const ownHook = viewport.OnDestroy;
    viewport.OnDestroy = () => {
      // A destroyed set has emptied its slots and wants no report.
      if (this.m_viewports[index] === viewport) this.OnViewportDestroyed(index);
      ownHook.call(viewport);
    };
    viewport.SetPlatformTargetId(`PyxView_${index}`);
    this.m_viewports[index] = viewport;
    this.BroadcastMessage('viewport_created', [index, viewport]);
    this.GetViewportsContainer().AddView(viewport);
    this.m_selector.Refresh();
    this._LayoutViewports();
    return viewport;
  }

  private _SwitchViewport(index: number, isOn: boolean): void {
    if (!isOn) {
      this.RemoveViewport(index);
      return;
    }
    this.GetViewport(index)
      .Open(this.m_activePyxViewId)
      .Catch((status) => LOGW(`Viewport ${index + 1} could not open its view: ${status}`));
  }

  private _FollowLayoutOf(container: ContainerView): void {
    container.OnLayoutChanged = this.m_layoutHandler;
    container.RequestLayoutChangedCallback();
  }

  private _StopFollowingLayout(): void {
    const container = this.GetViewportsContainer();
    if (container.OnLayoutChanged === this.m_layoutHandler) container.OnLayoutChanged = () => {};
  }

  private _OnContainerLayoutChanged(): void {
    const alignment = this._ComputeViewportsAlignment();
    const stored = this.m_viewportsAlignment;
    if (stored?.rows === alignment.rows && stored.cols === alignment.cols) return;
    this.m_viewportsAlignment = alignment;
    this._LayoutViewports(alignment);
  }
}
