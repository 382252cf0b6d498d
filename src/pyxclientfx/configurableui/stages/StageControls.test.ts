/*
 * Runs real stages against a simulated host and checks what happens to widgets, zones and views as
 * one stage gives way to another. One framework, host and manager serve all tests, so widget
 * states and merged zones carry over from test to test. A test that changes them therefore puts
 * them back at its end. Most checks compare object identity, since the point is whether a view was
 * reused, kept or rebuilt.
 */
import { beforeAll, beforeEach, expect, test } from 'vitest';
import { ConfiguredUi } from '../../../../host/ui/ConfiguredUi';
import type { StageConfiguration, WidgetStateName } from '../../../../host/ui/configuration';
import { startFramework } from '../../../../test/startFramework';
import { keepWhile } from '../../views/helpers/neededViews';
import { WidgetState, ZoneState } from '../enums';
import { ConfigurableUiExternalPanelControl } from '../items/ConfigurableUiExternalPanelControl';
import { ConfigurableUiManager } from '../manager/ConfigurableUiManager';
import { ConfigurableUiWidgetControl } from '../widgets/ConfigurableUiWidgetControl';
import type { WidgetStack } from '../widgets/WidgetStack';
import type { ConfigurableUiMergedZone } from '../zones/ConfigurableUiMergedZone';
import type { ConfigurableUiZone } from '../zones/ConfigurableUiZone';
import type { FrontstageImpl } from './FrontstageImpl';

const host = startFramework({ width: 1000, height: 800 });
const manager = ConfigurableUiManager.GetManager();

class Card extends ConfigurableUiWidgetControl {
  override GetRequestedWidth(): number {
    return 200;
  }
  override GetRequestedHeight(): number {
    return 150;
  }
}
// These names must match the classId values in the configuration below.
manager.RegisterControl('Card', Card);
manager.RegisterControl('Panel', ConfigurableUiExternalPanelControl);

type Widget = [id: string, position: 'topLeft' | 'bottomRight', defaultState: WidgetStateName];

/**
 * Every stage gets the same three zones. Only topLeft and centerLeft allow merging, which the
 * merge test relies on.
 */
function configure(id: string, type: StageConfiguration['type'], ...widgets: Widget[]): StageConfiguration {
  return {
    id,
    type,
    zones: [
      { location: 'topLeft', defaultState: 'open', allowsMerging: true },
      { location: 'centerLeft', defaultState: 'open', allowsMerging: true },
      { location: 'bottomRight', defaultState: 'open' },
    ],
    widgets: widgets.map(([id, position, defaultState]) => ({ id, position, defaultState, classId: 'Card' })),
  };
}

/**
 * The shared ids decide what survives a change of stage: tree is in Model, Review and Search,
 * aside in Model and Measure, status in Model and Dialog. Adding or removing one of them changes
 * what several tests prove.
 */
const ui = new ConfiguredUi(host, {
  layouts: [{ id: 'Single' }],
  stages: [
    {
      ...configure(
        'Model',
        'primary',
        ['tree', 'topLeft', 'open'],
        ['asleep', 'topLeft', 'off'],
        ['aside', 'topLeft', 'hidden'],
        ['status', 'topLeft', 'footer'],
      ),
      panels: [{ id: 'drawer', classId: 'Panel', position: 'left' }],
    },
    configure('Review', 'primary', ['tree', 'topLeft', 'open'], ['notes', 'bottomRight', 'open']),
    configure('Search', 'temporary', ['tree', 'topLeft', 'open'], ['hits', 'topLeft', 'open']),
    configure('Measure', 'primary', ['aside', 'topLeft', 'hidden']),
    configure('Dialog', 'modal', ['form', 'topLeft', 'open'], ['status', 'topLeft', 'footer']),
  ],
});

/**
 * The cast is not checked at run time, so calls other than Open need a stage that has been opened
 * before.
 */
const stage = (id: string) => manager.Frontstage(id) as FrontstageImpl;
/**
 * Looks the id up in the active stage, so the same id can give another instance, or none, after a
 * change of stage. Tests fetch a widget before they leave its stage.
 */
const widget = (id: string) => stage(manager.Frontstage()!.GetFrontstageId()).GetControl(id) as Card;

/**
 * The promise of Open is not awaited; settling the host is what gives the opening time to finish.
 */
async function open(id: string): Promise<void> {
  stage(id).Open();
  await host.settle(100);
}

beforeAll(async () => {
  ui.start();
  await host.settle();
});

// Each test starts in Model, whichever stage the previous one left open.
beforeEach(() => open('Model'));

test('a widget moves on to the next stage, with its state and its notifications', async () => {
  const tree = widget('tree');
  await open('Review');
  // Review announces its own tree, but AddWidget finds the pooled one under the same id and keeps
  // that instance when it adopts the new announcement.
  expect(widget('tree')).toBe(tree);
  expect([tree.IsVisible(), tree.GetZone()]).toEqual([true, stage('Review').GetZone('topLeft')]);
  tree.ChangeWidgetState(WidgetState.Hidden);
  await host.settle();
  expect([tree.GetCurrentState(), tree.IsVisible()]).toEqual([WidgetState.Hidden, false]);

  await open('Model');
  // The state belongs to the surviving instance, so Hidden wins over the default state 'open' in
  // Model's configuration.
  expect([widget('tree'), tree.GetCurrentState()]).toEqual([tree, WidgetState.Hidden]);
  tree.ChangeWidgetState(WidgetState.Open);
  await host.settle(100);
  expect(tree.IsVisible()).toBe(true);
});

test('a stage that opens again has its zones as the user left them', async () => {
  const zone = stage('Model').GetZone('topLeft') as ConfigurableUiZone;
  zone.ChangeZoneState(ZoneState.Minimized);
  await host.settle();
  await open('Review');
  // The zone itself is not closed or destroyed: its container was moved to the shelf and hidden,
  // which makes everything inside invisible.
  expect([zone.IsVisible(), zone.GetWidgetStack()!.IsVisible()]).toEqual([false, false]);
  await open('Model');
  // Prepare takes the shelved zones back, so this is the same object and not a new one with a
  // copied state.
  expect([stage('Model').GetZone('topLeft'), zone.GetCurrentState()]).toEqual([zone, ZoneState.Minimized]);
  expect([zone.IsVisible(), zone.GetWidgetStack()!.IsVisible()]).toEqual([true, true]);
  zone.ChangeZoneState(ZoneState.Open);
  await host.settle();
});

test('widgets in every state are destroyed with the last stage that needs them', async () => {
  const gone = ['asleep', 'aside', 'status'].map(widget);
  const tree = widget('tree');
  await open('Review');
  // Review uses only tree. The other three are off, hidden and in the footer, so this covers
  // widgets that no zone is showing as well.
  expect([...gone, tree].map((card) => card.__destroyed)).toEqual([true, true, true, false]);
});

test('a temporary stage hides the controls it does not use, keeping them for the return', async () => {
  const kept = ['tree', 'asleep', 'aside', 'status'].map(widget);
  const drawer = stage('Model').GetLeftExternalPanel()!;
  await open('Search');
  const hits = widget('hits');
  // tree stays visible because Search uses it too. asleep and aside were not showing in Model
  // either, so status is the one that the change hides, and the one that must reappear below.
  expect(kept.map((card) => card.IsVisible())).toEqual([true, false, false, false]);
  await open('Model');
  expect(['tree', 'asleep', 'aside', 'status'].map(widget)).toEqual(kept);
  expect(kept.map((card) => card.IsVisible())).toEqual([true, false, false, true]);
  // Only Search uses hits, so nothing needs it after the return to Model.
  expect([stage('Model').GetLeftExternalPanel(), drawer.IsVisible(), hits.__destroyed]).toEqual([drawer, true, true]);
});

test('a widget in which the user has begun something outlives its stage, and returns to its place', async () => {
  const [status, aside] = [widget('status'), widget('aside')];
  let isInUse = true;
  // The condition is a function, so changing isInUse later alters the answer without registering
  // again.
  keepWhile(status, () => isInUse);
  await open('Review');
  // aside is just as unused in Review but has no such condition, which shows that the condition is
  // what saved status.
  expect([status.__destroyed, status.IsVisible(), aside.__destroyed]).toEqual([false, false, true]);
  await open('Model');
  expect([widget('status'), status.IsVisible()]).toEqual([status, true]);

  // This must change before Review opens, because unused controls are sorted out during that
  // opening.
  isInUse = false;
  await open('Review');
  expect(status.__destroyed).toBe(true);
});

test('many rounds through all kinds of stages leave no view behind', async () => {
  const round = async () => {
    for (const id of ['Search', 'Dialog', 'Review', 'Dialog', 'Model', 'Search', 'Model']) await open(id);
  };
  // The first round creates what is built once and then kept, so counting starts after it. Each
  // round ends in Model, which makes the counts comparable: three more rounds, 21 openings, must
  // add nothing.
  await round();
  const views = host.views.size;
  const listeners = manager.m_messageListeners.length;
  for (let i = 0; i < 3; i++) await round();
  expect([host.views.size, manager.m_messageListeners.length]).toEqual([views, listeners]);
});

test.each(['Model', 'Search', 'Dialog'])('zones that are merged in %s are merged when it opens again', async (id) => {
  // Looked up anew at each call, because the merged zone may be another object after reopening and
  // is gone after the unmerge.
  const merged = () => stage(id).GetZone('topLeft_centerLeft');
  await open(id);
  const views = host.views.size;
  const zones = ['topLeft', 'centerLeft'].map((location) => stage(id).GetZone(location) as ConfigurableUiZone);
  stage(id).GetZones()!.MergeZones(zones[0], zones[1]);
  await host.settle();
  expect(merged()!.HasVisibleWidgets()).toBe(true);

  if (id === 'Dialog') stage(id).Close();
  await host.settle();
  await open('Model');
  // Opening Model already leaves Search or Dialog behind. Model itself needs a detour through
  // Search, or it would never have been closed.
  if (id === 'Model') await open('Search');
  await open(id);
  expect([merged()!.HasVisibleWidgets(), merged()!.GetWidgetStack()!.IsVisible()]).toEqual([true, true]);
  expect(stage(id).GetZone('topLeft')!.IsMerged()).toBe(true);

  (merged() as ConfigurableUiMergedZone).Unmerge();
  await host.settle();
  // Unmerging removes the combined location from the zones of the stage, so the lookup gives
  // undefined. It also leaves the stage unmerged for later tests.
  expect([merged(), stage(id).GetZone('topLeft')!.IsMerged()]).toEqual([undefined, false]);
  if (id !== 'Model') expect(host.views.size).toBe(views);
});

test('a stage that opens again shows the widgets that it showed last, also rebuilt ones', async () => {
  const stack = () => stage('Search').GetZone('topLeft')!.GetWidgetStack()! as WidgetStack;
  await open('Search');
  const hits = stage('Search').GetControl('hits') as Card;
  stack().ChangeActiveWidget(hits);
  await open('Review');
  expect(hits.__destroyed).toBe(true);
  await open('Search');
  // hits was destroyed in Review, so the expected widget is the new instance with the same id. The
  // choice is thus remembered by id and not by object.
  expect(stack().GetActiveWidget()).toBe(stage('Search').GetControl('hits'));
  expect(stack().GetActiveWidget()!.IsVisible()).toBe(true);
});

test('a widget that comes to the front when it opens also does so if its stage was closed at that time', async () => {
  await open('Measure');
  const aside = widget('aside');
  // Overrides the method on this one instance, which Model then reuses because it lists aside too.
  aside.ShouldAutoActivate = () => true;
  aside.ChangeWidgetState(WidgetState.Open);
  await host.settle();
  await open('Model');
  expect((stage('Model').GetZone('topLeft')!.GetWidgetStack()! as WidgetStack).GetActiveWidget()).toBe(aside);
  aside.ChangeWidgetState(WidgetState.Hidden);
  await host.settle();
});

test('a late notification that an earlier stage closed does not affect the current one', async () => {
  await open('Review');
  const zones = stage('Review').GetZones()!;
  // Repeats the closing of a stage that Review has already replaced. Suspend ignores it, since
  // Model is no longer the stage whose controls are held.
  ui.notify('stages/Model', 'closed', {});
  await host.settle();
  expect([stage('Review').GetZones(), zones.IsVisible(), manager.Frontstage()]).toEqual([zones, true, stage('Review')]);
});

test('a zone that arrives while the stage is open is placed at once', async () => {
  // No configured stage has a topRight zone, so this one is an addition and replaces nothing.
  ui.openControl({
    uniqueId: 'late',
    classId: 'Zone',
    id: 'topRight',
    type: 'ControlHost',
    options: { location: 'topRight', defaultState: 'open' },
  });
  await host.settle();
  const zone = stage('Model').GetZone('topRight') as ConfigurableUiZone;
  expect([zone.GetParent(), zone.GetCurrentState()]).toEqual([stage('Model').GetZones(), ZoneState.Open]);
  expect(zone.GetWidgetStack()!.IsEmpty()).toBe(true);
});
