import { boxAround } from '../model/geometry/boxes';
import { centreOf } from './camera';
import type { ModelView } from './ModelView';

const MOST_SAMPLES = 1000;
/** Something small may stand far from the rest. */
const LEAST_SHARE = 0.95;

/** Whether the view shows nearly all that is visible, rather than a part of it. */
export function showsWhole(view: ModelView): boolean {
  const { model } = view.scene;
  const elements = view.visibleElements().filter((element) => model.hasGeometry(element));
  const step = Math.ceil(elements.length / MOST_SAMPLES);
  const samples = elements.filter((_, index) => index % step === 0);
  const inSight = samples.filter((element) => {
    const place = view.project(centreOf(boxAround(model.geometry.boxes, [element])!));
    const { width, height } = view.size;
    return place && place.x >= 0 && place.x <= width && place.y >= 0 && place.y <= height;
  });
  return inSight.length >= LEAST_SHARE * samples.length;
}
