import { fileURLToPath } from 'node:url';
import { defineConfig } from 'vite';

const project = fileURLToPath(new URL('.', import.meta.url));

/** The page of the browser host. The bundle for native hosts has a configuration of its own: vite.bundle.ts. */
export default defineConfig({
  root: `${project}host/page`,
  server: { fs: { allow: [project] } },
  worker: { format: 'es' },
  // These are first imported long after the page has loaded. Finding them only then would reload the page.
  optimizeDeps: { include: ['sql.js', 'three', 'three-mesh-bvh', 'web-ifc'] },
  build: {
    outDir: `${project}dist/page`,
    emptyOutDir: true,
    target: 'es2022',
    // Shorter scripts start sooner. With the source map, the browser's tools show the source and its names.
    sourcemap: true,
    reportCompressedSize: false,
    // The largest chunk is the IFC reader, which is loaded only to read such a file.
    chunkSizeWarningLimit: 8000,
  },
});
