import { defineConfig } from 'vitest/config';

/** The browser tests: each file follows one path through the app in a real browser. `npm test` runs them last. */
export default defineConfig({
  test: {
    include: ['tools/browser/**/*.test.ts'],
    globalSetup: 'tools/browser/server.ts',
    // Each wait in a test has a limit of its own, and says what it has waited for. On a busy machine, they add up.
    testTimeout: 400_000,
    hookTimeout: 30_000,
    expect: { poll: { timeout: 45_000 } },
    // A busy machine can exceed any wait, but a fault fails twice. The report names what needed a second run.
    retry: 1,
    // Each browser has several busy processes, more so while it draws 3D in software.
    maxWorkers: 3,
  },
});
