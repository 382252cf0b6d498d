import { createHash } from 'node:crypto';
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { resolve } from 'node:path';
import { fileURLToPath } from 'node:url';
import { build, defineConfig, type Plugin, type Rolldown } from 'vite';

const project = fileURLToPath(new URL('.', import.meta.url));

/** `import source from './script.ts?bundled'` gives a script with all its imports as one text, for a sandbox to run. */
const bundledScripts: Plugin = {
  name: 'bundled-scripts',
  async load(id) {
    const [input, query] = id.split('?');
    if (query !== 'bundled') return null;
    const result = await build({
      configFile: false,
      root: project,
      publicDir: false,
      logLevel: 'error',
      build: { write: false, target: 'es2022', lib: { entry: input, formats: ['iife'], name: 'script' } },
    });
    const [{ output }] = result as Rolldown.RolldownOutput[];
    return `export default ${JSON.stringify(output[0].code)}`;
  },
};

/** The page runs the definitions of the clash rules from their text, as native hosts do. */
const clashRules = `${project}host/assets/clashRules/`;

/** Lists the scripts that may run without a file of their own in the page's content security policy. */
const inlineScripts: Plugin = {
  name: 'inline-scripts',
  transformIndexHtml: {
    order: 'post',
    handler(html) {
      const inPage = [...html.matchAll(/<script>(.*?)<\/script>/gs)].map(([, source]) => source);
      const ruleFiles = readdirSync(clashRules).filter((name) => name.endsWith('.js'));
      const sources = [...inPage, ...ruleFiles.map((name) => readFileSync(clashRules + name, 'utf8'))];
      const hashes = sources.map((source) => `'sha256-${createHash('sha256').update(source).digest('base64')}'`);
      // Programs that drive a browser evaluate the conditions they wait for from their text.
      if (process.env.PAGE_IS_AUTOMATED) hashes.push("'unsafe-eval'");
      return html.replace(/INLINE-SCRIPTS(?=;)/, hashes.join(' '));
    },
  },
};

/** The page imports the app only once it knows the language. This lets the browser fetch it meanwhile, with its styles. */
const preloadApp: Plugin = {
  name: 'preload-app',
  transformIndexHtml: {
    order: 'post',
    handler(_html, { bundle = {} }) {
      const chunks = Object.values(bundle).filter((output) => output.type === 'chunk');
      const app = chunks.find(({ facadeModuleId }) => facadeModuleId?.endsWith('/page/start.ts'));
      if (!app) return [];
      const link = (attrs: Record<string, string | boolean>) => ({ tag: 'link', attrs, injectTo: 'head' as const });
      const styles = [...(app.viteMetadata?.importedCss ?? [])];
      return [
        ...[app.fileName, ...app.imports].map((file) =>
          link({ rel: 'modulepreload', crossorigin: true, href: `/${file}` }),
        ),
        ...styles.map((file) => link({ rel: 'stylesheet', crossorigin: true, href: `/${file}` })),
      ];
    },
  },
};

/** The name of a bundled file changes with its content, so a browser that keeps it can use it offline. */
const keptAssets: Plugin = {
  name: 'kept-assets',
  configurePreviewServer({ config, middlewares }) {
    const folder = resolve(config.root, config.build.outDir);
    middlewares.use(({ url = '' }, response, next) => {
      const isAsset = /^\/assets\/[\w.-]+$/.test(url) && existsSync(folder + url);
      if (isAsset) response.setHeader('Cache-Control', 'max-age=31536000, immutable');
      next();
    });
  },
};

/** The page of the browser host. The bundle for native hosts has a configuration of its own: vite.bundle.ts. */
export default defineConfig({
  root: `${project}host/page`,
  publicDir: `${project}host/page/public`,
  plugins: [bundledScripts, inlineScripts, preloadApp, keptAssets],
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
