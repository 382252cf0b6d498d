import type { PackedColor } from '../../pyxclientfx/core/colors';
import { ALMOST_TRANSPARENT } from '../../pyxclientfx/theming/almostTransparent';
import type { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { noteClosableView } from '../../pyxclientfx/views/helpers/closableViews';
import { fitInsideParent } from '../../pyxclientfx/views/helpers/keepInsideParent';
import { View } from '../../pyxclientfx/views/View';
import { screenContainer, uiContext } from '../core/uiContext';
import { extend } from './extend';

const DEFAULT_BACKING_COLOR = 0x00000064;
const DEFAULT_CASCADE_INSET = 40;

/** How the layer under a modal view looks and behaves. */
type BackingArguments = [
  modal?: boolean | null,
  backingColor?: PackedColor | null,
  dismissWhenTouchedOutside?: boolean,
  hideModalBackingView?: boolean,
];

declare module '../../pyxclientfx/views/View' {
  interface View {
    /** The layer under a modally presented view. It is destroyed with the view. */
    m_modalPresentationBackingView?: View | null;
    /** The arrow of an anchored view. It is destroyed with the view. */
    m_contextArrow?: View | null;

    /** Removes what an earlier presentation left, and covers the container if the presentation is modal. */
    _PrepareForPresentation(container: ContainerView, ...backing: BackingArguments): void;
    /** Gives a presented view a size that fits the window. */
    _FitToWindow(width: number, height: number): void;
    ShowModalBackingView(): void;
    HideModalBackingView(): void;
    /** Shows the view in the middle of a container (by default the screen), or at a distance from its top. */
    PresentCentered(container?: ContainerView | null, topInset?: number | null, ...backing: BackingArguments): void;
    /** Shows the view offset from the top left corner of the dialog below it; modal over that dialog by default. */
    PresentCascaded(container?: ContainerView | null, cascadeInset?: number | null, ...backing: BackingArguments): void;
    /** Removes and destroys the view with its layer and its arrow. Calling it again only runs the two hooks. */
    Dismiss(): void;
    /** Hook, called while the view is still in its parent. */
    WillDismiss(view: View): void;
    /** Hook, called when the view, its layer and its arrow are gone. */
    DidDismiss(view: View): void;
  }
}

export function installPresentation(): void {
  extend(View, {
    _PrepareForPresentation(container, modal, backingColor, dismissWhenTouchedOutside, hideModalBackingView) {
      removeLayerAndArrow(this);
      if (!modal) return;
      const layer = createLayer(container, backingColor ?? DEFAULT_BACKING_COLOR);
      this.m_modalPresentationBackingView = this.Lifetime.Own(layer);
      if (hideModalBackingView) layer.Hide();
      if (dismissWhenTouchedOutside) dismissOnTouch(this, layer);
      noteClosableView(this, () => dismissWhenTouchedOutside && this.Dismiss());
    },

    _FitToWindow(width, height) {
      this.SetDimensions(width, height);
    },

    ShowModalBackingView() {
      this.m_modalPresentationBackingView?.Show();
    },

    HideModalBackingView() {
      this.m_modalPresentationBackingView?.Hide();
    },

    PresentCentered(container, topInset, ...backing) {
      const target = container ?? screenContainer();
      this._PrepareForPresentation(target, ...backing);
      this.HorizontalAxisCenterline().Align(target.HorizontalAxisCenterline());
      if (topInset == null) this.VerticalAxisCenterline().Align(target.VerticalAxisCenterline());
      else this.AlignTopToTop(target, topInset);
      presentOn(target, this);
    },

    PresentCascaded(container, cascadeInset, modal, ...backing) {
      const below = container ?? screenContainer();
      this._PrepareForPresentation(below, modal ?? true, ...backing);
      this.AlignTopToTop(below, cascadeInset ?? DEFAULT_CASCADE_INSET);
      this.AlignLeftToLeft(below, cascadeInset ?? DEFAULT_CASCADE_INSET);
      presentOn(screenContainer(), this);
    },

    Dismiss() {
      this.WillDismiss(this);
      this._RemoveFromParent();
      removeLayerAndArrow(this);
      this.DidDismiss(this);
    },

    WillDismiss() {},
    DidDismiss() {},
  });
}

/** Adds a view that stays inside the container, also when the window gets smaller. */
export function presentOn(container: ContainerView, view: View): void {
  container.AddView(view);
  view.BringToFront();
  fitInsideParent(view, (width, height) => view._FitToWindow(width, height));
}

function createLayer(container: ContainerView, color: PackedColor): View {
  const layer = new View();
  // On the Windows desktop host a fully transparent view takes no touches.
  layer.SetBackgroundColor(color === 0 && uiContext().IsWpfPlatform() ? ALMOST_TRANSPARENT : color);
  layer.FitInView(container);
  layer.BringToFront();
  return layer;
}

function dismissOnTouch(view: View, layer: View): void {
  layer.SetForceEnablePointerEvents();
  layer.OnPointerDown = () => {
    view.Dismiss();
    return true;
  };
}

function removeLayerAndArrow(view: View): void {
  view.m_modalPresentationBackingView?._RemoveFromParent();
  view.m_modalPresentationBackingView = null;
  view.m_contextArrow?._RemoveFromParent();
  view.m_contextArrow = null;
}
