import type { HostObject } from '../core/hostFunctions';
import {
  convertDirectoryPathToAndroidResourceName,
  createAndroidStyleFilePath,
  isFilePathAbsolute,
} from '../core/paths';
import { getClass } from '../core/platform/PlatformInterface';
import { shared } from '../core/shared';
import type { View } from '../views/View';

const STATIC_UI_CLASS = 'com.vantrel.android.pyx.JavaScriptUi';
const IMAGE_VIEW_CLASS = 'android.widget.ImageView';
const BITMAP_CLASS = 'android.graphics.Bitmap';

/** Shows a packaged image in a native image view. */
export function showResource(view: View, path: string): void {
  getClass(STATIC_UI_CLASS)
    .GetStaticFunction('setImageViewImage', 'android.view.View, java.lang.String')
    .Call(view.GetPlatformTarget(), convertDirectoryPathToAndroidResourceName(path));
}

/** Shows an image file in a native image view. */
export function showFile(view: View, path: string): void {
  getClass(STATIC_UI_CLASS)
    .GetStaticFunction('setImageViewImageAbsolute', 'android.view.View, java.lang.String')
    .Call(view.GetPlatformTarget(), path);
}

/** Shows a bitmap in a native image view, or nothing. */
export function showBitmap(view: View, bitmap: HostObject | null): void {
  if (!view.GetPlatformTarget()) return;
  getClass(IMAGE_VIEW_CLASS).GetFunction('setImageBitmap', BITMAP_CLASS).Call(view.GetPlatformTarget(), bitmap);
}

/** Loads the bitmap of a packaged image or, for an absolute path, of a file. */
export function loadBitmap(path: string): HostObject | null {
  const prefixed = shared.s_imageViewPathPrefix + path;
  const [functionName, location] = isFilePathAbsolute(path)
    ? ['getDrawableResourceBitmapAbsolute', createAndroidStyleFilePath(prefixed)]
    : ['getDrawableResourceBitmap', convertDirectoryPathToAndroidResourceName(prefixed)];
  return getClass(STATIC_UI_CLASS).GetStaticFunction(functionName, 'java.lang.String', BITMAP_CLASS).Call(location);
}
