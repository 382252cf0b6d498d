import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    include: ['tools/compare/record.ts'],
    testTimeout: 600_000,
    hookTimeout: 600_000,
  },
});
