import { defineConfig, type Plugin } from 'vitest/config';

/** A module that globs depends on which files exist. Vitest knows that only of calls without a type argument. */
const neverCacheGlobs: Plugin = {
  name: 'never-cache-globs',
  configureVitest({ experimental_defineCacheKeyGenerator }) {
    experimental_defineCacheKeyGenerator(({ sourceCode }) => (sourceCode.includes('import.meta.glob') ? false : null));
  },
};

export default defineConfig({
  plugins: [neverCacheGlobs],
  test: {
    include: ['examples/**/*.test.mjs', 'src/**/*.test.ts', 'host/**/*.test.ts', 'test/**/*.test.ts'],
    setupFiles: ['test/setup.ts'],
    // Each file gets a context of its own in a reused thread, which is far cheaper than a process per file.
    pool: 'vmThreads',
    // Some tests run the whole app, which takes seconds on a busy machine. So do the hooks that open its screens.
    testTimeout: 20_000,
    hookTimeout: 20_000,
    // Most test files import much of the framework: modules that did not change are not compiled again.
    experimental: { fsModuleCache: true },
  },
});
