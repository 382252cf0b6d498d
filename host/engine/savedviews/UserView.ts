import { pngPicture } from '../../platform/dataUrl';
import type { Picture } from '../../platform/Picture';
import { type DisplaySnapshot, takeDisplaySnapshot } from '../display/displaySnapshot';
import type { ViewCamera } from '../model/types';
import type { Owned } from '../model/UserRecords';
import { opacityUnder } from '../scene/ElementDisplay';
import type { Section } from '../sections/Section';
import { renderThumbnail } from '../thumbnails/renderThumbnail';
import type { DisplayStyle } from '../view/displayStyle';
import type { ModelView } from '../view/ModelView';

/** What the user saw when a view was saved. */
interface ViewCapture {
  camera: ViewCamera;
  /** The ratio of width to height that the camera was framed for. */
  aspect: number;
  style: DisplayStyle;
  display: DisplaySnapshot;
  section: Section | null;
  thumbnail: Picture;
}

/** A view that the user has saved, as data that JSON can hold. */
export interface UserView extends ViewCapture, Owned {
  guid: string;
  name: string;
  isShared: boolean;
  /** Counts the updates, so that each thumbnail has a path of its own. */
  revision: number;
}

/** 0xRRGGBBAA. */
const GRAYED_OUT = 0xb4b9be28;

export async function captureView(view: ModelView, section: Section | null): Promise<ViewCapture> {
  const { camera, style } = view.state;
  const aspect = Math.max(1, view.size.width / view.size.height);
  const display = takeDisplaySnapshot(view);
  const png = await renderThumbnail(view.scene.model.geometry, camera, {
    isShown: (element) => view.isVisible(element),
    colorOf: (element, color) => shownColor(view, element, color),
    clipPlanes: view.clipPlanes(),
  });
  return { camera, aspect, style, display, section, thumbnail: pngPicture(png) };
}

function shownColor(view: ModelView, element: number, own: number): number {
  if (view.scene.display.isGrayedOut(element)) return GRAYED_OUT;
  const override = view.overrideOf(element);
  const { color = own >>> 8 } = override;
  return ((color << 8) | Math.round(opacityUnder(override, (own & 0xff) / 0xff) * 0xff)) >>> 0;
}
