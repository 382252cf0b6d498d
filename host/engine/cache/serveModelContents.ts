/*
 * Lists the documents embedded in the open model, and hands out one of them as a data URL put
 * under a path.
 */
import { dataUrl } from '../../platform/dataUrl';
import type { CacheHost } from './CacheHost';
import { ExportedFiles } from './ExportedFiles';
import { baseName } from './packagedModels';

/** Serves the scripts' requests about the documents of the open model. */
export function serveModelContents({ bridge, engine, files }: CacheHost): void {
  const documents = new ExportedFiles({ engine, files });
  bridge.onWork('Tessivane.Method.GetEmbeddedFileList', () => ({
    fileList: engine
      .requireModel()
      .embeddedFiles()
      .map(({ name, description }) => ({ Name: name, Descr: description })),
  }));
  bridge.onWork('Tessivane.Query.GetEmbeddedFile', ({ Name }) => {
    // The full name finds the document, and only the path drops folders: `plans/a.pdf` is put at
    // `documents/a.pdf`.
    const file = engine.requireModel().embeddedFile(Name);
    if (!file) throw new Error(`The model has no document "${Name}"`);
    return { path: documents.put(`documents/${baseName(Name)}`, dataUrl(file.mediaType, file.content)) };
  });
}
