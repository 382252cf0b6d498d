import {
  ConfigurableUiContentControl,
  type ContentControlOptions,
} from '../configurableui/items/ConfigurableUiContentControl';
import type { IConfigurable, IConfigurableCreateInfo } from '../configurableui/items/IConfigurable';
import type { OrientationMode } from '../core/enums';
import { Promise } from '../core/Promise';
import { ColorScheme } from '../theming/ColorScheme';
import type { ContainerView } from '../views/ContainerView';
import { View } from '../views/View';
import { PyxView } from './PyxView';
import { PyxViewPointerEventHandler } from './PyxViewPointerEventHandler';
import type { PyxViewId, ViewCommand, ViewCommandOptions } from './viewportMethods';

/** A colour in the UI configuration; each component is 0 to 255. */
interface ColorDefinition {
  Red: number;
  Green: number;
  Blue: number;
  Alpha: number;
}

interface ViewportControlOptions extends ContentControlOptions {
  backgroundColor?: ColorDefinition;
}

const ACTIVE_FRAME_WIDTH = 2;

/**
 * Shows a 3D viewport as the content of a frontstage, framed while it is the active content. Before initialisation and
 * after destruction there is no viewport, and the view operations do nothing.
 */
export class PyxViewportControl extends ConfigurableUiContentControl {
  private m_defaultBackgroundColor: ColorDefinition | undefined;
  m_vp: PyxView | null = null;
  m_selectedViewportFrame: View | null = null;
  private readonly m_selectedViewportChangedHandler = (report: { current: number } | null) =>
    this._OnSelectedViewportChangedHandler(report);
  private m_pyxViewPointerEventHandler: PyxViewPointerEventHandler | null = null;

  constructor(createInfo: IConfigurableCreateInfo, options: ViewportControlOptions) {
    super(createInfo, options);
    this.m_defaultBackgroundColor = options.backgroundColor;
  }

  override _Initialize(): void {
    super._Initialize();
    this.Lifetime.OnMessage('PyxClientFx.Message.SelectedViewportChanged', this.m_selectedViewportChangedHandler);
    this.m_pyxViewPointerEventHandler = new PyxViewPointerEventHandler(this);
    this.m_pyxViewPointerEventHandler.Register();
    this.m_selectedViewportFrame = this.AddView(createFrame());
    this.CreateAndAlignViewport();
  }

  private CreateAndAlignViewport(): void {
    const viewport = this._CreateViewportControl();
    this.m_vp = viewport;
    this._AnnounceViewport();
    this._AlignViewportControl();
    this.AddView(viewport);
    // As with its pointers, the keys of the native view are this control's.
    viewport.SetFocusable(true);
    viewport.OnKeyDown = (event) => this._OnKeyDown(event);
    viewport.OnKeyUp = (event) => this._OnKeyUp(event);
    viewport.SendToBack();
  }

  private _CreateViewportControl(): PyxView {
    const viewport = new PyxView();
    const color = this.m_defaultBackgroundColor;
    if (color) viewport.SetBackgroundColor(color.Red, color.Green, color.Blue, color.Alpha);
    return viewport;
  }

  private _AlignViewportControl(): void {
    this.m_vp?.LeftTopCorner().Align(this.LeftTopCorner());
    this.m_vp?.RightBottomCorner().Align(this.RightBottomCorner());
  }

  override SetFocus(): boolean {
    return this.m_vp?.SetFocus() ?? false;
  }

  // View operations

  /** Opens a view, by default the model's default view. The promise is rejected if there is no viewport. */
  OpenView(viewId?: PyxViewId | null): Promise<void> {
    return this.m_vp?.Open(viewId) ?? Promise.Reject(new Error('The control has no viewport'));
  }

  CloseView(): void {
    this.m_vp?.Close();
  }

  IsOpen(): boolean {
    return this.m_vp?.IsOpen() ?? false;
  }

  /** 0 if there is no viewport. */
  GetViewportHandle(): number {
    return this.m_vp?.GetViewportHandle() ?? 0;
  }

  public GetVirtualMouse(): ContainerView | null {
    return this.m_vp?.GetVirtualMouse() ?? null;
  }

  /** Whether the host carries out a view command. */
  Offers(command: ViewCommand): boolean {
    return this.m_vp?.Offers(command) ?? false;
  }

  SetCenter(options?: ViewCommandOptions): void {
    this.m_vp?.SetCenter(options);
  }

  Zoom(options?: ViewCommandOptions): void {
    this.m_vp?.Zoom(options);
  }

  ZoomAbout(options?: ViewCommandOptions): void {
    this.m_vp?.ZoomAbout(options);
  }

  ZoomToElement(options?: ViewCommandOptions): void {
    this.m_vp?.ZoomToElement(options);
  }

  ZoomToSelectionSet(options?: ViewCommandOptions): void {
    this.m_vp?.ZoomToSelectionSet(options);
  }

  SetModelDisplay(options?: ViewCommandOptions): void {
    this.m_vp?.SetModelDisplay(options);
  }

  SetCategoryDisplay(options?: ViewCommandOptions): void {
    this.m_vp?.SetCategoryDisplay(options);
  }

  SetCategoryTransparency(options?: ViewCommandOptions): void {
    this.m_vp?.SetCategoryTransparency(options);
  }

  SetDisplayStyle(options?: ViewCommandOptions): void {
    this.m_vp?.SetDisplayStyle(options);
  }

  Fit(options?: ViewCommandOptions): void {
    this.m_vp?.Fit(options);
  }

  ApplyStandardViewRotation(options?: ViewCommandOptions): void {
    this.m_vp?.ApplyStandardViewRotation(options);
  }

  AlignWithGyroscope(persist: boolean, mode: OrientationMode, resetOrientation: boolean): void {
    this.m_vp?.AlignWithGyroscope(persist, mode, resetOrientation);
  }

  CancelAlignWithGyroscope(): void {
    this.m_vp?.CancelAlignWithGyroscope();
  }

  // Hooks

  /** The frontstage finishes opening only when the host has created the drawing surface. */
  override Ready(): Promise<unknown> {
    return this.m_vp?.SurfaceReady() ?? super.Ready();
  }

  override _OnActivated(): void {
    this.m_selectedViewportFrame?.SetBorderWidth(ACTIVE_FRAME_WIDTH);
  }

  override _OnDeactivated(): void {
    this.m_selectedViewportFrame?.SetBorderWidth(0);
  }

  override Show(): void {
    this._Show(true);
  }

  override Hide(): void {
    this._Hide(true);
  }

  /** The control takes over the other one's unique id, so the host must learn again which viewport that id has. */
  override _Adopt(other: IConfigurable): void {
    const formerId = this.GetUniqueId();
    super._Adopt(other);
    if (this.GetUniqueId() !== formerId) this._AnnounceViewport();
  }

  override OnDestroy(): void {
    if (this.m_vp) {
      this.m_pyxViewPointerEventHandler = null;
      this.RemoveView(this.m_vp);
      this.m_vp = null;
      this._OnViewportDestroyed();
    }
    if (this.m_selectedViewportFrame) this.RemoveView(this.m_selectedViewportFrame);
    this.m_selectedViewportFrame = null;
    super.OnDestroy();
  }

  /** Called after the viewport was destroyed with the control. */
  protected _OnViewportDestroyed(): void {}

  private _OnSelectedViewportChangedHandler(report: { current: number } | null): void {
    if (this.m_vp && report?.current === this.m_vp.GetViewportHandle()) this.CurrentStage?.SetActiveContent(this);
  }

  private _AnnounceViewport(): void {
    if (this.m_vp) this.Request('viewportCreated', { handle: this.m_vp.GetViewportHandle() });
  }
}

function createFrame(): View {
  const frame = new View();
  frame.SetDisablePointerEvents();
  frame.SetBorderColor(ColorScheme.Current.ActiveContentControlBorder);
  return frame;
}
