import type { HostObject } from '../core/hostFunctions';
import {
  convertDirectoryPathToAndroidResourceName,
  createAndroidStyleFilePath,
  isFilePathAbsolute,
} from '../core/paths';
import { type HasPlatformTarget, nativeMethod, nativeService } from '../core/platform/nativeMethod';
import { getClass } from '../core/platform/PlatformInterface';
import { shared } from '../core/shared';

const UI = 'com.vantrel.android.pyx.JavaScriptUi';
const TEXT = 'java.lang.String';
const BITMAP = 'android.graphics.Bitmap';

const setImageViewImage = nativeService<[name: string]>(UI, 'setImageViewImage', `android.view.View, ${TEXT}`);
const loadPackaged = getClass(UI).GetStaticFunction('getDrawableResourceBitmap', TEXT, BITMAP);
const loadFile = getClass(UI).GetStaticFunction('getDrawableResourceBitmapAbsolute', TEXT, BITMAP);

/** Shows an image file in a native image view. */
export const showFile = nativeService<[path: string]>(UI, 'setImageViewImageAbsolute', `android.view.View, ${TEXT}`);
/** Shows a bitmap in a native image view; null clears the view. */
export const showBitmap = nativeMethod<[bitmap: HostObject | null]>(
  'android.widget.ImageView',
  'setImageBitmap',
  BITMAP,
);

/** Shows a packaged image in a native image view. */
export function showResource(view: HasPlatformTarget, path: string): void {
  setImageViewImage(view, convertDirectoryPathToAndroidResourceName(path));
}

/** Loads the bitmap of a packaged image or, for an absolute path, of a file. */
export function loadBitmap(path: string): HostObject | null {
  const prefixed = shared.s_imageViewPathPrefix + path;
  return isFilePathAbsolute(path)
    ? loadFile.Call(createAndroidStyleFilePath(prefixed))
    : loadPackaged.Call(convertDirectoryPathToAndroidResourceName(prefixed));
}
