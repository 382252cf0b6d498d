/*
 * Runs a property grid on a test host and compares the visible texts, frames, events and records
 * with what is expected. Before each test a new grid replaces the old one in the root view, and
 * the helpers work on that shared variable. Grid content arrives through promises, so a test lets
 * the host settle before it looks at the screen or sends input. Several tests hold back or reject
 * a provider's answers to check the order in which they take effect.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import type { PortableUiEditTextView } from '../../../../host/views/text/PortableUiEditTextView';
import { frameOf, rootView } from '../../../../test/screen';
import { startFramework } from '../../../../test/startFramework';
import { tapText, visibleTexts } from '../../../../test/visibleTexts';
import { DeviceIdiom, PropertyGridLayoutType } from '../../core/enums';
import { Promise } from '../../core/Promise';
import { View } from '../../views/View';
import type { PropertyRecord } from '../PropertyRecord';
import { PropertyGridView } from './PropertyGridView';
import { PropertyItemView } from './PropertyItemView';
import { QxPropertyDataProvider } from './qx/QxPropertyDataProvider';
import { SimpleArrayPropertyDataProvider } from './SimpleArrayPropertyDataProvider';

/**
 * One host serves all the tests, so a test that changes its settings has to put them back.
 */
const host = startFramework();
/** A point on the value of the first row. */
const FIRST_VALUE = { x: 100, y: 80 };
let grid: PropertyGridView;

/**
 * Earlier views are removed first, so the visible texts come from this grid alone.
 */
function addGrid(added: PropertyGridView): void {
  rootView().RemoveAllViews();
  grid = added;
  grid.SetDimensions(300, 400);
  rootView().AddView(grid);
}

beforeEach(() => addGrid(new PropertyGridView()));

/**
 * Numbers get the type "float", which is why 1 is expected on the screen as "1.0". The extra
 * fields are spread last and win over the defaults.
 */
function property(DisplayLabel: string, Value: unknown, more?: PropertyRecord): PropertyRecord {
  return { Value, Property: { DisplayLabel, Typename: typeof Value === 'number' ? 'float' : 'text' }, ...more };
}

/** A category whose name ends in "+" asks to be expanded. */
function providerOf(categories: Record<string, PropertyRecord[]>): SimpleArrayPropertyDataProvider {
  const provider = new SimpleArrayPropertyDataProvider();
  for (const [key, records] of Object.entries(categories)) {
    const name = key.replace('+', '');
    const index = provider.AddCategory({ CategoryName: name, DisplayLabel: name, Expand: key.endsWith('+') });
    for (const record of records) provider.AddProperty(record, index);
  }
  return provider;
}

/**
 * The imported `Promise` is the framework's own and hides the built-in one, which an async
 * function has to name as its return type.
 */
async function shown(): globalThis.Promise<string> {
  await host.settle();
  return visibleTexts(host).join(' ');
}

/** Returns a promise, and the function that fulfils it with the value. */
function delayed<T>(value: T): [Promise<T>, () => void] {
  // The function is replaced inside the executor and read on return, so this relies on the
  // constructor running the executor at once.
  let release = () => {};
  const promise = new Promise<T>((resolve) => {
    release = () => resolve(value);
  });
  return [promise, release];
}

describe('sections', () => {
  test('are remembered by name across providers, and one that asks for it reopens at each reload', async () => {
    grid.SetDataProvider(
      providerOf({ 'Size+': [property('Length', 2.5, { Unit: 'm' })], Tag: [property('Id', 'P1')] }),
    );
    expect(await shown()).toBe('Size Length: 2.5 m Tag');
    tapText(host, 'Tag');
    tapText(host, 'Size');
    expect(await shown()).toBe('Size Tag Id: P1');

    grid.SetShouldDisplayUnits(false);
    const size = [property('Length', 4, { Unit: 'm' })];
    grid.SetDataProvider(providerOf({ Tag: [property('Id', 'P2')], Use: [property('Fluid', 'Oil')], 'Size+': size }));
    // Tag stays open although it moved from second to first place. Size was closed by hand but
    // asks to be expanded, so it opens again. Use is new and does not ask, so it stays closed.
    expect(await shown()).toBe('Tag Id: P2 Use Size Length: 4.0');
  });

  test('a late answer of a replaced provider is dropped', async () => {
    const old = providerOf({ 'A+': [property('a', 1)], 'B+': [property('b', 2)] });
    const [count, release] = delayed(2);
    old.GetCategoryCount = () => count;
    grid.SetDataProvider(old);
    // Settling here lets the grid ask the old provider for its count before it is replaced. The
    // answer is released only after the new content is shown.
    await host.settle();
    grid.SetDataProvider(providerOf({ 'C+': [property('c', 3)] }));
    await host.settle();
    release();
    expect(await shown()).toBe('C c: 3.0');
  });

  test('a failed category or record leaves nothing of the previous provider on the screen', async () => {
    grid.SetDataProvider(providerOf({ 'A+': [property('a', 1)], 'B+': [property('b', 2)] }));
    await host.settle();
    const next = providerOf({ 'C+': [property('c', 3)], 'D+': [property('d', 4)] });
    // Section C fails at its count and keeps just its header. Section D has one property whose
    // record fails, so its label appears without a value.
    next.GetPropertyCount = (index) => (index === 0 ? Promise.Reject('broken') : Promise.Resolve(1));
    next.GetPropertyRecord = () => Promise.Reject('broken');
    grid.SetDataProvider(next);
    expect(await shown()).toBe('C D d:');
  });

  test('a footer takes its height from the list', async () => {
    const footer = new View();
    footer.SetHeight(30);
    class GridWithFooter extends PropertyGridView {
      override CreateGridFooterView(): View {
        return footer;
      }
    }
    addGrid(new GridWithFooter());
    await host.settle();
    // The footer of 30 starts at 360, which leaves 10 below the list of 350 and 10 above the
    // bottom edge at 400.
    expect(grid.GetViews().map(frameOf)).toEqual([
      [15, 360, 275, 30],
      [0, 0, 300, 350],
    ]);
  });
});

describe('rows', () => {
  test('a reused row ignores the late record of what it showed before', async () => {
    const record = property('a', 1);
    const slow = providerOf({ 'A+': [record] });
    const [reading, release] = delayed<PropertyRecord | null>(record);
    // Both the request and its late answer belong to property a, while the screen has moved on to
    // property b by the time of the release.
    slow.GetPropertyRecord = () => reading;
    grid.SetDataProvider(slow);
    await host.settle();
    grid.SetDataProvider(providerOf({ 'B+': [property('b', 2)] }));
    await host.settle();
    release();
    expect(await shown()).toBe('B b: 2.0');
  });

  test('the horizontal layout puts the value beside the label', async () => {
    grid.SetLayoutType(PropertyGridLayoutType.Horizontal);
    grid.SetDataProvider(providerOf({ 'A+': [property('a', 1)] }));
    // The spy is set before the host settles, so that it catches the rows as they are created.
    const create = vi.spyOn(grid, 'CreateItemView');
    await host.settle();
    const [label, value] = (create.mock.results[0].value as PropertyItemView).m_views[0].m_views.map(frameOf);
    // The label starts at 30 and is 119 wide, so it ends at 149, exactly where the value starts.
    // The value ends at 280 in a grid of 300.
    expect([label[0], label[2], value[0], value[2]]).toEqual([30, 119, 149, 131]);
  });

  test('a maximum label width limits the label', () => {
    const row = new PropertyItemView(PropertyGridLayoutType.Horizontal, 60);
    row.SetWidth(300);
    // The expected width is 5 more than the 60 passed in, so the argument is not the exact width
    // of the label.
    expect(row.GetLabelWidth()).toBe(65);
  });

  test("a long press reports the row's record", async () => {
    const record = property('a', 1);
    grid.OnItemLongPressed = vi.fn(() => true);
    grid.SetDataProvider(providerOf({ 'A+': [record] }));
    await host.settle();
    host.input.longPress(FIRST_VALUE);
    expect(grid.OnItemLongPressed).toHaveBeenCalledExactlyOnceWith(record, expect.any(PropertyItemView), 0);
  });

  test('on a desktop the secondary button reports the record and the point within the row', async () => {
    // The desktop setting applies while the rows are built. It is put back before the expectation,
    // so a failed comparison does not affect later tests.
    const { idiom } = host.screen;
    host.screen.idiom = DeviceIdiom.Desktop;
    // The offset makes the two coordinate systems differ: 100 on the screen is 70 within the row.
    grid.AlignLeftToLeft(rootView(), 30);
    const record = property('a', 1);
    const events: unknown[] = [];
    // `push` returns the new length, so the comparison records the event and returns true in one
    // expression.
    grid.OnItemSecondaryMouseButtonDown = (shownRecord, _row, index, x) => events.push([shownRecord, index, x]) > 0;
    grid.OnItemSecondaryMouseButtonUp = () => events.push('up') > 0;
    grid.OnItemLongPressed = () => events.push('long press') > 0;
    grid.SetDataProvider(providerOf({ 'A+': [record] }));
    await host.settle();
    host.screen.idiom = idiom;
    host.input.secondaryDown(FIRST_VALUE);
    host.input.secondaryUp(FIRST_VALUE);
    expect(events).toEqual([[record, 0, FIRST_VALUE.x - 30], 'up']);
  });
});

describe('editing', () => {
  // Turns editing on, shows the record and types into the field found at the first value. The text
  // goes in front of what is already there.
  async function startTyping(record: PropertyRecord, text: string): globalThis.Promise<PortableUiEditTextView> {
    grid.SetCellEditingEnabled(true);
    grid.SetDataProvider(providerOf({ 'A+': [record] }));
    await host.settle();
    const field = host.input.findViewAt(FIRST_VALUE.x, FIRST_VALUE.y) as PortableUiEditTextView;
    field.type(text);
    return field;
  }

  test('a commit stores a number, and neither it nor a resize rebuilds the field in use', async () => {
    const record = property('a', 2.5);
    // Typing "1" before "2.5" gives "12.5", and the line break acts as the Return key that commits
    // it.
    const field = await startTyping(record, '1\n');
    grid.SetHeight(200);
    await host.settle();
    expect([record.Value, record.DisplayValue, field.isDestroyed]).toEqual([12.5, '12.5', false]);
  });

  test('ending the editing keeps what was being typed', async () => {
    await startTyping(property('a', 'Pump'), 'Big ');
    // No Return was typed, so the text is still pending when editing is switched off.
    grid.SetCellEditingEnabled(false);
    grid.Refresh();
    expect(await shown()).toBe('A a: Big Pump');
  });

  test('another provider replaces the field in use', async () => {
    const record = property('a', 'Pump');
    await startTyping(record, 'Big ');
    grid.SetDataProvider(providerOf({ 'A+': [property('a', 'Tank')] }));
    // The array is evaluated in order, so the old record is read after the host has settled. The
    // typed text belongs to that record, not to the new one.
    expect([await shown(), record.Value]).toEqual(['A a: Tank', 'Big Pump']);
  });
});

test('engineering content is read from, and written to, only the own keys of its instances', async () => {
  const info = (Name: string, InstanceIndex = 0) => ({ Name, DisplayLabel: Name, PrimitiveType: 'int', InstanceIndex });
  // Just the first entry has a matching value. The second names something that every plain object
  // inherits, and the third points to instance 5 where only instance 0 exists.
  const Properties = [info('Bolts'), info('__proto__'), info('Bolts', 5)];
  const instance = { Bolts: 0 };
  const provider = new QxPropertyDataProvider(
    { Categories: [{ CategoryName: 'A', DisplayLabel: 'A', Expand: true, Properties }] },
    [instance],
  );
  grid.SetDataProvider(provider);
  expect(await shown()).toBe('A Bolts: 0 __proto__: Bolts:');
  for (const index of Properties.keys()) {
    const record = await provider.GetPropertyRecord(await provider.GetProperty(0, index));
    // Each record gets a different value, so a write that reached the wrong place would be
    // recognisable by its index.
    record.Value = { index };
  }
  // A plain assignment to the `__proto__` key would replace the object's prototype, so that is
  // compared as well as the content.
  expect([instance, Object.getPrototypeOf(instance)]).toEqual([{ Bolts: { index: 0 } }, Object.prototype]);
});
