import { takeMainRoads } from './takeMainRoads';

await takeMainRoads('universal-windows');
