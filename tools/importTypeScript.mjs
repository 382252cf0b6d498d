import { createServer } from 'vite';
import { root } from './ensure.mjs';

// The server stays up, because the modules that it loads may import others later.
const server = await createServer({
  root,
  configFile: false,
  optimizeDeps: { noDiscovery: true },
  server: { middlewareMode: true, watch: null, ws: false },
});

/** Imports a TypeScript file of the project into Node. The caller ends the process when it is done. */
export function importTypeScript(path) {
  return server.ssrLoadModule(`/${path}`);
}
