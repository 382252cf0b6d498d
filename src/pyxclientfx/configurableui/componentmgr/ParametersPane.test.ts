/*
 * Runs the parameter pane against a simulated host and checks which messages it sends, in what
 * order, and what its grid shows. The three query handlers answer from the variables components
 * and known, which are reset before each test and may be replaced within one. The pane tests load
 * the pane, act on its drop-downs and cells, and use host.settle to let replies and their
 * follow-up requests finish. Since takeSent drains the log, calling it just before an action
 * leaves only what follows in the next result.
 */
import { beforeEach, describe, expect, it, test } from 'vitest';
import { rootView } from '../../../../test/screen';
import { startFramework } from '../../../../test/startFramework';
import type { TextView } from '../../text/TextView';
import { ContainerView } from '../../views/ContainerView';
import type { ComponentDef } from './ComponentDef';
import type { MyTextInputView } from './MyTextInputView';
import * as messages from './messages';
import type { ParametersPane } from './ParametersPane';
import { type ParameterSet, ParameterVariesPer, TsComponentParameter } from './TsComponentParameter';

const host = startFramework({ width: 800, height: 600 });
const { Instance, Variation } = ParameterVariesPer;

const WALL = { name: 'Wall', key: 7 };
const DOOR = { name: 'Door', key: 8 };

/** The host's data, by component and then by variation. */
let known: Record<string, Record<string, object>>;
let components: ComponentDef[];
let pane: ParametersPane;

/**
 * IsForScriptOnly is false here but true in the expected OnChange message, because the pane builds
 * new parameters from the grid's texts instead of returning the host's objects.
 */
function parameter(Value: string, VariesPer: number): object {
  return { Value: { Value, Type: 'Length' }, VariesPer, IsForScriptOnly: false };
}

host.onWork(messages.MESSAGE_ComponentMgr_QueryComponents, () => components);
// Throws when known has no entry for the component, which is how the failing-query test makes the
// host fail.
host.onWork(messages.MESSAGE_ComponentMgr_QueryVariationNames, ({ component }) => Object.keys(known[component!]));
host.onWork(messages.MESSAGE_ComponentMgr_QueryParameters, ({ component, variationName }) => {
  // A component without variations is queried with an empty name, which has no entry and so yields
  // an empty set.
  return (known[component!.name][variationName!] ?? {}) as ParameterSet;
});

async function loadPane(): Promise<void> {
  const container = new ContainerView();
  container.FitInView(rootView());
  rootView().AddView(container);
  container.LoadViewGroupByName('PyxClientFx_ComponentMgr_Parameters');
  pane = container.GetLoadedViewGroup() as ParametersPane;
  await host.settle();
}

/** Returns the editor's messages since the last call, without their common fields. */
function takeSent(): [type: string, data: unknown][] {
  // Splicing empties the host's own array in place, so the next call starts from here.
  const sent = host.sent.splice(0);
  // Strips the prefixes, so 'PyxClientFx.Message.ComponentMgr.ParametersEditor.OnChange' becomes
  // 'OnChange'.
  return sent.map(({ type, data }) => [type.replace(/^.*\.ComponentMgr\./, '').replace('ParametersEditor.', ''), data]);
}

const cells = () => pane.m_parametersContainer!.GetViews() as MyTextInputView[];
const texts = () => cells().map((cell) => cell.GetText());
const shownVariation = () => pane.m_variationNameDropDown!.m_currentOptionView!.GetViews() as TextView[];

beforeEach(() => {
  rootView().RemoveAllViews();
  components = [WALL, DOOR];
  known = {
    Wall: { Thin: { Width: parameter('0.1', Variation), Height: parameter('3', Instance) }, Thick: {} },
    Door: { Single: { Width: parameter('0.9', Instance) }, Thick: {} },
  };
  host.sent.length = 0;
});

it('loads components, variations and parameters with one request each', async () => {
  await loadPane();
  const parameters = {
    Width: { Value: { Value: '0.1', Type: 'Length' }, VariesPer: Variation, IsForScriptOnly: true },
    Height: { Value: { Value: '3', Type: 'Length' }, VariesPer: Instance, IsForScriptOnly: true },
  };
  expect(takeSent()).toEqual([
    ['QueryComponents', null],
    ['OnComponentChosen', WALL],
    ['QueryVariationNames', { component: 'Wall' }],
    ['OnVariationNameChosen', { component: WALL, variationName: 'Thin' }],
    ['QueryParameters', { component: WALL, variationName: 'Thin' }],
    ['OnChange', { component: WALL, variationName: 'Thin', parameters }],
  ]);
  expect(texts()).toEqual(['Width', '0.1', 'Length', 'Variation', 'Height', '3', 'Length', 'instance']);
  // Four cells make a row, so index 5 is row 1, column 1: the value of Height, the only parameter
  // here that varies per instance.
  expect(cells().map((cell) => cell.m_isEditable)).toEqual([...Array(5).fill(false), true, false, false]);
  const places = cells().map((cell) => host.nativeOf(cell).frame);
  // The view is 800 wide and the other columns take 120 + 60 + 60, which leaves 560 for the name;
  // the pane caps that at 300, so the next columns start at 300, 420 and 480.
  expect(places.slice(4).map(({ left, width, height }) => [left, width, height])).toEqual([
    [0, 300, 24],
    [300, 120, 24],
    [420, 60, 24],
    [480, 60, 24],
  ]);
  expect(places[4].top).toBe(places[0].top + 24);
});

it('offers exactly the available options, and allows no other choice', async () => {
  components = Array.from({ length: 12 }, (_, i) => ({ name: `Wall ${i}` }));
  known = Object.fromEntries(components.map((component) => [(component as typeof WALL).name, {}]));
  await loadPane();
  expect(pane.m_componentDropDown!.m_optionCount).toBe(12);
  pane.m_componentDropDown!.SelectOption(11);
  expect(pane.m_component).toEqual({ name: 'Wall 11' });
  // One past the last position, 11, so the pane finds no component there and keeps its choice.
  pane.m_componentDropDown!.SelectOption(12);
  expect(pane.m_component).toEqual({ name: 'Wall 11' });
});

it('sends all parameters when the user edits one, and marks the cell that has the focus', async () => {
  await loadPane();
  takeSent();
  const cell = cells()[5];
  host.input.tap(cell);
  host.run();
  expect([cell.GetBackgroundColor(), pane.m_currentParameterIndex]).toEqual([0xcfcfcfff, 1]);
  host.type(cell, '5');
  const [[type, data]] = takeSent();
  // Compares with the cell's own text, so the check holds whether typing replaces the old value or
  // adds to it.
  expect([type, data]).toMatchObject(['OnChange', { parameters: { Height: { Value: { Value: cell.GetText() } } } }]);
  // Moves the focus to another cell, so the first one must get its plain background back.
  host.input.tap(cells()[1]);
  host.run();
  expect(cell.GetBackgroundColor()).toBe(0xffffffff);
});

describe('after another choice', () => {
  it('nothing can be edited until the new parameters arrive', async () => {
    await loadPane();
    pane.m_componentDropDown!.SelectOption(1);
    // Checked before settling: the pane clears the rows and variation names at once, without
    // waiting for the host.
    expect([cells(), pane.m_variationNameDropDown!.m_optionCount]).toEqual([[], 0]);
    await host.settle();
    expect(texts()).toEqual(['Width', '0.9', 'Length', 'instance']);
  });

  it('the variation of the same name stays chosen', async () => {
    await loadPane();
    pane.m_variationNameDropDown!.SelectOption(1);
    pane.m_componentDropDown!.SelectOption(1);
    await host.settle();
    // Thick is at position 1 for both components and is found by name in the new list; without a
    // match the pane would fall back to position 0, Single. Its parameter set is empty, hence no
    // cells.
    expect([pane.m_variationName, shownVariation()[0].GetText(), cells()]).toEqual(['Thick', 'Thick', []]);
  });

  it('late replies to the previous request are ignored', async () => {
    await loadPane();
    pane.m_componentDropDown!.SelectOption(1);
    pane.m_componentDropDown!.SelectOption(0);
    takeSent();
    await host.settle();
    // Both choices asked for variation names, but only the second reply may continue the chain. If
    // the first were handled too, these three messages would not be the whole list.
    expect(takeSent().map(([type]) => type)).toEqual(['OnVariationNameChosen', 'QueryParameters', 'OnChange']);
    expect(pane.m_variationNames).toEqual(['Thin', 'Thick']);
  });

  it('a failing query leaves the grid empty and is logged', async () => {
    await loadPane();
    // Door stays in the drop-down but loses its data, so the query for its variation names throws.
    known = { Wall: known.Wall };
    host.log.length = 0;
    pane.m_componentDropDown!.SelectOption(1);
    await host.settle();
    expect(cells()).toEqual([]);
    expect(host.log).toContainEqual(expect.objectContaining({ level: 'warning' }));
  });
});

it('sends no further requests when there are no components', async () => {
  components = [];
  await loadPane();
  // The pane reports the null choice and stops there, since variation names are requested only for
  // a component.
  expect(takeSent()).toEqual([
    ['QueryComponents', null],
    ['OnComponentChosen', null],
  ]);
});

it('requests the parameters of a component without variations using an empty name', async () => {
  known.Wall = {};
  await loadPane();
  // The query is the last message because an empty parameter set leaves nothing to report with
  // OnChange.
  expect(takeSent().at(-1)).toEqual(['QueryParameters', { component: WALL, variationName: '' }]);
});

it('sends nothing once another screen has replaced it, even if its views still exist', async () => {
  await loadPane();
  // Keeps references from before the unload, to try both ways of sending: the drop-down's handler
  // checks __destroyed, while a cell's change stops at m_haveParameters.
  const [dropDown, cell] = [pane.m_componentDropDown!, cells()[5]];
  pane.Unload();
  takeSent();
  dropDown.SelectOption(1);
  cell.SetText('7');
  expect(takeSent()).toEqual([]);
});

test('a parameter is recognized by its fields', () => {
  const whole = new TsComponentParameter({ Value: '1', Type: 'Integer' }, Variation, false);
  // The spread copies the fields, so the second and third differ from the valid one only in
  // VariesPer: a number outside the enum, and a name instead of a number.
  const candidates = [whole, { ...whole, VariesPer: 2 }, { ...whole, VariesPer: 'Instance' }, { Value: 1 }, null];
  expect(candidates.map(TsComponentParameter.IsInstanceOf)).toEqual([true, false, false, false, false]);
  // Only the first letter counts, in either case; other text, even empty, means Instance.
  expect(['v', 'Variation', 'instance', ''].map(TsComponentParameter.VariesPerFromString)).toEqual([1, 1, 0, 0]);
});
