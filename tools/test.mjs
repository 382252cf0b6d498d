// npm test: installs what is missing, then checks everything, and stops at the first thing that fails.
import { spawnSync } from 'node:child_process';
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { ensureChromium } from './chromium.mjs';
import { root } from './ensure.mjs';

const scratch = mkdtempSync(join(tmpdir(), 'tessivane-test-'));
process.on('exit', () => rmSync(scratch, { recursive: true, force: true }));
const counts = { passed: 0, failed: 0, skipped: 0 };

function stop(reason) {
  console.error(`\nnpm test stopped: ${reason}`);
  process.exit(1);
}

function run(what, command, args, env = {}) {
  console.log(`\n── ${what}`);
  const { status } = spawnSync(process.execPath, [join(root, 'node_modules', command), ...args], {
    cwd: root,
    stdio: ['ignore', 'inherit', 'inherit'],
    env: { ...process.env, ...env },
  });
  return status === 0;
}

function runTests(what, args, env) {
  const results = join(scratch, 'results.json');
  const reporters = ['--reporter=default', '--reporter=json', `--outputFile.json=${results}`];
  const hasPassed = run(what, 'vitest/vitest.mjs', ['run', ...args, ...reporters], env);
  try {
    const found = JSON.parse(readFileSync(results, 'utf8'));
    counts.passed += found.numPassedTests;
    counts.failed += found.numFailedTests;
    counts.skipped += found.numPendingTests + found.numTodoTests;
  } catch {
    // Vitest itself has failed, and has said so.
  }
  rmSync(results, { force: true });
  return hasPassed;
}

const chromium = ensureChromium();
if (!chromium) stop('there is no Chromium.');
if (!run('Types', 'typescript/bin/tsc', ['--noEmit'])) stop('the types do not fit.');
if (!run('Types without DOM and Node', 'typescript/bin/tsc', ['-p', 'src']))
  stop('a script relies on a browser or on Node.');
if (!run('Lint', '@biomejs/biome/bin/biome', ['check'])) stop('lint has found faults.');
if (!run('Layers', '../tools/checkLayers.mjs', [])) stop('an import breaks the layer rules.');
if (!run('Members', '../tools/checkMembers.mjs', [])) stop('a class member is open although only its class uses it.');
if (!runTests('Tests', [])) stop('tests have failed.');
for (const name of ['portableui', 'pyxclientfx', 'tessivane']) {
  const args = ['build', '--config', 'vite.bundle.ts', '--mode', name];
  if (!run(`Build ${name}.js`, 'vite/bin/vite.js', args)) stop(`${name}.js does not build.`);
}
if (!runTests('Browser run', ['--config', 'tools/browser/vitest.config.ts'], { CHROMIUM: chromium })) {
  stop('the browser run has failed.');
}

console.log(`\n${counts.passed} passed, ${counts.failed} failed, ${counts.skipped} skipped`);
