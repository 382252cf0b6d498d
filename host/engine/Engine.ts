import type { OpenModel } from './model/OpenModel';

/** Where the open model came from. */
interface ModelSource {
  /** The path of the model's file, which identifies the model across sessions. */
  srcPath: string;
  isSample: boolean;
  /** The name in the lists of models, if it isn't that inside the file. */
  name?: string;
}

/** Is called with a model that has opened, and may return what is to be done just before that model closes. */
// biome-ignore lint/suspicious/noConfusingVoidType: a listener with nothing to release returns nothing
type ModelListener = (model: OpenModel) => (() => void) | void;

/** Holds the one open model, which all message families of the engine work on. */
export class Engine {
  #open: { model: OpenModel; source: ModelSource } | null = null;
  #listeners: ModelListener[] = [];
  #releases: (() => void)[] = [];

  get model(): OpenModel | null {
    return this.#open?.model ?? null;
  }

  get source(): ModelSource | null {
    return this.#open?.source ?? null;
  }

  /** The name by which the user knows the open model. */
  get modelName(): string | undefined {
    return this.#open?.source.name ?? this.#open?.model.facts.name;
  }

  /** The open model for a request that cannot do without one. */
  requireModel(): OpenModel {
    return this.#requireOpen().model;
  }

  /** Like `requireModel`, for the path of the open model's file. */
  requireSrcPath(): string {
    return this.#requireOpen().source.srcPath;
  }

  /** Notifies the listener of every model that opens, and of one that is open already. */
  onOpen(listener: ModelListener): void {
    this.#listeners.push(listener);
    if (this.#open) this.#notify(listener, this.#open.model);
  }

  /** Closes the open model and takes ownership of this one. If a listener fails, this one is closed too. */
  open(model: OpenModel, source: ModelSource = { srcPath: `/${model.facts.name}.kelvra`, isSample: false }): void {
    this.close();
    this.#open = { model, source };
    try {
      for (const listener of [...this.#listeners]) this.#notify(listener, model);
    } catch (error) {
      this.close();
      throw error;
    }
  }

  close(): void {
    for (const release of this.#releases.splice(0).reverse()) release();
    this.#open?.model.close();
    this.#open = null;
  }

  #requireOpen(): { model: OpenModel; source: ModelSource } {
    if (!this.#open) throw new Error('No model is open');
    return this.#open;
  }

  #notify(listener: ModelListener, model: OpenModel): void {
    const release = listener(model);
    if (release) this.#releases.push(release);
  }
}
