import { nativeMethod, nativeService } from '../core/platform/nativeMethod';
import { shared } from '../core/shared';

const UI = 'com.vantrel.android.pyx.JavaScriptUi';
const VIEW_PROXY = 'com.vantrel.android.pyx.PortableUiViewProxy';
const LIST_VIEW = 'android.widget.ListView';
const GRID_VIEW = 'android.widget.GridView';

/** Makes the native list discard its state and request counts and rows again. */
export const requestListViewUpdate = nativeService(UI, 'requestListViewUpdate', 'android.view.View');
export const requestSpinnerViewUpdate = nativeService(UI, 'requestSpinnerViewUpdate', 'android.widget.AbsSpinner');

/** The id of the cell that shows a position now, or -1. */
export const getListViewItemViewId = nativeService<[position: number], number>(
  VIEW_PROXY,
  'getListViewItemViewId',
  `${LIST_VIEW}, int`,
  'int',
);
export const getGridViewItemViewId = nativeService<[position: number], number>(
  VIEW_PROXY,
  'getGridViewItemViewId',
  `${GRID_VIEW}, int`,
  'int',
);

export const setSelection = nativeMethod<[position: number]>('android.widget.AbsSpinner', 'setSelection', 'int');

/** Converts a length to whole device pixels. It rounds down, so that the last tile of a row still fits. */
export function toDevicePixels(length: number): number {
  return Math.floor(length * shared.s_displayDensity);
}

// In device pixels

export const setColumnWidth = nativeMethod<[width: number]>(GRID_VIEW, 'setColumnWidth', 'int');
export const setHorizontalSpacing = nativeMethod<[spacing: number]>(GRID_VIEW, 'setHorizontalSpacing', 'int');
export const setVerticalSpacing = nativeMethod<[spacing: number]>(GRID_VIEW, 'setVerticalSpacing', 'int');
export const getPaddingTop = nativeMethod<[], number>('android.view.View', 'getPaddingTop', '', 'int');

// The first visible item of a list or grid, and its distance from the top edge

export const getFirstVisibleListPosition = nativeMethod<[], number>(LIST_VIEW, 'getFirstVisiblePosition', '', 'int');
export const getFirstVisibleGridPosition = nativeMethod<[], number>(GRID_VIEW, 'getFirstVisiblePosition', '', 'int');

const getChildCount = nativeMethod<[], number>('android.view.ViewGroup', 'getChildCount', '', 'int');
const getChildAt = nativeMethod<[index: number], object | null>(
  'android.view.ViewGroup',
  'getChildAt',
  'int',
  'android.view.View',
);
const getTop = nativeMethod<[], number>('android.view.View', 'getTop', '', 'int');

/** In device pixels; 0 while nothing shows. */
export function readTopOfFirstChild(view: Parameters<typeof getChildCount>[0]): number {
  if (!getChildCount(view)) return 0;
  return getTop({ m_platformTarget: getChildAt(view, 0) ?? null }) ?? 0;
}
