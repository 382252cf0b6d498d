// npm run thumbnails: renders the pictures with which the sample models are listed. Run it after changing a sample.
import { writeFileSync } from 'node:fs';
import { root } from './ensure.mjs';
import { importTypeScript } from './importTypeScript.mjs';

const { SAMPLES } = await importTypeScript('host/engine/samples/catalog.ts');
const { buildSample } = await importTypeScript('host/engine/samples/buildSample.ts');
const { renderViews } = await importTypeScript('host/engine/thumbnails/views.ts');

for (const id of Object.keys(SAMPLES)) {
  const builder = buildSample(id);
  await renderViews(builder);
  writeFileSync(`${root}/host/engine/samples/thumbnails/${id}.png`, builder.thumbnail);
  console.log(`${id}: ${builder.elements.length} elements, ${(await builder.write()).length} bytes`);
}
process.exit(0);
