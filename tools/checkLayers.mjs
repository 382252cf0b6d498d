// Fails when an import points to a higher layer, or when the host imports code of the scripts.
import { findViolations } from './layers.mjs';
import { readSources } from './sources.mjs';

const violations = [...readSources('src', 'host')].flatMap(([path, text]) => findViolations(path, text));
for (const violation of violations) console.error(violation);
if (violations.length > 0) process.exit(1);
