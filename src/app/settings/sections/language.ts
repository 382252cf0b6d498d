/*
 * Offers the languages in a picker and keeps the chosen code in the local state that the scripts
 * share with the host. The stored code is read after the picker exists and is shown only if the
 * user has not chosen in the meantime. An empty code stands for the automatic choice.
 */
import { Analytics } from '../../../larkspur/Analytics';
import { PlatformTextStyles } from '../../../pyxclientfx/theming/platformStyles';
import { LocalStateAdapter } from '../../../yarrowui/core/LocalStateAdapter';
import { YarrowUiLanguagePicker } from '../../../yarrowui/pickers/YarrowUiLanguagePicker';
import { ListItemSubtitleView } from '../../kit/lists/ListItemSubtitleView';
import type { SettingsColumn } from '../../kit/settings/SettingsColumn';
import { LayoutScheme } from '../../kit/theme/LayoutScheme';
import { SettingsUi } from '../strings';

const LANGUAGES = 'cs de en es fr it nl pl pt ru fi sv tr ja ko zh-cn zh-tw'.split(' ');
const VISIBLE_ROWS = 4;
const LANGUAGE_KEY = 'Language.Code';
const localState = LocalStateAdapter('Vantrel.Tessivane');

/** The scripts only store the language. The host applies it. */
export function addLanguageSection(column: SettingsColumn): void {
  const { LABEL_SettingsLanguage, LABEL_SettingsLanguageChangeWarning } = SettingsUi.Texts;
  let isChosen = false;
  const picker = new YarrowUiLanguagePicker(LANGUAGES, (code) => {
    isChosen = true;
    storeLanguage(code);
  });
  picker.OnCreateOptionView = () => new ListItemSubtitleView();
  column.AddPicker(LABEL_SettingsLanguage, picker, VISIBLE_ROWS, LayoutScheme.smallMargin);
  // Anything but a text, such as null when nothing is stored, selects the automatic entry.
  const select = picker.Lifetime.Bind((code: unknown) => {
    if (!isChosen) picker.SelectLanguage(typeof code === 'string' ? code : '');
  });
  // The last callback selects the automatic entry too, so the picker does not stay without a
  // selection when no value comes.
  localState.GetValue(LANGUAGE_KEY, select, () => select(''));
  column
    .AddLabel(LABEL_SettingsLanguageChangeWarning, LayoutScheme.largeMargin / 2)
    .SetStyle(PlatformTextStyles.Current.Caption);
}

function storeLanguage(code: string): void {
  localState.SaveValue(LANGUAGE_KEY, code);
  Analytics.logWithParams('SELECT_LANGUAGE', { [LANGUAGE_KEY]: code });
  // The empty code is falsy, so it counts as LANG_AUTO; a code such as de counts as
  // LANG_USERSELECT.
  Analytics.trackFeature(code ? 'LANG_USERSELECT' : 'LANG_AUTO');
}
