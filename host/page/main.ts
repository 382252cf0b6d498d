import { load } from '../../src/load';
import { drawingFiles } from '../assets/drawings/drawingFiles';
import { uiConfiguration } from '../assets/ui/uiConfiguration';
import { createHost, type LogLine } from '../createHost';
import { registerSample } from '../sample/registerSample';
import { ConfiguredUi } from '../ui/ConfiguredUi';
import { showDialogs } from './dialogs';
import { feedKeys } from './keys';
import { PageFace } from './PageFace';
import { feedPointers } from './pointers';
import { keepStored, readStored } from './stored';

const DeviceIdiom = { Phone: 1, Tablet: 2 };
const WIDEST_PHONE = 600;

const face = new PageFace();
const { innerWidth: width, innerHeight: height } = window;
const host = createHost({
  width,
  height,
  density: window.devicePixelRatio,
  idiom: Math.min(width, height) < WIDEST_PHONE ? DeviceIdiom.Phone : DeviceIdiom.Tablet,
  stores: readStored(),
  face,
});
keepStored(host.stores);
host.bridge.isRecording = false;
host.openUrl = (url) => void window.open(url, '_blank', 'noopener');
host.writeLog = writeToConsole;
host.copyText = (text) => void navigator.clipboard.writeText(text);

load();
host.clock.followRealTime();
face.open(host.defaultScreen!.container);
feedPointers(host);
feedKeys(host);
showDialogs(host);
window.addEventListener('resize', () => host.resize(window.innerWidth, window.innerHeight));
host.lifecycle('start');
host.lifecycle('resume');

for (const [path, url] of Object.entries(drawingFiles)) host.files.set(path, url);
registerSample();
const ui = new ConfiguredUi(host, uiConfiguration);
ui.start();
ui.openStage('Start');

function writeToConsole({ level, namespace, message }: LogLine): void {
  const write = {
    trace: console.debug,
    debug: console.debug,
    info: console.info,
    warning: console.warn,
    error: console.error,
  };
  write[level](`${namespace}: ${message}`);
}
