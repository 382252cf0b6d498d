/*
 * Tests the larger views of a form: tables of rows, surveys, the collection list and the
 * attachments window. Helpers build definitions and data, the tests act through taps and typing,
 * and the expectations compare the messages to the host with what is shown afterwards. Some tests
 * let the host refuse or hold back an answer, to check that the view returns to a state the host
 * agrees with. The tests share one host and one form.
 */
import { describe, expect, it, vi } from 'vitest';
import { rootView } from '../../../test/screen';
import { pretendPlatform, startLibrary } from '../../../test/startLibrary';
import { ControlsForm } from '../../../test/widgets/formControls';
import type { CollectionEntry, ElementDefinition, SurveyAnswer } from '../definitions';
import { AttachedFilesListItem } from './attachments/AttachedFilesListItem';
import { AttachedFilesWindow } from './attachments/AttachedFilesWindow';
import { CollectionList } from './collection/CollectionList';
import { Label } from './Label';
import type { DataStructureGroup } from './rows/DataStructureGroup';
import { ItemTemplate } from './rows/ItemTemplate';
import { SelectList } from './SelectList';
import { Survey } from './survey/Survey';
import { SurveyRow } from './survey/SurveyRow';
import { TextField } from './text/TextField';

const host = startLibrary();
const form = new ControlsForm(host);

describe('data structure', () => {
  const nameCell = { TextBox: { Binding: 'S:Part.Name', Width: 200, Height: 40 } };
  // The columns describe the cells of one row, and the last argument overrides members of the
  // container, such as its binding or its size.
  const table = (Columns: Record<string, ElementDefinition>[] = [nameCell], more = {}): ElementDefinition => ({
    Type: 'DataStructureContainer',
    ElementId: 'Parts',
    Height: 300,
    AllowsEditing: true,
    AllowsRowAdding: true,
    AllowsRowDeletion: true,
    Body: { DataStructureGroup: { ItemTemplate: { ItemTemplate: { ContentPadding: 2, Columns } } } },
    ...more,
  });
  // Each character becomes a row of its own: 'abc' gives three parts named a, b and c.
  const showParts = (names: string, more = {}) =>
    form.show([table(undefined, more)], { data: { Parts: [...names].map((Name) => ({ Name })) } });
  // Joins the cells into one word, so a test can compare the rows and their order at a glance.
  const shownNames = () =>
    form
      .all(TextField)
      .map((cell) => cell.GetText())
      .join('');

  // The indexes count the text fields on display, which equals the row index in a table with one
  // text cell per row. Naming an index twice selects the row and deselects it again.
  async function deleteRows(...indexes: number[]): Promise<void> {
    await form.tap('Edit');
    for (const index of indexes) await form.tap(form.all(TextField)[index]);
    await form.tap('Delete');
  }

  it('adds rows, and keeps what is typed into them when the rows are reused', async () => {
    await showParts('a');
    await form.tap('Add');
    await form.type(form.all(TextField)[1], 'b');
    await form.tap('Add');
    // The second Add is cut off here. Array positions count from 0, so position 1 is the row that
    // was just added.
    expect(form.changes.slice(0, 2)).toEqual([
      { Binding: 'S:Item.Parts', Add: 1 },
      { Binding: 'S:Item.Parts[arrayPosition=1];S:Part.Name', Value: 'b' },
    ]);
    // A row is 44 high: the cell's 40 and a padding of 2 above and below. The third row is still
    // without a name.
    expect([shownNames(), form.all(ItemTemplate).map((row) => row.GetHeight())]).toEqual(['ab', [44, 44, 44]]);
  });

  it('keeps a refused cell red after its row was scrolled away, and no other', async () => {
    // Sixteen rows of 44 are 704 high in a container of 300, so an offset of 400 takes the first
    // row out of view and its cells can serve other rows.
    await showParts('abcdefghijklmnop');
    form.refuses = () => true;
    await form.type(form.all(TextField)[0], 'x');
    const list = form.all(ItemTemplate)[0].GetParent() as DataStructureGroup;
    const refusedCells = () => form.all(TextField).flatMap((cell) => (cell.m_valid ? [] : cell.GetText()));
    // At 400 no visible cell may be red, since a reused cell must not carry over the state of its
    // former row. Back at 0 the refused text has to be red again.
    for (const [offset, refused] of [
      [400, []],
      [0, ['xa']],
    ] as const) {
      list.ScrollToVerticalOffset(offset);
      await form.settle();
      expect(refusedCells()).toEqual(refused);
    }
  });

  it('deletes the selected rows from the last to the first', async () => {
    await showParts('abcde');
    // Row 2 is tapped twice and so drops out of the selection. Rows 3 and 1 remain, and removing 3
    // first keeps index 1 pointing at b.
    await deleteRows(1, 2, 3, 2);
    expect([form.changes.map(({ RemoveIndex }) => RemoveIndex), shownNames()]).toEqual([[3, 1], 'ace']);
  });

  it('restores the rows that the host refuses to add or delete', async () => {
    await showParts('abcde');
    // The new row disappears again, and d, at index 3, comes back. The removal of b at index 1 is
    // accepted, which leaves four records.
    form.refuses = ({ Add, RemoveIndex }) => Add === 1 || RemoveIndex === 3;
    await form.tap('Add');
    await deleteRows(1, 3);
    expect(shownNames()).toBe('acde');
    expect(form.builder.m_fullData.Parts).toHaveLength(4);
  });

  it('takes dates and choices in rows that have no values yet', async () => {
    const choiceCell = { SelectList: { Binding: 'S:Part.Unit', ListItems: '["m"]', Width: 200, Height: 40 } };
    // Both records are empty, so neither cell finds a member for its binding. The tap on the date
    // cell at the end has to open a pop-up all the same.
    await form.show([table([nameCell, choiceCell])], { data: { Parts: [{}, {}] }, types: { 'S:Part.Name': 'Date' } });
    for (const list of form.all(SelectList)) {
      await form.tap(list);
      await form.tap('m');
    }
    await form.tap(form.all(TextField)[0]);
    expect([form.values, form.hasPopUp]).toEqual([['m', 'm'], true]);
  });

  it('names both rows when a row of a row changes', async () => {
    // The inner table is a cell of the outer one and is bound to a member of the part's record.
    const bolts = table([{ TextBox: { Binding: 'S:Bolt.Size', Width: 100, Height: 40 } }], {
      Binding: 'S:Part.Bolts',
      Width: 400,
      Height: 120,
    });
    const Parts = [{ Bolts: [{ Size: '1' }] }, { Bolts: [{ Size: '2' }, {}] }];
    await form.show([table([{ DataStructureContainer: bolts }])], { data: { Parts } });
    // The first part has one bolt and the second has two, so the third field is the second bolt of
    // the second part. This gives position 1 at both levels of the binding.
    await form.type(form.all(TextField)[2], '3');
    expect(form.changes).toEqual([
      { Binding: 'S:Item.Parts[arrayPosition=1];S:Part.Bolts[arrayPosition=1];S:Bolt.Size', Value: '3' },
    ]);
    expect(form.builder.m_fullData.Parts).toEqual([Parts[0], { Bolts: [{ Size: '2' }, { Size: '3' }] }]);
  });

  it.each([
    ['the title of its column', ['Part no.']],
    ['its property, if titles and columns differ in number', ['Part', 'no.']],
  ])('names a cell after %s', async (_, titles) => {
    // The table has a single column. One title matches it and names the cell, while two titles
    // can't be assigned, so the name comes from the binding S:Part.Name.
    const Columns = titles.map((DisplayLabel) => ({ Label: { DisplayLabel, Width: 100, Height: 20 } }));
    await showParts('a', { Header: { Header: { Columns } } });
    expect(form.all(TextField)[0]._Describe().name).toBe(titles.length === 1 ? 'Part no.' : 'Name');
  });

  it('keeps the fixed captions of a row when its values are replaced', async () => {
    const size = { Width: 100, Height: 40 };
    const box = { Label: size, Control: { Type: 'TextBox', ...size }, Binding: 'S:Part.Name', DisplayLabel: 'Name' };
    const columns: Record<string, ElementDefinition>[] = [
      { LabeledControl: { ...box, ...size } },
      { Label: { DisplayLabel: 'kg', ...size } },
      { Label: { Binding: 'S:Part.Note', ...size } },
    ];
    // The second part has no values. After the first is deleted, its name and note must be gone
    // from the cells, while the captions that no binding fills stay.
    await form.show([table(columns)], { data: { Parts: [{ Name: 'a', Note: 'old' }, {}] } });
    await deleteRows(0);
    const texts = form.all(Label, form.all(ItemTemplate)[0]).map((label) => label.GetText());
    expect([texts, shownNames()]).toEqual([['Name', 'kg', ''], '']);
  });

  it('has no buttons and only read-only cells when it is read-only', async () => {
    await showParts('a', { IsReadOnly: true });
    // The tap fails because no view with this text is there to be tapped.
    await expect(form.tap('Add')).rejects.toThrow();
    expect(form.all(TextField)[0].isReadOnly).toBe(true);
  });
});

describe('survey', () => {
  const choice = (Id: number, Name: string, RequireComment = false) => ({ Id, Answer: { Name, RequireComment } });
  // The first question offers two choices, of which No asks for a comment. The second has a single
  // choice with a comment, and its row takes typed text directly.
  const SurveyQuestions = [
    { Question: { Name: 'Tight?' }, SurveyAnswers: [choice(1, 'Yes'), choice(2, 'No', true)] },
    { Question: { Name: 'Serial' }, SurveyAnswers: [choice(3, 'Text', true)] },
  ];
  const showSurvey = (Answers: SurveyAnswer[] = [], sections = ['Pump'], Height = 400) =>
    form.show([{ Type: 'GenericControl', KeyType: 'Survey', Height }], {
      data: {
        FM_SURVEY_Definition: { Sections: sections.map((Name) => ({ Name, SurveyQuestions })) },
        FM_SURVEY_Instance: { Id: 9, Answers },
      },
    });
  // Every change sends the answers of the whole survey as one JSON text, so the last value is
  // enough.
  const lastAnswers = () => JSON.parse(form.values.at(-1) as string);

  it('sends chosen and typed answers, with the stored ones that match no choice', async () => {
    // No question offers a choice with the id 77. The answer still has to be sent back, or the
    // next change would lose it.
    const retired = { SurveyAnswerId: 77, Comment: 'kept' };
    await showSurvey([retired]);
    const [first, second] = form.all(SurveyRow);
    await form.type(second.m_textInput, '42');
    await form.tap(first.m_dropDown);
    await form.tap('Yes');
    expect(form.changes.at(-1)?.Binding).toBe('FM_SURVEY_Instance');
    // The typed answer was given first and stands first, although its question is the second one.
    expect(lastAnswers()).toEqual([
      { SurveyInstanceId: 9, SurveyAnswerId: 3, Comment: '42' },
      { SurveyInstanceId: 9, SurveyAnswerId: 1 },
      retired,
    ]);
    expect(first.m_commentButton.IsVisible()).toBe(false);
  });

  it('shows the later of two stored answers, and sends nothing when rows are shown again', async () => {
    // Ids 1 and 2 belong to the same question, so the later answer, No, is shown. The id given as
    // text has to match the number 2.
    await showSurvey([{ SurveyAnswerId: 1 }, { SurveyAnswerId: '2' }, { SurveyAnswerId: 3, Comment: 'A-1' }]);
    // The first tap on the section's title removes its rows and the second builds them anew from
    // the stored answers.
    await form.tap('Pump');
    expect(form.all(SurveyRow)).toEqual([]);
    await form.tap('Pump');
    const [first, second] = form.all(SurveyRow);
    expect([first.m_dropDown.m_textInput.GetText(), second.m_textInput.GetText()]).toEqual(['No', 'A-1']);
    expect(form.changes).toEqual([]);
  });

  it('scrolls to the questions of a section that the user expands at the lower edge', async () => {
    await showSurvey([], ['Pump', 'Motor'], 280);
    await form.tap('Motor');
    const [survey] = form.all(Survey);
    expect(survey.GetScrollOffset()).toBe(180);
  });

  it('sends a comment when it is submitted, and drops it on Cancel', async () => {
    await showSurvey([{ SurveyAnswerId: 2 }]);
    const [survey] = form.all(Survey);
    // Done sends the first text. The second round types more and cancels, so there is one change
    // and the comment remains 'drips'.
    for (const [text, button] of [
      ['drips', 'Done'],
      [' a lot', 'Cancel'],
    ]) {
      await form.tap(form.all(SurveyRow)[0].m_commentButton);
      await form.type(survey.m_commentPopUp!.m_field, text);
      await form.tap(button);
    }
    expect([form.changes.length, lastAnswers()]).toEqual([1, [{ SurveyAnswerId: 2, Comment: 'drips' }]]);
    expect(form.hasPopUp).toBe(false);
  });
});

describe('collection list', () => {
  // The form's label shows the id, which lets a test see which form has been built.
  const formOf = (FormId: unknown) => ({ Form: { Controls: { Label: { DisplayLabel: `${FormId}`, Height: 20 } } } });

  async function showCollection(Forms: CollectionEntry[]): Promise<CollectionList> {
    host.onWork('RequestCollForm', ({ FormId }) => formOf(FormId));
    await form.load({ Forms });
    return form.all(CollectionList)[0];
  }
  // A function, because the list sorts and expands the array it is given, so each test needs fresh
  // entries.
  const entries = (): CollectionEntry[] => [
    { FormId: 'end', Order: 4, RelationshipDisplayName: 'End' },
    { FormId: 'room', Order: 3, RelationshipDisplayName: 'Room # of #', Multiform: true, NumberOfForms: 2 },
    { FormId: 'none', Order: 2, RelationshipDisplayName: 'None', Multiform: true, NumberOfForms: 0 },
    { FormId: 'start', Order: 1, RelationshipDisplayName: 'Start' },
  ];
  // Finds the entry by its background color, and gives -1 when none is highlighted.
  const highlighted = () => form.all(CollectionList.ListItem).findIndex((e) => e.GetBackgroundColor() === 0x0087dbff);

  it('lists one entry for each instance, in order, and builds the chosen one', async () => {
    const list = await showCollection(entries());
    const titles = form.all(CollectionList.ListItem).map((item) => item.GetLabelView()?.GetText());
    // The order values reverse the given sequence, the entry with 0 forms is left out, and the one
    // with 2 forms appears twice.
    expect(titles).toEqual(['Start', 'Room 1 of #', 'Room 2 of #', 'End']);
    await form.tap('Room 2 of #');
    expect(list.GetSelectedForm()).toMatchObject({ FormId: 'room', InstanceNumber: 1 });
    expect([highlighted(), form.all(Label)[0].GetText()]).toEqual([2, 'room']);
  });

  it('stays with the form that is shown until the newest request succeeds', async () => {
    const list = await showCollection(entries());
    // From here on the requests stay open, so the test decides which one is answered and when.
    host.bridge.hold('RequestCollForm');
    await form.tap('Room 1 of #');
    await form.tap('End');
    const [older, newer] = host.sent.filter(({ type }) => type === 'RequestCollForm').slice(-2);
    host.bridge.reply(older, formOf('room'));
    await form.settle();
    // The answer for Room 1 came after End had been requested and is ignored. Start is still the
    // form shown, at index 0, while the highlight waits on End at index 3.
    expect([list.GetSelectedFormIndex(), highlighted()]).toEqual([0, 3]);
    host.bridge.refuse(newer);
    await form.settle();
    // The refusal of the newest request takes the highlight back to Start.
    expect([list.GetSelectedFormIndex(), highlighted(), form.all(Label)[0].GetText()]).toEqual([0, 0, 'start']);
  });

  it('selects nothing in an empty collection', async () => {
    expect((await showCollection([])).GetSelectedForm()).toBeUndefined();
  });
});

describe('attachments window', () => {
  it('adds files through the menu, marks videos, and deletes files', async () => {
    // The second name has its extension in capitals, and it must still be marked as a video.
    const names = ['a.jpg', 'b.MOV'];
    host.formMedia.pick = async () => names.map((name) => ({ name, content: new Blob(), thumbnail: 'data:,' }));
    await form.show([{ Type: 'ImageSelector', ElementId: 'Photos', DisplayLabel: 'Photos', IsSingleImage: false }]);
    const openMenu = () => form.tap(form.all(AttachedFilesWindow)[0].m_actionBar.m_addButton);
    await form.tap('Photos (0)');
    await openMenu();
    await form.tap('Choose from Gallery');
    const rows = form.all(AttachedFilesListItem);
    expect(rows.map((row) => [row.m_descriptionText.GetText(), row.m_videoBadge.IsVisible()])).toEqual([
      ['a.jpg', false],
      ['b.MOV', true],
    ]);

    await form.tap(rows[0].m_deleteButton);
    await form.tap('Done');
    // The caption carries the number of files: two were added and one was deleted.
    await form.tap('Photos (1)');
    expect(form.all(AttachedFilesListItem).map((row) => row.m_descriptionText.GetText())).toEqual(['b.MOV']);
    await openMenu();
    // The window and its menu are still open. Removing the form has to take them along, so that
    // the root is left without views.
    rootView().RemoveView(form.container);
    expect(rootView().GetViews()).toEqual([]);
  });

  // The last value is how many of the add functions a tap on the add button runs at once: none on
  // Ios, one on Wpf.
  it.each([
    ['Ios', 'DeleteFileTapped', 0],
    ['Wpf', 'FormBuilder.Message.DeleteFile', 1],
  ] as const)('on %s deletes with "%s"', async (platform, type, directAdds) => {
    pretendPlatform(platform);
    host.bridge.acknowledge(['DeleteFileTapped']);
    const add = vi.fn();
    const window = new AttachedFilesWindow([add, add, add], () => {});
    window.FitInView(rootView());
    // The same path is listed twice, so deleting the second line must remove one entry and not
    // both.
    window.m_fileList.showFiles(['/a.jpg', '/a.jpg'], []);
    await form.settle();
    await form.tap(form.all(AttachedFilesListItem)[1].m_deleteButton);
    await form.tap(window.m_actionBar.m_addButton);
    expect(host.sent.filter((sent) => sent.type === type).map(({ data }) => data)).toEqual([{ FilePath: '/a.jpg' }]);
    expect([window.m_fileList.getModels(), add.mock.calls.length]).toEqual([['/a.jpg'], directAdds]);
  });
});
