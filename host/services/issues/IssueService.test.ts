/*
 * Checks that two users who work on the same issue keep each other's entries. Each has a host of
 * their own over one shared memory store, so what one uploads reaches the other through the
 * records. Edits go through prepared forms, as they do in the app, and a table of cases runs
 * through one fixed order of edits and uploads. A last test makes sure that opening and saving
 * without a change adds nothing.
 */
import { beforeEach, expect, test } from 'vitest';
import { signIn } from '../../../test/features/signIn';
import { formDefinitions } from '../../assets/forms/formDefinitions';
import { Host } from '../../createHost';
import { readTestModel } from '../../engine/model/testModel';
import { MemoryStore } from '../../storage/MemoryStore';
import { accounts } from '../identity/accounts';
import { IssueService } from './IssueService';

/**
 * A pair sets one field; the objects add a row to a table or remove the row at that index.
 */
type Change = [binding: string, value: unknown] | { add: string } | { remove: string; row: number };
type User = Awaited<ReturnType<typeof start>>;

const READINGS = 'Site:Inspection.Readings';
/**
 * For example, reading(1, 'Unit') gives
 * "Site:Inspection.Readings[arrayPosition=1];Site:Reading.Unit".
 */
const reading = (row: number, name: string) => `${READINGS}[arrayPosition=${row}];Site:Reading.${name}`;
const answers = (...given: object[]): Change => ['FM_SURVEY_Instance', JSON.stringify(given)];

let records: MemoryStore;
let ada: User;
let jonas: User;

async function start(account: (typeof accounts)[number]) {
  const host = new Host({ records });
  await signIn(host, account);
  // The second account has not accepted the terms, and without them its session would not begin
  // and the service would find no user.
  await host.cloud.session.acceptTerms();
  host.engine.open(await readTestModel());
  const issues = new IssueService(host);
  // Before this, list returns nothing and prepareForm throws.
  issues.setScope({ projectId: 'project', fileName: 'test.kelvra' });

  /** Opens the form of the one issue, makes the changes, and presses Done. */
  async function edit(formId: string, ...changes: Change[]): Promise<void> {
    const [issue] = await issues.list();
    // The first edit of a test finds no issue and begins one without an id, which is created
    // below. Later edits find that issue and modify it.
    await issues.prepareForm(JSON.stringify(formDefinitions.get(formId)), issue ?? { Subject: 'Pump' });
    const form = host.forms.prepared!;
    // Applied in order to one form, so a row index counts the rows as the earlier changes left
    // them.
    for (const change of changes) {
      if ('add' in change) form.change({ Binding: change.add, Add: 1 });
      else if ('remove' in change) form.change({ Binding: change.remove, RemoveIndex: change.row });
      else form.change({ Binding: change[0], Value: change[1] });
    }
    // The form id and the element matter to create; modify keeps the origin of the stored issue.
    const payload = { comments: [], attachments: [], FormDefinitionID: formId, ElementId: host.engine.model!.ids[2] };
    await (issue ? issues.modify(payload) : issues.create(payload));
  }

  async function read(formId: string) {
    const [issue] = await issues.list();
    await issues.prepareForm(JSON.stringify(formDefinitions.get(formId)), issue);
    return host.forms.prepared!.data;
  }
  return { issues, edit, read };
}

beforeEach(async () => {
  // A new store for each test, so that no issue of an earlier one is found.
  records = new MemoryStore();
  [ada, jonas] = [await start(accounts[0]), await start(accounts[1])];
});

// Where both users change the same field, ada's value is expected, as she uploads last. A total
// follows its amounts instead: 100.1 and 20.2 give 120.3. In the table case ada deletes A and B,
// but B stays because jonas has changed its value; C, now her row 0, gets the value from her and
// the unit from him.
test.each<{ name: string; form: string; first?: Change[]; ada: Change[]; jonas: Change[]; joined: object }>([
  {
    name: 'two fields, one of them in a related record, and a field that both have changed',
    form: 'issue',
    ada: [
      ['Site:Place.Area', 'North'],
      ['Site:Issue.Priority', 'High'],
    ],
    jonas: [
      ['Site:Place.Level', 3],
      ['Site:Issue.Description', 'Leaks'],
      ['Site:Issue.Priority', 'Low'],
    ],
    joined: { Place: { Area: 'North', Level: 3 }, Description: 'Leaks', Priority: 'High' },
  },
  {
    name: 'the two amounts of a total',
    form: 'punch-item',
    ada: [
      ['Site:Issue.LabourCost', 100.1],
      ['Site:Issue.TotalCost', 100.1],
    ],
    jonas: [
      ['Site:Issue.MaterialCost', 20.2],
      ['Site:Issue.TotalCost', 20.2],
    ],
    joined: { LabourCost: 100.1, MaterialCost: 20.2, TotalCost: 120.3 },
  },
  {
    name: 'an amount, while the other has typed one and deleted it again',
    form: 'punch-item',
    ada: [['Site:Issue.TotalCost', 0]],
    jonas: [
      ['Site:Issue.MaterialCost', 20.2],
      ['Site:Issue.TotalCost', 20.2],
    ],
    joined: { LabourCost: null, MaterialCost: 20.2, TotalCost: 20.2 },
  },
  {
    name: 'answers to two questions, and the comment and the choice of a third',
    form: 'inspection',
    first: [answers({ SurveyAnswerId: 32, Comment: 'Flange' })],
    ada: [answers({ SurveyAnswerId: 11 }, { SurveyAnswerId: 32, Comment: 'Both flanges' })],
    jonas: [answers({ SurveyAnswerId: 33, Comment: 'Flange' }, { SurveyAnswerId: 21 })],
    joined: {
      FM_SURVEY_Instance: {
        Answers: [{ SurveyAnswerId: 33, Comment: 'Both flanges' }, { SurveyAnswerId: 21 }, { SurveyAnswerId: 11 }],
      },
    },
  },
  {
    name: 'cells and rows of a table, one of which was deleted by one user and changed by the other',
    form: 'inspection',
    first: ['A', 'B', 'C'].flatMap((point, row): Change[] => [{ add: READINGS }, [reading(row, 'Point'), point]]),
    ada: [
      { remove: READINGS, row: 0 },
      { remove: READINGS, row: 0 },
      [reading(0, 'Value'), 7],
      { add: READINGS },
      [reading(1, 'Point'), 'Ada'],
    ],
    jonas: [[reading(1, 'Value'), 5], [reading(2, 'Unit'), 'bar'], { add: READINGS }, [reading(3, 'Point'), 'Jonas']],
    joined: {
      Readings: [{ Point: 'B', Value: 5 }, { Point: 'C', Value: 7, Unit: 'bar' }, { Point: 'Jonas' }, { Point: 'Ada' }],
    },
  },
])('two users keep what they have entered: $name', async ({ form, first = [], joined, ...changes }) => {
  await ada.edit(form, ...first);
  // Lets jonas find the issue; otherwise his edit would create a second one.
  await ada.issues.upload();
  await ada.edit(form, ...changes.ada);
  // Neither user has uploaded yet, so both sets of changes start from the same stored issue.
  await jonas.edit(form, ...changes.jonas);
  await jonas.issues.upload();
  // Her edits are still only on her device here, and have to join with his upload already. After
  // her own upload he has to see the same.
  expect(await ada.read(form)).toMatchObject(joined);
  await ada.issues.upload();
  expect(await jonas.read(form)).toMatchObject(joined);
});

test('a stored issue gets no dates by being opened, and Done without a change leaves nothing to upload', async () => {
  // Initial values are set for new issues only, so the date cleared here has to stay null when the
  // form is opened again.
  await ada.edit('permit', ['Site:Permit.ValidUntil', null]);
  await ada.issues.upload();
  const stored = await records.entries('issues:project');
  // Nothing differs between the data before and after, and there are no comments or attachments,
  // so saving passes on no edit.
  await jonas.edit('permit');
  expect(await jonas.read('permit')).toMatchObject({ ValidUntil: null });
  // The upload runs before the records are read, so the comparison would show anything it had
  // added.
  expect([await jonas.issues.upload(), await records.entries('issues:project')]).toEqual([0, stored]);
});
