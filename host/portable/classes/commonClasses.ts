import { keyCode } from '../../platform/keyCodes';
import { PyxClientFxUiRichTextBoxView } from '../../views/text/PyxClientFxUiRichTextBoxView';
import type { ClassTable } from './OwnClasses';

/** What the scripts look up by the same name on all hosts. */
export const commonClasses: ClassTable = {
  services: { 'com.vantrel.android.pyx.JavaScriptUiContext': { getCodeForKey: keyCode } },
  views: { 'JsExtensions.Yarrow.JsExtensions.PyxClientFxUiRichTextBoxView': PyxClientFxUiRichTextBoxView },
};
