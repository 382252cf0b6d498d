import type { SavedViewInfo } from '../../../src/app/opening/messages';
import type { SavedView } from '../model/types';
import type { CacheHost } from './CacheHost';
import { dataUrl, pngPicture } from './dataUrl';
import { baseName, exportDirOf } from './ModelCache';
import { searchCriteria } from './searchCriteria';

/** Serves the scripts' requests about the open model as a whole: its views, documents and searchable properties. */
export function serveModelContents({ bridge, engine, files }: CacheHost): void {
  /** The files that were put among the host's files for the open model. */
  const exported = new Set<string>();
  const exportFile = (name: string, content: unknown) => {
    const path = `${exportDirOf(engine.source!.srcPath)}/${name}`;
    files.set(path, content);
    exported.add(path);
    return path;
  };
  engine.onOpen(() => () => {
    for (const path of exported) files.delete(path);
    exported.clear();
  });

  const describeView = ({ id, name, thumbnail }: SavedView): SavedViewInfo => {
    const thumbnailFileName = thumbnail ? `file://${exportFile(`views/${id}.png`, pngPicture(thumbnail))}` : '';
    return { id, guid: id, name, thumbnailFileName, userView: false, isMine: false, isShared: false };
  };
  bridge.onWork('Views.Query.RefreshViews', () => ({
    data: engine.model?.savedViews.map(describeView) ?? [],
    sample: engine.source?.isSample ?? false,
    haveUserViews: false,
  }));
  bridge.onWork('Tessivane.Method.GetEmbeddedFileList', () => ({
    fileList: engine
      .requireModel()
      .embeddedFiles()
      .map(({ name, description }) => ({ Name: name, Descr: description })),
  }));
  bridge.onWork('Tessivane.Query.LoadSearchCriteria', () => ({
    SearchCriteria: searchCriteria(engine.requireModel()),
  }));
  bridge.onWork('Tessivane.Query.GetEmbeddedFile', ({ Name }) => {
    const file = engine.requireModel().embeddedFile(Name);
    if (!file) throw new Error(`The model has no document "${Name}"`);
    return { path: exportFile(`documents/${baseName(Name)}`, dataUrl(file.mediaType, file.content)) };
  });
}
