/*
 * Drives real form builders against a simulated host and checks what the user sees, what the host
 * receives and what is logged. Most tests load a definition with optional data, act by typing,
 * tapping or calling the builder, let the host settle, and then compare the controls, the
 * builder's local data and the host's own data. The host is shared by the whole suite, so its
 * service, position, message list and log are renewed before each test, and spies and an open
 * dialog are removed afterwards. Binding translation and list query filling are checked directly,
 * without a form.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { itemForms } from '../../host/assets/forms/formDefinitions';
import { handoverForms } from '../../host/assets/forms/handoverForms';
import { inspectionForm } from '../../host/assets/forms/inspectionForm';
import { issueForm } from '../../host/assets/forms/issueForms';
import { boundPage, field, selectList, textField } from '../../host/assets/forms/parts';
import { permitForm } from '../../host/assets/forms/permitForm';
import { FormService } from '../../host/services/forms/FormService';
import { startForms } from '../../test/startForms';
import { pretendPlatform } from '../../test/startLibrary';
import { tapText, visibleTexts } from '../../test/visibleTexts';
import { locationServices } from '../pyxclientfx/core/facade/LocationServicesManager';
import type { Checkbox } from './controls/Checkbox';
import { Label } from './controls/Label';
import type { SelectList } from './controls/SelectList';
import type { TextField } from './controls/text/TextField';
import { fillListQuery, toQueryLiteral } from './data/fillListQuery';
import { Relationships } from './data/Relationships';
import type { FormDefinition, WrappedElement } from './definitions';
import type { FormBuilder } from './FormBuilder';

const { host, loadForm, showForm } = startForms();

/**
 * Counts cover everything since the start of the test, so a test that shows several forms sees the
 * messages of all of them together.
 */
const sent = (type: string) => host.sent.filter((message) => message.type === type);
const errors = () => host.log.filter(({ level }) => level === 'error').map(({ message }) => message);
/**
 * The cast hides that an unknown id gives undefined. Such a mistake shows up only when a member of
 * the result is used.
 */
const textIn = (builder: FormBuilder, id: string) => builder.GetElement(id) as TextField;
const listIn = (builder: FormBuilder, id: string) => builder.GetElement(id) as SelectList;
const formOf = (...Controls: WrappedElement[]): FormDefinition => ({ Form: { Controls } });

beforeEach(() => {
  // A new service replaces the handlers that a test has held back.
  Object.assign(host, { forms: new FormService(host.bridge) });
  // The position test sets this to null, so it has to be set again for the tests that follow.
  host.stores.location = { latitude: 47.5, longitude: -122.25 };
  // Setting the length to 0 empties both arrays in place, so whoever holds a reference to them
  // keeps writing to the arrays that the helpers read.
  host.sent.length = host.log.length = 0;
});

afterEach(() => {
  vi.restoreAllMocks();
  // Some tests leave a dialog open, such as the one in which loading the data fails. It must not
  // be the topmost dialog of the next test.
  host.dialogs.topmost?.cancel();
});

describe('loading', () => {
  test.each(itemForms)('the form "$name" shows its data, changes nothing and leaks no view', async ({ definition }) => {
    // An empty form is shown and unloaded before the views are counted, so that views which stay
    // after a first form are not mistaken for a leak.
    (await showForm(formOf())).container.UnloadLoadedViewGroup();
    const viewCount = host.views.size;
    // Position fields that have a value are not filled, so the given Latitude goes with the
    // expectation that showing the form sends no change.
    const { builder, container } = await showForm(definition, { Subject: 'Secret pump', Latitude: 1 });
    expect(textIn(builder, 'Subject').GetText()).toBe('Secret pump');
    expect(sent('DataChanged')).toEqual([]);
    expect(errors()).toEqual([]);
    // The whole log is searched, not just the errors: a value of the form must not appear at any
    // level.
    expect(JSON.stringify(host.log)).not.toContain('Secret');
    container.UnloadLoadedViewGroup();
    expect(host.views.size).toBe(viewCount);
  });

  // The numbers are the expected InitFormData and LoadComplete messages. A label bound to '12'
  // asks for no data, and form-level bindings lead to a second LoadComplete.
  test.each([
    ['no bindings', formOf({ Label: { Binding: '12' } }), 0, 1],
    ['bindings on its elements', permitForm, 1, 1],
    ['form-level bindings', issueForm, 1, 2],
  ])('a form with %s reports that it is complete', async (_, definition, dataRequests, completions) => {
    await showForm(definition);
    expect([sent('InitFormData').length, sent('LoadComplete').length]).toEqual([dataRequests, completions]);
  });

  test('wrong places of a definition are logged, and the rest is shown', async () => {
    const label = (DisplayLabel: string) => ({ Label: { DisplayLabel, Width: 90, Height: 20 } });
    // A bad element must not stop the ones after it, which is why a good label stands at each end.
    // The type 'panel' is refused in lower case, although text box types are accepted in any case.
    const { builder } = await showForm(
      formOf(
        label('First'),
        { panel: {} },
        { GenericControl: {} },
        { Label: { Width: 'wide' } },
        { DataStructureContainer: {} },
        { SelectList: { ElementId: 'List', ListItems: '[oops' } },
        label('Last'),
      ),
    );
    expect(visibleTexts(host)).toEqual(expect.arrayContaining(['First', 'Last']));
    // The text starts like a JSON array but cannot be parsed. The list itself is still built, just
    // without items.
    expect(listIn(builder, 'List').ListItems).toBeUndefined();
    // Messages count elements from 1, so the label with the width 'wide', at index 3, is element
    // 4. A GenericControl without a KeyType gives two errors, one for the missing key and one for
    // the type.
    expect(errors().filter((line) => !line.startsWith('\n'))).toEqual([
      'Element type not supported: panel',
      'Found GenericControl without a KeyType.',
      'Element type not supported: GenericControl',
      'Element 4 of the form: Error: Width is not a number',
      expect.stringMatching(/^Element 5 of the form/),
      expect.stringMatching(/^ListItems of List: SyntaxError/),
    ]);
  });

  test('an id that is taken is extended until it is free', async () => {
    const { builder } = await showForm(formOf({ Label: { ElementId: 'a' } }, { Label: { ElementId: 'a2' } }));
    // Two elements are built, so the counter stands at 2. The id 'a' is taken and becomes 'a2',
    // which is taken too and becomes 'a22'. The counter is then 3, which gives the empty id the
    // name 'FormElement3'.
    expect(['a', ''].map((id) => builder.SetId(new Label(builder), id))).toEqual(['a22', 'FormElement3']);
  });

  test('a definition that the host sends by itself replaces the form, until the builder is unloaded', async () => {
    const { container } = await showForm(issueForm);
    const other = formOf({ Label: { DisplayLabel: 'Other', Width: 90, Height: 20 } });
    host.send('FormDefResponse', other);
    expect(visibleTexts(host)).toEqual(['Other']);
    container.UnloadLoadedViewGroup();
    host.send('FormDefResponse', other);
    // This builder is unloaded before the host has answered it, so the replies that arrive while
    // settling must neither show a form nor log an error.
    loadForm(issueForm).container.UnloadLoadedViewGroup();
    await host.settle();
    expect([visibleTexts(host), errors()]).toEqual([[], []]);
  });

  test('without its data, a form says so and cannot be edited', async () => {
    host.onWork('InitFormData', () => Promise.reject(new Error('offline')));
    const { builder } = await showForm(issueForm);
    expect(errors()).toEqual(['InitFormData failed: offline']);
    expect(host.dialogs.topmost).toBeDefined();
    expect(textIn(builder, 'Subject').isReadOnly).toBe(true);
  });

  test('the return key leads through text fields to the next select list, and quick texts get a button', async () => {
    const { builder } = loadForm(
      formOf(...['TextBox', 'tExtbox', 'SelectList', 'textbox'].map((type, i) => ({ [type]: { ElementId: `e${i}` } }))),
    );
    // Quick texts apply to text controls built afterwards, so they are set before the host's
    // definition arrives. That is why this test uses loadForm and settles later, instead of
    // awaiting showForm.
    builder.SetQuickTextStrings(['See photo']);
    await host.settle();
    // The chain ends at the select list: e1 leads to e2, but e3 is the last text field and has no
    // successor.
    expect(['e0', 'e1', 'e3'].map((id) => textIn(builder, id).Next?.id)).toEqual(['e1', 'e2', undefined]);
    expect(textIn(builder, 'e0').GetTextPaddingRight()).toBe(32);
  });
});

describe('data', () => {
  // The first relationship has no alias and serves bindings that name neither an alias nor a type.
  // In 'Loc.City.Street', the alias becomes 'S:Place' and the path is cut after its first
  // property. A row's own binding is put in front, separated by a semicolon.
  const relationships = new Relationships([
    { RelatedObject: { Type: 'S:Issue' } },
    { RelatedObject: { Alias: 'Loc', Type: 'S:Place' } },
  ]);

  test.each([
    ['Status', undefined, 'S:Issue.Status'],
    ['Loc.City.Street', undefined, 'S:Place.City'],
    ['Loc[1]', undefined, 'S:Place'],
    ['S:Other.Status', undefined, 'S:Other.Status'],
    ['S:Item.Name', 'Items[arrayPosition=2]', 'S:Issue.Items[arrayPosition=2];S:Item.Name'],
    ['S:Item.Name', 'Loc.Items[arrayPosition=0]', 'S:Place.Items[arrayPosition=0];S:Item.Name'],
  ])('%s in the row %s is sent as %s', (binding, row, full) => {
    expect(relationships.ToFullBinding(binding, row)).toBe(full);
  });

  test('a change reaches the host and the local data, and a refused one marks its control', async () => {
    const { builder, form, container } = await showForm(issueForm, { Subject: 'Leak' });
    container.OnFormChanged = vi.fn();
    const level = textIn(builder, 'Level');
    host.type(level, '3');
    await host.settle();
    // The builder keeps the text as typed, while the host stores it converted to a number.
    expect([builder.m_fullData.Place, form.data.Place]).toMatchObject([{ Level: '3' }, { Level: 3 }]);
    host.type(level, 'x');
    await host.settle();
    // The call counted here belongs to the accepted '3'. Refusing 'x' is an ordinary outcome, so
    // it marks the control without logging an error.
    expect(container.OnFormChanged).toHaveBeenCalledOnce();
    expect([level.m_valid, errors()]).toEqual([false, []]);
  });

  test('a refused value is there again, refused, when its form of a collection is', async () => {
    const { builder, form } = await showForm(handoverForms);
    const showRoom = async (index: number) => {
      builder.m_formList!.FormSelected(index);
      await host.settle(500);
    };
    // The field is looked up anew each time, because choosing another entry builds new controls.
    const area = () => textIn(builder, 'FloorArea');
    await showRoom(2);
    host.type(area(), '30 m2');
    await showRoom(1);
    // The refused text belongs to one entry of the collection. The same field of another entry
    // must be empty and valid.
    expect([area().GetText(), area().m_valid]).toEqual(['', true]);
    builder.ShowField(form.problems.at(-1)!.field);
    await host.settle(500);
    expect([builder.m_formList!.GetSelectedFormIndex(), area().GetText(), area().m_valid]).toEqual([2, '30 m2', false]);
    expect(builder.m_selectedInput).toBe(area());
  });

  test('an edit in a row of a plainly named array changes that row', async () => {
    const { builder, form } = await showForm(inspectionForm, { Readings: [{ Point: 'A' }, { Point: 'B' }] });
    // Both rows have a cell with this binding, so the row's own binding tells them apart.
    // Positions count from 0, which makes '=1]' the second row.
    const cell = [...builder.m_elementDic.values()].find(
      ({ Binding, containerBinding }) => Binding === 'Site:Reading.Value' && containerBinding?.endsWith('=1]'),
    );
    host.type(cell!, '7');
    await host.settle();
    expect(form.data.Readings).toEqual([{ Point: 'A' }, { Point: 'B', Value: 7 }]);
    expect(builder.m_fullData.Readings).toEqual([{ Point: 'A' }, { Point: 'B', Value: '7' }]);
  });

  test('values are shown according to their control and their type', async () => {
    const { builder } = await showForm(
      formOf(
        { Checkbox: { ElementId: 'box' } },
        { TextBox: { ElementId: 'memo', IsSingleLine: false } },
        { TextBox: { ElementId: 'date' } },
        { Label: { ElementId: 'label', Binding: 'custom_1_x' } },
      ),
    );
    const box = builder.GetElement('box') as Checkbox;
    const setState = vi.spyOn(box, 'SetState');
    for (const value of ['True', 'yes', 1, '0']) builder.SetDataOnElement(box, value);
    // Of the four values, 'True' and the number 1 check the box, while 'yes' and '0' do not.
    expect(setState.mock.calls.flat()).toEqual([true, false, true, false]);

    builder.m_fullData = { custom_properties: [{}, { type: 5, value: true }] };
    // For 'custom_1_x' the shown value comes from entry 1 of custom_properties, so the value
    // passed in is ignored.
    builder.SetDataOnElement(textIn(builder, 'label'), 'unused');
    builder.SetDataOnElement(textIn(builder, 'memo'), '2016-10-05', 'Date');
    // Null and the empty string clear the field silently. Just 'soon' is reported as a failed
    // conversion.
    for (const value of [null, '', 'soon']) builder.SetDataOnElement(textIn(builder, 'date'), value, 'Date');
    expect(['label', 'memo', 'date'].map((id) => textIn(builder, id).GetText())).toEqual([
      'true',
      'Wed Oct 05 2016',
      '',
    ]);
    expect(textIn(builder, 'memo').Date).toBeUndefined();
    expect(errors()).toEqual(['Date conversion failed on the value of date']);

    pretendPlatform('Wpf');
    builder.SetDataOnElement(textIn(builder, 'date'), '2016-10-05', 'Date');
    // The day is read in local time. A plain Date parse would take the text as midnight UTC, which
    // is still the 4th in time zones west of it.
    expect(textIn(builder, 'date').m_coveringPicker?.m_date?.getDate()).toBe(5);
  });

  test('the position fills properties that have none, unless the form is read-only', async () => {
    expect((await showForm(inspectionForm)).form.data).toMatchObject({ Latitude: 47.5, Longitude: -122.25 });
    const asText = { Form: { ...issueForm.Form, GpsBindingType: 'storeAsString', GpsFirstBinding: 'Description' } };
    expect((await showForm(asText)).form.data.Description).toBe('<47.5, -122.25>');
    expect((await showForm(asText, { Description: 'Kept' })).form.data.Description).toBe('Kept');
    // A host can give the published service operations of its own.
    const own = vi.spyOn(locationServices()!, 'getLastPoint').mockImplementation((onSuccess) => {
      onSuccess!({ latitude: 1, longitude: 2 });
    });
    expect((await showForm(asText)).form.data.Description).toBe('<1, 2>');
    own.mockRestore();
    host.stores.location = null;
    await showForm({ ...asText, IsReadOnly: true });
    await showForm(asText);
    // Two forms were shown without a position but there is one error, so the read-only form did
    // not ask for it.
    expect(errors()).toEqual(['RequestGPS Error']);
  });
});

describe('list queries', () => {
  // Names to the right of an operator are replaced by values, but only inside the brackets. Quotes
  // in a text are doubled, '$&' must survive as plain characters although it is special in a
  // replacement string, and both 0 and null become an empty literal.
  test.each([
    ['L[Level=Level]', { Level: 3 }, 'L[Level=3]'],
    ['L[A=a&B<=b|C!=c]', { a: "O'Brien $& b", b: 0, c: null }, "L[A='O''Brien $& b'&B<=''|C!='']"],
    ['L[Plain]x=a', { a: 1 }, 'L[Plain]x=a'],
    ['A=a', { a: 1 }, 'A=a'],
  ])('%s is filled with %j', (template, data: Record<string, unknown>, query) => {
    expect(fillListQuery(template, (name) => toQueryLiteral(data[name]))).toBe(query);
  });

  test.each([
    ['a form-level binding', issueForm],
    ["an element's own binding", permitForm],
  ])('options and the chosen one follow %s', async (_, definition) => {
    const { builder, form } = await showForm(definition, { Discipline: 'Piping', System: 'Steam' });
    const disciplines = listIn(builder, 'Discipline');
    // Choosing the option that is already selected must not count as a change, or the dependent
    // System would be cleared.
    disciplines.SelectOption(disciplines.m_selectedOptionIndex);
    await host.settle(10);
    expect(form.data).toMatchObject({ Discipline: 'Piping', System: 'Steam' });
    expect(listIn(builder, 'System').m_textInput.GetText()).toBe('Steam');
    disciplines.SetSelection('Electrical');
    await host.settle(10);
    expect(listIn(builder, 'System').ListItems?.map(({ Value }) => Value)).toContain('Lighting');
    // Steam does not survive the change of discipline, so the host gets null for it and the list
    // shows 'None'.
    expect(form.data).toMatchObject({ Discipline: 'Electrical', System: null });
    expect(listIn(builder, 'System').m_textInput.GetText()).toBe('None');
  });

  test('typed text cannot widen a query, and lists that depend on each other come to rest', async () => {
    // The queries of System and Resolution each contain the other's value. If filling one list
    // counted as a change of its value, the two would keep asking for options again.
    const Form = boundPage({ '': 'Site:Issue' }, [
      field('', 'Site:Issue.Subject', 100, textField()),
      field('', 'System', 100, selectList('Systems[Discipline=Site:Issue.Subject&Value!=Resolution]')),
      field('', 'Resolution', 100, selectList('Systems[Value!=System]')),
    ]);
    const { builder } = await showForm({ Form }, { Subject: 'Piping', System: 'Steam', Resolution: 'Roof' });
    expect(listIn(builder, 'System').ListItems).toHaveLength(6);
    expect(sent('DataChanged')).toEqual([]);
    // The quote is doubled when it enters the query, so the whole input stays one literal. It
    // matches no discipline, which leaves the list empty and causes no query error.
    host.type(textIn(builder, 'Subject'), "'|Discipline!=']");
    await host.settle();
    expect([listIn(builder, 'System').ListItems, errors()]).toEqual([[], []]);
  });

  test('a refused query is logged and counts as answered', async () => {
    await showForm(formOf({ SelectList: { ListItems: 'Nothing' } }));
    expect(errors()).toEqual(['InitSelectOptions failed: The query names no known list']);
    // The second report comes after the option request has been counted down, which must also
    // happen when the host refuses it.
    expect(sent('LoadComplete')).toHaveLength(2);
  });
});

describe('collections', () => {
  const Rooms = [{ Name: 'Hall' }, { Name: 'Lab' }];

  test('the list is 250 wide, but leaves most of a phone to the form, also after a turn', async () => {
    const { builder } = await showForm(handoverForms, { Rooms });
    const widths = [];
    for (const [width, height] of [
      [390, 844],
      [844, 390],
      [1024, 768],
    ]) {
      host.resize(width, height);
      await host.settle();
      widths.push(builder.m_formList!.GetWidth());
    }
    // On the upright phone 117 is 30 percent of 390. The same share of 844 would be about 253, so
    // the width of 250 applies there and on the larger screen.
    expect(widths).toEqual([117, 250, 250]);
  });

  test('until the next form has arrived, edits go to the form on the screen', async () => {
    const { builder, form } = await showForm(handoverForms, { Rooms });
    tapText(host, 'Room 1');
    await host.settle();
    host.bridge.hold('RequestCollForm');
    tapText(host, 'Room 2');
    host.type(textIn(builder, 'FloorArea'), '9');
    await host.settle();
    // The entry pressed last is Room 2, but the edit must be addressed by the form that is built,
    // which is still that of Room 1.
    expect(form.data.Rooms).toMatchObject([{ Name: 'Hall', FloorArea: 9 }, { Name: 'Lab' }]);
    // The host holds an array of rooms, whereas the builder's local data holds just the record of
    // the built form.
    expect(builder.m_fullData.Rooms).toMatchObject({ FloorArea: '9' });
  });

  test('late data of one instance does not fill the next', async () => {
    const { builder, form } = await showForm(handoverForms, { Rooms });
    host.bridge.hold('InitFormData');
    for (const entry of ['Room 1', 'Room 2']) {
      tapText(host, entry);
      await host.settle();
    }
    // The last two requests belong to the two rooms, and they are answered in reverse. Lab's data
    // arrives first, then Hall's, whose form has been replaced, so that reply must be dropped.
    for (const request of sent('InitFormData').slice(-2).reverse()) host.bridge.reply(request, form.read(request.data));
    await host.settle();
    expect(textIn(builder, 'Name').GetText()).toBe('Lab');
  });
});
