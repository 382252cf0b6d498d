import { takeMainRoads } from './takeMainRoads';

await takeMainRoads('universal-windows', [
  'sign in and open a model',
  'issue',
  'screenshot for an issue',
  'change the project',
  'collaboration',
]);
