/*
 * Exercises the generic settings strip and the widget around it against one simulated host with a
 * 1200 by 900 screen. The first suite loads the view group into a bare container with hand-written
 * layouts and sends it host messages directly; the second runs a configured UI with registered
 * tools, so that the host side produces the messages. Because the host is shared, a test that
 * resizes the screen or delays messages has to undo that. `host.settle()` comes before most
 * expectations, since messages and layout finish later than the call that causes them.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { narrowToolSettings, toolSettings } from '../../../host/assets/ui/parts';
import { ToolSettings } from '../../../host/engine/tools/ToolSettings';
import { ConfiguredUi } from '../../../host/ui/ConfiguredUi';
import type { StageConfiguration } from '../../../host/ui/configuration';
import { findViews, frameOf, rootView } from '../../../test/screen';
import { startFramework } from '../../../test/startFramework';
import { tapText, visibleTexts } from '../../../test/visibleTexts';
import { WidgetState, ZoneState } from '../configurableui/enums';
import { getManager } from '../configurableui/getManager';
import { untypedMessageType } from '../core/bridge/messageTypes';
import { TextView } from '../text/TextView';
import { ContainerView } from '../views/ContainerView';
import type { View } from '../views/View';
import { QxCheckBoxControl } from './controls/QxCheckBoxControl';
import type { ToolSettingsLayout, ToolSettingsRow } from './messages';
import type { ToolSettingsWidget } from './ToolSettingsWidget';
import { UiDataToolSettingsViewGroup } from './UiDataToolSettingsViewGroup';

const host = startFramework({ width: 1200, height: 900 });
const { tools } = host.viewing;

describe('the settings strip', () => {
  let container: ContainerView;
  let group: UiDataToolSettingsViewGroup;

  // The label column and the editor column carry the same text, so a property called 'on' also has
  // the visible label 'on', which tests can look for or tap.
  const row = (priority: number, itemType: string, name: string, heightInRows?: number): ToolSettingsRow => ({
    priority,
    columns: [{ controlData: name }, { itemType, controlData: name, heightInRows }],
  });

  // The overrides are spread last and so win over the defaults. `group` is replaced on every load,
  // and the instance is 'S' unless a test overrides it.
  async function load(rows: ToolSettingsRow[], overrides?: Partial<ToolSettingsLayout>): Promise<void> {
    const layout = { instanceName: 'S', title: '', labelColumnIndex: 0, numColumns: 2, rows, ...overrides };
    container.LoadViewGroup(UiDataToolSettingsViewGroup, { toolSettings: layout });
    group = container.GetLoadedViewGroup() as UiDataToolSettingsViewGroup;
    await host.settle();
  }

  beforeEach(() => {
    container = rootView().AddView(new ContainerView())!;
    // Vitest runs a function returned from `beforeEach` as the cleanup after the test.
    return () => rootView().RemoveView(container);
  });

  test('rows lie by priority, and an unknown editor leaves its slot empty', async () => {
    await load([row(1, 'QxStringInput', 'note', 2), row(5, 'QxDoubleInputView', 'length'), row(0, 'Dial', 'angle')]);
    // A frame is left, top, width, height, so the odd indexes keep the top and the height.
    const topAndHeight = (name: string) => frameOf(group.GetViewForProperty('S', name)!).filter((_, i) => i % 2);
    // The priorities 5, 1 and 0 give the order length, note, angle. The first editor spans 8 to 48
    // and the two-row one 56 to 148, which leaves 52 of the 200 for the row of the unknown editor.
    expect([topAndHeight('length'), topAndHeight('note'), container.GetHeight()]).toEqual([[8, 40], [56, 92], 200]);
    expect(visibleTexts(host, container)).toEqual(['length', 'note']);
  });

  test('a third column adds a check box at the start of the row', async () => {
    const { columns } = row(1, 'QxDoubleInputView', 'length');
    // The check box column goes in front of the usual two, which moves the label from column 0 to
    // column 1.
    await load([{ priority: 1, columns: [{ controlData: 'locked' }, ...columns] }], {
      numColumns: 3,
      labelColumnIndex: 1,
    });
    // A first row starts at 8 and is 40 high, so a box of 24 is centred at 8 + (40 - 24) / 2 = 16.
    expect(frameOf(group.GetViewForProperty('S', 'locked')!)).toEqual([8, 16, 24, 24]);
  });

  test('the label of a check box has the usual size, and takes another line before it leaves the settings', async () => {
    await load([row(1, 'QxCheckBoxControl', 'on'), row(0, 'QxCheckBoxControl', 'on '.repeat(100))]);
    const [short, long] = findViews(TextView, container);
    const [left, , width] = frameOf(long);
    expect(left + width).toBeLessThanOrEqual(container.GetWidth());
    // A fresh text view serves as the yardstick, so the expectation follows the default font
    // instead of a fixed number.
    expect(short.GetHeight()).toBe(new TextView().Measure(0, 0).height);
    expect(long.GetHeight()).toBeGreaterThan(short.GetHeight());
  });

  test('a press on the label of a check box switches the box', async () => {
    await load([row(1, 'QxCheckBoxControl', 'on')]);
    tapText(host, 'on');
    expect(group.GetViewForProperty('S', 'on')?._Describe().isChecked).toBe(true);
  });

  test('nested values and indirect pick lists reach their controls', async () => {
    const listRequest = untypedMessageType('Test.Units');
    const entries = [
      { label: 'Metres', value: 'm' },
      { label: 'Feet', value: 'ft' },
    ];
    host.onWork(listRequest, () => ({ propertyName: 'S.size.unit', entries }));
    await load([row(1, 'QxStringPicker', 'size.unit')], { picklistProperties: ['S.size.unit'] });
    // The value 'ft' arrives together with the mere name of the list request, so the choices come
    // later and the picker must still end on 'Feet'. The null member must not stop the flattening
    // of its siblings, and the value of 'Other' must not reach the control of 'S'.
    host.send('PyxClientFxTools.Messages.SyncValues', {
      pickLists: [{ 'S.size.unit': { msg: { msgId: listRequest } } }],
      instances: [{ S: { extra: null, size: { unit: 'ft' } }, Other: { size: { unit: 'm' } } }],
    });
    await host.settle();
    expect(visibleTexts(host, container)).toContain('Feet');
  });

  test('an entry without a control does not drop the rest of a message, but an exiting tool does', async () => {
    await load([row(1, 'QxCheckBoxControl', 'on')]);
    group.AddInstanceName('Other');
    // 'S' is already the instance of the layout, so this also covers a name that is added twice.
    group.AddInstanceName('S');
    const box = group.GetViewForProperty('S', 'on')!;
    const enable = (enabled: boolean) => {
      // 'Other' comes first and has no control for 'none'; the entry for 'S' after it must still
      // take effect.
      const changes = { Other: { propertyName: 'none', enabled }, S: { propertyName: 'on', enabled } };
      host.send('PyxClientFxTools.Messages.EnableStateChanged', changes);
      host.run();
    };
    enable(false);
    host.send('PyxClientFxTools.Messages.ToolExiting', { ToolExit: { toolId: group.GetToolId() } });
    enable(true);
    // The box is disabled by the first message. It would be enabled again if the group still
    // listened after the exit of its own tool.
    expect(box.IsEnabled()).toBe(false);
  });

  test('a message that arrives while the settings are hidden hides no label', async () => {
    await load([row(2, 'QxStringInput', 'note'), row(1, 'QxCheckBoxControl', 'on')]);
    container.Hide();
    // The message is handled while the container is hidden. That must not be mistaken for settings
    // that the host has hidden one by one.
    host.send('PyxClientFxTools.Messages.SyncValues', { instances: [{ S: { note: 'New' } }] });
    await host.settle();
    container.Show();
    expect(visibleTexts(host, container)).toEqual(expect.arrayContaining(['note', 'on']));
  });

  test('the host hides a setting with its label', async () => {
    await load([row(2, 'QxStringInput', 'note'), row(1, 'QxCheckBoxControl', 'on')]);
    for (const [visible, labels] of [
      [false, ['note']],
      [true, ['note', 'on']],
    ] as const) {
      host.send('PyxClientFxTools.Messages.VisibilityChanged', { S: { propertyName: 'on', visible } });
      await host.settle();
      expect(visibleTexts(host, container)).toEqual(labels);
    }
  });
});

describe('the widget', () => {
  const stage: StageConfiguration = {
    id: 'tools',
    zones: [
      { location: 'topRight', defaultState: 'open' },
      { location: 'bottomCenter', defaultState: 'open' },
    ],
    widgets: [{ ...toolSettings, position: 'topRight', ShowHandle: true }, narrowToolSettings],
  };
  // The second stage has no zones or widgets. Tests open it to leave 'tools' and come back later.
  const ui = new ConfiguredUi(host, { layouts: [{ id: 'Single' }], stages: [stage, { id: 'other' }] });
  const settings = new ToolSettings('Ruler', 'Ruler', {
    length: { label: 'Length', value: 2 },
    unit: { label: 'Unit', value: 'm', choices: { m: 'Metres', ft: 'Feet' } },
  });
  tools.register('Test', 'Ruler', () => ({ prompt: '', settings }));
  tools.register('Test', 'Plain', () => ({ prompt: '' }));
  // The only setting of this tool reports that it is not useful, which must show as a disabled
  // check box.
  const idle = new ToolSettings('Idle', 'Idle', { on: { label: 'On', value: true, isUseful: () => false } });
  tools.register('Test', 'Idle', () => ({ prompt: '', settings: idle }));
  ui.start();

  // Looked up on each call, because opening a stage changes the frontstage that is asked.
  const widget = () => getManager().Frontstage()?.GetControl('toolSettings') as ToolSettingsWidget;
  const placeOf = (view: View) => host.nativeOf(view).windowPosition;
  const start = (id: string) => {
    tools.start('Test', id);
    return host.settle();
  };
  const press = (view: View) => {
    host.input.tap(host.nativeOf(view));
    return host.settle();
  };
  const open = (id: string) => {
    ui.openStage(id);
    return host.settle();
  };

  // `settings` is created once for the suite, and nothing here resets its values. The first test
  // looks for 'Metres', so it has to run before anything changes the unit.
  beforeEach(async () => {
    await open('tools');
    await start('Ruler');
  });

  test('changes travel both ways without an endless echo', async () => {
    tapText(host, 'Metres');
    tapText(host, 'Feet');
    await host.settle();
    tools.changeSetting('length', 1.23456);
    await host.settle();
    // The host keeps the full 1.23456, while the strip shows it rounded to four decimals as
    // 1.2346.
    expect([settings.get('unit'), settings.get('length')]).toEqual(['ft', 1.23456]);
    expect(visibleTexts(host, widget())).toEqual(expect.arrayContaining(['Ruler', '1.2346', 'Feet']));
  });

  test('a setting without effect is disabled', async () => {
    await start('Idle');
    expect(findViews(QxCheckBoxControl, widget()).map((box) => box.IsEnabled())).toEqual([false]);
  });

  test('it is off without settings and comes back with them, also on a stage that opens later', async () => {
    await start('Plain');
    expect([widget().GetCurrentState(), visibleTexts(host)]).toEqual([WidgetState.Off, []]);
    await open('other');
    // The tool starts while the stage with the widget is closed, so the widget has to catch up
    // when the stage opens. Starting the same tool once more must not lose the title.
    await start('Ruler');
    await open('tools');
    expect(visibleTexts(host)[0]).toBe('Ruler');
    await start('Ruler');
    expect(visibleTexts(host)[0]).toBe('Ruler');
  });

  test('over a slow host, it shows the settings of the last tool after quick changes', async () => {
    const send = vi.spyOn(host, 'send');
    // Each message from the host now arrives 100 later on the host's clock, so several are under
    // way at once.
    send.mockImplementation((...message) => host.clock.schedule(100, () => host.bridge.send(...message)));
    // The last start arrives between the answers to the widget's last two requests.
    for (const [endTime, startTime] of [
      [10, 10],
      [95, 1000],
    ]) {
      tools.endActive();
      await host.settle(endTime);
      tools.start('Test', 'Ruler');
      await host.settle(startTime);
    }
    // Restored before the expectation, so that a failure doesn't leave the host slow for the tests
    // that follow.
    send.mockRestore();
    expect([widget().GetCurrentState(), visibleTexts(host, widget())[0]]).toEqual([WidgetState.Open, 'Ruler']);
  });

  test('the settings of the next tool replace the former ones, in whatever state the widget is', async () => {
    const layout = { toolSettings: { instanceName: 'S', title: 'Next', labelColumnIndex: 0, numColumns: 2, rows: [] } };
    // The notification goes straight to the widget, past `tools`, so 'Next' needs no registration.
    const startNext = () =>
      ui.notify(widget().GetUniqueId(), 'ToolStarted', {
        PyxToolId: { Namespace: 'Test', Id: 'Next' },
        SettingsViewgroupName: UiDataToolSettingsViewGroup.Name,
        ToolSettingsLayout: layout,
      });
    for (const state of [WidgetState.Hidden, WidgetState.Off, WidgetState.Open]) {
      widget().ChangeWidgetState(state);
      await host.settle();
      // The spy is set only after the test's own state change, so it sees just the calls that the
      // new settings cause. There must be none: even a widget that is off takes the new title and
      // stays off.
      const request = vi.spyOn(widget(), 'ChangeWidgetState');
      startNext();
      await host.settle();
      expect([widget().GetCurrentState(), widget().m_titleBar?.m_titleLabel.GetText()]).toEqual([state, 'Next']);
      expect(request).not.toHaveBeenCalled();
      request.mockRestore();
    }
  });

  test("a tool whose view group is unknown does not keep the former tool's settings", async () => {
    // The message brings neither a layout with a title nor a script file to load. The title must
    // then come from the tool's id, which gives 'Unpin' here.
    const PyxToolId = { Namespace: 'ToolSettings', Id: 'TOOLTIP_Unpin' };
    ui.notify(widget().GetUniqueId(), 'ToolStarted', { PyxToolId, SettingsViewgroupName: 'Unknown' });
    await host.settle();
    expect([widget().m_settingsContainer.GetViews(), widget().m_titleBar?.m_titleLabel.GetText()]).toEqual([
      [],
      'Unpin',
    ]);
  });

  test('unpinned, it floats where it was dragged, also after another tool and after pinning', async () => {
    const { m_popupButton: pin, m_titleLabel: title } = widget().m_titleBar!;
    const pinned = placeOf(widget());
    await press(pin);
    expect(placeOf(widget())).toEqual({ x: 450, y: 386 });
    // The drag adds to the floating place: 450 - 100 = 350 and 386 + 200 = 586.
    host.input.drag(host.nativeOf(title), -100, 200);
    const dragged = { x: 350, y: 586 };
    expect(placeOf(widget())).toEqual(dragged);
    // A tool without settings turns the widget off; the dragged place must outlive that.
    await start('Plain');
    await start('Ruler');
    expect(placeOf(widget())).toEqual(dragged);
    await press(pin);
    expect(placeOf(widget())).toEqual(pinned);
    await press(pin);
    expect(placeOf(widget())).toEqual(dragged);

    host.resize(800, 300);
    await host.settle();
    // Horizontally the distance to the middle stays: 600 - 350 = 250, and 400 - 250 = 150.
    // Vertically the same rule would give 150 + 136 = 286, but the widget is held at 236, which is
    // 64 above the lower edge.
    expect(placeOf(widget())).toEqual({ x: 150, y: 236 });
    host.resize(1200, 900);
    await host.settle();
    // The fourth press leaves the widget pinned again, as the test found it.
    await press(pin);
  });

  test('the settings move to the other zone and back as the screen becomes narrow and wide', async () => {
    for (const width of [500, 1200]) {
      host.resize(width, 900);
      await host.settle();
      // Exactly one title at either width means that the two widgets take turns. The wide screen
      // comes last, which also restores the size for the next test.
      expect(visibleTexts(host).filter((text) => text === 'Ruler')).toHaveLength(1);
      expect(widget().IsVisible()).toBe(width === 1200);
    }
  });

  test('the handle minimizes and restores the zone', async () => {
    const states = [];
    for (let presses = 0; presses < 2; presses++) {
      // The notification before each press must not disturb the switching between minimized and
      // open.
      ui.notify(widget().GetUniqueId(), 'widget_state_changed');
      await host.settle();
      await press(widget().m_handle!);
      states.push(widget().GetZone()?.GetCurrentState());
    }
    expect(states).toEqual([ZoneState.Minimized, ZoneState.Open]);
  });
});
