import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { buildScript } from '../../test/app/buildScript';
import { SmallestHost } from './SmallestHost.mjs';

const folder = mkdtempSync(join(tmpdir(), 'smallest-host-'));
const script = join(folder, 'tessivane.js');
const warnings = [];
const host = new SmallestHost((level, ...line) => {
  if (level === 'warning' || level === 'error') warnings.push(line.join(': '));
});

beforeAll(async () => writeFileSync(script, await buildScript('tessivane')), 60_000);
afterAll(() => {
  host.stop();
  rmSync(folder, { recursive: true });
});

const expectTexts = (...texts) =>
  vi.waitFor(() => expect(host.texts.join('\n')).toContain(texts.join('\n')), { timeout: 10_000 });
const press = (name) => vi.waitFor(() => host.press(name), { timeout: 10_000 });

it("leads the user from the list of models to an element's properties and to the host's own widget", async () => {
  host.start(script);
  await press('Pump station');
  await press('Pump hall');
  await press('Expand Pumps');
  await press('P-102');
  await expectTexts('P-102', 'Pumps', 'General', 'Flow', '8 l/s');

  host.frontstages.open('inspections');
  await expectTexts('P-101: 14 May', 'P-102: 2 June', 'V-7: 9 March');
  expect(warnings).toEqual([]);
}, 60_000);
