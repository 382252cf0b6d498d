import { writeEarlierVersion } from '../data/writeEarlierVersion';
import { runApp } from '../startApp';
import { testModelScreenRoom } from './modelScreenRoom';

const PHONE = 1;
const host = await runApp({ width: 390, height: 844, idiom: PHONE });
await host.models.importFile('Earlier.kelvra', await writeEarlierVersion());
testModelScreenRoom(host, [
  [320, 640],
  [390, 844],
  [844, 390],
]);
