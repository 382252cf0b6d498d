// npm run compare -- COMMIT: takes the same roads through the app of that commit and through today's, and prints what
// only one of them shows or sends to the host: "-" the commit's, "+" today's. Each difference should be one that you
// meant. A view's line has its class, its left, top, width and height in its parent, and how it looks. For a branch that
// has moved on since, such as main, the comparison is with the commit at which your work began.
//   --size 390x844       the window, 1000x700 by default
//   --platform ios       the host: ios, windows or universal-windows
//   --roads issue,walk   only these of the roads in test/hostile/mainRoads.ts and tools/compare/roads.ts
import { execFileSync, spawn, spawnSync } from 'node:child_process';
import { cpSync, mkdirSync, mkdtempSync, readdirSync, readFileSync, rmSync, symlinkSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { parseArgs } from 'node:util';
import { root } from './ensure.mjs';

/** The commit's app is driven by today's roads. Their other helpers are the commit's, because they know its insides. */
const DRIVERS = [
  'tools/compare',
  ...['mainRoads', 'rememberStart', 'Traveller'].map((name) => `test/hostile/${name}.ts`),
];
const LONGEST_LINE = 220;
const MOST_NAMES = 4;

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    size: { type: 'string', default: '1000x700' },
    platform: { type: 'string' },
    roads: { type: 'string' },
  },
});
if (positionals.length !== 1) {
  console.error('Name the commit to compare with: npm run compare -- main');
  process.exit(1);
}

const scratch = mkdtempSync(join(tmpdir(), 'tessivane-compare-'));
process.on('exit', () => rmSync(scratch, { recursive: true, force: true }));
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, () => process.exit(1));

/** Returns a folder with the files of the commit. */
function checkOut(commit) {
  const folder = join(scratch, 'project');
  mkdirSync(folder);
  const start = execFileSync('git', ['merge-base', commit, 'HEAD'], { cwd: root, encoding: 'utf8' }).trim();
  const archive = execFileSync('git', ['archive', start], { cwd: root, maxBuffer: 2 ** 30 });
  execFileSync('tar', ['-x', '-C', folder], { input: archive });
  symlinkSync(join(root, 'node_modules'), join(folder, 'node_modules'), 'junction');
  for (const path of DRIVERS) cpSync(join(root, path), join(folder, path), { recursive: true });
  return folder;
}

/** Resolves once the screens of a build are in the folder of this name. */
function record(project, name) {
  const folder = join(scratch, name);
  mkdirSync(folder);
  const args = [join(root, 'node_modules/vitest/vitest.mjs'), 'run', '--config', 'tools/compare/vitest.config.ts'];
  const env = { ...process.env, COMPARISON: JSON.stringify({ ...values, roads: values.roads?.split(','), folder }) };
  const run = spawn(process.execPath, [...args, '--root', '.'], { cwd: project, env });
  let output = '';
  for (const stream of [run.stdout, run.stderr]) stream.on('data', (data) => (output += data));
  return new Promise((resolve) => {
    run.on('close', (status) => {
      if (status === 0) return resolve();
      console.error(output);
      process.exit(1);
    });
  });
}

/** Returns the names of a build's screens, each with its road. */
function screensOf(build) {
  const paths = readdirSync(join(scratch, build), { recursive: true }).map((path) => path.replaceAll('\\', '/'));
  return new Set(paths.filter((path) => path.includes('/')));
}

/** Returns the lines that differ, each with the screens on which it does. */
function findDifferences() {
  const args = ['diff', '--no-index', '--no-color', '--no-prefix', '--diff-filter=M', '-U0', 'before', 'now'];
  const { stdout } = spawnSync('git', args, { cwd: scratch, encoding: 'utf8', maxBuffer: 2 ** 30 });
  const found = new Map();
  for (const part of stdout.split(/^diff --git before\//m).slice(1)) {
    const [screen] = part.split(' now/');
    const [, ...lines] = part.slice(part.indexOf('\n@@')).split('\n');
    for (const line of lines.filter((line) => /^[-+]/.test(line))) {
      found.set(line, (found.get(line) ?? new Set()).add(screen));
    }
  }
  return found;
}

await Promise.all([record(checkOut(positionals[0]), 'before'), record(root, 'now')]);

const [before, now] = ['before', 'now'].map(screensOf);
const differing = new Set();
for (const [sign, own, other] of [
  ['-', before, now],
  ['+', now, before],
]) {
  const only = [...own].filter((screen) => !other.has(screen));
  for (const screen of only) differing.add(screen);
  for (const road of new Set(only.map((screen) => screen.split('/')[0]))) {
    const steps = only.filter((screen) => screen.startsWith(`${road}/`)).map((screen) => screen.split('/')[1]);
    console.log(`${sign} ${road}: ${steps.join(', ')}`.slice(0, LONGEST_LINE));
  }
}
/** Lines that differ on the same screens are printed together. */
const groups = new Map();
for (const [line, screens] of findDifferences()) {
  const names = [...screens];
  for (const name of names) differing.add(name);
  const more = names.length > MOST_NAMES ? ` and ${names.length - MOST_NAMES} more` : '';
  const title = names.slice(0, MOST_NAMES).join(' | ') + more;
  groups.set(title, [...(groups.get(title) ?? []), line.slice(0, LONGEST_LINE)]);
}
for (const [title, lines] of groups) console.log(`\n@@ ${title}\n${lines.join('\n')}`);
const stops = [...now].filter((screen) => screen.endsWith('/stop'));
for (const stop of stops.filter((screen) => !before.has(screen))) {
  console.log(`\n${stop}: ${readFileSync(join(scratch, 'now', stop), 'utf8')}`);
}
const alike = stops.filter((screen) => before.has(screen)).map((screen) => screen.replace('/stop', ''));
if (alike.length > 0) console.log(`\nNeither build gets to the end of these roads: ${alike.join(', ')}`);
console.log(`\n${differing.size} of ${now.size} screens differ.`);
