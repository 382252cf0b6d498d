import { testModelScreenRoom } from '../app/modelScreenRoom';
import { startTravel, takeMainRoads } from './takeMainRoads';

const travel = await startTravel('windows');

testModelScreenRoom(travel.host, [[1000, 700]]);
takeMainRoads(travel);
