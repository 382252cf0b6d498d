import { drawingFiles } from '../assets/drawings/drawingFiles';
import { registerSample } from '../sample/registerSample';
import { uiConfiguration } from '../sample/uiConfiguration';
import { ConfiguredUi } from '../ui/ConfiguredUi';
import { startPage } from './startPage';

const host = startPage();
for (const [path, url] of Object.entries(drawingFiles)) host.files.set(path, url);
registerSample();
const ui = new ConfiguredUi(host, uiConfiguration);
ui.start();
ui.openStage('Start');
