import { takeMainRoads } from './takeMainRoads';

await takeMainRoads('ios', ['browse the model']);
