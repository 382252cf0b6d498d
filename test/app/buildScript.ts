/*
 * Runs the Vite bundle for one script in memory and returns its code as a string, refusing
 * anything but a single script.
 */
import { fileURLToPath } from 'node:url';
import { build } from 'vite';

const config = fileURLToPath(new URL('../../vite.bundle.ts', import.meta.url));

/** Builds one of the scripts for native hosts, and returns its text. */
export async function buildScript(name: 'portableui' | 'pyxclientfx' | 'tessivane'): Promise<string> {
  const result = await build({ configFile: config, mode: name, logLevel: 'error', build: { write: false } });
  const { output } = Array.isArray(result) ? result[0] : (result as { output: { code?: string }[] });
  // Assets have no code, and empty chunks count as nothing, so only real scripts reach the check.
  const scripts = output.flatMap((file) => ('code' in file && file.code ? [file.code] : []));
  if (scripts.length !== 1) throw new Error(`${name}.js is not one script but ${scripts.length}`);
  return scripts[0];
}
