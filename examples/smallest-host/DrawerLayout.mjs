import { NativeView } from './NativeView.mjs';

/** The native view that fills the window: all frontstages, and the side menu as a drawer over them. */
export class DrawerLayout extends NativeView {
  #drawer;
  #scripts;

  constructor(id, scripts) {
    super(id, scripts);
    this.#scripts = scripts;
  }

  View_AddContentContainer(content) {
    content.View_AddToParent(this);
    content.View_SendToBack();
  }

  View_AddDrawer(drawer) {
    drawer.View_AddToParent(this);
    drawer.View_Hide();
    this.#drawer = drawer;
  }

  View_OpenDrawer() {
    this.#drawer.View_Show();
    this.#report('_OnDrawerOpened');
  }

  View_CloseDrawer() {
    this.#drawer.View_Hide();
    this.#report('_OnDrawerClosed');
  }

  /** The scripts need to know when the drawer has come to rest. This one moves at once. */
  #report(method) {
    setTimeout(() => this.#scripts.callMethod(this.id, method));
  }
}
