import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import type { EdgeInset, StackItems } from '../../pyxclientfx/views/helpers/stackViews';
import { View } from '../../pyxclientfx/views/View';
import { extend } from './extend';

/** Creates a container and stacks the views in it; returns nothing when both ends of the stack are null. */
type CreateStack = (
  items: StackItems,
  left?: EdgeInset,
  top?: EdgeInset,
  right?: EdgeInset,
  bottom?: EdgeInset,
) => ContainerView | undefined;

declare module '../../pyxclientfx/views/View' {
  interface View {
    /** Binds the view's four edges to a container's, at the given insets, and adds it to that container. */
    FitInView(
      container: ContainerView | null | undefined,
      left?: number,
      top?: number,
      right?: number,
      bottom?: number,
    ): void;
  }
}

declare module '../../pyxclientfx/views/ContainerView' {
  namespace ContainerView {
    let FillV: CreateStack;
    let FillH: CreateStack;
  }
}

/** The framework's containers already stack and fit by the library's rules, so their methods are reused. */
export function installStacking(): void {
  extend(View, { FitInView: ContainerView.prototype.FitInView });
  ContainerView.FillV = (...args) => createStack((container) => container.FillV(...args));
  ContainerView.FillH = (...args) => createStack((container) => container.FillH(...args));
}

function createStack(fill: (container: ContainerView) => ContainerView | undefined): ContainerView | undefined {
  const container = new ContainerView();
  if (fill(container)) return container;
  container._OnDestroy();
  return undefined;
}
