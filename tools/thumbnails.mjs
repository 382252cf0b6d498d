// npm run thumbnails: renders the pictures with which the sample models are listed. Run it after changing a sample.
import { writeFileSync } from 'node:fs';
import { root } from './ensure.mjs';
import { importTypeScript } from './importTypeScript.mjs';

const { SAMPLES } = await importTypeScript('host/engine/samples/catalog.ts');
const { buildSample } = await importTypeScript('host/engine/samples/buildSample.ts');
const { OpenModel } = await importTypeScript('host/engine/model/OpenModel.ts');
const { renderThumbnail } = await importTypeScript('host/engine/thumbnails/renderThumbnail.ts');

for (const id of Object.keys(SAMPLES)) {
  const content = await buildSample(id).write();
  const { geometry, savedViews, elementCount } = await OpenModel.read(content);
  writeFileSync(
    `${root}/host/engine/samples/thumbnails/${id}.png`,
    await renderThumbnail(geometry, savedViews[0].camera),
  );
  console.log(`${id}: ${elementCount} elements, ${content.length} bytes`);
}
process.exit(0);
