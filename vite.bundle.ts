import { readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { defineConfig, type Plugin } from 'vite';

const project = fileURLToPath(new URL('.', import.meta.url));

/** On the Windows hosts the app asks for this list of further scripts at its start. The bundle needs none. */
const emptyScriptList: Plugin = {
  name: 'empty-script-list',
  generateBundle() {
    this.emitFile({ type: 'asset', fileName: 'Tessivane.json', source: '[]\n' });
  },
};

/** A host's clash engine runs these two in a context of their own, as they stand. */
const clashRuleRuntime: Plugin = {
  name: 'clash-rule-runtime',
  generateBundle() {
    for (const fileName of ['ruleTools.js', 'ruleManager.js']) {
      const source = readFileSync(`${project}src/clashdetection/runtime/${fileName}`);
      this.emitFile({ type: 'asset', fileName, source });
    }
  },
};

const ENTRIES: Record<string, string> = {
  portableui: 'src/pyxclientfx/portableui/main.ts',
  pyxclientfx: 'src/pyxclientfx/main.ts',
  tessivane: 'src/main.ts',
};

/**
 * The scripts for native hosts, each one classic script for an engine without modules, DOM or timers. The mode names
 * the entry; without one, the framework is built with the app. Names are not minified, because hosts and scripts outside
 * the bundle call members by name.
 */
export default defineConfig(({ mode }) => {
  const name = mode in ENTRIES ? mode : 'tessivane';
  return {
    root: project,
    publicDir: false,
    plugins: name === 'tessivane' ? [emptyScriptList, clashRuleRuntime] : [],
    build: {
      outDir: `${project}dist`,
      emptyOutDir: false,
      target: 'es2022',
      minify: false,
      modulePreload: false,
      rolldownOptions: { input: project + ENTRIES[name], output: { format: 'iife', entryFileNames: `${name}.js` } },
    },
  };
});
