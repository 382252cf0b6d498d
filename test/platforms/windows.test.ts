import { startTravel, takeMainRoads } from './takeMainRoads';

takeMainRoads(await startTravel('windows'));
