/*
 * Loads the texts of the picture panes, registers the panes under the ids by which frontstages
 * refer to them, and publishes them for scripts.
 */
import { getManager } from '../../../pyxclientfx/configurableui/getManager';
import { publish } from '../../../pyxclientfx/core/publishing/namespaces';
import { TessivaneUi } from '../../shell/TessivaneUi';
import { ImagePickerControlPane } from './ImagePickerControlPane';
import { RedlineControlPane } from './RedlineControlPane';
import { RedlineUtils } from './RedlineUtils';
import { ScreenshotControlPane } from './ScreenshotControlPane';
import { pictureStrings } from './strings';

export function installPictures(): void {
  pictureStrings.Load();
  getManager().RegisterControl('redlineControlPane', RedlineControlPane);
  getManager().RegisterControl('screenshotControlPane', ScreenshotControlPane);
  getManager().RegisterControl('imagePickerControlPane', ImagePickerControlPane);
  publish(TessivaneUi, { RedlineControlPane, ScreenshotControlPane, ImagePickerControlPane });
  // Unlike the panes, this object goes on the global object itself, so scripts reach it without a
  // namespace.
  publish(globalThis, { RedlineUtils });
}
