// npm start: installs what is missing, bundles the app with the browser host, serves it and opens it.
// npm run dev (--dev): serves the sources instead, and reloads the page when one of them changes.
// `npm start -- --port 8080` chooses the port, `--host` serves to other machines too. `--no-open` is for programs that
// drive the page: it opens no browser, and the page may evaluate texts as scripts.
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { parseArgs } from 'node:util';
import { root } from './ensure.mjs';

const { values } = parseArgs({
  options: {
    port: { type: 'string' },
    host: { type: 'boolean' },
    'no-open': { type: 'boolean' },
    dev: { type: 'boolean' },
  },
});
if (values['no-open']) process.env.PAGE_IS_AUTOMATED = '1';
const { build, createServer, preview } = await import('vite');
const configFile = join(root, 'vite.config.ts');
// Both modes use the same port, because the browser keeps the user's data by address.
const address = { port: Number(values.port ?? 5173), host: values.host, open: hasScreen() };

/** A server without a screen has no browser to open; the printed address is enough there. */
function hasScreen() {
  if (process.env.CI || values['no-open']) return false;
  return process.platform !== 'linux' || Boolean(process.env.DISPLAY || process.env.WAYLAND_DISPLAY);
}

async function serveSources() {
  const server = await createServer({ configFile, server: address });
  return server.listen();
}

/** Bundling takes seconds, so each start has a fresh bundle, in a folder that no other start can overwrite. */
async function serveBundle() {
  const outDir = mkdtempSync(join(tmpdir(), 'tessivane-page-'));
  process.on('exit', () => rmSync(outDir, { recursive: true, force: true }));
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, () => process.exit());
  console.log('Bundling the app …');
  await build({ configFile, logLevel: 'warn', build: { outDir } });
  return preview({ configFile, build: { outDir }, preview: address });
}

try {
  const server = await (values.dev ? serveSources() : serveBundle());
  console.log('\nTessivane runs in the browser host. Ctrl+C stops it.\n');
  server.printUrls();
} catch (error) {
  console.error(`\nTessivane could not start: ${error.message}`);
  process.exit(1);
}
