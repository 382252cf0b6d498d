import { fileURLToPath } from 'node:url';
import { createServer } from 'vite';
import type { TestProject } from 'vitest/node';

declare module 'vitest' {
  export interface ProvidedContext {
    address: string;
  }
}

/** Serves the page of the browser host, on a free port of this machine, for as long as the browser run lasts. */
export default async function serve(project: TestProject): Promise<() => Promise<void>> {
  const server = await createServer({
    configFile: fileURLToPath(new URL('../../vite.config.ts', import.meta.url)),
    logLevel: 'warn',
    server: { host: '127.0.0.1', port: 0, hmr: false, watch: null },
  });
  await server.listen();
  const address = server.httpServer?.address();
  if (!address || typeof address === 'string') throw new Error('The page is not served on a port');
  project.provide('address', `http://127.0.0.1:${address.port}/`);
  return () => server.close();
}
