// Shows what a user of this host sees: `npm run build`, and then `node examples/smallest-host/main.mjs`.
import { setTimeout as pause } from 'node:timers/promises';
import { SmallestHost } from './SmallestHost.mjs';

const host = new SmallestHost((level, part, text) => {
  if (level === 'warning' || level === 'error') console.error(`${level}: ${part}: ${text}`);
});

async function show(what) {
  // Messages reach the scripts through timers, so the texts are read, and the next `press` made,
  // only after they have had time to run.
  await pause(1000);
  console.log(`\n${what}\n  ${host.texts.join('\n  ')}`);
}

host.start(new URL('../../dist/tessivane.js', import.meta.url));
await show('The list of models');
host.press('Pump station');
await show('The views of the model');
host.press('Pump hall');
await show('The model, with its tree');
host.press('Expand Pumps');
// `press` throws for a name that isn't on the screen, and the group's children arrive only in
// later messages.
await pause(500);
host.press('P-101');
await show('A selected element, with its properties');
host.press('Inspections');
await show('The widget of this host');
host.pressBack();
await show('The menu, over it');
host.press('Models');
await show('The list of models again');
// The interval that reports frames would otherwise keep the process running.
host.stop();
