import type { HostObject } from '../core/hostFunctions';
import { s_setViewProxyTmpValuesFunction, s_viewProxyClass } from '../core/platform/viewHandles';
import { shared } from '../core/shared';
import type { ThemeListName } from '../theming/themes/themeState';
import { ContainerView } from './ContainerView';
import { VIRTUAL_TYPE } from './view/flags';

/**
 * A container without a native view. Its children are attached to the nearest real ancestor, and it passes visibility,
 * stacking order and opacity on to them. Add children only once it is inside a real container.
 */
export class VirtualView extends ContainerView {
  static override readonly ThemeList: ThemeListName = 's_virtualViewThemes';

  constructor() {
    super(-1);
    this.m_platformTargetType = VIRTUAL_TYPE;
    this._CreateProxy();
  }

  _CreateProxy(): void {
    const hostContext = shared.s_context?.GetPlatformTarget();
    if (hostContext) this.m_viewProxy = createBareProxy(hostContext, this.m_id);
  }

  override BringToFront(): void {
    for (const view of [...this.m_views]) view.BringToFront();
  }

  override Hide(): void {
    super.Hide();
    for (const view of [...this.m_views]) view.Hide();
  }

  /** Shows every child, even one that was hidden individually. */
  override Show(): void {
    super.Show();
    for (const view of [...this.m_views]) view.Show();
  }

  override SetOpacity(opacity: number): void {
    this.m_opacity = Math.min(Math.max(opacity, 0), 1);
    for (const view of [...this.m_views]) view.SetOpacity(view.m_opacity);
  }

  override SetCursor(_cursor: number): void {}
}

/** Creates a proxy without a native view, so that other views can align to this one. */
function createBareProxy(hostContext: HostObject, viewId: number): HostObject {
  s_setViewProxyTmpValuesFunction.Call(hostContext, viewId);
  return s_viewProxyClass.GetStaticFunction('createPortableUiViewProxy', '', s_viewProxyClass.m_name).Call();
}
