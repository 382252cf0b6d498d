import type { FragmentMethods } from '../../src/pyxclientfx/core/contexts/PlatformViewContextProxy';
import { callObject } from '../bridge/scripts';
import { NativeView } from './NativeView';
import type { ViewHost } from './ViewHost';

type NativeFragment = { [Name in keyof FragmentMethods as `ViewContext_${Name}`]: FragmentMethods[Name] };

/** The native container of a screen, into which the scripts put the screen's views. */
export class PortableUiContextContainerView extends NativeView {
  constructor(
    host: ViewHost,
    readonly screen: PortableUiFragment,
  ) {
    super(host, -1);
  }

  override parentDestroyed(): void {
    this.screen.ViewContext_Detach();
  }

  /** The scripts move a screen up when the keyboard covers a view. What lay below its end then comes into sight. */
  override View_SetYTranslation(translation: number): void {
    this.clipsChildren = translation === 0;
    super.View_SetYTranslation(translation);
  }
}

/** A screen of the app. Its container is placed in the window or in a view of another screen. */
export class PortableUiFragment implements NativeFragment {
  readonly container: PortableUiContextContainerView;
  #place: NativeView | null = null;

  constructor(
    readonly host: ViewHost,
    readonly id: number,
  ) {
    this.container = new PortableUiContextContainerView(host, this);
  }

  /** Makes this the screen that holds all others. */
  fillWindow(): void {
    const { screen } = this.host;
    this.container.View_LayoutSetFixedLeftPosition(0);
    this.container.View_LayoutSetFixedTopPosition(0);
    this.container.View_LayoutSetFixedWidth(screen.width);
    this.container.View_LayoutSetFixedHeight(screen.height);
  }

  /** Notifies the scripts that the container exists, always asynchronously. */
  announceContainer(): void {
    this.#learnContainerId();
    this.#notify('_OnPlatformContainerViewCreated');
  }

  // Called by the scripts on the fragment and on its proxy

  getPortableUiViewContextProxy(): PortableUiFragment {
    return this;
  }

  getView(): NativeView {
    return this.container;
  }

  ViewContext_SetContainerView(place: NativeView): void {
    this.#place = place;
  }

  ViewContext_Add(): void {
    this.ViewContext_Attach();
  }

  ViewContext_Attach(): void {
    this.#later(() => {
      if (!this.#place || this.#place.isDestroyed) return;
      this.#place.addChild(this.container);
      this.announceContainer();
    });
  }

  ViewContext_Detach(): void {
    this.#later(() => this.#loseContainer());
  }

  ViewContext_Remove(): void {
    this.#later(() => {
      this.#loseContainer();
      this.#notify('_OnDestroy');
      this.container.View_OnDestroy();
    });
  }

  ViewContext_Hide(): void {
    this.container.View_Hide();
  }

  ViewContext_Show(): void {
    this.container.View_Show();
  }

  ViewContext_BeginBackButtonTransaction(): void {}

  ViewContext_CommitBackButtonTransaction(): void {}

  #loseContainer(): void {
    if (!this.container.parent) return;
    this.#notify('_OnPlatformContainerViewDestroyed');
    this.container.children.length = 0;
    this.container.parent.removeChild(this.container);
  }

  /** The scripts never say which of their views represents the container, so the host asks the screen. */
  #learnContainerId(): void {
    const view = callObject(this.id, 'GetContainerView', 'Platform', []) as { GetId(): number };
    this.container.id = view.GetId();
    this.host.enter(this.container);
  }

  /** Runs a function once the scripts are idle, unless the screen has been destroyed by then. */
  #later(run: () => void): void {
    this.host.clock.schedule(0, () => {
      if (!this.container.isDestroyed) run();
    });
  }

  #notify(method: string): void {
    callObject(this.id, method, 'Integer', []);
  }
}
