import { Signal } from '../Signal';
import type { ViewSize } from './camera';
import type { ModelView } from './ModelView';

/** A place on the screen in which a view of the open model can be shown. */
export class Viewport {
  /** The view was opened, closed or changed, or the problem changed. */
  readonly changed = new Signal();
  readonly destroyed = new Signal();
  /** Whether it is the content of a frontstage. Such a viewport opens by itself once the model is being viewed. */
  isContent = false;
  /** Set by the page. Resolves when the picture is ready to be drawn, or has failed. */
  preparePicture: (() => Promise<void>) | null = null;
  #view: ModelView | null = null;
  #problem: string | null = null;

  constructor(
    readonly handle: number,
    readonly measure: () => ViewSize,
    /** False while a frontstage keeps the viewport out of sight. */
    readonly isShown: () => boolean,
  ) {}

  get view(): ModelView | null {
    return this.#view;
  }

  /** Why there is no view, for the user to read. */
  get problem(): string | null {
    return this.#problem;
  }

  show(view: ModelView | null, problem: string | null = null): void {
    this.#view?.close();
    this.#view = view;
    this.#problem = problem;
    view?.changed.subscribe(() => this.changed.emit());
    this.changed.emit();
  }
}
