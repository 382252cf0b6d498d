import type { PackedColor } from '../core/colors';
import { defaultContainer } from '../core/contexts/defaultContainer';
import { LOGE } from '../core/log';
import { shared } from '../core/shared';
import { ALMOST_TRANSPARENT } from '../theming/almostTransparent';
import { ColorScheme } from '../theming/ColorScheme';
import { ContainerView } from '../views/ContainerView';
import { noteClosableView } from '../views/helpers/closableViews';
import { alignEdges, freeEdges } from '../views/helpers/edges';
import { View } from '../views/View';
import type { ViewDescription } from '../views/ViewDescription';
import { forgetOpenPopup, noteOpenPopup } from './openPopups';

/**
 * The base class of the popups that the scripts draw. A popup lies over a container; a modal one has a backing view
 * that covers the container. Controls in the popup can move and resize it.
 */
export class PopupContainerView extends ContainerView {
  /** Each backing view covers a whole container: beneath a modal popup, and above everything during a drag. */
  m_modalBackingView: View | null;
  private m_resizeBackingView: View | null;
  private m_repositionBackingView: View | null;
  /** The control that started the current or most recent resize. */
  m_resizeControl: View | null;

  override _InitFields(): void {
    super._InitFields();
    this.m_modalBackingView = null;
    this.m_resizeBackingView = null;
    this.m_repositionBackingView = null;
    this.m_resizeControl = null;
  }

  /** Shows the popup above the point of a view, as in `ShowAbove(null, button.LeftTopCorner(), true)`. */
  ShowAbove(
    container: ContainerView | null | undefined,
    anchorHandle: View,
    isModal?: boolean,
    backingColor?: PackedColor | null,
    alignmentHandle?: View | null,
  ): void {
    this._ShowAt(container, anchorHandle, isModal, backingColor, alignmentHandle ?? this.LeftBottomCorner());
  }

  /** Shows the popup below the point of a view. */
  ShowBelow(
    container: ContainerView | null | undefined,
    anchorHandle: View,
    isModal?: boolean,
    backingColor?: PackedColor | null,
    alignmentHandle?: View | null,
  ): void {
    this._ShowAt(container, anchorHandle, isModal, backingColor, alignmentHandle ?? this.LeftTopCorner());
  }

  private _ShowAt(
    container: ContainerView | null | undefined,
    anchorHandle: View,
    isModal: boolean | undefined,
    backingColor: PackedColor | null | undefined,
    alignmentHandle: View,
  ): void {
    const target = container ?? defaultContainer();
    if (!target) return;
    this.PrepareForPresentation(target, isModal, backingColor);
    alignmentHandle.Align(anchorHandle, 0, false, 2, false);
    target.AddView(this);
  }

  /**
   * Covers the container when the popup is modal, and takes the focus. The caller then adds the popup. Does nothing for
   * a dismissed popup, which can't be shown again.
   */
  PrepareForPresentation(
    container: ContainerView,
    isModal?: boolean,
    backingColor?: PackedColor | null,
    dismissWhenTouchedOutside = true,
    hideModalBackingView = false,
  ): void {
    if (this.__destroyed) return;
    this._RemoveModalBackingView();
    if (isModal) {
      const color = backingColor ?? ColorScheme.Current.DialogPresentationBackingColor;
      const backing = cover(container, color === 0 && isDesktop() ? ALMOST_TRANSPARENT : color);
      if (hideModalBackingView) backing.Hide();
      if (dismissWhenTouchedOutside) this._DismissWhenPressed(backing);
      this.m_modalBackingView = backing;
      noteOpenPopup(this, dismissWhenTouchedOutside);
    }
    noteClosableView(this, () => dismissWhenTouchedOutside && this.Dismiss());
    this.SetFocusable(true);
    View.SetFocusedView(this);
  }

  private _DismissWhenPressed(backing: View): void {
    backing.SetForceEnablePointerEvents();
    backing.OnPointerDown = () => {
      this.Dismiss();
      return true;
    };
  }

  /** Removes and destroys the popup. */
  override Dismiss(): void {
    this.OnDismiss();
    this._RemoveFromParent();
    this._RemoveBackingViews();
  }

  /** For callers that remove the popup themselves: removes the other views that the popup added to the screen. */
  override WillDismiss(_view?: View): void {
    this.OnDismiss();
    this._RemoveBackingViews();
  }

  /** Called when the popup is dismissed. Replace it on an instance to be notified. */
  OnDismiss(): void {}

  override _OnDestroy(): void {
    this._RemoveBackingViews();
    super._OnDestroy();
  }

  private _RemoveBackingViews(): void {
    this.CleanupAfterMove();
    this.CleanupAfterResize();
    this._RemoveModalBackingView();
  }

  private _RemoveModalBackingView(): void {
    forgetOpenPopup(this);
    this.m_modalBackingView?._RemoveFromParent();
    this.m_modalBackingView = null;
  }

  // Drags by a control in the popup

  /** Gives the popup an explicit position and size, so that the control can then set the size. */
  PrepareForResize(resizeControl: View): void {
    this.CleanupAfterResize();
    const width = this.GetWidth();
    const height = this.GetHeight();
    this.UnsetPositionDependencies();
    this.SetDimensions(width, height);
    this.m_resizeControl = resizeControl;
    this.m_resizeBackingView = this._CoverForDrag(resizeControl, 'PrepareForResize');
  }

  /** Removes the cover that `PrepareForResize` has put over the screen. */
  CleanupAfterResize(): void {
    this.m_resizeBackingView?._RemoveFromParent();
    this.m_resizeBackingView = null;
  }

  /** Gives the popup an explicit position, which the control then sets. */
  PrepareForMove(titleControl: View): void {
    this.CleanupAfterMove();
    this.UnsetPositionDependencies();
    this.m_repositionBackingView = this._CoverForDrag(titleControl, 'PrepareForMove');
  }

  /** Removes the cover that `PrepareForMove` has put over the screen. */
  CleanupAfterMove(): void {
    this.m_repositionBackingView?._RemoveFromParent();
    this.m_repositionBackingView = null;
  }

  /** Removes all of the popup's alignments without moving it. */
  public UnsetPositionDependencies(): void {
    const x = this.GetXPosition();
    const y = this.GetYPosition();
    this._FixSizeGivenByEdges();
    freeEdges(this);
    this.SetTopInset(0, false);
    this.SetTopOffset(0, false);
    this.SetLeftInset(0, false);
    this.SetLeftOffset(0, false);
    this.SetLeftPosition(x);
    this.SetTopPosition(y);
    if (this.m_xTranslation !== 0) this.SetXTranslation(0);
    if (this.m_yTranslation !== 0) this.SetYTranslation(0);
  }

  /** A popup stretched between two edges would lose its size when those alignments are removed. */
  private _FixSizeGivenByEdges(): void {
    if (!this.IsWidthFixed() && !this.IsGetWidthFromPlatformTargetSet()) this.SetWidth(this.GetWidth());
    if (!this.IsHeightFixed() && !this.IsGetHeightFromPlatformTargetSet()) this.SetHeight(this.GetHeight());
  }

  /** During a drag a cover blocks all other views and forwards its pointer events to the control. */
  private _CoverForDrag(control: View, operation: string): View | null {
    const container = defaultContainer();
    if (!container) {
      LOGE(`${operation} could not determin parent container`);
      return null;
    }
    const color = isDesktop() ? ALMOST_TRANSPARENT : ColorScheme.Current.DialogPresentationBackingColor;
    const backing = cover(container, color);
    backing.SetForceEnablePointerEvents();
    const toControl = (x: number, y: number): [x: number, y: number] => [
      x + backing.GetXPosition() - control.GetXPosition(),
      y + backing.GetYPosition() - control.GetYPosition(),
    ];
    backing.OnPointerMove = (x, y, pointerId, isTouch) => {
      control._OnPointerMove(...toControl(x, y), pointerId, false, isTouch);
      return true;
    };
    backing.OnPointerUp = (x, y, pointerId, isTouch) => {
      control._OnPointerUp(...toControl(x, y), pointerId, false, isTouch);
      return true;
    };
    // From now on, presses on the popup don't reach the screen beneath.
    this.OnPointerDown = () => true;
    return backing;
  }

  override _Describe(): ViewDescription {
    return { ...super._Describe(), role: 'dialog' };
  }
}

function isDesktop(): boolean {
  return shared.s_context?.IsWpfPlatform() ?? false;
}

/** Adds a plain view that covers everything in a container. */
function cover(container: ContainerView, color: PackedColor): View {
  const backing = new View();
  backing.SetBackgroundColor(color);
  alignEdges(backing, container);
  container.AddView(backing);
  return backing;
}
