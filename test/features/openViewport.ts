import type { Host } from '../../host/createHost';
import { readTestModel } from '../../host/engine/model/testModel';
import type { Point } from '../../host/engine/model/types';
import type { ViewPoint } from '../../host/engine/view/camera';
import type { ModelView } from '../../host/engine/view/ModelView';
import { PyxView } from '../../src/pyxclientfx/viewport/PyxView';
import { rootView } from '../screen';

/** The indices of the test model's elements. */
export const [FLOOR, SKID, RED, GREEN, BLUE] = [0, 1, 2, 3, 4];

/** The centres of the cubes' faces that the view "Front" sees. */
export const FRONT_OF = { red: [-3, -0.5, 0.5], green: [0, -0.5, 0.5], blue: [3, -0.5, 0.5] } satisfies Record<
  string,
  Point
>;

export interface OpenViewport {
  viewport: PyxView;
  view: ModelView;
  /** Where a point of the model is in the window. */
  at(point: Point): ViewPoint;
}

/** Opens a fresh test model, and fills the window with a viewport that shows its view "Front". */
export async function openViewport(host: Host): Promise<OpenViewport> {
  rootView().RemoveAllViews();
  host.engine.open(await readTestModel());
  const viewport = new PyxView();
  rootView().AddView(viewport);
  viewport.Open('Front');
  await host.settle();
  const view = host.viewing.viewports.requireView();
  return { viewport, view, at: (point) => view.project(point)! };
}
