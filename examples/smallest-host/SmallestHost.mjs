import { Frontstages } from './Frontstages.mjs';
import { HostClasses } from './HostClasses.mjs';
import { Messages } from './Messages.mjs';
import { DENSITY } from './NativeView.mjs';
import { elements } from './pumpStation.mjs';
import { Scripts } from './Scripts.mjs';
import { selectInView, serveModel } from './serveModel.mjs';
import { serveStart } from './serveStart.mjs';

const TOUCH_DOWN = 0;
const TOUCH_UP = 2;
const TAP = 7;
const BACK = -8;
const FRAME_MS = 10;

const viewport = { id: 'PyxViewport', classId: 'PyxViewport', defaultLayoutIndex: 0 };

/** The tools over the model, in a column at its top left. */
const tools = [
  { id: 'inspections', itemData: { id: 'inspections', tooltip: 'Inspections', iconPath: 'calendar.png' } },
];
const taskManager = {
  id: 'taskManager',
  classId: 'TaskManager',
  position: 'topLeft',
  isFreeform: true,
  activeTaskId: 'review',
  items: { review: { id: 'review', type: 'Task', _items: tools } },
};

/** The controls of each frontstage. The scripts look for some of these ids, such as "PyxViewport". */
const frontstages = {
  open: [{ id: 'openBrowser', classId: 'ViewGroupBrowser', initialViewGroupName: 'Open', defaultLayoutIndex: 0 }],
  '3dModel': [
    viewport,
    taskManager,
    {
      id: 'modelBrowser',
      classId: 'ComponentHierarchyPanel',
      position: 'topRight',
      toolTip: 'Model browser',
      iconPath: 'tree.png',
    },
    {
      id: 'PropertiesWidget',
      classId: 'PropertiesWidget',
      position: 'bottomRight',
      toolTip: 'Properties',
      iconPath: 'info.png',
      currentState: 'off',
    },
  ],
  // Having the same id, the 3D view of the model's frontstage moves here.
  inspections: [
    viewport,
    {
      id: 'inspections',
      classId: 'InspectionWidget',
      position: 'topRight',
      toolTip: 'Inspections',
      iconPath: 'calendar.png',
    },
  ],
};

/** The side menu, which leads back from an open model. */
const menu = [{ id: 'open', type: 'Tab', label: 'Models', frontstageId: 'open' }];

/** A host without a window: its screen is a tree of views, and its user presses what is called by name. */
export class SmallestHost {
  scripts = new Scripts();
  messages = new Messages(this.scripts);
  frontstages = new Frontstages(this.messages, frontstages, menu);
  #classes = new HostClasses(this.scripts, this.messages, { width: 1024, height: 768 });
  #timer;

  /** `log` gets the level of each line, the part of the scripts that writes it, and the text. */
  constructor(log) {
    this.scripts.define({
      __logv: (...line) => log('verbose', ...line),
      __logd: (...line) => log('debug', ...line),
      __logi: (...line) => log('info', ...line),
      __logw: (...line) => log('warning', ...line),
      __loge: (...line) => log('error', ...line),
      executeJavaScriptFromFile: (path) => this.scripts.run(path),
      getJsValueFromFile: () => null,
      __PYXCLIENTFXJS_SCREEN_DISPLAY_DENSITY: DENSITY,
    });
    serveStart(this.messages);
    serveModel(this.messages);
    this.messages.requests['Inspections.Query.GetDates'] = () =>
      elements.map(({ name, inspection }) => ({ name, date: inspection }));
  }

  /** Runs the built script, which starts the app, and then the host's own. */
  start(builtScript) {
    this.scripts.run(builtScript);
    this.scripts.run(new URL('InspectionWidget.js', import.meta.url));
    this.frontstages.announce();
    this.#timer = setInterval(() => {
      for (const view of this.#visibleViews()) view.reportFrame();
    }, FRAME_MS);
  }

  stop() {
    clearInterval(this.#timer);
  }

  /** What the screen shows, from the lowest view to the topmost. */
  get texts() {
    const hasRoom = (view) => view.place('x').length > 0 && view.place('y').length > 0;
    return this.#visibleViews()
      .filter((view) => view.text && hasRoom(view))
      .map(({ text }) => text);
  }

  /** Touches the middle of the topmost view that has this text, or this name for screen readers. */
  press(name) {
    const named = this.#visibleViews().findLast((view) => view.text === name || this.#nameOf(view) === name);
    if (!named) throw new Error(`"${name}" is not on the screen, which shows: ${this.texts.join(' | ')}`);
    const middleOf = ({ start, length }) => start + length / 2;
    const [x, y] = [middleOf(named.place('x')), middleOf(named.place('y'))];
    const touched = this.#root.findAt(x, y);
    const [left, top] = [touched.place('x').start, touched.place('y').start];
    for (const code of touched.takesTaps ? [TOUCH_DOWN, TOUCH_UP, TAP] : [TOUCH_DOWN, TOUCH_UP]) {
      const point = [x - left, y - top];
      this.scripts.call('__onPyxClientFxJsPlatformContextPointerEvent', code, ...point, 0, touched.id, 1, x, y);
    }
  }

  /** Closes what is open, or goes back a page. Where there is neither, it opens the menu. */
  pressBack() {
    const press = (closesOnly) => this.scripts.call('__onMessageForPyxClientFxJsUiContext', BACK, closesOnly, 0, 0, -1);
    if (!press(1)) press(0);
  }

  touchElement(name) {
    selectInView(this.messages, name);
  }

  get #root() {
    return this.#classes.defaultScreen.container;
  }

  #visibleViews(view = this.#root) {
    return view.isVisible ? [view, ...view.children.flatMap((child) => this.#visibleViews(child))] : [];
  }

  #nameOf({ id }) {
    const description = this.scripts.call('__describePyxClientFxJsView', id);
    return description?.tooltip || description?.name;
  }
}
