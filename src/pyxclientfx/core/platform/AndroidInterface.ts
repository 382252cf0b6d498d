/*
 * Builds a flat object of wrappers for Android classes and methods from two tables, one of static
 * and one of instance methods. `nameAndroidClasses` walks both tables, gets each class from the
 * platform interface and each method from that class's cache, and stores them under names derived
 * from the dotted class name. The lookups reach the host at once and no exception is caught here,
 * so one that fails with an exception leaves the caller without any names.
 */
import type { Namespace } from '../publishing/namespaces';
import type { PlatformInterface } from './PlatformInterface';

/**
 * The input types are one comma-separated string, empty for none. With the return type they become
 * the JNI signature of the lookup: "int, int, int, int" and "void" give "(IIII)V", so a type
 * spelled differently asks the host for another method.
 */
type Method = [name: string, inputTypes: string, returnType: string];

const PYX = 'com.vantrel.android.pyx';
const TEXT = 'java.lang.String';
const VIEW = 'android.view.View';
const ACTIVITY = 'android.app.Activity';
const BITMAP = 'android.graphics.Bitmap';

/**
 * Callers pass the arguments exactly as listed, with no target in front. Those declared as int or
 * long are rounded, as the first two of `requestDelayedCallback` are.
 */
const STATIC_METHODS: Record<string, Method[]> = {
  [`${PYX}.JavaScriptUi`]: [
    ['createDialog', `${PYX}.JavaScriptUiContext, int, java.lang.CharSequence`, 'android.app.AlertDialog'],
    ['createTransformationMethod', 'int', 'android.text.method.TransformationMethod'],
    ['requestListViewUpdate', VIEW, 'void'],
    ['getDrawableResourceBitmap', TEXT, BITMAP],
    ['getDrawableResourceBitmapAbsolute', TEXT, BITMAP],
    ['getTmpObject', '', 'java.lang.Object'],
    ['getDirectoryFileNames', TEXT, TEXT],
    ['isPathDirectory', TEXT, 'boolean'],
    ['isPathFile', TEXT, 'boolean'],
    ['requestDelayedCallback', `int, long, ${PYX}.JavaScriptUiContext`, 'void'],
    ['getEditTextValue', 'android.widget.EditText', TEXT],
    ['setViewOnClickListener', VIEW, 'void'],
    ['setViewLongClickListener', VIEW, 'void'],
    ['setViewStateListBackgroundDrawable', `${VIEW}, ${TEXT}, ${TEXT}, ${TEXT}, ${TEXT}`, 'void'],
    ['setImageViewStateListImageDrawable', `${VIEW}, ${TEXT}, ${TEXT}, ${TEXT}, ${TEXT}`, 'void'],
    ['setImageViewImage', `${VIEW}, ${TEXT}`, 'void'],
    ['setImageViewImageAbsolute', `${VIEW}, ${TEXT}`, 'void'],
    ['loadFile', `${VIEW}, ${TEXT}`, 'void'],
    ['executeJs', `${VIEW}, ${TEXT}`, 'void'],
    ['openUrl', TEXT, 'void'],
    ['formatDate', `${TEXT}, int, int`, TEXT],
    ['copyText', TEXT, 'void'],
    ['forceCloseSoftKeyboard', ACTIVITY, 'void'],
    ['getDeviceIdiom', ACTIVITY, 'int'],
    ['getDeviceScreenWidth', ACTIVITY, 'float'],
    ['getDeviceScreenHeight', ACTIVITY, 'float'],
    ['getAppVersion', '', TEXT],
  ],
  [`${PYX}.JavaScriptUiContext`]: [
    ['getActiveActivity', '', ACTIVITY],
    ['getActiveContext', '', `${PYX}.JavaScriptUiContext`],
  ],
  [`${PYX}.PortableUiViewProxy`]: [
    ['getListViewItemViewId', 'android.widget.ListView, int', 'int'],
    ['getGridViewItemViewId', 'android.widget.GridView, int', 'int'],
  ],
};

/**
 * The target object comes first in a call, so the four numbers of `setPadding` are the arguments
 * at positions 1 to 4. A class with an empty list still gets its own name in the result.
 */
const INSTANCE_METHODS: Record<string, Method[]> = {
  [`${PYX}.PortableUiViewProxy`]: [
    ['getLeftPositionRelativeToWindow', '', 'double'],
    ['getTopPositionRelativeToWindow', '', 'double'],
  ],
  [`${PYX}.PortableUiIconView`]: [],
  [VIEW]: [
    ['setPadding', 'int, int, int, int', 'void'],
    ['setEnabled', 'boolean', 'void'],
    ['setSelected', 'boolean', 'void'],
    ['getTop', '', 'int'],
    ['getScrollX', '', 'int'],
    ['getScrollY', '', 'int'],
  ],
  'android.view.ViewGroup': [
    ['getChildAt', 'int', VIEW],
    ['getChildCount', '', 'int'],
  ],
  'android.widget.TextView': [
    ['setHint', 'java.lang.CharSequence', 'void'],
    ['setTextColor', 'int', 'void'],
    ['setGravity', 'int', 'void'],
    ['setSingleLine', 'boolean', 'void'],
    ['setTransformationMethod', 'android.text.method.TransformationMethod', 'void'],
    ['setTextIsSelectable', 'boolean', 'void'],
  ],
  'android.widget.AdapterView': [],
  'android.widget.ListView': [['getFirstVisiblePosition', '', 'int']],
  'android.widget.GridView': [
    ['setColumnWidth', 'int', 'void'],
    ['setHorizontalSpacing', 'int', 'void'],
    ['setVerticalSpacing', 'int', 'void'],
  ],
  'android.widget.ImageView': [['setImageBitmap', BITMAP, 'void']],
  'android.widget.EditText': [
    ['getSelectionStart', '', 'int'],
    ['getSelectionEnd', '', 'int'],
  ],
  [BITMAP]: [],
  'android.graphics.Path': [],
  'android.app.AlertDialog': [
    ['show', '', 'void'],
    ['setMessage', 'java.lang.CharSequence', 'void'],
    ['setTitle', 'java.lang.CharSequence', 'void'],
  ],
  'android.app.Dialog': [],
};

/**
 * Returns the host's classes and methods under the fixed names that external scripts use, such as `s_android_view_View`
 * and `s_android_view_View_setPadding`. They are resolved now, so that first calls are fast.
 */
export function nameAndroidClasses(platformInterface: PlatformInterface): Namespace {
  const names: Namespace = {};
  const declare = (methods: Record<string, Method[]>, isStatic: boolean) => {
    for (const [className, rows] of Object.entries(methods)) {
      const wrapper = platformInterface.GetClass(className);
      const name = `s_${className.replaceAll('.', '_')}`;
      names[name] = wrapper;
      for (const [method, inputTypes, returnType] of rows) {
        // The class caches methods by name alone, whatever their types and whether static or not.
        // A second row with the same name, even in the other table, would get the wrapper of the
        // first.
        const functionWrapper = wrapper._GetFunction(method, inputTypes, returnType, isStatic);
        // A new wrapper has resolved itself already, because `GetClass` resolved the class before.
        // This call matters for a method that was requested earlier, while its class was still
        // unresolved, and it costs nothing otherwise.
        functionWrapper._Resolve();
        names[`${name}_${method}`] = functionWrapper;
      }
    }
  };
  declare(STATIC_METHODS, true);
  declare(INSTANCE_METHODS, false);
  // `show` is looked up on AlertDialog but published under the name of Dialog only. This has to
  // follow the instance methods, since the wrapper to be moved doesn't exist before.
  names.s_android_app_Dialog_show = names.s_android_app_AlertDialog_show;
  delete names.s_android_app_AlertDialog_show;
  return names;
}
