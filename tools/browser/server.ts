import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import type { TestProject } from 'vitest/node';
import { buildAndServe } from './buildAndServe';

declare module 'vitest' {
  export interface ProvidedContext {
    address: string;
    fixtureAddress: string;
  }
}

const pathOf = (relative: string) => fileURLToPath(new URL(relative, import.meta.url));

/** Builds the app's page and the fixture page, and serves each on a free port while the browser tests run. */
export default async function serve(project: TestProject): Promise<() => Promise<void>> {
  const folder = mkdtempSync(join(tmpdir(), 'tessivane-page-'));
  const app = await buildAndServe(pathOf('../../host/page'), join(folder, 'app'));
  const fixture = await buildAndServe(pathOf('./fixture'), join(folder, 'fixture'));
  project.provide('address', app.resolvedUrls!.local[0]);
  project.provide('fixtureAddress', fixture.resolvedUrls!.local[0]);
  return async () => {
    await Promise.all([app.close(), fixture.close()]);
    rmSync(folder, { recursive: true });
  };
}
