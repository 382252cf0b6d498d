import { afterAll, afterEach } from 'vitest';
import { takeMissing } from './missing';

function failIfAnythingIsMissing(): void {
  const missing = takeMissing();
  if (missing.length > 0) throw new Error(`The scripts asked for what the host lacks:\n${missing.join('\n')}`);
}

afterEach(failIfAnythingIsMissing);
afterAll(failIfAnythingIsMissing);
