// npm start: installs what is missing, serves the app in the browser host and opens it.
// `npm start -- --port 8080` chooses the port, `--host` serves to other machines too.
import { fileURLToPath } from 'node:url';
import { parseArgs } from 'node:util';
import './ensure.mjs';

const { values } = parseArgs({
  options: { port: { type: 'string' }, host: { type: 'boolean' }, 'no-open': { type: 'boolean' } },
});

/** A server without a screen has no browser to open; the printed address is enough there. */
function hasScreen() {
  if (process.env.CI || values['no-open']) return false;
  return process.platform !== 'linux' || Boolean(process.env.DISPLAY || process.env.WAYLAND_DISPLAY);
}

const { createServer } = await import('vite');
const server = await createServer({
  configFile: fileURLToPath(new URL('../vite.config.ts', import.meta.url)),
  server: { port: values.port ? Number(values.port) : undefined, host: values.host },
});
await server.listen();
console.log('\nTessivane runs in the browser host. Ctrl+C ends it.\n');
server.printUrls();
if (hasScreen()) server.openBrowser();
