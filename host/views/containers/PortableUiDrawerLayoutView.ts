import type { DrawerLayoutMethods } from '../../../src/pyxclientfx/configurableui/manager/ConfigurableUiLayoutView';
import type { NativeViewOf } from '../../../src/pyxclientfx/core/platform/PlatformViewProxy';
import { NativeView, type PointerMoment } from '../NativeView';

const DRAWER_WIDTH = 320;
const SCRIM_COLOR = 0x00000066;
const FRAME_TIME = 16;
/** How long the drawer takes from one end to the other. On a busy page it skips steps, but does not take longer. */
const TRAVEL_TIME = 128;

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
  #lastStepTime = 0;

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
    if (this.#isMoving) return;
    this.#isMoving = true;
    this.#lastStepTime = this.host.clock.now;
    this.later(() => this.#step());
  }

  #step(): void {
    const { now } = this.host.clock;
    const distance = Math.max(now - this.#lastStepTime, FRAME_TIME) / TRAVEL_TIME;
    this.#lastStepTime = now;
    // A drawer that turns round before its first step is at its end already.
    this.#position = this.#isOpening ? Math.min(this.#position + distance, 1) : Math.max(this.#position - distance, 0);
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
