/** Names the page after what it shows, in the window's title and in a heading. */
export class PageName {
  readonly #app = document.title;
  readonly #heading = document.createElement('h1');

  constructor(page: HTMLElement) {
    this.#heading.className = 'unseen';
    page.prepend(this.#heading);
  }

  /** Most screens show their own heading. Where the model fills the screen, its name is an unseen one. */
  update(shownHeading: string | null, modelName: string | undefined): void {
    const name = shownHeading ?? modelName;
    const title = name ? `${name} – ${this.#app}` : this.#app;
    if (document.title !== title) document.title = title;
    const unseen = shownHeading === null ? (modelName ?? this.#app) : '';
    if (this.#heading.textContent !== unseen) this.#heading.textContent = unseen;
    this.#heading.hidden = unseen === '';
  }
}
