import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    include: ['src/**/*.test.ts', 'host/**/*.test.ts', 'test/*.test.ts'],
    setupFiles: ['test/setup.ts'],
    // Each file gets a context of its own in a reused thread, which is far cheaper than a process per file.
    pool: 'vmThreads',
    // Most test files import much of the framework: modules that did not change are not compiled again.
    experimental: { fsModuleCache: true },
  },
});
