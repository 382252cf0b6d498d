import type { Picture } from '../../platform/Picture';
import { Signal } from '../Signal';
import type { ViewArea, ViewSize } from './camera';
import type { ModelView } from './ModelView';
import type { Redline } from './Redline';

/** A place on the screen in which a view of the open model can be shown. */
export class Viewport {
  /** The view was opened, closed or changed, or the problem or the redline changed. */
  readonly changed = new Signal();
  /** Only what tools draw over the view changed. */
  readonly decorated = new Signal();
  readonly destroyed = new Signal();
  /** Whether it is the content of a frontstage. Such a viewport opens by itself once the model is being viewed. */
  isContent = false;
  /** Set by the page. Resolves when the picture is ready to be drawn, or has failed. */
  preparePicture: (() => Promise<void>) | null = null;
  /** Set by the page. Resolves with what the user sees, or with null if nothing is drawn. */
  capturePicture: (() => Promise<Picture | null>) | null = null;
  #redline: Redline | null = null;
  #view: ModelView | null = null;
  #problem: string | null = null;

  constructor(
    readonly handle: number,
    readonly measure: () => ViewSize,
    /** False while a frontstage keeps the viewport out of sight. */
    readonly isShown: () => boolean,
    /**
     * The largest part that no open panel covers, or null if that is the whole viewport, or none of it. On a narrow screen,
     * a part that is to be filled to its edges is clear of the buttons too.
     */
    readonly findClearArea: (isToBeFilled?: boolean) => ViewArea | null,
  ) {}

  get view(): ModelView | null {
    return this.#view;
  }

  /** Why there is no view, for the user to read. */
  get problem(): string | null {
    return this.#problem;
  }

  /** The picture that is being marked up. It covers the view, and gets the pointers in its place. */
  get redline(): Redline | null {
    return this.#redline;
  }

  showRedline(redline: Redline | null): void {
    this.#redline = redline;
    redline?.changed.subscribe(() => this.changed.emit());
    this.changed.emit();
  }

  show(view: ModelView | null, problem: string | null = null): void {
    this.#view?.close();
    this.#view = view;
    this.#problem = problem;
    view?.changed.subscribe(() => this.changed.emit());
    view?.decorated.subscribe(() => this.decorated.emit());
    this.changed.emit();
  }
}
