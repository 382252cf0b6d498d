import type { EventData, EventType, PluginAction, RequestType } from '../src/pyxclientfx/core/bridge/messageTypes';
import type { HostFunctions } from '../src/pyxclientfx/core/hostFunctions';
import { strings } from './assets/strings/strings';
import { acknowledged } from './bridge/acknowledged';
import { type ActionHandler, Bridge, type WorkHandler } from './bridge/Bridge';
import { Clock } from './bridge/Clock';
import { missingListeners } from './bridge/missing';
import { callScripts } from './bridge/scripts';
import { followRecords } from './engine/cache/followRecords';
import { ModelCache } from './engine/cache/ModelCache';
import { ModelNews } from './engine/cache/ModelNews';
import { ProjectFiles } from './engine/cache/ProjectFiles';
import { serveModelCache } from './engine/cache/serveModelCache';
import { serveModelContents } from './engine/cache/serveModelContents';
import { serveProjectFiles } from './engine/cache/serveProjectFiles';
import type { Clashes } from './engine/clash/Clashes';
import { serveClashes } from './engine/clash/serveClashes';
import { serveClashIssues } from './engine/clash/serveClashIssues';
import { serveColorCoding } from './engine/colorcoding/serveColorCoding';
import { ComparisonTool } from './engine/comparison/ComparisonTool';
import { serveComponents } from './engine/components';
import { serveDisplay } from './engine/display/serveDisplay';
import { Engine } from './engine/Engine';
import { Evaluator } from './engine/evaluation/Evaluator';
import { serveGroups } from './engine/groups/serveGroups';
import { serveMeasuring } from './engine/measure/serveMeasuring';
import { serveContent } from './engine/presentation/content/serveContent';
import { Presentation } from './engine/presentation/Presentation';
import { ElementProperties } from './engine/properties/ElementProperties';
import { serveRowActions } from './engine/properties/serveRowActions';
import { Signal } from './engine/Signal';
import { serveSavedViews } from './engine/savedviews/serveSavedViews';
import { serveSearch } from './engine/search/serveSearch';
import type { Sections } from './engine/sections/Sections';
import { serveSections } from './engine/sections/serveSections';
import { serveSettingChanges } from './engine/serveSettingChanges';
import { serveAppSettings } from './engine/settings/appSettings';
import { Status } from './engine/status/Status';
import { Viewing } from './engine/Viewing';
import { Input } from './input/Input';
import { Keyboard } from './input/Keyboard';
import { language } from './language/language';
import { translated } from './language/texts';
import { Layout, type Span } from './layout/Layout';
import { ClassCalls, type MethodLookup, type PlatformMethods } from './platform/ClassCalls';
import { Dialogs } from './platform/dialogs';
import { Files } from './platform/Files';
import { Pictures } from './platform/Pictures';
import { platformClasses } from './platform/platformClasses';
import { type StoredValues, Stores } from './platform/Stores';
import { type Channel, MemoryNetwork } from './services/collaboration/Channel';
import { Collaboration } from './services/collaboration/Collaboration';
import { FormService } from './services/forms/FormService';
import type { TabSignIn } from './services/identity/Session';
import { serveIssues } from './services/issues/serveIssues';
import { LocalCloud } from './services/LocalCloud';
import { FormMedia } from './services/media/FormMedia';
import { serveFormMedia } from './services/media/serveFormMedia';
import { Attachments } from './services/pictures/Attachments';
import { Redlining } from './services/pictures/Redlining';
import type { RecordStore } from './storage/RecordStore';
import { Storage } from './storage/Storage';
import { type Face, NoFace } from './views/Face';
import type { NativeView } from './views/NativeView';
import { nativeViews } from './views/nativeViews';
import { PortableUiFragment } from './views/PortableUiFragment';
import { PortableUiMapFragment } from './views/PortableUiMapFragment';
import { PortableUiView } from './views/PortableUiView';
import { PortableUiEditTextView } from './views/text/PortableUiEditTextView';
import type { ViewHost } from './views/ViewHost';
import { LocalSites } from './views/web/LocalSites';

export interface HostOptions {
  width?: number;
  height?: number;
  /** Physical pixels to a layout unit. */
  density?: number;
  /** The kind of device: 0 unknown, 1 phone, 2 tablet, 3 desktop. */
  idiom?: number;
  /** Where everything that survives a reload is kept. By default, in memory. */
  records?: RecordStore;
  stores?: Partial<StoredValues>;
  strings?: Stores['strings'];
  face?: Face;
  /** The password of the local demo accounts, which the sign-in page shows. */
  demoPassword?: string;
  /** Keeps this tab's own sign-in over a reload. By default, in memory. */
  tabSignIn?: TabSignIn;
  /** Joins this host to the others of this browser. By default there are none. */
  channel?: Channel;
}

type LogLevel = 'trace' | 'debug' | 'info' | 'warning' | 'error';

export interface LogLine {
  level: LogLevel;
  namespace: string;
  message: string;
}

/** The codes of the lifecycle events that the host sends to the scripts. */
const LIFECYCLE = { start: -3, pause: -4, resume: -5, stop: -6, destroy: -7, back: -8 };
const SCREEN_SIZE_CHANGED = -15;
const PHONE = 1;

/** The host without a window: the layer beneath the scripts, driven by tests or by a page. */
export class Host implements ViewHost {
  readonly clock = new Clock();
  readonly bridge = new Bridge(this.clock, (message) => this.reportMissing(message));
  readonly layout = new Layout();
  readonly input = new Input(this);
  readonly keyboard = new Keyboard(this);
  readonly dialogs = new Dialogs();
  readonly files = new Files();
  readonly pictures = new Pictures(this);
  readonly engine = new Engine();
  readonly evaluator = new Evaluator(this);
  readonly models: ModelCache;
  readonly projectFiles: ProjectFiles;
  readonly viewing: Viewing;
  readonly sections: Sections;
  readonly clashes: Clashes;
  readonly news: ModelNews;
  readonly properties: ElementProperties;
  readonly status: Status;
  readonly presentation: Presentation;
  readonly storage: Storage;
  readonly sites = new LocalSites();
  readonly cloud: LocalCloud;
  readonly collaboration: Collaboration;
  readonly formMedia: FormMedia;
  readonly attachments: Attachments;
  readonly redlining = new Redlining(this);
  readonly forms = new FormService(this.bridge);
  readonly stores: Stores;
  readonly classes: ClassCalls;
  /** The live native views by the id of their script view. */
  readonly views = new Map<number, NativeView>();
  /** The window's size, and its full height when no keyboard covers part of the screen. */
  readonly screen: { width: number; height: number; fullHeight: number; density: number; idiom: number };
  readonly screenWidthChanged = new Signal();
  /** Passes the views whose frames have changed. */
  readonly laidOut = new Signal<[ReadonlySet<NativeView>]>();
  /** A view was shown or hidden. */
  readonly visibilityChanged = new Signal<[view: NativeView]>();
  readonly log: LogLine[] = [];
  face: Face;
  appVersion = '1.0';
  /** Whether the device reports how it is held. */
  hasTiltSensor = false;
  /** The edition for structural models, which has smart transparency. */
  isStructuralEdition = false;
  defaultScreen: PortableUiFragment | null = null;
  /** The object that the scripts fetch when the host hands them a container of its own. */
  handedOver: object | null = null;
  #stagedId = -1;
  #isLayoutQueued = false;

  constructor(options: HostOptions) {
    const { width = 1024, height = 768, density = 1, idiom = 2 } = options;
    this.screen = { width, height, fullHeight: height, density, idiom };
    this.face = options.face ?? new NoFace();
    this.storage = new Storage(options.records);
    this.stores = new Stores(options.stores ?? {}, options.strings ?? translated(strings));
    this.bridge.acknowledge(acknowledged);
    this.stores.serve(this.bridge);
    if (idiom === PHONE) this.stores.setState('VantrelIsPhone', true);
    serveComponents(this.bridge);
    this.models = new ModelCache(this);
    const channel = options.channel ?? new MemoryNetwork().connect();
    this.news = new ModelNews(this, channel);
    followRecords(this);
    this.projectFiles = new ProjectFiles(this.storage, this.models);
    for (const serve of [serveModelCache, serveProjectFiles, serveModelContents]) serve(this);
    this.viewing = new Viewing(this.bridge, this.engine, this.stores);
    this.status = new Status(this.bridge, this.engine, this.viewing);
    serveAppSettings(this.bridge, this.stores);
    this.presentation = new Presentation(this.bridge, this.engine, this.viewing);
    serveGroups(this);
    serveContent(this);
    serveDisplay(this);
    serveSearch(this);
    serveColorCoding(this);
    ComparisonTool.register(this);
    this.sections = serveSections(this);
    serveMeasuring(this);
    this.clashes = serveClashes(this);
    serveSavedViews(this);
    this.properties = new ElementProperties(this);
    serveRowActions(this);
    serveSettingChanges(this);
    this.cloud = new LocalCloud(this, options.demoPassword, options.tabSignIn);
    this.collaboration = new Collaboration(this, channel);
    this.classes = new ClassCalls(this.#createObject.bind(this));
    this.formMedia = new FormMedia(this.storage, this.files);
    this.forms.switched.subscribe(() => this.formMedia.switchTo(this.forms.prepared?.media));
    serveFormMedia(this);
    this.attachments = new Attachments(this.storage, this.files);
    serveIssues(this);
    serveClashIssues(this);
    for (const [className, families] of Object.entries(platformClasses)) {
      for (const family of families) this.classes.define(className, family(this));
    }
  }

  // For tests and the page

  /** Runs all due tasks: replies, layout and callbacks. The scripts' promise handlers run afterwards; see `settle`. */
  run(): void {
    this.clock.run();
  }

  advance(milliseconds: number): void {
    this.clock.advance(milliseconds);
  }

  /** Like `advance`, with the promise handlers of the scripts run in between, until nothing is left to do. */
  settle(milliseconds = 0): Promise<void> {
    return this.clock.settle(milliseconds);
  }

  /** The native view of a script's view. */
  nativeOf<T extends NativeView>(view: { GetId(): number }): T {
    const native = this.views.get(view.GetId());
    if (!native) throw new Error('This view has no native view');
    return native as T;
  }

  /** Types into a script's edit field as a user does; a line feed presses the return key. */
  type(view: number | { GetId(): number }, text: string): void {
    const field = this.views.get(typeof view === 'number' ? view : view.GetId());
    if (!(field instanceof PortableUiEditTextView)) throw new Error('Only an edit field can be typed into');
    field.type(text);
  }

  /** All messages and actions that the scripts sent so far. */
  get sent(): Bridge['sent'] {
    return this.bridge.sent;
  }

  onWork<Type extends RequestType>(type: Type, handler: WorkHandler<Type>): void {
    this.bridge.onWork(type, handler);
  }

  onAction<Action extends PluginAction>(name: Action, handler: ActionHandler<Action>): void {
    this.bridge.onAction(name, handler);
  }

  send<Type extends EventType>(type: Type, data?: EventData<Type>): void {
    this.bridge.send(type, data);
  }

  /** Adds or replaces static methods of a host class. */
  define(className: string, methods: PlatformMethods): void {
    this.classes.define(className, methods);
  }

  /** Sends a lifecycle event and returns the scripts' result; for `back`, 1 means handled. */
  lifecycle(moment: keyof typeof LIFECYCLE): unknown {
    return callScripts('__onMessageForPyxClientFxJsUiContext', LIFECYCLE[moment], 0, 0, 0, -1);
  }

  resize(width: number, height: number): void {
    const widthChange = width - this.screen.width;
    const heightChange = height - this.screen.height;
    // The on-screen keyboard takes a part of the window, not of the screen. It opens only while a text is edited.
    const isKeyboard = widthChange === 0 && this.keyboard.focused instanceof PortableUiEditTextView;
    const fullHeight = isKeyboard ? Math.max(this.screen.fullHeight, height) : height;
    Object.assign(this.screen, { width, height, fullHeight });
    this.defaultScreen?.fillWindow();
    callScripts('__setPyxClientFxJsPlatformContextDimensions', width, height);
    callScripts('__onMessageForPyxClientFxJsUiContext', SCREEN_SIZE_CHANGED, widthChange, heightChange, 0, -1);
    if (widthChange !== 0) this.screenWidthChanged.emit();
  }

  /** Gives the scripts a host-owned container to fill, and returns the id of their view for it. */
  registerContainer(identifier: string, container: NativeView): number {
    this.handedOver = container;
    container.id = callScripts('__registerPyxClientFxJsContainerViewJsFunction', identifier, container) ?? -1;
    this.handedOver = null;
    return this.enter(container).id;
  }

  // For the host's own parts

  /** Sets the id of the script object that the next native object belongs to. */
  stageId(id: number): void {
    this.#stagedId = id;
  }

  takeStagedId(): number {
    const id = this.#stagedId;
    this.#stagedId = -1;
    return id;
  }

  /** Schedules a span to be solved again, and the affected views to be notified, once the scripts are idle. */
  layoutChanged(span: Span): void {
    this.layout.invalidate(span);
    if (this.#isLayoutQueued) return;
    this.#isLayoutQueued = true;
    this.clock.schedule(0, () => this.#layOut());
  }

  forget(view: NativeView): void {
    this.layout.remove(view.horizontal);
    this.layout.remove(view.vertical);
    this.input.forget(view);
    this.keyboard.forget(view);
    if (this.views.get(view.id) === view) this.views.delete(view.id);
  }

  /** Registers a native view under the id of its script view. */
  enter<T extends NativeView>(view: T): T {
    this.views.set(view.id, view);
    return view;
  }

  // Defaults that a page replaces

  openUrl(_url: string): void {}

  copyText(_text: string): void {}

  writeLog(line: LogLine): void {
    this.log.push(line);
  }

  /** Reports that the scripts asked for a handler, a string or an icon that does not exist. */
  reportMissing(message: string): void {
    this.writeLog({ level: 'error', namespace: 'Host', message });
    for (const listener of missingListeners) listener(message);
  }

  #layOut(): void {
    this.#isLayoutQueued = false;
    const moved = this.layout.solveAll() as Set<NativeView>;
    for (const view of moved) this.face.changed(view);
    for (const view of moved) view.parent?.contentMoved();
    for (const view of moved) view.reportLayout();
    this.laidOut.emit(moved);
    this.keyboard.layoutChanged();
  }

  #createObject({ className, name }: MethodLookup): object {
    const simpleName = className.slice(className.lastIndexOf('.') + 1);
    if (simpleName === 'PortableUiMapFragment') return new PortableUiMapFragment(this, this.takeStagedId());
    if (name === 'createPortableUiViewContext') return new PortableUiFragment(this, this.takeStagedId());
    const id = this.takeStagedId();
    const ViewClass = Object.hasOwn(nativeViews, simpleName) ? nativeViews[simpleName] : null;
    if (!ViewClass) this.classes.unknown.add(className);
    return this.enter(new (ViewClass ?? PortableUiView)(this, id));
  }
}

/** The host whose functions are in the global scope. Methods that the scripts looked up earlier also call it. */
let installed: Host;

/** Creates a host and defines its global functions for the scripts. */
export function createHost(options: HostOptions = {}): Host {
  installed = new Host(options);
  Object.assign(globalThis, scriptFunctions(installed));
  return installed;
}

/** The functions and values that scripts find in their global scope. */
export function scriptFunctions(host: Host): HostFunctions {
  const log = (level: LogLevel) => (namespace: string, message: unknown) => {
    host.writeLog({ level, namespace, message: String(message) });
  };
  return {
    __sendMessageToWorkThread: (type, envelope) => host.bridge.receiveWork(type, envelope),
    __sendMessageToUiThread: (type, data) => host.bridge.receiveUi(type, data),
    executePyxClientFxPluginAction: (action, args, callbackId) => host.bridge.runAction(action, args, callbackId),
    executeJavaScriptFromFile: (path) => host.files.runScript(path),
    getJsValueFromFile: (path) => host.files.readJson(path),
    __logv: log('trace'),
    __logd: log('debug'),
    __logi: log('info'),
    __logw: log('warning'),
    __loge: log('error'),
    createUiContextJavaClassWrapper: (className) => className.replaceAll('/', '.'),
    createUiContextJavaClassFunctionWrapper: (classHandle, name, _signature, _inputs, returnSignature, isStatic) => {
      const lookup = { className: classHandle as string, name, returnSignature };
      if (isStatic) return { Call: (...args) => installed.classes.callStatic(lookup, args) };
      return { Call: (target, ...args) => installed.classes.callMethod(lookup, target, args) };
    },
    releaseV8NativeObjectWrapper: () => {},
    getNetAssemblyQualifiedClassName: (name) => name,
    __PYXCLIENTFXJS_SCREEN_DISPLAY_DENSITY: host.screen.density,
    __YARROWUI_HAS_RICH_TEXT_BOX: true,
    __PYXCLIENTFXJS_LOCALE: language.locale,
    __global__: globalThis,
  };
}
