import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    include: ['src/**/*.test.ts', 'host/**/*.test.ts'],
    // Most test files start the whole app: modules that did not change are not compiled again.
    experimental: { fsModuleCache: true },
  },
});
