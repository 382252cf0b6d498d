// Finds a Chromium for the browser tests, and installs one if a package manager can provide it.
import { spawnSync } from 'node:child_process';
import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome.exe', 'msedge.exe'];
const OTHER_PLACES = [
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
];

const INSTALLERS = [
  ['apt-get', ['apt-get update -q', 'apt-get install -q -y chromium']],
  ['dnf', ['dnf install -y chromium']],
  ['apk', ['apk add chromium font-liberation']],
  ['pacman', ['pacman -S --noconfirm chromium']],
];

function isProgram(path) {
  try {
    accessSync(path, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}

function findProgram(name) {
  const folders = (process.env.PATH ?? '').split(delimiter);
  return folders.map((folder) => join(folder, name)).find(isProgram);
}

/** Returns the path in the environment variable CHROMIUM, or else that of the first Chromium found on this system. */
export function findChromium() {
  if (process.env.CHROMIUM) return isProgram(process.env.CHROMIUM) ? process.env.CHROMIUM : undefined;
  for (const name of NAMES) {
    const found = findProgram(name);
    if (found) return found;
  }
  return OTHER_PLACES.find(isProgram);
}

/** Only root installs: a test run must not stop to ask for a password. */
function install() {
  if (process.env.CHROMIUM || process.getuid?.() !== 0) return;
  const [, commands] = INSTALLERS.find(([manager]) => findProgram(manager)) ?? [null, []];
  if (commands.length > 0) console.log('Installing Chromium …');
  const env = { ...process.env, DEBIAN_FRONTEND: 'noninteractive' };
  for (const command of commands) spawnSync(command, { shell: true, stdio: ['ignore', 'inherit', 'inherit'], env });
}

/** Returns a Chromium, installing it if needed. If that fails, it prints advice and returns undefined. */
export function ensureChromium() {
  const found = findChromium();
  if (found) return found;
  install();
  const installed = findChromium();
  if (!installed) {
    console.error(
      process.env.CHROMIUM
        ? `The setting CHROMIUM names no program: ${process.env.CHROMIUM}`
        : 'The browser run needs Chromium. Install it (on Debian: sudo apt-get install chromium), or name the ' +
            'program of a Chromium in the setting CHROMIUM.',
    );
  }
  return installed;
}
