/*
 * Finds pictures by resource name or absolute path, and passes them to scripts, image views and
 * native buttons. The lookups share one helper that turns the error codes of `host.pictures` into
 * null, so callers deal only with a picture or its absence. Buttons receive their pictures as a
 * set of four, one for each state.
 */
import type { NativeButton, StatePictures } from '../views/controls/nativeButtons';
import type { PortableUiImageView } from '../views/media/PortableUiImageView';
import type { NativeView } from '../views/NativeView';
import type { ViewHost } from '../views/ViewHost';
import type { PlatformMethods } from './ClassCalls';
import type { Picture } from './Picture';
import type { Place } from './Pictures';

/**
 * The order is that of the scripts' arguments, and `findAll` unpacks the pictures by the same
 * positions.
 */
type StateNames = [normal: string | null, highlighted: string | null, disabled: string | null, selected: string | null];

/** Pictures by name and the appearance of native buttons, for scripts that don't use the file views. */
export function pictureServices(host: ViewHost): PlatformMethods {
  const find = (place: Place, path: string | null): Picture | null => {
    // A null name becomes an empty path, which gives an error code before any icon is looked up. A
    // state without a picture therefore ends as null and is not reported as missing.
    const found = host.pictures.find(place, path ?? '');
    // Failures are numbers: an absolute path without a leading slash gives 1, and so null here. An
    // unknown resource name is no failure, as it yields the neutral icon.
    return typeof found === 'number' ? null : found;
  };
  const findAll = (names: StateNames): StatePictures => {
    const [normal, highlighted, disabled, selected] = names.map((name) => find('resource', name));
    return { normal, highlighted, disabled, selected };
  };
  // Clicks and long clicks need the same switch, so one function serves both methods.
  const detectTaps = (view: NativeView): void => view.View_SetEnableGestures(true);
  return {
    getDrawableResourceBitmap: (name: string) => find('resource', name),
    getDrawableResourceBitmapAbsolute: (path: string) => find('absolute', path),
    setImageViewImage: (view: PortableUiImageView, name: string) => view.show(find('resource', name)),
    setImageViewImageAbsolute: (view: PortableUiImageView, path: string) => view.show(find('absolute', path)),
    setImageViewStateListImageDrawable: (button: NativeButton, ...names: StateNames) => {
      // The new set must be in place before the button is told that its looks changed.
      button.images = findAll(names);
      button.looksChanged();
    },
    setViewStateListBackgroundDrawable: (button: NativeButton, ...names: StateNames) => {
      button.backgrounds = findAll(names);
      button.looksChanged();
    },
    setViewOnClickListener: detectTaps,
    setViewLongClickListener: detectTaps,
  };
}
