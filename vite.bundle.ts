import { fileURLToPath } from 'node:url';
import { defineConfig } from 'vite';

const project = fileURLToPath(new URL('.', import.meta.url));

/**
 * The script for native hosts: one classic script for an engine without modules, DOM or timers. Names stay as they
 * are written, since hosts and scripts outside the bundle call members by name.
 */
export default defineConfig({
  root: project,
  publicDir: false,
  build: {
    outDir: `${project}dist`,
    emptyOutDir: false,
    target: 'es2022',
    minify: false,
    modulePreload: false,
    rolldownOptions: {
      input: `${project}src/main.ts`,
      output: { format: 'iife', entryFileNames: 'tessivane.js' },
    },
  },
});
