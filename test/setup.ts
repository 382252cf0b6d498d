/*
 * Makes a test fail when it leaves reports of missing things untaken, and looks once more after
 * the last test for reports that came in late.
 */
import { afterAll, afterEach } from 'vitest';
import { builtInTexts } from '../host/bridge/missing';
import { builtInText } from '../src/pyxclientfx/core/facade/builtInTexts';
import { takeMissing } from './missing';

builtInTexts.has = (namespace, key) => builtInText(namespace, key) !== undefined;

function failIfAnythingIsMissing(): void {
  const missing = takeMissing();
  if (missing.length > 0) throw new Error(`The scripts asked for what the host lacks:\n${missing.join('\n')}`);
}

afterEach(failIfAnythingIsMissing);
afterAll(failIfAnythingIsMissing);
