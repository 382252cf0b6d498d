import type { SavedViewInfo } from '../../../src/app/opening/messages';
import type { OpenModel } from '../model/OpenModel';
import type { Property, PropertyType, SavedView } from '../model/types';
import type { CacheHost } from './CacheHost';
import { dataUrl, pngPicture } from './dataUrl';
import { baseName, exportDirOf } from './ModelCache';

const ALL_CLASSES_ID = -2;
/** The numbers by which the scripts know the types of properties. */
const PRIMITIVE_TYPES: Record<PropertyType, number> = {
  boolean: 0x201,
  dateTime: 0x301,
  double: 0x401,
  int: 0x501,
  string: 0x901,
};

/** Answers what the scripts ask about the open model as a whole: its views, documents and searchable properties. */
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
  bridge.onWork('Tessivane.Query.GetEmbeddedFile', ({ Name }) => {
    const file = engine.requireModel().embeddedFile(Name);
    if (!file) throw new Error(`The model has no document "${Name}"`);
    return { path: exportFile(`documents/${baseName(Name)}`, dataUrl(file.mediaType, file.content)) };
  });
  bridge.onWork('Tessivane.Query.LoadSearchCriteria', () => ({
    SearchCriteria: searchCriteria(engine.requireModel()),
  }));
}

function searchCriteria(model: OpenModel) {
  const all = model.properties();
  const labelCounts = new Map<string, number>();
  for (const { label } of all) labelCounts.set(label, (labelCounts.get(label) ?? 0) + 1);
  const describe = ({ id, name, label, group, type }: Property, isOfAllClasses: boolean) => ({
    DisplayLabel: labelCounts.get(label) === 1 ? label : `${label} (${group})`,
    QxPropertyId: id,
    QxPropertyName: name,
    QxPrimitiveType: PRIMITIVE_TYPES[type],
    AllClasses: isOfAllClasses,
  });
  const allClasses = { id: ALL_CLASSES_ID, schema: '', name: '', label: 'All Classes' };
  return [allClasses, ...model.classes()].map(({ id, schema, name, label }) => ({
    DisplayLabel: label,
    QxClassId: id,
    QxClassName: name,
    QxSchemaName: schema,
    Properties: (id === ALL_CLASSES_ID ? all : model.properties(id)).map((p) => describe(p, id === ALL_CLASSES_ID)),
  }));
}
