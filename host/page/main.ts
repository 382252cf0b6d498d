import { removeSplashWhenReady } from './splash';
import { startPage } from './startPage';

startPage();
removeSplashWhenReady();
