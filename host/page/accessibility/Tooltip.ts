/** How long the mouse or the focus must rest on a view, in milliseconds. */
const DELAY = 500;
/** How often a tooltip checks that its view is still there, in milliseconds. */
const CHECK_INTERVAL = 200;
const GAP = 6;
/** A tooltip appears below the mouse instead of below the view if the view is higher than this. */
const HIGHEST_ANCHOR = 80;
const CURSOR_HEIGHT = 20;

/** Shows the tooltip of the view that the mouse rests on, or that the keyboard has moved the focus to. */
export class Tooltip {
  readonly #element = document.createElement('div');
  #owner: HTMLElement | null = null;
  #mouse: DOMRect | null = null;
  /** The page also restores the focus after a press, which must not bring back its tooltip. */
  #isKeyboardInUse = false;
  #timer: ReturnType<typeof setTimeout> | undefined;

  constructor() {
    this.#element.role = 'tooltip';
    this.#element.hidden = true;
    document.body.append(this.#element);
    window.addEventListener('pointermove', (event) => {
      if (event.pointerType !== 'mouse' || event.buttons !== 0) return;
      this.#mouse = new DOMRect(event.clientX, event.clientY, 0, CURSOR_HEIGHT);
      this.#follow(event.target);
    });
    window.addEventListener('focusin', ({ target }) => {
      if (!(this.#isKeyboardInUse && target instanceof Element && target.matches('.view:focus-visible'))) return;
      this.#mouse = null;
      this.#follow(target);
    });
    for (const type of ['pointerdown', 'wheel', 'keydown']) {
      const onInput = () => {
        this.#isKeyboardInUse = type === 'keydown';
        this.#hide();
      };
      window.addEventListener(type, onInput, true);
    }
    document.documentElement.addEventListener('mouseleave', () => this.#follow(null));
  }

  #follow(target: EventTarget | null): void {
    const owner = target instanceof Element ? target.closest<HTMLElement>('[data-tooltip]') : null;
    if (owner === this.#owner) return;
    // While one tooltip shows, the next one appears at once: the user is reading along a toolbar.
    const delay = this.#element.hidden ? DELAY : 0;
    this.#hide();
    this.#owner = owner;
    if (owner) this.#timer = setTimeout(() => this.#show(owner), delay);
  }

  #show(owner: HTMLElement): void {
    const { tooltip } = owner.dataset;
    const frame = owner.getBoundingClientRect();
    const wasHidden = this.#element.hidden;
    this.#element.hidden = !tooltip || frame.height === 0;
    if (this.#element.hidden) return;
    if (wasHidden || this.#element.textContent !== tooltip) {
      this.#element.textContent = tooltip ?? '';
      this.#place(frame.height > HIGHEST_ANCHOR ? (this.#mouse ?? frame) : frame);
    }
    this.#timer = setTimeout(() => this.#show(owner), CHECK_INTERVAL);
  }

  /** Centred below the anchor, or above it where the window ends. */
  #place(anchor: DOMRect): void {
    const { offsetWidth: width, offsetHeight: height } = this.#element;
    const x = Math.max(GAP, Math.min(anchor.left + (anchor.width - width) / 2, innerWidth - width - GAP));
    const fitsBelow = anchor.bottom + GAP + height <= innerHeight;
    const y = fitsBelow ? anchor.bottom + GAP : anchor.top - GAP - height;
    this.#element.style.translate = `${Math.round(x)}px ${Math.round(y)}px`;
  }

  #hide(): void {
    clearTimeout(this.#timer);
    this.#element.hidden = true;
  }
}
