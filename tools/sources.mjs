import { readdirSync, readFileSync } from 'node:fs';

const project = new URL('..', import.meta.url);

/** Maps the paths below the folders to their texts, without the scratch pages that git ignores. */
export function readSources(...folders) {
  const paths = folders.flatMap((folder) =>
    readdirSync(new URL(folder, project), { recursive: true }).map((name) => `${folder}/${name.replaceAll('\\', '/')}`),
  );
  const sources = paths.filter((path) => /\.(ts|mjs)$/.test(path) && !path.startsWith('host/page/try'));
  return new Map(sources.map((path) => [path, readFileSync(new URL(path, project), 'utf8')]));
}
