import { isPng } from '../../platform/dataUrl';
import type { OpenModel } from '../model/OpenModel';
import { runDrawing } from '../packaging/runPackaging';
import type { SampleId } from '../samples/catalog';
import type { ModelFile, ModelLibrary } from './ModelLibrary';

/**
 * The pictures of the views that came with a model. They are drawn when the views are listed for the first time, because
 * nobody should wait for them before the model opens, and then kept with the model's file.
 */
export class ViewPictures {
  readonly #pictures = new WeakMap<OpenModel, Promise<Uint8Array[]>>();
  /** Samples and their copies are generated, so nothing is stored for them. */
  readonly #ofSamples = new Map<SampleId, Promise<Uint8Array[]>>();

  /**
   * `fileOf` returns a packaged model by its path. `onDrawn` gets the model's file when it has a new thumbnail, which is
   * the picture of the first view.
   */
  constructor(
    private readonly library: ModelLibrary,
    private readonly fileOf: (srcPath: string) => Promise<Blob>,
    private readonly onDrawn: (file: ModelFile) => void,
  ) {}

  /** Returns a PNG file for each saved view of an open model. */
  of(model: OpenModel, srcPath: string): Promise<Uint8Array[]> {
    if (!this.#pictures.has(model)) this.#pictures.set(model, this.#find(model, srcPath));
    return this.#pictures.get(model)!;
  }

  async #find(model: OpenModel, srcPath: string): Promise<Uint8Array[]> {
    const draw = () => runDrawing(model, () => this.fileOf(srcPath));
    const file = await this.library.require(srcPath);
    const { generatedFrom } = file;
    if (generatedFrom) {
      const pictures = this.#ofSamples.get(generatedFrom) ?? draw();
      this.#ofSamples.set(generatedFrom, pictures);
      pictures.catch(() => this.#ofSamples.delete(generatedFrom));
      return pictures;
    }
    // Stored pictures that have turned bad are drawn again.
    const stored = await this.library.picturesOf(srcPath).catch(() => undefined);
    if (stored?.length === model.savedViews.length && stored.every(isPng)) return stored;
    const pictures = await draw();
    // Without room for them, they are drawn again when the model opens next time.
    const unsaved = () => ({ ...file, thumbnail: pictures[0] });
    const drawn = await this.library.savePictures(srcPath, pictures).catch(unsaved);
    if (drawn) this.onDrawn(drawn);
    return pictures;
  }
}
