import { loadAhead } from './loadAhead';
import { removeSplashWhenReady } from './splash';
import { startPage } from './startPage';

startPage();
removeSplashWhenReady(loadAhead);
