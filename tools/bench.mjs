// npm run bench: measures the figures of tools/bench, each file in a process of its own, and prints them.
// `npm run bench views` measures the files whose name contains "views".
import { spawnSync } from 'node:child_process';
import { readdirSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { root } from './ensure.mjs';

const folder = new URL('bench/', import.meta.url);

function format(value, unit) {
  return `${value.toFixed(value < 10 ? 2 : value < 100 ? 1 : 0)} ${unit}`;
}

function print({ what, value, unit, beside, aim }) {
  const ratio = (value / beside.value).toFixed(2);
  console.log(`${what}: ${format(value, unit)}`);
  console.log(`  beside ${beside.what}: ${format(beside.value, unit)}`);
  console.log(`  ratio ${ratio}, aim at most ${aim}: ${Number(ratio) <= aim ? 'met' : 'MISSED'}`);
}

async function measure(file) {
  const { importTypeScript } = await import('./importTypeScript.mjs');
  const module = await importTypeScript(`tools/bench/${file}`);
  for await (const figure of await module.default()) print(figure);
  process.exit(0);
}

function measureAll(filter) {
  const files = readdirSync(folder).filter((name) => name.endsWith('.ts') && name.includes(filter));
  let hasFailed = false;
  for (const file of files) {
    console.log(`\n── ${file.replace(/\.ts$/, '')}`);
    // A garbage collection in several threads would wait for other processes.
    const args = ['--expose-gc', '--single-threaded-gc', fileURLToPath(import.meta.url), '--file', file];
    hasFailed = spawnSync(process.execPath, args, { cwd: root, stdio: 'inherit' }).status !== 0 || hasFailed;
  }
  process.exit(hasFailed ? 1 : 0);
}

if (process.argv[2] === '--file') await measure(process.argv[3]);
else measureAll(process.argv[2] ?? '');
