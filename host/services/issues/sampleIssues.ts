/*
 * Fills the cloud of the sample project with ready-made issues, each tied to an element of the
 * open model whose label ends with its tag. The ids are built from the tags, so a repeated call
 * skips the issues that are there, and `isSample` can tell them from others by the id alone.
 */
import { SAMPLE_PROJECT_ID } from '../../engine/cache/ProjectFiles';
import type { Engine } from '../../engine/Engine';
import type { ElementUris } from '../../engine/model/ElementUris';
import type { IssueStore } from './IssueStore';

const SAMPLE_MODEL = 'Process Plant';
const CREATED = '2026-03-02T09:30:00.000Z';
const COLLEAGUE = { id: 'site-1', name: "Niamh O'Brien" };

const samples = [
  {
    tag: 'T-101',
    formId: 'punch-item',
    fields: {
      Subject: 'Paint damaged near the manway',
      Category: 'C',
      AssignedTo: 'Ada Okafor',
      DueDate: '2026-03-16T00:00:00',
    },
    comment: 'The primer is intact, so the top coat is enough.',
  },
  {
    tag: 'P-101A',
    formId: 'inspection',
    fields: { Subject: 'Inspection before start-up', InspectedOn: '2026-03-02T00:00:00' },
  },
  {
    tag: 'C-401',
    formId: 'permit',
    fields: { Subject: 'Weld the clips of the top platform', Workers: 2, ValidUntil: '2026-03-03T00:00:00' },
  },
  {
    tag: 'JB-01',
    formId: 'issue',
    fields: {
      Subject: 'Cable gland missing',
      DueDate: '2026-03-16T00:00:00',
      Priority: 'Normal',
      Closed: true,
      Resolution: 'Fitted and tested.',
    },
  },
];

/**
 * Stored ids begin with this. With another prefix, `find` would miss the samples already added,
 * and they would be added again.
 */
const SAMPLE_ID = 'sample-';

export function isSample(issueId: string): boolean {
  return issueId.startsWith(SAMPLE_ID);
}

/** Puts a colleague's issues into the cloud when the sample plant's are first listed. */
export async function addSampleIssues(store: IssueStore, engine: Engine, fileName: string, uris: ElementUris) {
  const model = engine.requireModel();
  if (store.projectId !== SAMPLE_PROJECT_ID || !engine.source?.isSample || model.facts.name !== SAMPLE_MODEL) return;
  for (const { tag, formId, fields, comment } of samples) {
    const id = SAMPLE_ID + tag;
    // Comes before `takeNumber`, so that listing again uses up no numbers.
    if (await store.find(id)) continue;
    const element = model.labels.findIndex((label, index) => label.endsWith(tag) && model.boxOf([index]));
    if (element < 0) continue;
    const place = { elementUri: uris.uriOf(element), fileName, modelName: SAMPLE_MODEL };
    // If another tab adds the same issue after the check above, `receive` keeps that one, and only
    // the number taken here is lost.
    await store.receive({
      origin: { id, formId, ...place, creator: COLLEAGUE, created: CREATED, number: await store.takeNumber() },
      modified: CREATED,
      fields,
      comments: comment ? [{ $QxInstanceId: id, Text: comment, Author: COLLEAGUE.name, DateModified: CREATED }] : [],
      attachments: [],
    });
  }
}
