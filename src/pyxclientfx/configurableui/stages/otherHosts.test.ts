// Other hosts may recreate the zones of a stage for each opening, and may announce items in a different order.
import { afterEach, expect, test } from 'vitest';
import { startFramework } from '../../../../test/startFramework';
import { SizedWidget } from '../../../../test/widgets/zonedStage';
import { getManager } from '../getManager';
import { ConfigurableUiCustomContentControl } from '../items/ConfigurableUiCustomContentControl';
import { isZone } from '../zones/guards';
import type { FrontstageImpl } from './FrontstageImpl';

const host = startFramework({ width: 1000, height: 800 });
// Requests start nothing on this host. The tests send the 'opening', 'opened' and 'closed'
// notifications themselves and so decide their order.
host.onAction('handleUiControlRequest', () => undefined);

class Pane extends ConfigurableUiCustomContentControl {}
class Stumbling extends SizedWidget {
  override OnWidgetStateChange(): void {
    throw new Error('no such part');
  }
}
for (const itemClass of [Pane, SizedWidget, Stumbling]) getManager().RegisterControl(itemClass.name, itemClass);

const tell = (message: object) => host.send('PyxClientFx.Message.IConfigurable', message);
const notify = (uniqueId: string, notification: string) => tell({ uniqueId, message: 'notification', notification });

/**
 * Never reset, so a control that is opened again under the same id still arrives with a new
 * uniqueId.
 */
let idCount = 0;
function openControl(classId: string, id: string, type: string, options: object): void {
  tell({ uniqueId: `item ${++idCount}`, message: 'opened', classId, id, type, options });
}
const states = { defaultState: 'open', previousState: 'open', currentState: 'open' };
const openZone = (location: string) => openControl('Zone', location, 'ControlHost', { location, ...states });
const openWidget = (id: string, position: string, classId = 'SizedWidget') =>
  openControl(classId, id, 'Widget', { position, ...states });

/** Both stages have the widget "tree", each in a zone of its own. */
const POSITIONS = { Model: 'topLeft', Review: 'bottomRight' };
type StageId = keyof typeof POSITIONS;

/**
 * Zones are announced before the widgets that belong in them. 'list' has the same place in both
 * stages, while 'tree' has to move from topLeft to bottomRight between Model and Review.
 */
function openControls(id: StageId): void {
  for (const location of [POSITIONS[id], 'centerRight']) openZone(location);
  openWidget('tree', POSITIONS[id]);
  openWidget('list', 'centerRight');
  openControl('Pane', 'view', 'Content', { defaultLayoutIndex: 0 });
}

async function open(id: StageId): Promise<void> {
  notify(id, 'opening');
  openControls(id);
  notify(id, 'opened');
  await host.settle();
}

/**
 * There is no settling between closing and opening, so whatever the closing leaves for later
 * overlaps with the opening. Both ids may be the same, which reopens a stage.
 */
async function replace(closing: StageId, opening: StageId): Promise<void> {
  notify(closing, 'closed');
  await open(opening);
}

const stage = (id: StageId) => getManager().Frontstage(id) as FrontstageImpl;

/** The controls that the user sees, with the place of each widget. */
function shown(id: StageId): string[] {
  return [...stage(id).GetControls()]
    .filter(([, control]) => !control.__destroyed && control.IsVisible() && control.GetWidth() > 0)
    .map(([name, control]) => {
      if (!(control instanceof SizedWidget)) return name;
      const zone = control.GetZone();
      // A zone counts when its widget stack is really the widget's parent. A widget that refers to
      // a zone but hangs elsewhere in the view tree yields 'no zone'.
      return `${name} in ${isZone(zone) && zone.GetWidgetStack() === control.GetParent() ? zone.GetLocation() : 'no zone'}`;
    });
}

const WHOLE = {
  Model: ['tree in topLeft', 'list in centerRight', 'view'],
  Review: ['tree in bottomRight', 'list in centerRight', 'view'],
};

// The stages are announced once for the whole file. Their uniqueId equals their id, so notify can
// address them by it.
for (const id of ['Model', 'Review']) {
  const options = { id, type: 'primary' };
  tell({ uniqueId: id, message: 'initialized', classId: 'PrimaryStage', options, isFrontstageControl: false });
}

afterEach(async () => {
  for (const id of ['Model', 'Review']) notify(id, 'closed');
  await host.settle();
});

test('widgets survive when zones are recreated, each in the place that the stage gives it', async () => {
  await open('Model');
  const tree = stage('Model').GetControl('tree');
  await replace('Model', 'Review');
  expect(shown('Review')).toEqual(WHOLE.Review);
  // Taken with Review open. Three further changes of stage end at Review again, so an equal count
  // means that the recreated zones left no views behind.
  const views = host.views.size;
  await replace('Review', 'Model');
  await replace('Model', 'Model');
  expect(shown('Model')).toEqual(WHOLE.Model);
  await replace('Model', 'Review');
  expect([stage('Review').GetControl('tree'), host.views.size]).toEqual([tree, views]);
});

test('the widgets of a merged zone survive when zones are recreated', async () => {
  for (let i = 0; i < 3; i++) {
    notify('Model', 'opening');
    openControls('Model');
    openZone('centerLeft');
    // Announced after its two parts. The stage lists it under their joined locations,
    // 'topLeft_centerLeft', and not under the id 'merge'.
    openControl('MergedZone', 'merge', 'ControlHost', { subZones: ['topLeft', 'centerLeft'], ...states });
    notify('Model', 'opened');
    await host.settle();
    const merged = stage('Model').GetZone('topLeft_centerLeft')!;
    // Each round uses seven ids, and the merged zone takes the last. The comparison fails if the
    // zone still has the uniqueId of an earlier round.
    expect([merged.GetRowSpan(), merged.HasVisibleWidgets(), merged.GetUniqueId()]).toEqual([
      2,
      true,
      `item ${idCount}`,
    ]);
    expect(stage('Model').GetControl('tree')!.GetWidth()).toBeGreaterThan(0);
    notify('Model', 'closed');
  }
});

test('a stage may be opened before its controls', async () => {
  notify('Model', 'opening');
  notify('Model', 'opened');
  await host.settle();
  // This opening has not announced a zone yet, so the widget has to wait for its place until
  // topLeft arrives below.
  openWidget('tree', 'topLeft');
  openControl('Pane', 'view', 'Content', { defaultLayoutIndex: 0 });
  await host.settle();
  openZone('topLeft');
  await host.settle();
  expect(shown('Model')).toEqual(['tree in topLeft', 'view']);
});

// Model gets no 'closed' before the second opening. With the id 'Model' the stage opens over
// itself, and 'tree' must still be the same object.
test.each<StageId>(['Review', 'Model'])('%s may open while Model is open', async (id) => {
  await open('Model');
  const tree = stage('Model').GetControl('tree');
  await open(id);
  expect(shown(id)).toEqual(WHOLE[id]);
  expect(stage(id).GetControl('tree')).toBe(tree);
  await replace(id, 'Model');
  expect(shown('Model')).toEqual(WHOLE.Model);
});

test('a widget that fails while being placed does not stop the others from being placed', async () => {
  host.log.length = 0;
  let isOpen = false;
  stage('Model')
    .Open()
    .Then(() => {
      isOpen = true;
    });
  notify('Model', 'opening');
  openZone('topLeft');
  // Announced before the pane, so a visible 'view' shows that the work went on after the
  // exception.
  openWidget('stumbling', 'topLeft', 'Stumbling');
  openControl('Pane', 'view', 'Content', { defaultLayoutIndex: 0 });
  notify('Model', 'opened');
  await host.settle();
  expect([isOpen, shown('Model').includes('view')]).toEqual([true, true]);
  expect(host.log.filter(({ level }) => level === 'error').map(({ message }) => message)).toEqual([
    "Control 'stumbling' failed: Error: no such part",
  ]);
});
