/*
 * Sets up the browser page as the host of the app. It creates the host, connects it to storage,
 * links, the clipboard and the console, and loads the scripts; then it opens the screen, attaches
 * input and the page's services, and reports the start and the resume. Scripts are loaded early
 * but the clock follows real time only after the session is restored. Another kind of page passes
 * its own loadScripts, which can call loadApp with a step to run before the scripts.
 */
import { version } from '../../package.json';
import { HelpAddresses } from '../../src/app/help/links';
import { TessivaneUi } from '../../src/app/shell/TessivaneUi';
import { load } from '../../src/load';
import { builtInText } from '../../src/pyxclientfx/core/facade/builtInTexts';
import { builtInTexts } from '../bridge/missing';
import { createHost, type Host, type LogLine } from '../createHost';
import { language } from '../language/language';
import { serveApp } from '../serveApp';
import { IndexedDbStore } from '../storage/IndexedDbStore';
import type { ConfiguredUi } from '../ui/ConfiguredUi';
import { serveCollaboration } from './collaboration/serveCollaboration';
import { TabChannel } from './collaboration/TabChannel';
import { showDialogs } from './dialogs';
import { serveSandbox } from './evaluation/serveSandbox';
import { serveFilePicker } from './files/filePicker';
import { serveHandedFiles } from './files/handedFiles';
import { serveMediaPicker } from './files/mediaPicker';
import { servePhotos } from './files/photos';
import { servePreviews } from './files/preview';
import { actForUser, keepPresses } from './input/actForUser';
import { askBeforeClosing } from './input/askBeforeClosing';
import { feedBackButton } from './input/back';
import { copyText } from './input/copyText';
import { feedKeys } from './input/keys';
import { feedPointers } from './input/pointers';
import { serveLocation } from './location';
import { PageFace } from './PageFace';
import { keepStored, tabSignIn } from './stored';
import { pageTexts } from './strings';
import { openInNewTab } from './web/openInNewTab';

const DeviceIdiom = { Phone: 1, Tablet: 2 };
/**
 * Compared with the shorter side, so that turning the device doesn't change the result: 900 by 420
 * is a phone either way, 1024 by 768 a tablet.
 */
const WIDEST_PHONE = 600;

/** Creates the host in this page and loads scripts into it: by default the app's. */
export function startPage(loadScripts: (host: Host) => void = (host) => loadApp(host)): Host {
  const face = new PageFace();
  const { innerWidth: width, innerHeight: height } = window;
  // The callback for storage problems refers to host itself, which has no value until createHost
  // returns, so it must not be called during the creation.
  const host: Host = createHost({
    width,
    height,
    density: window.devicePixelRatio,
    idiom: Math.min(width, height) < WIDEST_PHONE ? DeviceIdiom.Phone : DeviceIdiom.Tablet,
    records: new IndexedDbStore((problem) => host.dialogs.notify(pageTexts.storage, problem)),
    tabSignIn,
    channel: new TabChannel(),
    face,
  });
  // Comes before the scripts are loaded, so that they find the stored values in place.
  keepStored(host.stores);
  host.appVersion = version;
  host.bridge.isRecording = false;
  host.openUrl = (url) => void openInNewTab(host, url);
  host.writeLog = writeToConsole;
  host.copyText = (text) => actForUser(() => void copyText(text));
  host.files.runSource = runInlineScript;

  // Tells the bridge which texts are built in, and must be set before the scripts that may ask for
  // them.
  builtInTexts.has = (namespace, key) => builtInText(namespace, key) !== undefined;
  loadScripts(host);
  // The start-up asks whether a user is signed in, so nothing runs until the last sign-in has been restored.
  host.cloud.session.restored.then(() => host.clock.followRealTime());
  face.open(host.defaultScreen!.container);
  keepPresses();
  feedPointers(host);
  feedKeys(host);
  feedBackButton(host);
  askBeforeClosing();
  showDialogs(host);
  detectTiltSensor(host);
  serveSandbox(host);
  serveFilePicker(host);
  serveHandedFiles(host);
  serveMediaPicker(host);
  servePhotos(host);
  servePreviews(host);
  serveLocation(host);
  serveCollaboration(host);
  window.addEventListener('resize', () => host.resize(window.innerWidth, window.innerHeight));
  for (const event of ['online', 'offline']) {
    // The event says only that something changed, and goes out for both directions.
    window.addEventListener(event, () => host.cloud.connectionChanged.emit());
  }
  // The app is started before it is resumed, and both come after the input and the services have
  // been attached.
  host.lifecycle('start');
  host.lifecycle('resume');

  return host;
}

/** `prepare` runs before the scripts. */
export function loadApp(host: Host, prepare?: (ui: ConfiguredUi) => void): void {
  // The address chooses the edition, with edition=structural; any other value, or none, gives the
  // usual one. It is set before load, because the scripts read what follows from it.
  host.isStructuralEdition = new URLSearchParams(location.search).get('edition') === 'structural';
  // No script sets this flag, and the installers read it.
  TessivaneUi.isBwView = host.isStructuralEdition;
  // The order matters: help addresses and edition are settled first, serveApp yields the object
  // that prepare needs, and load comes last.
  chooseHelpPages();
  const ui = serveApp(host);
  prepare?.(ui);
  load();
}

/** The translated pages are in a folder for each language. */
function chooseHelpPages(): void {
  // The English pages have no folder of their own. For the language code de, an address that
  // starts with help/ then starts with help/de/, and others stay as they are.
  if (language.textCode === 'en') return;
  for (const name of ['whatsNew', 'onlineHelp', 'documentation', 'community'] as const)
    HelpAddresses[name] = HelpAddresses[name].replace(/^help\//, `help/${language.textCode}/`);
}

/** A browser without the sensor sends no reading, or an empty one. */
function detectTiltSensor(host: Host): void {
  const onReading = ({ alpha }: DeviceOrientationEvent) => {
    host.hasTiltSensor = alpha !== null;
  };
  // Listens for one reading only, so the first one decides.
  window.addEventListener('deviceorientation', onReading, { once: true });
}

/** The page's policy lists the hashes of the scripts that may run like this. */
function runInlineScript(source: string): void {
  const script = document.createElement('script');
  script.textContent = source;
  // An inline script runs while it is being appended, so the element has done its work and can go
  // at once.
  document.head.append(script);
  script.remove();
}

function writeToConsole({ level, namespace, message }: LogLine): void {
  // Traces go to console.debug as well, since console.trace would add a call stack to each line.
  const write = {
    trace: console.debug,
    debug: console.debug,
    info: console.info,
    warning: console.warn,
    error: console.error,
  };
  write[level](`${namespace}: ${message}`);
}
