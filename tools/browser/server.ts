import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { build, preview } from 'vite';
import type { TestProject } from 'vitest/node';

declare module 'vitest' {
  export interface ProvidedContext {
    address: string;
  }
}

/**
 * Serves the page of the browser host, on a free port of this machine, for as long as the browser run lasts. The page is
 * built first: many browsers at once would wait long for its single modules.
 */
export default async function serve(project: TestProject): Promise<() => Promise<void>> {
  const configFile = fileURLToPath(new URL('../../vite.config.ts', import.meta.url));
  const outDir = mkdtempSync(join(tmpdir(), 'tessivane-page-'));
  await build({ configFile, logLevel: 'error', build: { outDir, minify: false } });
  const server = await preview({ configFile, build: { outDir }, preview: { host: '127.0.0.1', port: 0 } });
  const address = server.httpServer.address();
  if (!address || typeof address === 'string') throw new Error('The page is not served on a port');
  project.provide('address', `http://127.0.0.1:${address.port}/`);
  return async () => {
    await server.close();
    rmSync(outDir, { recursive: true });
  };
}
