import { ModelBuilder } from '../../../host/engine/model/ModelBuilder';
import { OpenModel } from '../../../host/engine/model/OpenModel';
import { buildLargePlant } from '../../../host/engine/samples/buildLargePlant';
import { Scene } from '../../../host/engine/scene/Scene';
import { ModelView } from '../../../host/engine/view/ModelView';
import { ModelScene } from '../../../host/page/viewport/ModelScene';

export const SIZE = { width: 1200, height: 800 };

/** Returns a large plant with all that a page needs to draw it. */
export async function openPlant(elementCount: number): Promise<ModelScene> {
  const builder = new ModelBuilder('Plant');
  buildLargePlant(builder, elementCount);
  const model = await OpenModel.read(await builder.write());
  const view = new ModelView(new Scene(model), { measure: () => SIZE });
  view.apply(model.savedViews[0]);
  return new ModelScene(view);
}

/** three.js makes one call for each visible object that has a single material. */
export function countDrawCalls(drawn: ModelScene): number {
  drawn.update(drawn.view.camera);
  let calls = 0;
  drawn.root.traverseVisible((object) => {
    if ('material' in object) calls++;
  });
  return calls;
}
