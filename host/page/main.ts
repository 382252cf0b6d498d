import { load } from '../../src/load';
import { createHost } from '../createHost';
import { feedKeys } from './keys';
import { PageFace } from './PageFace';
import { feedPointers } from './pointers';
import { showSample } from './sample';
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
host.copyText = (text) => void navigator.clipboard.writeText(text);

load();
host.clock.followRealTime();
face.open(host.defaultScreen!.container);
feedPointers(host);
feedKeys(host);
window.addEventListener('resize', () => host.resize(window.innerWidth, window.innerHeight));
host.lifecycle('start');
host.lifecycle('resume');

showSample();
