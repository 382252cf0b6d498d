import type { ViewContext } from '../../core/contexts/ViewContext';
import type { HostObject } from '../../core/hostFunctions';
import { PlatformViewProxy } from '../../core/platform/PlatformViewProxy';
import { shared } from '../../core/shared';
import { ContainerView } from '../../views/ContainerView';
import { View } from '../../views/View';

export interface DrawerLayoutMethods {
  AddDrawer(drawer: HostObject): void;
  AddContentContainer(content: HostObject): void;
  OpenDrawer(): void;
  CloseDrawer(): void;
}

declare module '../../core/platform/PlatformViewProxy' {
  interface ViewMethods extends DrawerLayoutMethods {}
}

/** The view in the drawer is notified when the host has finished moving it. */
export interface DrawerView extends ContainerView {
  _OnOpened?(): void;
  _OnClosed?(): void;
}

/** The root of the configurable UI: a content area, and a drawer at the side that holds the backstage. */
export class ConfigurableUiLayoutView extends ContainerView {
  static override readonly ViewType: number = View.ViewType;
  static override readonly PlatformViewClass: string = 'com.vantrel.android.pyx.PortableUiDrawerLayoutView';
  static override readonly PlatformViewProxyClass: string =
    'com.vantrel.android.pyx.PortableUiDrawerLayoutView$PortableUiDrawerLayoutViewProxy';
  static override readonly PortableUiAdapter: string = 'ConfigurableUiLayoutView';

  private m_drawer: DrawerView | null;

  override _InitFields(): void {
    super._InitFields();
    this.m_drawer = null;
  }

  constructor(
    viewType: number | null = ConfigurableUiLayoutView.ViewType,
    platformTarget: View | null = null,
    platformViewClass: string = ConfigurableUiLayoutView.PlatformViewClass,
    viewContext: ViewContext | null = null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
  }

  override OnDestroy(): void {
    super.OnDestroy();
    this.m_drawer = null;
  }

  /** Makes the view the drawer: from now on showing and hiding it opens and closes the drawer. */
  AddDrawer(drawer: DrawerView): void {
    this._NameOnce(drawer, 'ConfigurableUiLayoutView_Drawer');
    this.m_drawer = drawer;
    drawer._AddViewPlatformTargetToParent = () => PlatformViewProxy.AddDrawer(this, drawer.GetPlatformViewProxy()!);
    drawer.Show = () => {
      drawer.m_visible = true;
      PlatformViewProxy.OpenDrawer(this);
      drawer._OnShow();
      for (const child of [...drawer.GetViews()]) child._OnShow();
    };
    drawer.Hide = () => {
      drawer.m_visible = false;
      PlatformViewProxy.CloseDrawer(this);
      drawer._OnHide();
      for (const child of [...drawer.GetViews()]) child._OnHide();
    };
    this.AddView(drawer);
  }

  /** Makes the view the content area. */
  AddContentContainer(container: ContainerView): void {
    this._NameOnce(container, 'ConfigurableUiLayoutView_ContentContainer');
    container._AddViewPlatformTargetToParent = () =>
      PlatformViewProxy.AddContentContainer(this, container.GetPlatformViewProxy()!);
    this.AddView(container);
  }

  private _NameOnce(view: View, name: string): void {
    if (view.GetPlatformTargetId() === '-1') view.SetPlatformTargetId(name);
  }

  /** The host calls this when the drawer is fully open. */
  _OnDrawerOpened(): void {
    shared.s_context?.ForceCloseSoftKeyboard();
    this.m_drawer?._OnOpened?.();
  }

  /** The host calls this when the drawer is closed. */
  _OnDrawerClosed(): void {
    this.m_drawer?._OnClosed?.();
  }
}

const PROXY = 'com.vantrel.android.pyx.PortableUiViewProxy';
export function declareDrawerLayoutFunctions(): void {
  PlatformViewProxy.DeclareFunction(ConfigurableUiLayoutView, 'AddDrawer', PROXY);
  PlatformViewProxy.DeclareFunction(ConfigurableUiLayoutView, 'AddContentContainer', PROXY);
  PlatformViewProxy.DeclareFunction(ConfigurableUiLayoutView, 'OpenDrawer');
  PlatformViewProxy.DeclareFunction(ConfigurableUiLayoutView, 'CloseDrawer');
}
