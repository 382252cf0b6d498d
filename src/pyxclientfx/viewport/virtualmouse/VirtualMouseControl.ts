import { screenRoom } from '../../configurableui/room/ScreenRoom';
import type { Button } from '../../controls/buttons/Button';
import type { Message } from '../../core/bridge/Message';
import { exec } from '../../core/bridge/pluginBridge';
import { PyxClientFx } from '../../core/facade/PyxClientFx';
import type { Release } from '../../core/lifetime/Lifetime';
import { LOGW, VaAssert } from '../../core/log';
import { shared } from '../../core/shared';
import { ContainerView } from '../../views/ContainerView';
import { noteClosableView } from '../../views/helpers/closableViews';
import { View } from '../../views/View';
import { PyxView } from '../PyxView';
import type { CompassMode, ItemField, RotationMode } from './enums';
import { FloatingPanelHolder } from './FloatingPanelHolder';
import {
  ACCEPT_BUTTON_PLACE,
  HANDLE_CENTRE,
  HANDLE_SIZE,
  MARKER_CENTRE,
  MOUSE_SIZE,
  PLUMBSET_BUTTON_PLACE,
} from './geometry';
import { MessageTable } from './MessageTable';
import type {
  MouseEvents,
  Point,
  ReplyOf,
  RequestOf,
  ShowData,
  StorageUnitsInfo,
  ViewInfo,
  VirtualMouseRequestId,
} from './messages';
import { VirtualMousePlumbsetPanel } from './panel/VirtualMousePlumbsetPanel';
import { loadStrings } from './resources';
import { createAcceptButton, createPlumbsetButton } from './sideButtons';
import { MARKER_SIZE, VirtualMouseDataPointMarker } from './VirtualMouseDataPointMarker';
import { VirtualMouseHandle } from './VirtualMouseHandle';

const NO_VIEWPORT = -1;

/**
 * A touch cursor for placing points precisely: its marker lies above the handle, so the finger never covers it. All
 * viewports share one. The host decides when and where it shows, and whether the point snaps.
 */
export class VirtualMouseControl extends ContainerView {
  private static s_virtualMouse: VirtualMouseControl | null = null;
  /** Whether the instance exists or is being created. */
  private static s_requestedVirtualMouse = false;
  /** By viewport handle. */
  private static readonly s_viewports = new Map<number, PyxView>();

  static AddToViewport(viewport: PyxView): void {
    VirtualMouseControl.s_viewports.set(viewport.GetViewportHandle(), viewport);
    if (VirtualMouseControl.s_virtualMouse) VirtualMouseControl.s_virtualMouse.m_firstShow = true;
    else VirtualMouseControl._RequestInstance();
  }

  static RemoveFromViewport(viewport: PyxView): void {
    const wasRegistered = VirtualMouseControl.s_viewports.delete(viewport.GetViewportHandle());
    VaAssert(wasRegistered, 'Expected to find the viewport');
  }

  static GetInstance(): VirtualMouseControl | null {
    return VirtualMouseControl.s_virtualMouse;
  }

  private static _RequestInstance(): void {
    if (VirtualMouseControl.s_requestedVirtualMouse) return;
    VirtualMouseControl.s_requestedVirtualMouse = true;
    loadStrings().Then(VirtualMouseControl._CreateInstance, () => {
      VirtualMouseControl.s_requestedVirtualMouse = false;
      LOGW('The strings of the virtual mouse could not be loaded');
    });
  }

  /** If all viewports have gone in the meantime, the next one starts over. */
  private static _CreateInstance(): void {
    const container = [...VirtualMouseControl.s_viewports.values()].map(containerOf).find(Boolean);
    VirtualMouseControl.s_requestedVirtualMouse = !!container;
    if (!container) return;
    VirtualMouseControl.s_virtualMouse = new VirtualMouseControl();
    VirtualMouseControl.s_virtualMouse._MoveInto(container);
  }

  private m_activeViewportHandle = NO_VIEWPORT;
  /** Null before the first show. */
  private m_cursorPt: Point | null = null;
  /** Whether the next appearance must put the viewports behind the virtual mouse, and that behind all else. */
  private m_firstShow = true;
  readonly m_dataPointMarker = new VirtualMouseDataPointMarker();
  readonly m_plumbsetPanel = new VirtualMousePlumbsetPanel(this);
  readonly m_plumbsetButton: Button = createPlumbsetButton();
  readonly m_handle = new VirtualMouseHandle(this);
  private readonly m_panelHolder = this.Lifetime.Own(new FloatingPanelHolder(this, this.m_plumbsetPanel));
  /** Ends the subscription to the "opened" event of the active viewport. */
  private m_activeViewInfoListener: Release | null = null;
  private readonly m_messages = new MessageTable<keyof MouseEvents>({
    'PyxClientFx.Message.VirtualMouse.Show': (data) => this._OnVirtualMouseShow(data),
    'PyxClientFx.Message.VirtualMouse.Close': ({ permanently }) => this._Close(permanently),
    'PyxClientFx.Message.VirtualMouse.ViewParametersChanged': ({ point }) => this._ShowAtPoint(point),
  });

  constructor() {
    super();
    const acceptButton = createAcceptButton();
    acceptButton.OnPressed(() => this.AcceptLocation());
    this.m_plumbsetButton.OnPressed(() => this._TogglePanel());
    this.m_plumbsetPanel.Hide();

    this._AddAt(this.m_dataPointMarker, cornerOf(MARKER_CENTRE, MARKER_SIZE));
    this._AddAt(this.m_plumbsetButton, PLUMBSET_BUTTON_PLACE);
    this._AddAt(acceptButton, ACCEPT_BUTTON_PLACE);
    this._AddAt(this.m_handle, cornerOf(HANDLE_CENTRE, HANDLE_SIZE));

    PyxClientFx.Messages.AddHandler(this);
    this.Lifetime.Add(() => PyxClientFx.Messages.RemoveHandler(this));
    this.SetDimensions(MOUSE_SIZE.width, MOUSE_SIZE.height);
    this.Hide();
  }

  GetCursorLocation(): Point | null {
    return this.m_cursorPt;
  }

  // Requests to the host

  /** Asks where the point really is. If it has snapped, the virtual mouse jumps there. */
  UpdateDataPointLocation(point?: Point | null): void {
    this._Request('getMouseLocation', { pt: point ?? null }, (reply) => {
      if (reply.isSnapped) {
        this._ShowAtPoint(reply.point);
      } else {
        this.m_cursorPt = this._GetMarkedPoint();
      }
      this._Request('requestCompassLocation', {});
    });
  }

  public AcceptLocation(): void {
    this._Request('acceptLocation', {});
    this.RequestPlumbsetActive((active) => this.m_plumbsetButton.SetEnabled(active));
  }

  /** Always returns true. The callback does not run if the host cannot evaluate the text. */
  EvaluateTextFieldValue(callback: (value: string) => void, rawText: string): boolean {
    const rawValue = rawText.replace(/\s/g, '');
    return this._Request('evaluateTextFieldValue', { rawValue }, (reply) => callback(reply.evaluatedValue));
  }

  /** Returns true, whatever the host answers. */
  SetItemFieldValue(field: ItemField, value: string | number): boolean {
    return this._Request('setItemFieldValue', { field, value: String(value) });
  }

  /** Returns true, whatever the host answers. */
  SetFieldLock(field: ItemField, locked: boolean): boolean {
    return this._Request('setFieldLock', { field, locked });
  }

  /** Returns true, whatever the host answers. */
  SetCompassMode(mode: CompassMode): boolean {
    return this._Request('setCompassMode', { mode });
  }

  /** Returns true, whatever the host answers. */
  SetKeyholdEnabled(enabled: boolean): boolean {
    return this._Request('setKeyholdEnabled', { enabled });
  }

  /** Returns true, whatever the host answers. */
  SetStandardRotationMode(mode: RotationMode): boolean {
    return this._Request('setStandardRotationMode', { mode });
  }

  /** Returns true, whatever the host answers. */
  CycleRotationMode(): boolean {
    return this._Request('cycleRotationMode', {});
  }

  /** Returns true, whatever the host answers. */
  RotateToCurrentPoint(): boolean {
    return this._Request('rotateToCurrentPoint', {});
  }

  /** Returns true, whatever the host answers. */
  MoveCompassToOrigin(): boolean {
    return this._Request('moveCompassToOrigin', {});
  }

  /** Returns true, whatever the host answers. */
  public RequestStorageUnitsInfo(callback: (info: StorageUnitsInfo) => void): boolean {
    return this._Request('getStorageUnitsInfo', {}, callback);
  }

  /** Returns true, whatever the host answers. */
  public RequestViewInfo(callback: (info: ViewInfo) => void): boolean {
    return this._Request('getViewInfo', {}, callback);
  }

  /** Returns true, whatever the host answers. */
  public RequestPlumbsetActive(callback: (active: boolean) => void): boolean {
    return this._Request('isPlumbsetActive', {}, (reply) => callback(reply.active));
  }

  Deactivate(): void {
    this._Request('deactivate', {});
  }

  private _HandleMouseMove(): void {
    this._Request('handleVirtualMouseMove', { pt: this._GetMarkedPoint() });
  }

  // Position. The control moves by its translation, which is therefore its position in the container.

  /** One step of a drag. It is ignored if it would put the marker over a toolbar or a panel. */
  _DragBy(x: number, y: number): void {
    const position = { x: this.GetXTranslation() + x, y: this.GetYTranslation() + y };
    if (!this._AllowAtPoint(position)) return;
    this._MoveTo(position);
    this._HandleMouseMove();
  }

  /** The control's own views don't count: a fast drag puts the marker where the handle or the panel was just now. */
  private _AllowAtPoint(position: Point): boolean {
    const container = this.GetParent();
    const view = shared.s_context?.GetViewAtPoint(
      (container?.GetLeftPositionRelativeToScreen() ?? 0) + position.x + MARKER_CENTRE.x,
      (container?.GetTopPositionRelativeToScreen() ?? 0) + position.y + MARKER_CENTRE.y,
    );
    if (!(view instanceof View) || view instanceof PyxView) return true;
    return view._IsWithin(this) || view._IsWithin(this.m_panelHolder);
  }

  /** The data point on which the marker lies now. */
  _GetMarkedPoint(): Point {
    return this._ToDataPointLocation({ x: this.GetXTranslation(), y: this.GetYTranslation() });
  }

  private _ToDataPointLocation(position: Point): Point {
    const offset = this._GetViewportOffset();
    return { x: position.x - offset.x + MARKER_CENTRE.x, y: position.y - offset.y + MARKER_CENTRE.y };
  }

  private _ToVirtualMouseLocation(dataPoint: Point): Point {
    const origin = this._ToDataPointLocation({ x: 0, y: 0 });
    return { x: dataPoint.x - origin.x, y: dataPoint.y - origin.y };
  }

  // Called by the host

  _GetMessageTypes(): (keyof MouseEvents)[] {
    return this.m_messages.GetTypes();
  }

  _HandleMessage(message: Message<keyof MouseEvents>): void {
    this.m_messages.Dispatch(message);
  }

  private _OnVirtualMouseShow({ viewHandle, point }: ShowData): void {
    if (viewHandle !== this.m_activeViewportHandle) {
      this.m_activeViewportHandle = viewHandle;
      this._OnActiveViewportChanged();
    }
    this._ShowAtPoint(point);
  }

  private _ShowAtPoint(point: Point): void {
    this.m_cursorPt = point;
    this._MoveTo(this._ToVirtualMouseLocation(point));
    if (!this.IsVisible()) {
      this.Show();
      this._OnShowAtPoint();
    }
    this.RequestPlumbsetActive((active) => {
      this.m_plumbsetButton.SetEnabled(active);
      if (!active) this._ResetPanel();
    });
  }

  // Hooks

  override OnPointerMove(): boolean {
    return true;
  }

  override _OnShow(): void {
    super._OnShow();
    this.m_panelHolder.FollowVisibility();
  }

  override _OnHide(): void {
    super._OnHide();
    this.m_panelHolder.FollowVisibility();
  }

  /** The instance is destroyed with its container. The viewports that remain get a new one. */
  override OnDestroy(): void {
    super.OnDestroy();
    if (VirtualMouseControl.s_virtualMouse !== this) return;
    VirtualMouseControl.s_virtualMouse = null;
    VirtualMouseControl.s_requestedVirtualMouse = false;
    if (VirtualMouseControl.s_viewports.size > 0) VirtualMouseControl._RequestInstance();
  }

  private _OnShowAtPoint(): void {
    if (!this.m_firstShow) return;
    this.m_firstShow = false;
    this.SendToBack();
    for (const viewport of VirtualMouseControl.s_viewports.values()) viewport.SendToBack();
  }

  private _OnActiveViewportChanged(): void {
    this.m_activeViewInfoListener?.();
    this.m_activeViewInfoListener = null;
    const viewport = VirtualMouseControl.s_viewports.get(this.m_activeViewportHandle);
    VaAssert(!!viewport, `Failed to find a viewport with view index ${this.m_activeViewportHandle}`);
    if (!viewport) return;

    // In any other container the control would be cut off, or would lie behind the viewport.
    const container = containerOf(viewport);
    if (container && container !== this.GetParent()) this._MoveInto(container);

    const refreshPanel = () => {
      this.RequestStorageUnitsInfo((info) => this.m_plumbsetPanel.SetStorageUnitsInfo(info));
      this.RequestViewInfo((info) => this.m_plumbsetPanel.SetViewInfo(info));
    };
    this.m_activeViewInfoListener = this.Lifetime.Listen(viewport, 'opened', refreshPanel);
    refreshPanel();
  }

  /** The active viewport's position in the control's container; zero if that viewport is not registered. */
  private _GetViewportOffset(): Point {
    const offset = { x: 0, y: 0 };
    let view: View | null | undefined = VirtualMouseControl.s_viewports.get(this.m_activeViewportHandle);
    VaAssert(!!view, `Viewport with handle '${this.m_activeViewportHandle}' not found!`);
    for (; view?.GetParent() && view !== this.GetParent(); view = view.GetParent()) {
      offset.x += view.GetXOffsetFromParent();
      offset.y += view.GetYOffsetFromParent();
    }
    return offset;
  }

  private _MoveInto(container: ContainerView): void {
    this.ChangeParent(container);
    this.LeftTopCorner().Align(container.LeftTopCorner());
    this.Hide();
    this.m_firstShow = true;
  }

  private _MoveTo(position: Point): void {
    this.SetXTranslation(position.x);
    this.SetYTranslation(position.y);
    this.m_panelHolder.FollowPosition();
  }

  private _Close(permanently: boolean): void {
    this.Hide();
    if (permanently) this._ResetPanel();
  }

  private _TogglePanel(): void {
    this.m_plumbsetPanel.ToggleVisibility();
    screenRoom.Rearrange();
    noteClosableView(this.m_plumbsetPanel, () => this.m_plumbsetPanel.CloseSubPanel() || this._TogglePanel());
    this.m_plumbsetButton.SetActive(this.m_plumbsetPanel.IsVisible());
  }

  private _ResetPanel(): void {
    this.m_plumbsetPanel.Clear();
    this.m_plumbsetPanel.Hide();
    screenRoom.Rearrange();
    this.m_plumbsetButton.SetActive(false);
  }

  private _AddAt(child: View, { x, y }: Point): void {
    child.LeftTopCorner().Align(this.LeftTopCorner(), x, false, y, false);
    this.AddView(child);
  }

  /** The reply may come inside this call or later. A failure is ignored: everything stays as it was. */
  private _Request<Id extends VirtualMouseRequestId>(
    requestId: Id,
    request: RequestOf<Id>,
    onReply?: (reply: ReplyOf<Id>) => void,
  ): boolean {
    const onSuccess = this.Lifetime.Bind((reply: unknown) => onReply?.(reply as ReplyOf<Id>));
    exec(onSuccess, null, 'PyxClientFxPlugin', 'executeAction', ['virtualMouseRequest', { requestId, ...request }]);
    return true;
  }
}

function containerOf(view: View): ContainerView | null {
  const parent = view.GetParent();
  return parent instanceof ContainerView ? parent : null;
}

function cornerOf(centre: Point, size: number): Point {
  return { x: centre.x - size / 2, y: centre.y - size / 2 };
}
