/*
 * Prints the width, left edge and visibility of the status widget's fields on a narrow phone:
 * first plain, then after hiding a selected element, then at three larger widths.
 */
import { test } from 'vitest';
import { statusWidget } from '../../host/assets/ui/statusWidget';
import { appUser } from '../appUser';
import { RED } from '../features/openViewport';
import { showModel } from '../features/showModel';
import { runApp } from '../startApp';

const host = await runApp({ width: 320, height: 700 });
const { press } = appUser(host);
await press('Demo', 'Done');
await showModel(host);
const log = (l: string) => {
  // Chosen by `nativeId` alone, so hidden fields are printed too, with their mark.
  const fields = [...host.views.values()].filter((v) => statusWidget.fields.includes(v.nativeId));
  console.log(l, host.screen.width, fields.map((f) => `${f.nativeId}:${f.frame.width}@${f.frame.left}${f.isVisible === false ? '(hidden)' : ''}`).join(' '));
};
test('x', async () => {
  log('plain');
  host.viewing.scene?.selection.change('replace', [RED]);
  await host.settle(1000);
  await press('Hide, isolate and recolour', 'Hide');
  await host.settle(1000);
  log('hidden');
  for (const w of [360, 390, 412]) { host.resize(w, 800); await host.settle(1000); log('r'); }
});
