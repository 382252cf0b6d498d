/*
 * Keeps saved searches as records of the open model and answers the page's requests to list, open,
 * save, update, share and delete them. A search passes through "prepare" before it is stored, both
 * when it is new and when it is updated. The page gets headers without the search itself, and asks
 * for that when it opens a template.
 */
import type { TemplateFile, TemplateHeader } from '../../../src/app/search/messages';
import type { QueryGroupRecord } from '../../../src/app/search/query/QueryGroup';
import type { Bridge } from '../../bridge/Bridge';
import { compareNames } from '../../language/formats';
import type { Engine } from '../Engine';
import { createGuid } from '../model/ids';
import { RecordList } from '../model/RecordList';
import type { Owned, UserRecords } from '../model/UserRecords';
import { searchTexts } from './strings';

interface Template extends Owned {
  guid: string;
  Name: string;
  IsShared: boolean;
  FileData: TemplateFile;
}

interface TemplatesHost {
  readonly bridge: Bridge;
  readonly engine: Engine;
  readonly models: { readonly records: UserRecords };
}

/**
 * Serves the saved searches of the open model.
 * @param prepare returns the form in which a search is stored
 */
export function serveTemplates(
  { bridge, engine, models }: TemplatesHost,
  prepare: (groups: QueryGroupRecord[]) => QueryGroupRecord[],
): void {
  let list: RecordList<Template> | undefined;
  const templates = () => {
    // The list belongs to one set of records. When the models have another, a new list is made at
    // the next use, so handlers must call templates() rather than keep its result.
    if (list?.records !== models.records) list = new RecordList(models.records, 'searchTemplate');
    return list;
  };
  const headerOf = (template: Template): TemplateHeader => {
    const { guid, Name, IsShared } = template;
    return { ObjectId: guid, Name, IsShared, IsMine: templates().isMine(template) };
  };
  const change = async (guid: string, changed: (template: Template) => Template) => ({
    Header: headerOf(await templates().change(guid, changed)),
  });
  engine.onOpen(() =>
    models.records.onRefreshed('searchTemplate', () => bridge.send('Tessivane.Message.SearchTemplatesChanged', {})),
  );

  bridge.onWork('Tessivane.Query.GetSearchTemplates', async () => ({
    data: (await templates().list()).sort((first, second) => compareNames(first.Name, second.Name)).map(headerOf),
    IsShareButtonEnabled: !engine.source?.isSample,
  }));
  bridge.onWork('Tessivane.Query.OpenSearchTemplate', async ({ ObjectId }) => {
    const template = await templates().find(ObjectId);
    if (!template) throw new Error(searchTexts.itNoLongerExists);
    return { FileData: template.FileData };
  });
  bridge.onWork('Tessivane.Query.SaveSearchTemplate', async (request) => {
    // Without query groups, an empty list is stored. If "prepare" throws, as it does for an
    // ambiguous number, nothing has been added yet.
    const FileData = { ...request.FileData, queryGroups: prepare(request.FileData.queryGroups ?? []) };
    // The new guid comes last, so that one in the request cannot replace it.
    const template = { ...request, FileData, guid: createGuid() };
    await templates().add(template);
    return { Header: headerOf(template) };
  });
  bridge.onWork('Tessivane.Query.UpdateSearchTemplate', (request) => {
    const queryGroups = prepare(request.queryGroups);
    // Only the groups are exchanged. The name, the sharing and the rest of the file data, such as
    // its version, stay as they were stored.
    return change(request.ObjectId, (template) => ({
      ...template,
      FileData: { ...template.FileData, queryGroups },
    }));
  });
  bridge.onWork('Tessivane.Query.ToggleShareSearchTemplate', ({ ObjectId }) => {
    // The list only tells the page whether to enable its button, so the request is checked here as
    // well.
    if (engine.source?.isSample) throw new Error(searchTexts.samplesCannotBeShared);
    return change(ObjectId, (template) => ({ ...template, IsShared: !template.IsShared }));
  });
  bridge.onWork('Tessivane.Query.DeleteSearchTemplate', ({ ObjectId }) => templates().delete(ObjectId));
}
