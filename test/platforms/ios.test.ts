import { takeMainRoads } from './takeMainRoads';

await takeMainRoads('ios');
