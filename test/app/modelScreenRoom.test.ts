import { writeEarlierVersion } from '../data/writeEarlierVersion';
import { runApp } from '../startApp';
import { testModelScreenRoom } from './modelScreenRoom';

const host = await runApp({ width: 1000, height: 700 });
await host.models.importFile('Earlier.kelvra', await writeEarlierVersion());
testModelScreenRoom(host, [
  [1000, 700],
  [1280, 900],
  [600, 500],
]);
