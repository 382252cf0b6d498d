import type { HostObject } from '../../pyxclientfx/core/hostFunctions';
import { getClass } from '../../pyxclientfx/core/platform/PlatformInterface';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { View } from '../../pyxclientfx/views/View';
import { DrawerPosition } from './edges';

const NATIVE_CLASS = 'PyxClientFxUiDrawer';
const NATIVE_VIEW = 'UIView';
const DEFAULT_ICON = 'data_viz.png';
/** The view type of a view for which the framework creates no native view. */
const NO_NATIVE_VIEW = -1;

interface NativeDrawerItem extends View {
  /** The wrapper through which the native drawer lays the pane out. */
  autoLayoutContainer?: ContainerView;
}

/** The iOS host's own drawer. It has no tab of the library's, no registry of panes and no control. */
export class NativeIosDrawer extends View {
  static readonly position = DrawerPosition;

  constructor(position?: DrawerPosition | null, container?: View | null) {
    super(NO_NATIVE_VIEW);
    if (position == null || !container) return;
    this.m_platformTargetType = View.ViewType;
    this.m_platformTarget = getClass(NATIVE_CLASS)
      .GetStaticFunction('addDrawerToContainerAtPosition', `${NATIVE_VIEW}, int`, NATIVE_VIEW)
      .Call(container.GetViewContext()?.GetPlatformTarget(), position);
  }

  AddDrawerItem(view: NativeDrawerItem): this {
    const wrapper = this.Lifetime.Own(ContainerView.CreateAutoLayoutContainerView());
    view.FitInView(wrapper);
    view.autoLayoutContainer = wrapper;
    const icon = view.m_drawerIcon ?? DEFAULT_ICON;
    return this._Call('addViewWithIconName', `${NATIVE_VIEW}, NSString`, nativeViewOf(view), icon);
  }

  /** The native drawer does not order its panes. */
  public InsertDrawerItemAtIndex(view: NativeDrawerItem, index: number): this {
    view.m_drawerPriority = index;
    return this.AddDrawerItem(view);
  }

  public RemoveDrawerItem(view: NativeDrawerItem): this {
    return this._Call('removeView', NATIVE_VIEW, nativeViewOf(view));
  }

  public SelectDrawerItem(view: NativeDrawerItem): void {
    this._Call('selectView', NATIVE_VIEW, nativeViewOf(view));
  }

  Open(): this {
    return this._Call('open', 'boolean', true);
  }

  Close(): this {
    return this._Call('close', 'boolean', true);
  }

  /** Does nothing: the native drawer decides on its sizes itself. */
  public SetMinMaxSizes(_minSize?: number, _maxSize?: number): this {
    return this;
  }
  /** Does nothing: the native drawer decides on its tab itself. */
  public ShowIfNotEmpty(): void {}
  /** Does nothing: the native drawer decides on its tab itself. */
  public DisableSelectorPane(): void {}
  /** Does nothing: the native drawer decides on its sizes itself. */
  public EnableDrawerStetching(): void {}
  /** Does nothing: the native drawer decides on its sizes itself. */
  public DisableDrawerStetching(): void {}

  private _Call(method: string, argumentTypes: string, ...args: unknown[]): this {
    const target = this.m_platformTarget;
    if (target)
      getClass(NATIVE_CLASS)
        .GetFunction(method, argumentTypes)
        .Call(target, ...args);
    return this;
  }
}

function nativeViewOf(view: NativeDrawerItem): HostObject | null {
  return view.autoLayoutContainer?.GetPlatformTarget() ?? null;
}
