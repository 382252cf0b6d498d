/*
 * Runs the built tessivane script in the smallest host and checks that a user can get from the
 * list of models to properties and widgets, and that the log names the mistakes of a host. A new
 * host is made for each test on a fake clock, and its warnings and errors gather in one shared
 * list. The tests of mistakes replace a function, an answer or a message of that host, or send it
 * something wrong, let fake time pass, and compare the list with the expected lines. What has to
 * be wrong from the start is changed before the host starts.
 */
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, afterEach, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { buildScript } from '../../test/app/buildScript';
import { HostClasses } from './HostClasses.mjs';
import { NativeView } from './NativeView.mjs';
import { SmallestHost } from './SmallestHost.mjs';

/**
 * The folder has a random ending, so that runs side by side do not overwrite each other's script.
 */
const folder = mkdtempSync(join(tmpdir(), 'smallest-host-'));
const script = join(folder, 'tessivane.js');
// The script is built once for all tests, because building is slow: the hook may take up to 60
// seconds of real time.
beforeAll(async () => writeFileSync(script, await buildScript('tessivane')), 60_000);
afterAll(() => rmSync(folder, { recursive: true }));

let host;
let warnings;
// Only these three functions follow the fake clock. Date and the others stay real, so code that
// compares times of day sees hardly any time pass during a pause.
beforeEach(() => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'setInterval', 'clearInterval'] });
  warnings = [];
  // The parts after the level are joined, so a warning with the parts "Host" and "text" is kept as
  // "Host: text". Lines of other levels are dropped.
  host = new SmallestHost((level, ...line) => {
    if (level === 'warning' || level === 'error') warnings.push(line.join(': '));
  });
});
// Some tests spy on the prototypes of HostClasses and NativeView, which all hosts share. Without
// the restoring, a mistake would leak into the tests that follow.
afterEach(() => {
  vi.restoreAllMocks();
  host.stop();
});

/**
 * Moves the fake clock on and lets promises settle between the timers. Without such a pause no
 * timer of the scripts or the host fires.
 */
const pause = (seconds = 1) => vi.advanceTimersByTimeAsync(seconds * 1000);

/**
 * Presses one name after the other. The second of fake time after each press lets the next name
 * appear before it is pressed.
 */
async function press(...names) {
  for (const name of names) {
    host.press(name);
    await pause();
  }
}

it("leads the user from the list of models to an element's properties and to the host's own widget", async () => {
  host.start(script);
  await pause();
  await press('Pump station', 'Pump hall', 'Expand Pumps', 'P-102');
  // The texts are joined with commas, so this one string also proves that the heading, group,
  // property and value follow each other directly.
  expect(host.texts.join()).toContain('P-102,Pumps,General,Flow,8 l/s');
  host.touchElement('V-7');
  await pause();
  expect(host.texts.join()).toContain('V-7,Valves,General,Diameter,150 mm');

  await press('Inspections');
  expect(host.texts).toEqual(['P-101: 14 May', 'P-102: 2 June', 'V-7: 9 March']);
  host.pressBack();
  await pause();
  await press('Models', 'Pump station', 'Pump hall');
  // The whole list is compared here, so no properties of V-7 and no inspections may be left after
  // the model is opened again.
  expect(host.texts).toEqual(['Classification', 'Pumps', 'Valves']);
  expect(warnings).toEqual([]);
});

// Guards against warnings that come too early. The log has to wait longer than such a delay, but
// the tests of lost answers also need it to speak within their 20 seconds.
it('names no mistake of a host that is right but takes three seconds for each message', async () => {
  const { call } = host.scripts;
  // A plain function, because it needs the scripts object as its own this; the arrow function in
  // the timer then keeps it.
  host.scripts.call = function (...args) {
    // Only messages are late. Other calls go through at once and return their result, which a
    // delayed call cannot do.
    if (args[0] !== '__onPyxClientFxMessageReceived') return call.apply(this, args);
    setTimeout(() => call.apply(this, args), 3000);
  };
  host.start(script);
  // Thirty seconds have room for ten messages of three seconds that wait for each other.
  await pause(30);
  for (const name of ['Pump station', 'Pump hall', 'Expand Pumps', 'P-102']) {
    host.press(name);
    await pause(30);
  }
  expect(host.texts.join()).toContain('P-102,Pumps,General,Flow,8 l/s');
  expect(warnings).toEqual([]);
});

/**
 * The type of the messages that announce an item as opened or notify it. The next two are the type
 * of a reply to a request, and the key of the status in it.
 */
const EVENT = 'PyxClientFx.Message.IConfigurable';
const REPLY = '__pyxclientfx_response_message';
const STATUS = '__pyxclientfx_message_response_status';
/**
 * Hands over the type and the raw text without host.messages.send, so that a test can pass swapped
 * arguments or text that is not JSON.
 */
const receive = (...message) => host.scripts.call('__onPyxClientFxMessageReceived', ...message);
const notify = (uniqueId, notification, notificationArgs) =>
  host.messages.send(EVENT, { message: 'notification', uniqueId, notification, notificationArgs });
/**
 * Announces a control "page" in the stage "open". Its view group is the part that varies: "Open"
 * goes with a wrong class, "Opne" is itself the mistake.
 */
const browserOf = (initialViewGroupName) => ({
  message: 'opened',
  uniqueId: 'open/page',
  classId: 'ViewGroupBrowser',
  id: 'page',
  type: 'Content',
  options: { defaultLayoutIndex: 0, initialViewGroupName },
});

/** Opens the model, and adds a zone with a widget to its frontstage. The widget's class is also its id. */
async function openWithWidget(classId, options) {
  host.start(script);
  await pause();
  await press('Pump station', 'Pump hall');
  // The id also serves as the uniqueId, by which notify addresses the widget later.
  const open = (control) => host.messages.send(EVENT, { message: 'opened', uniqueId: control.id, ...control });
  // The zone is announced before the widget, whose position "topCenter" repeats the zone's
  // location.
  open({ id: 'topCenter', classId: 'Zone', options: { location: 'topCenter', defaultState: 'open' } });
  open({ id: classId, classId, type: 'Widget', options: { position: 'topCenter', ...options } });
  await pause();
}

/**
 * A single row with two columns: the label in column 0, as labelColumnIndex says, and its text
 * field in column 1. Tests that need other settings work on a copy, because this object is shared.
 */
const settingsOfTool = {
  PyxToolId: { Namespace: 'Example', Id: 'Measure' },
  SettingsViewgroupName: 'UiDataToolSettings',
  ToolSettingsLayout: {
    toolSettings: {
      instanceName: 'Measure',
      title: 'Measure',
      numColumns: 2,
      labelColumnIndex: 0,
      rows: [{ priority: 1, columns: [{ controlData: 'Unit' }, { itemType: 'QxStringInput', controlData: 'Unit' }] }],
    },
  },
};

it.each([true, undefined])('shows the settings of a tool beside the tools, if isFreeform is %s', async (isFreeform) => {
  // The host has to answer this before the tool starts. The empty object means that no setting
  // gets an initial value.
  host.messages.requests['PyxClientFxTools.Messages.QueryInitialValues'] = () => ({});
  await openWithWidget('ToolSettings', { isFreeform, toolTip: 'Tool settings', iconPath: 'cog.png' });
  notify('ToolSettings', 'ToolStarted', settingsOfTool);
  await pause();
  expect(host.texts).toContain('Unit');
  // Pressing the host's own widget shows that the tools can still be reached beside the settings.
  await press('Inspections');
  expect(host.texts).toContain('P-101: 14 May');
  expect(warnings).toEqual([]);
});

/** Makes the host work on the requests of this type, but never reply. */
function loseReplyTo(type) {
  // The original functions are kept, because both are replaced below and still do the real work.
  const { requests, send } = host.messages;
  const answer = requests[type];
  let isLost = false;
  // Marks that a reply is due. The real answer is still worked out, so whatever else the host does
  // for the request happens as usual.
  requests[type] = (data) => {
    isLost = true;
    return answer(data);
  };
  // Swallows the first reply after the marked request and then clears the mark. If GetModels is
  // asked, its reply is lost, but the reply to the next request of another type gets through. This
  // relies on no other reply being sent in between.
  host.messages.send = (...message) => {
    if (!isLost || message[0] !== REPLY) send.apply(host.messages, message);
    else isLost = false;
  };
}

describe('the log names what a host does wrong, once', () => {
  // Each row holds the name of the mistake, a function that makes it, and the line that the log
  // must have, without its "Host: ".
  it.each([
    [
      'a missing function',
      () => host.scripts.define({ executeJavaScriptFromFile: undefined }),
      'The host has not defined the function executeJavaScriptFromFile',
    ],
    [
      'an impossible density',
      () => host.scripts.define({ __PYXCLIENTFXJS_SCREEN_DISPLAY_DENSITY: '2x' }),
      'The host has to set __PYXCLIENTFXJS_SCREEN_DISPLAY_DENSITY to a positive number',
    ],
    [
      'an impossible locale',
      () => host.scripts.define({ __PYXCLIENTFXJS_LOCALE: 'German (Austria)' }),
      'The host has set __PYXCLIENTFXJS_LOCALE to something that is no language tag',
    ],
    [
      'classes that are known by their names with dots',
      () => host.scripts.define({ createUiContextJavaClassWrapper: (name) => (name.includes('/') ? null : name) }),
      'The host does not know the class com/vantrel/android/pyx/JavaScriptUiContext',
    ],
    [
      'a native view that is null',
      () => {
        // Taken before the spy replaces it, so that views of all other classes are still created,
        // with the host's own object as this.
        const create = HostClasses.prototype.createPortableUiView;
        vi.spyOn(HostClasses.prototype, 'createPortableUiView').mockImplementation(function (className) {
          return className.endsWith('/PortableUiTextView') ? null : create.call(this, className);
        });
      },
      'The host has created no native view of the class com.vantrel.android.pyx.PortableUiTextView',
    ],
    [
      'the wrong id in the answer of a service',
      () => {
        // The answers of services are sent under a type that starts with "QM.", not as a reply, so
        // only these get the wrong id.
        const { send } = host.messages;
        host.messages.send = (type, data) =>
          send.call(host.messages, type, type.startsWith('QM.') ? { ...data, Id: 'js_107' } : data);
      },
      'The host has not yet answered QM.ProjectHandler.GetActiveProject with the "Id" of the request, but with another one',
    ],
    [
      'no answer to a request',
      () => loseReplyTo('Tessivane.Query.GetModels'),
      'The host has not yet answered Tessivane.Query.GetModels',
    ],
    [
      'a screen that never gets its container',
      () => {
        // Only this one method is swallowed. All other calls still reach the scripts, so the
        // screen is added but stays without a container.
        const { callMethod } = host.scripts;
        host.scripts.callMethod = (id, method, ...rest) =>
          method === '_OnPlatformContainerViewCreated' ? undefined : callMethod.call(host.scripts, id, method, ...rest);
      },
      'A screen has been added, but the host has not called its _OnPlatformContainerViewCreated',
    ],
    [
      'a stage that is accepted but never opened',
      () => {
        // Returning without an exception counts as agreeing. As the real handler does not run, no
        // message about the stage follows.
        host.messages.actions.handleUiControlRequest = () => undefined;
      },
      'The host has agreed to open the stage "open", but has not',
    ],
    [
      'a result of an action without its type',
      () => host.scripts.define({ executePyxClientFxPluginAction: () => '{}' }),
      'The result of the action "getLocalizedStringsRequest" has no known "responseType"',
    ],
    [
      'an action that returns no result',
      () => {
        // No result at all is another mistake than the one above, where there is a result but its
        // type is missing.
        host.messages.actions.getLocalizedStringsRequest = () => undefined;
      },
      'The host has to return the result of the action "getLocalizedStringsRequest" at once',
    ],
    [
      'a misspelt status',
      () => {
        // The reply keeps its id and data, so the scripts can match it to its request and only the
        // status is wrong.
        const { send } = host.messages;
        host.messages.send = (type, data) =>
          send.call(host.messages, type, type === REPLY ? { ...data, [STATUS]: 'ok' } : data);
      },
      'A reply of the host has neither the status "success" nor "error"',
    ],
    [
      'a text without a width',
      () => {
        // A call with a size gets 0, which is the mistake. A call without one gets 7 for each
        // character, so "Unit" is 28 wide.
        const measure = (text, size) => (size ? 0 : 7 * text.length);
        vi.spyOn(NativeView.prototype, 'View_MeasureText').mockImplementation(measure);
      },
      'The host measures texts as 0 wide',
    ],
    [
      'an exception in a function of the host',
      () => {
        // The log has to name both the action and the message of the exception.
        host.messages.actions.handleAbstractUiStateRequest = () => {
          throw new Error('The store is closed');
        };
      },
      `The host's action "handleAbstractUiStateRequest" has failed: The store is closed`,
    ],
  ])('at the start: %s', async (_mistake, make, line) => {
    // The mistake has to be in place before the start, because the scripts ask for these things
    // while they load and open the first screen.
    make();
    host.start(script);
    await pause(20);
    // Such an early mistake can cause further warnings, so the others are ignored. The length of 1
    // proves that the line appears and is not repeated.
    expect(warnings.filter((warning) => warning === `Host: ${line}`)).toHaveLength(1);
  });

  // Each entry holds a function that makes the mistake and the line that is expected for it. The
  // functions run against an app that has already started.
  const mistakes = {
    'swapped arguments': [
      () => receive('{"secret":1}', 'Example.Message'),
      '__onPyxClientFxMessageReceived takes the type first, and then the text',
    ],
    'a text that is not JSON': [
      () => receive('Example.Message', 'secret'),
      'What the host has sent as "Example.Message" is not JSON text',
    ],
    'a reply to nothing': [
      () => receive(REPLY, '{"__pyxclientfx_message_id":"js_1"}'),
      'The host has replied to a request that is not waiting: its id is js_1',
    ],
    'a late result of no action': [
      () => host.messages.send('PyxClientFx.Plugin.ResponseSuccess', { callbackId: 'js_1' }),
      'The late result of an action has an unknown "callbackId": js_1',
    ],
    'a method that a view does not have': [
      () => host.scripts.callMethod(1, 'secret'),
      'There is no method to bind for "1 secret"',
    ],
    'a touch of no view': [
      () => host.scripts.call('__onPyxClientFxJsPlatformContextPointerEvent', 0, 1, 1, 0, 7, 1, 1, 1),
      'A pointer event names a view that there has never been: 7',
    ],
    'a touch without a code': [
      () => host.scripts.call('__onPyxClientFxJsPlatformContextPointerEvent', 300, 1, 0, 0, 101, 1, 1, 1),
      'A pointer event has an unknown code: 300',
    ],
    'a control of an unknown class': [
      () => host.messages.send(EVENT, { ...browserOf('Open'), classId: 'Browser' }),
      'No class is registered for controls of type "Browser"; "page" is left out',
    ],
    'a control without a class id': [
      () => host.messages.send(EVENT, { message: 'opened', uniqueId: 'open/list', id: 'list' }),
      'A message about the item "open/list" lacks its "classId"',
    ],
    'an unknown view group': [
      () => host.messages.send(EVENT, browserOf('Opne')),
      'The control "page" names an unknown view group: "Opne"',
    ],
    'an item that was never announced': [
      () => host.messages.send(EVENT, { message: 'notification', uniqueId: 'opne', notification: 'opened' }),
      'The host has notified the item "opne", which it has not announced',
    ],
    'an unknown notification': [
      () => host.messages.send(EVENT, { message: 'notification', uniqueId: 'open', notification: 'opend' }),
      'The item "open" takes no notification "opend"',
    ],
  };

  it('while the app runs', async () => {
    host.start(script);
    await pause();
    // All mistakes are made twice in the same app, but each line is expected once: 24 calls have
    // to give 12 lines.
    for (const [make] of [...Object.values(mistakes), ...Object.values(mistakes)]) {
      // Some of these calls throw back into the host. The loop has to go on, as the log is what
      // counts here.
      try {
        make();
      } catch {
        // The host's own call fails, too.
      }
    }
    await pause(20);
    // Both lists are sorted, because some lines come at once and others only after a wait.
    // Comparing whole lists also catches any extra line.
    expect(warnings.sort()).toEqual(
      Object.values(mistakes)
        .map(([, line]) => `Host: ${line}`)
        .sort(),
    );
  });

  it.each([
    [
      'a 3D view that is never reported open',
      () => {
        // The host does its work for the 3D view, but the message that reports it as open is
        // dropped.
        const { send } = host.messages;
        host.messages.send = (type, data) =>
          type === 'PyxClientFx.Message.ViewOpened' ? undefined : send.call(host.messages, type, data);
      },
      'The host has been asked to open a 3D view, but has reported neither success nor an error for its handle',
    ],
    [
      'a 3D view of another id',
      () => {
        // Only the viewport gets another id. Data may be absent in a message, hence the optional
        // access.
        const { send } = host.messages;
        host.messages.send = (type, data) =>
          send.call(host.messages, type, data?.id === 'PyxViewport' ? { ...data, id: 'view' } : data);
      },
      'The stage "3dModel" has no control of the class and the id "PyxViewport"',
    ],
    ...['KelvraCache.Query.OpenProject', 'Views.Query.RefreshViews'].map((type) => [
      `no answer to ${type}`,
      () => loseReplyTo(type),
      `The host has not yet answered ${type}`,
    ]),
    [
      'a change of state that is accepted but never announced',
      () => {
        // Accepts the change and does nothing, so no announcement follows. Other requests still
        // get the real handler.
        const { handleUiControlRequest: handle } = host.messages.actions;
        host.messages.actions.handleUiControlRequest = (request) =>
          request.requestId === 'ChangeState' ? undefined : handle(request);
      },
      'The host has not yet answered ChangeState',
    ],
  ])('on the way to the model: %s', async (_mistake, make, line) => {
    make();
    host.start(script);
    await pause();
    // A mistake such as an unanswered OpenProject can end the way early, so only names that are on
    // the screen are pressed.
    for (const name of ['Pump station', 'Pump hall']) if (host.texts.includes(name)) await press(name);
    host.touchElement('V-7');
    await pause(20);
    // Unlike at the start, the whole log is compared: one mistake must give one line and no
    // further ones.
    expect(warnings).toEqual([`Host: ${line}`]);
  });

  // Each row names the request whose result is spoilt and a function that turns the right result
  // into the wrong one, for example the bare items in place of the object around them.
  it.each([
    [
      'a menu that is never announced',
      'initializeBackstage',
      () => undefined,
      'The host has agreed to make the side menu, but has not announced it',
    ],
    ['a bare list of entries', 'getItemsList', ({ items }) => items, 'The reply to "getItemsList" has no "items"'],
    ['a bare entry', 'getItem', ({ item }) => item, 'The reply to "getItem" has no "item" for "open"'],
    [
      'an unknown type of entry',
      'getItem',
      ({ item }) => ({ item: item && { ...item, type: 'Page' } }),
      'The menu\'s entry "open" has to be of the type "Tab" or "Command"',
    ],
  ])('on the way back: %s', async (_mistake, requestId, change, line) => {
    const { handleUiControlRequest: handle } = host.messages.actions;
    // For initializeBackstage the real handler is not even called, since it would announce the
    // menu. For the others it runs first, and its result is then changed.
    host.messages.actions.handleUiControlRequest = (request) =>
      request.requestId === requestId
        ? change(requestId === 'initializeBackstage' || handle(request))
        : handle(request);
    host.start(script);
    await pause();
    await press('Pump station', 'Pump hall');
    host.pressBack();
    await pause(20);
    expect(warnings).toEqual([`Host: ${line}`]);
  });

  // Each row gives the id of an item and the options that are laid over its own when the host
  // announces it.
  it.each([
    [
      'a misspelt state of a zone',
      'topRight',
      { currentState: 'opne' },
      'There is no zone state "opne", only off, minimized, open, popup, floating',
    ],
    [
      'an unknown task',
      'taskManager',
      { activeTaskId: 'reveiw' },
      'The task manager "taskManager" shows no tools, because its "activeTaskId" names none of its tasks',
    ],
    [
      'tools in a zone at the bottom',
      'taskManager',
      { position: 'bottomRight' },
      'A task manager needs the zone "topLeft" or "topRight"',
    ],
    [
      'a tool without its data',
      'taskManager',
      { items: { review: { id: 'review', type: 'Task', _items: [{ id: 'fit' }] } } },
      'The tool "fit" has no "itemData", and is left out',
    ],
    [
      'tools under another name',
      'taskManager',
      { items: { review: { id: 'review', type: 'Task', items: [] } } },
      'The tools of "review" have to be in "_items", not in "items"',
    ],
    [
      'a tab without an icon',
      'modelBrowser',
      { iconPath: undefined },
      'The widget "modelBrowser" needs an "iconPath" and a "toolTip" for its tab',
    ],
  ])('over the model: %s', async (_mistake, id, options, line) => {
    // The options are merged one level deep: "items" replaces the whole set of tasks, while
    // options that the row does not name stay right. An undefined iconPath takes the icon away.
    const { send } = host.messages;
    host.messages.send = (type, data) =>
      send.call(host.messages, type, data?.id === id ? { ...data, options: { ...data.options, ...options } } : data);
    host.start(script);
    await pause();
    await press('Pump station', 'Pump hall');
    await pause(20);
    expect(warnings).toEqual([`Host: ${line}`]);
  });

  it('settings of an unknown name', async () => {
    await openWithWidget('ToolSettings', { isFreeform: true });
    // A shallow copy is enough here, because only a member at the top changes.
    notify('ToolSettings', 'ToolStarted', { ...settingsOfTool, SettingsViewgroupName: 'Settings' });
    await pause();
    expect(warnings).toEqual(['Host: The control "ToolSettings" names an unknown view group: "Settings"']);
  });

  it('a setting of an unknown type, and an unknown tool that has started', async () => {
    host.messages.requests['PyxClientFxTools.Messages.QueryInitialValues'] = () => ({});
    await openWithWidget('ToolSettings', { isFreeform: true });
    // A deep copy, because the change is made inside a nested column and would otherwise reach the
    // shared settings.
    const settings = structuredClone(settingsOfTool);
    settings.ToolSettingsLayout.toolSettings.rows[0].columns[1].itemType = 'Text';
    notify('ToolSettings', 'ToolStarted', settings);
    // The settings name the same tool without harm. It is this message to the task manager that
    // requires the tool to belong to a task.
    notify('3dModel/taskManager', 'itemStarted', 'Measure');
    await pause();
    // The first line ends with a list of the known types. The pattern asks only for QxStringInput
    // in it, so that new types do not break the test.
    expect(warnings).toEqual([
      expect.stringMatching(/^Host: A setting has the unknown "itemType" "Text"; there are only .*QxStringInput/),
      'Host: The host has started the tool "Measure", which no task has',
    ]);
  });

  it('a message of the host that it does not let the scripts show', async () => {
    await openWithWidget('NotificationsPane', {});
    // The pane is to hide, but is hidden already: the host has nothing to report.
    notify('NotificationsPane', 'notificationAdded', '');
    // A missing answer would be in the log after this time, so an empty list means that none was
    // expected.
    await pause(20);
    expect(warnings).toEqual([]);
    // Two texts arrive while the pane cannot be shown, yet the log may name the missing answer
    // only once.
    for (const text of ['Saved', 'Saved again']) notify('NotificationsPane', 'notificationAdded', text);
    await pause(20);
    const answer = 'setState of the NotificationsPane with the notification "stateChanged"';
    expect(warnings).toEqual([`Host: The host has not yet answered ${answer}`]);
  });

  it('a refusal that no script has expected', async () => {
    // Lies in the shared temporary folder, which is deleted after the last test.
    const careless = join(folder, 'careless.js');
    // The call's promise is dropped, so nothing handles its rejection when the host has no answer
    // to the request.
    writeFileSync(careless, 'PyxClientFx.OpenProject()');
    host.start(script);
    host.scripts.run(careless);
    await pause();
    // The line comes under the name "Portable UI" and not "Host", and it carries the reason of the
    // rejection.
    const line = 'Unhandled rejection: This host has no answer to PyxClientFx.Message.OpenProject';
    expect(warnings).toEqual([`Portable UI: ${line}`]);
  });
});
