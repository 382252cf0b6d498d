import type { Host } from '../../host/createHost';
import type { ModelBuilder } from '../../host/engine/model/ModelBuilder';
import { readTestModel } from '../../host/engine/model/testModel';
import type { ModelView } from '../../host/engine/view/ModelView';
import { ViewOpening } from '../../src/app/opening/modelindex/ViewOpening';
import type { SavedViewInfo } from '../../src/app/views/messages';

let modelCount = 0;

/** Opens a fresh test model in the running app, and shows its view "Front" on the model stage. */
export async function showModel(
  host: Host,
  builder?: ModelBuilder,
  srcPath = `/test${++modelCount}.kelvra`,
): Promise<ModelView> {
  host.engine.open(await readTestModel(builder), { srcPath, isSample: false });
  await host.models.records.load();
  await host.settle();
  new ViewOpening({ name: 'Test', srcPath, creationDate: 0 }, false).Start({ id: 'Front' } as SavedViewInfo);
  await host.settle(1000);
  return host.viewing.viewports.requireView();
}
