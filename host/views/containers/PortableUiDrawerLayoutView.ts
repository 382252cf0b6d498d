import type { DrawerLayoutMethods } from '../../../src/pyxclientfx/configurableui/manager/ConfigurableUiLayoutView';
import type { NativeViewOf } from '../../../src/pyxclientfx/core/platform/PlatformViewProxy';
import { NativeView, type PointerMoment } from '../NativeView';

const DRAWER_WIDTH = 320;
const SCRIM_COLOR = 0x00000066;
const FRAME_TIME = 16;
/** The fraction of its travel that the drawer moves per frame. */
const STEP = 0.125;

/** Darkens the content while the drawer is open; a press on it closes the drawer. */
class Scrim extends NativeView {
  override background = SCRIM_COLOR;
  override isVisible = false;
  onPressed = () => {};

  override pointed(moment: PointerMoment): void {
    if (moment === 'tap') this.onPressed();
  }

  override parentDestroyed(): void {
    this.View_OnDestroy();
  }
}

/** The platform's drawer layout: a content area, and a drawer that slides in over its left side. */
export class PortableUiDrawerLayoutView extends NativeView implements NativeViewOf<DrawerLayoutMethods> {
  #drawer: NativeView | null = null;
  #scrim: Scrim | null = null;
  #isOpening = false;
  #isMoving = false;
  /** How far the drawer is out, from 0 to 1. */
  #position = 0;

  View_AddContentContainer(content: NativeView): void {
    this.addChild(content);
    content.View_SendToBack();
  }

  View_AddDrawer(drawer: NativeView): void {
    this.#scrim = new Scrim(this.host, -1);
    this.#scrim.onPressed = () => this.View_CloseDrawer();
    this.addChild(this.#scrim);
    this.#drawer = drawer;
    if (drawer.horizontal.size === null) drawer.View_LayoutSetFixedWidth(DRAWER_WIDTH);
    drawer.View_LayoutAlignLeftToLeft(this);
    this.addChild(drawer);
    this.#place();
  }

  View_OpenDrawer(): void {
    this.#move(true);
  }

  View_CloseDrawer(): void {
    this.#move(false);
  }

  #move(isOpening: boolean): void {
    if (!this.#drawer || isOpening === this.#isOpening) return;
    this.#isOpening = isOpening;
    if (!this.#isMoving) this.later(() => this.#step());
    this.#isMoving = true;
  }

  #step(): void {
    // A drawer that turns round before its first step is at its end already.
    this.#position = this.#isOpening ? Math.min(this.#position + STEP, 1) : Math.max(this.#position - STEP, 0);
    this.#isMoving = this.#position !== (this.#isOpening ? 1 : 0);
    this.#place();
    if (this.#isMoving) this.later(() => this.#step(), FRAME_TIME);
    else this.tell(this.#isOpening ? '_OnDrawerOpened' : '_OnDrawerClosed');
    this.host.keyboard.viewsChanged();
  }

  #place(): void {
    const [drawer, scrim] = [this.#drawer!, this.#scrim!];
    drawer.isVisible = this.#position > 0;
    drawer.View_SetXTranslation((this.#position - 1) * drawer.frame.width);
    scrim.isVisible = drawer.isVisible;
    scrim.View_SetOpacity(this.#position);
  }
}
