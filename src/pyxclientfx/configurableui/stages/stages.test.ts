/*
 * Runs the framework against a test host and checks how stages open, replace one another, pass on
 * their controls and close. A call such as Open goes out as a request, the host answers with
 * messages, and host.settle waits until these have been handled. The host and the manager are
 * shared by the whole file: beforeAll starts the configured stages, and beforeEach returns to
 * Model and clears the recorded requests and log. Tests therefore rely on Model being open when
 * they start.
 */
import { beforeAll, beforeEach, describe, expect, test } from 'vitest';
import { ConfiguredUi } from '../../../../host/ui/ConfiguredUi';
import type { StageConfiguration } from '../../../../host/ui/configuration';
import { startFramework } from '../../../../test/startFramework';
import { Promise as FxPromise } from '../../core/Promise';
import { ConfigurableUiEvent, FrontstageState, ModalStageOpenMode } from '../enums';
import { ConfigurableUiCustomContentControl } from '../items/ConfigurableUiCustomContentControl';
import { ConfigurableUiExternalPanelControl } from '../items/ConfigurableUiExternalPanelControl';
import { ConfigurableUiManager } from '../manager/ConfigurableUiManager';
import type { FrontstageImpl } from './FrontstageImpl';
import type { TemporaryStage } from './TemporaryStage';

const host = startFramework({ width: 1000, height: 800 });
const manager = ConfigurableUiManager.GetManager();

/**
 * Does nothing until a SlowPane is asked whether it is ready; from then on it completes that
 * pane's promise.
 */
let releaseSlow = () => {};

class Pane extends ConfigurableUiCustomContentControl {}
class OtherPane extends Pane {}
class SlowPane extends Pane {
  override Ready(): FxPromise<unknown> {
    return new FxPromise<void>((resolve) => {
      releaseSlow = resolve;
    });
  }
}
class FailingPane extends Pane {
  override Ready(): FxPromise<unknown> {
    return FxPromise.Reject('no model');
  }
}
class Panel extends ConfigurableUiExternalPanelControl {
  calls: string[] = [];
  override OnAttached(): void {
    this.calls.push('attached');
  }
  override _Open(): void {
    this.calls.push('open');
  }
  override _Close(): void {
    this.calls.push('close');
  }
}
for (const itemClass of [Pane, OtherPane, SlowPane, FailingPane, Panel]) {
  manager.RegisterControl(itemClass.name, itemClass);
}

/**
 * The position in the argument list becomes the layout index, so for Model 'view' gets 0 and
 * 'list' gets 1.
 */
function configure(id: string, type: StageConfiguration['type'], ...contents: [id: string, classId: string][]) {
  return {
    id,
    type,
    contents: contents.map(([id, classId], defaultLayoutIndex) => ({ id, classId, defaultLayoutIndex })),
  };
}

const ui = new ConfiguredUi(host, {
  layouts: [{ id: 'Two', rootSplit: { splitType: 'Vertical', defaultPercentage: 0.5, leftIndex: 0, rightIndex: 1 } }],
  stages: [
    configure('Model', 'primary', ['view', 'Pane'], ['list', 'Pane']),
    configure('Other', 'primary', ['view', 'Pane'], ['list', 'OtherPane']),
    configure('Search', 'temporary', ['list', 'Pane']),
    configure('Detail', 'temporary', ['detail', 'Pane']),
    configure('Dialog', 'modal', ['form', 'Pane']),
    configure('Question', 'modal', ['question', 'Pane']),
    configure('Slow', 'primary', ['slow', 'SlowPane']),
    configure('Failing', 'primary', ['failing', 'FailingPane'], ['unknown', 'Nobody']),
    {
      ...configure('Panels', 'primary'),
      panels: [
        { id: 'drawer', classId: 'Panel', position: 'left' },
        { id: 'nowhere', classId: 'Panel', position: 'Left' as 'left' },
      ],
    },
  ],
});

function stage(id: string): FrontstageImpl {
  return manager.Frontstage(id) as FrontstageImpl;
}

async function open(id: string, ...options: unknown[]): Promise<FrontstageImpl> {
  stage(id).Open(...(options as []));
  await host.settle();
  return stage(id);
}

const openStages = () =>
  ['Model', 'Other', 'Search', 'Detail', 'Dialog', 'Question'].filter((id) => stage(id).IsOpen());

beforeAll(async () => {
  ui.start();
  // The host has announced the stage, but its message is still on the way.
  const asked = manager.Frontstage('Model')!;
  // What the manager returns this early has no controls and isn't open, yet its Open can be
  // called: the promise resolves with the real stage once the host has announced and opened it.
  expect([asked.IsOpen(), asked.GetControls().size]).toEqual([false, 0]);
  let opened: FrontstageImpl | null = null;
  asked.Open({ from: 'test' }).Then((model) => {
    opened = model;
  });
  await host.settle();
  expect(opened).toBe(stage('Model'));
  expect(stage('Model').GetOpenParameters()).toEqual({ from: 'test' });
});

beforeEach(async () => {
  // Model opens before the records are cleared, so that its own request and log lines don't show
  // up in a test.
  await open('Model');
  host.sent.length = 0;
  host.log.length = 0;
});

test('opening a stage resolves when its controls are ready, after the listeners are notified', async () => {
  const order: string[] = [];
  manager.RegisterMessageListener(ConfigurableUiEvent.FrontstageOpened, (opened: FrontstageImpl) => {
    order.push(`event ${opened.GetFrontstageId()}`);
  });
  const slow = stage('Slow');
  slow.Open().Then(() => order.push('first'));
  // Both callers wait for the same opening, so the event appears in the list once but both
  // callbacks run.
  slow.Open().Then(() => order.push('second'));
  await host.settle();
  // The stage counts as Opened while its pane is still loading. Neither the event nor the
  // callbacks have run, because these wait for Ready.
  expect([slow.GetState(), order]).toEqual([FrontstageState.Opened, []]);
  releaseSlow();
  await host.settle();
  expect(order).toEqual(['event Slow', 'first', 'second']);
});

test('a control that fails, or has no class, is reported and does not hold its stage up', async () => {
  let isOpen = false;
  stage('Failing')
    .Open()
    .Then(() => {
      isOpen = true;
    });
  await host.settle();
  expect([isOpen, [...stage('Failing').GetControls().keys()]]).toEqual([true, ['failing']]);
  const complaints = host.log.filter(({ level }) => level === 'error' || level === 'warning');
  expect(complaints.map(({ message }) => message)).toEqual([
    expect.stringContaining('"Nobody"'),
    expect.stringContaining("'failing'"),
  ]);
});

test('a stage that the host refuses to open is reported, and waiting callers resolve when it opens later', async () => {
  let isOpen = false;
  ui.refused.add('open');
  stage('Other')
    .Open()
    .Then(() => {
      isOpen = true;
    });
  // The refusal is decided during the call to Open, so it can be lifted before settling. Later the
  // host opens the stage by itself, and the promise from the refused request resolves.
  ui.refused.clear();
  await host.settle();
  expect(host.log.at(-1)?.message).toBe("The host refused to open stage 'Other'");
  expect(isOpen).toBe(false);
  ui.openStage('Other');
  await host.settle();
  expect(isOpen).toBe(true);
});

test('the request names the parameters and how to open', () => {
  const dialog = stage('Dialog');
  dialog.Open();
  dialog.Open({ id: 7 }, true, ModalStageOpenMode.Push);
  dialog.Open(null, false, null);
  const common = { requestId: 'open', uniqueId: 'stages/Dialog', abortUpdate: true };
  // An omitted mode becomes 'Replace', while an explicit null leaves the mode out. toEqual treats
  // a missing property like an undefined one, so either would pass.
  expect(host.sent.map(({ data }) => data)).toEqual([
    { ...common, params: null, closeBackstage: false, openMode: 'Replace' },
    { ...common, params: { id: 7 }, closeBackstage: true, openMode: 'Push' },
    { ...common, params: null, closeBackstage: false },
  ]);
});

describe('from one stage to the next', () => {
  test('a control is reused by the next stage when that stage has the same control', async () => {
    const { view, list } = Object.fromEntries(stage('Model').GetControls());
    const other = await open('Other');
    // Both stages configure 'view' as a Pane, so the object moves over and takes the uniqueId that
    // its new stage gives it.
    expect(other.GetControl('view')).toBe(view);
    expect([view.GetUniqueId(), view.CurrentStage]).toEqual(['Other/controls/view', other]);
    // Only the name is the same, so this is a different control.
    expect(other.GetControl('list')).toBeInstanceOf(OtherPane);
    expect(list.__destroyed).toBe(true);
  });

  test('temporary stages lead back in reverse order, and keep the controls that the first one needs', async () => {
    const view = stage('Model').GetControl('view')!;
    await open('Search');
    await open('Detail');
    expect(stage('Detail').PreviousStageIds).toEqual(['Search', 'Model']);
    // Search and Detail are temporary, so Model's view is hidden but kept for the way back.
    expect([view.__destroyed, view.IsVisible()]).toEqual([false, false]);
    const detail = stage('Detail').GetControl('detail')!;

    await open('Search');
    // Going back to Search cuts the chain down to Model, instead of adding Detail to it.
    expect(stage('Search').PreviousStageIds).toEqual(['Model']);
    await open('Detail');
    await open('Model');
    expect([stage('Model').GetControl('view'), view.IsVisible(), detail.__destroyed]).toEqual([view, true, true]);
  });

  test('many rounds leave nothing behind', async () => {
    const round = async () => {
      for (const id of ['Search', 'Detail', 'Other', 'Dialog', 'Model']) await open(id);
    };
    // The first round creates what is kept between openings. With the count taken after it, three
    // more rounds must end with the same number of views.
    await round();
    const views = host.views.size;
    for (let i = 0; i < 3; i++) await round();
    expect(host.views.size).toBe(views);
  });

  test('a stage that closes before its screen is ready gets no controls, and leaves nothing', async () => {
    const views = host.views.size;
    stage('Dialog').Open();
    stage('Dialog').Close();
    await host.settle();
    expect(host.log.filter(({ message }) => message.startsWith('Created'))).toEqual([]);
    expect([stage('Dialog').GetState(), host.views.size]).toEqual([FrontstageState.Closed, views]);
  });
});

describe('modal stages', () => {
  test('are shown over the stage below, on their own screen, which is destroyed with them', async () => {
    const screens: unknown[] = [];
    for (let i = 0; i < 2; i++) {
      const dialog = await open('Dialog');
      const form = dialog.GetControl('form')!;
      // The modal stage becomes the active one while Model stays open below it; after closing,
      // Model is active again.
      expect([manager.Frontstage(), openStages()]).toEqual([dialog, ['Model', 'Dialog']]);
      screens.push(dialog.GetViewContext());
      dialog.Close();
      await host.settle();
      expect([form.__destroyed, manager.Frontstage()]).toEqual([true, stage('Model')]);
    }
    expect(screens[0]).not.toBe(screens[1]);
  });

  test.each([
    [ModalStageOpenMode.Push, ['Model', 'Dialog', 'Question']],
    [ModalStageOpenMode.Replace, ['Model', 'Question']],
  ])('open over one another, or replace one another (mode %s)', async (mode, expected) => {
    await open('Dialog');
    // Dialog is open at this point. Push leaves it open under Question, Replace closes it, and
    // Model stays open in both cases.
    await open('Question', null, false, mode);
    expect(openStages()).toEqual(expected);
  });

  test('do not hide that a temporary stage leads back to the one below them', async () => {
    // Search is opened again from the modal Dialog. It was already in the chain, so Dialog and
    // Detail close, and Search leads back to Model as it did the first time.
    for (const id of ['Search', 'Detail', 'Dialog', 'Search']) await open(id);
    expect([openStages(), (stage('Search') as TemporaryStage).PreviousStageIds]).toEqual([['Search'], ['Model']]);
    await open('Other');
    expect(openStages()).toEqual(['Other']);
  });

  test('are not recorded as the previous stage', async () => {
    await open('Dialog');
    await open('Search');
    expect((stage('Search') as TemporaryStage).PreviousStageIds).toEqual(['Model']);
  });
});

test('a press activates content once the host confirms, and its border shows that', async () => {
  const [view, list] = stage('Model').GetContentControls();
  list.SetBackgroundColor(0x102030ff);
  // Two presses before the host confirms send two requests, since nothing is active yet.
  for (const pane of [list, list]) pane._OnPointerDown(1, 1, 0, false, true);
  expect(host.sent.map(({ data }) => data.newContentId)).toEqual(['list', 'list']);
  expect(stage('Model').GetActiveContent()).toBeNull();
  await host.settle();
  expect([stage('Model').GetActiveContent(), list.GetBorderColor()]).toEqual([list, 0xffc000ff]);
  // By now list is active, so another press sends nothing and the count stays at two.
  list._OnPointerDown(1, 1, 0, false, true);
  expect(host.sent).toHaveLength(2);
  view._OnPointerDown(1, 1, 0, false, true);
  await host.settle();
  // The border of content that isn't active has its background colour, here the 0x102030ff set
  // above.
  expect([view.GetBorderColor(), list.GetBorderColor()]).toEqual([0xffc000ff, 0x102030ff]);
});

test('an external panel opens and closes when the host says so; one without an edge is left out', async () => {
  const panels = await open('Panels');
  const drawer = panels.GetLeftExternalPanel() as Panel;
  // 'Left' with a capital doesn't match an edge, so 'nowhere' is dropped.
  expect([...panels.GetControls().keys()]).toEqual(['drawer']);
  drawer.Open();
  drawer.Close();
  // Open and Close just ask the host. The panel's own methods run when the answers arrive, in the
  // order of the requests.
  expect(drawer.calls).toEqual(['attached']);
  await host.settle();
  expect(drawer.calls).toEqual(['attached', 'open', 'close']);
});
