import { loadAhead } from './loadAhead';
import { removeSplashWhenReady } from './splash';
import { startPage } from './startPage';

const host = startPage();
removeSplashWhenReady(() => loadAhead(host));
