import { ButtonState } from '../../core/enums';
import type { PointerArguments } from '../../core/input/listenerCodes';
import { shared } from '../../core/shared';
import type { View } from '../../views/View';
import type { PointerEntry } from '../../views/view/ViewPointer';
import { ShadowIconButton } from './ShadowIconButton';

/** A button of any shape. Pointer events inside its rectangle but outside the shape go to the view underneath. */
export abstract class IrregularButton extends ShadowIconButton {
  /** The view underneath that pointer events were last forwarded to. */
  private m_currentTarget: View | null;
  /** The nesting depth of the pointer events that this button is dispatching. */
  private m_pointerEventDepth: number;
  private m_onBeforeResolveViewUnderneathHandler: ((button: IrregularButton) => void) | null;
  private m_onViewUnderneathResolvedHandler: ((button: IrregularButton, view: View | null) => void) | null;

  override _InitFields(): void {
    super._InitFields();
    this.m_currentTarget = null;
    this.m_pointerEventDepth = 0;
    this.m_onBeforeResolveViewUnderneathHandler = null;
    this.m_onViewUnderneathResolvedHandler = null;
  }

  /** Whether a point, in the button's own coordinates, lies on its shape. */
  abstract IsPointerInButton(x: number, y: number): boolean;

  /** Called before each search for the view underneath, so that the owner can take other views out of the way. */
  OnBeforeResolveViewUnderneath(handler: ((button: IrregularButton) => void) | null): void {
    this.m_onBeforeResolveViewUnderneathHandler = handler;
  }

  /** Called after each search, with the view that was found or null. */
  OnViewUnderneathResolved(handler: ((button: IrregularButton, view: View | null) => void) | null): void {
    this.m_onViewUnderneathResolvedHandler = handler;
  }

  override OnDestroy(): void {
    super.OnDestroy();
    this.m_onBeforeResolveViewUnderneathHandler = null;
    this.m_onViewUnderneathResolvedHandler = null;
  }

  /** The view that would get the pointer at a point of this button if the button were not there. */
  GetViewUnderneath(x: number, y: number): View | null {
    this.m_onBeforeResolveViewUnderneathHandler?.(this);
    const found = this._FindViewBeneath(x, y);
    const view = found === this ? null : found;
    this.m_onViewUnderneathResolvedHandler?.(this, view);
    return view;
  }

  /** Leaves pointer events enabled on the button, even if they were disabled before. */
  private _FindViewBeneath(x: number, y: number): View | null {
    this.SetDisablePointerEvents();
    try {
      return shared.s_context?.GetViewAtPoint(x + this.GetXPosition(), y + this.GetYPosition()) ?? null;
    } finally {
      this.UnsetDisablePointerEvents();
    }
  }

  /** Returns the view that received the event. An event that comes back to this button is not forwarded again. */
  private PassPointerEventToViewUnderneath(entry: PointerEntry, ...event: PointerArguments): View | null {
    const target = this.GetViewUnderneath(event[0], event[1]);
    if (!target || this.m_pointerEventDepth !== 1) return null;
    this._PassTo(target, entry, event);
    return target;
  }

  private PassUnderneathPointerDown(...event: PointerArguments): void {
    this.PassPointerEventToViewUnderneath('_OnPointerDown', ...event);
  }

  private PassUnderneathPointerUp(...event: PointerArguments): void {
    this.PassPointerEventToViewUnderneath('_OnPointerUp', ...event);
  }

  private PassUnderneathPointerMove(...event: PointerArguments): void {
    this.PassPointerEventToViewUnderneath('_OnPointerMove', ...event);
  }

  private PassUnderneathPointerCancel(...event: PointerArguments): void {
    this.PassPointerEventToViewUnderneath('_OnPointerCancel', ...event);
  }

  private PassUnderneathPointerLeave(...event: PointerArguments): void {
    this.PassPointerEventToViewUnderneath('_OnPointerLeave', ...event);
  }

  /** Also shows the cursor of the view underneath. */
  private PassUnderneathPointerEnter(...event: PointerArguments): void {
    const target = this.PassPointerEventToViewUnderneath('_OnPointerEnter', ...event);
    if (!target) return;
    this.m_currentTarget = target;
    this.SetCursor(target.GetCursor());
  }

  private PassCurrentTargetPointerLeave(...event: PointerArguments): void {
    const target = this.m_currentTarget;
    if (!target || this.m_pointerEventDepth !== 1) return;
    this.m_currentTarget = null;
    if (!target.__destroyed) this._PassTo(target, '_OnPointerLeave', event);
  }

  private _PassTo(target: View, entry: PointerEntry, [x, y, ...rest]: PointerArguments): void {
    const dx = this.GetXPosition() - target.GetXPosition();
    const dy = this.GetYPosition() - target.GetYPosition();
    target[entry](x + dx, y + dy, ...rest);
  }

  // Pointer dispatch

  override _OnPointerDown(...event: PointerArguments): void {
    this._Dispatch(() => {
      if (this.IsPointerInButton(event[0], event[1])) super._OnPointerDown(...event);
      else this.PassUnderneathPointerDown(...event);
    });
  }

  /** A press that began on the shape is released on the button, wherever the pointer is. */
  override _OnPointerUp(...event: PointerArguments): void {
    this._Dispatch(() => {
      if (this.IsPressed() || this.IsPointerInButton(event[0], event[1])) super._OnPointerUp(...event);
      else this.PassUnderneathPointerUp(...event);
    });
  }

  override _OnPointerEnter(...event: PointerArguments): void {
    this._Dispatch(() => {
      if (this.IsPointerInButton(event[0], event[1])) super._OnPointerEnter(...event);
      else this.PassUnderneathPointerEnter(...event);
    });
  }

  override _OnPointerLeave(...event: PointerArguments): void {
    this._Dispatch(() => {
      super._OnPointerLeave(...event);
      this.PassCurrentTargetPointerLeave(...event);
    });
  }

  override _OnPointerCancel(...event: PointerArguments): void {
    this._Dispatch(() => {
      super._OnPointerCancel(...event);
      this.PassUnderneathPointerCancel(...event);
    });
  }

  /** Crossing the edge of the shape counts as entering or leaving the button. */
  override _OnPointerMove(...event: PointerArguments): void {
    const [x, y, pointerId, , isTouch] = event;
    this._Dispatch(() => {
      const isOnShape = this.IsPointerInButton(x, y);
      const isHovered = this._HasState(ButtonState.MouseOver);
      if (isOnShape && !isHovered) {
        this.OnPointerEnter(x, y, pointerId, isTouch);
        this.PassUnderneathPointerLeave(...event);
      } else if (!isOnShape && isHovered && !this.IsPressed()) {
        this.OnPointerLeave(x, y, pointerId, isTouch);
        this.PassUnderneathPointerEnter(...event);
      } else {
        this.PassUnderneathPointerMove(...event);
      }
    });
  }

  private _Dispatch(handleEvent: () => void): void {
    this.m_pointerEventDepth++;
    try {
      handleEvent();
    } finally {
      this.m_pointerEventDepth--;
    }
  }
}
