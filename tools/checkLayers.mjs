// Fails when an import points to a higher layer, or when the host imports code of the scripts.
import { readdirSync, readFileSync } from 'node:fs';
import { findViolations } from './layers.mjs';

const project = new URL('..', import.meta.url);

/** The TypeScript files below a folder, without the scratch pages that git ignores. */
function sourcesIn(folder) {
  const names = readdirSync(new URL(folder, project), { recursive: true });
  const paths = names.map((name) => `${folder}/${name.replaceAll('\\', '/')}`);
  return paths.filter((path) => path.endsWith('.ts') && !path.startsWith('host/page/try'));
}

const violations = [...sourcesIn('src'), ...sourcesIn('host')].flatMap((path) =>
  findViolations(path, readFileSync(new URL(path, project), 'utf8')),
);
for (const violation of violations) console.error(violation);
if (violations.length > 0) process.exit(1);
