import { getManager } from '../../configurableui/getManager';
import type { HubOverlay } from '../../configurableui/hub/HubOverlay';
import type { KeyEvent } from '../../core/input/KeyEvent';
import type { PointerArguments } from '../../core/input/listenerCodes';
import { shared } from '../../core/shared';
import type { Path } from '../../images/paths/Path';
import { PlatformResourcePath } from '../../images/paths/PlatformResourcePath';
import { AbstractToolbarButtonControl } from '../buttons/AbstractToolbarButtonControl';
import type { ToolbarButtonStyle } from '../buttons/ToolbarButtonStyle';
import { PressLatch } from '../PressLatch';
import { toolbarStrings } from '../strings';
import { isInEntryZone, type Point } from './entryZone';

/** A tap on this button opens the hub as a menu. A drag from it opens the hub as a gesture, and is handed to the hub. */
export class UIToolbarHubButton extends AbstractToolbarButtonControl {
  /** True while a press has not left the entry zone. */
  private m_isPointerDown = false;
  private m_downLocation: Point = { x: 0, y: 0 };
  private m_pointer: Point = { x: 0, y: 0 };
  private readonly m_press = new PressLatch();

  constructor(
    private readonly m_hub: HubOverlay,
    style: ToolbarButtonStyle,
  ) {
    super(style);
    this.Initialize();
    this.SetTooltip(toolbarStrings.Texts.TOOLTIP_OpenHub);
  }

  override _GetIconPath(): Path {
    return new PlatformResourcePath('rightpresstoolbar/contextmenu_icon_hub.png');
  }

  override OnPointerDown(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    if (!this.m_press.AcceptDown()) return true;
    this.m_isPointerDown = true;
    this.m_downLocation = { x, y };
    this.m_pointer = { x, y };
    return super.OnPointerDown(x, y, pointerId, isTouch);
  }

  override OnPointerMove(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    this.m_pointer = { x, y };
    if (this.m_hub.IsVisible()) {
      this.m_hub._OnPointerMove(...this._ToHub(pointerId, isTouch));
    } else if (this.m_isPointerDown && !isInEntryZone(this.m_pointer, this.m_downLocation)) {
      this.m_isPointerDown = false;
      // The desktop host sends the rest of the drag to the hub itself, so this button's press ends here.
      if (shared.s_context?.IsWpfPlatform()) this._OnPointerUp(x, y, pointerId, false, isTouch);
      openHub(false);
      this.m_hub._OnPointerDown(...this._ToHub(pointerId, isTouch));
    }
    return super.OnPointerMove(x, y, pointerId, isTouch);
  }

  override OnPointerUp(_x: number, _y: number, pointerId: number, isTouch: boolean): boolean {
    if (!this.m_press.AcceptUp()) return true;
    if (this.m_hub.IsVisible()) {
      this.m_hub._OnPointerUp(...this._ToHub(pointerId, isTouch));
    } else if (this.m_isPointerDown && isInEntryZone(this.m_pointer, this.m_downLocation)) {
      openHub(true);
      if (shared.s_context?.IsWpfPlatform()) this.m_hub.m_blockMove = true;
      this.m_isPointerDown = false;
    }
    return super.OnPointerUp(this.m_pointer.x, this.m_pointer.y, pointerId, isTouch);
  }

  override OnPointerCancel(_x: number, _y: number, pointerId: number, isTouch: boolean): boolean {
    this.m_press.Reset();
    this.m_isPointerDown = false;
    if (this.m_hub._IsPointerDown()) this.m_hub._OnPointerCancel(...this._ToHub(pointerId, isTouch));
    return super.OnPointerCancel();
  }

  /** Pointers open the hub in their own handlers above, which a key doesn't reach. */
  override OnKeyUp(event: KeyEvent): boolean {
    const wasPressed = this.IsPressed();
    const isHandled = super.OnKeyUp(event);
    if (wasPressed && !this.IsPressed()) openHub(true);
    return isHandled;
  }

  /** The pointer's last position, as an event for the hub. */
  private _ToHub(pointerId: number, isTouch: boolean): PointerArguments {
    return [this.GetXPosition() + this.m_pointer.x, this.GetYPosition() + this.m_pointer.y, pointerId, false, isTouch];
  }
}

function openHub(docked: boolean): void {
  getManager().Frontstage()?.GetRightPressToolbar()?.OpenHub(docked);
}
