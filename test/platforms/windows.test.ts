import { takeMainRoads } from './takeMainRoads';

await takeMainRoads('windows', [
  'sign in and open a model',
  'issue',
  'screenshot for an issue',
  'change the project',
  'collaboration',
  'clash run and review',
  'edit and delete a clash job',
  'clash rules',
]);
