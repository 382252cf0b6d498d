import { fileURLToPath } from 'node:url';
import { build, type PreviewServer, preview } from 'vite';

const configFile = fileURLToPath(new URL('../../vite.config.ts', import.meta.url));

/** Builds the page in a folder into another one, and serves it on a free port. */
export async function buildAndServe(root: string, outDir: string): Promise<PreviewServer> {
  const config = { configFile, root, build: { outDir } };
  await build({ ...config, logLevel: 'error' });
  return preview({ ...config, preview: { host: '127.0.0.1', port: 0, allowedHosts: ['.test'] } });
}
