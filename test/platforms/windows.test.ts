import { takeMainRoads } from './takeMainRoads';

await takeMainRoads('windows');
