/*
 * Puts the picker classes on the global object and then loads the language names. Importing the
 * module does neither, so a caller has to run `installPickers` first.
 */
import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { languageStrings } from './languages';
import { PyxClientFxUiHorizontalPicker } from './PyxClientFxUiHorizontalPicker';
import { PyxClientFxUiVerticalPicker } from './PyxClientFxUiVerticalPicker';
import { YarrowUiLanguagePicker } from './YarrowUiLanguagePicker';
import { YarrowUiSegmentedButton } from './YarrowUiSegmentedButton';

export function installPickers(): void {
  publish(globalThis, {
    PyxClientFxUiHorizontalPicker,
    PyxClientFxUiVerticalPicker,
    YarrowUiLanguagePicker,
    YarrowUiSegmentedButton,
  });
  languageStrings.Load();
}
