import { startPage } from '../../../host/page/startPage';

// The function is kept, so that the bundle has everything that the app needs to start.
Object.assign(globalThis, { startPage, readyAt: performance.now() });
