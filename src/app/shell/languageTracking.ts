/*
 * Records the language in two ways. On iOS the code from the UI state goes to analytics as a
 * parameter of an event; on every platform, iOS included, the host is asked for the active code,
 * which is mapped to a feature name. Neither reply is waited for, and a failed request to the host
 * is only logged.
 */
import { Analytics } from '../../larkspur/Analytics';
import { sendRequest } from '../../pyxclientfx/core/bridge/send';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import { LOGW } from '../../pyxclientfx/core/log';
import { uiContext } from '../../yarrowui/core/uiContext';

const FEATURE_BY_LANGUAGE = new Map([
  ['en', 'LANG_ENGLISH'],
  ['de', 'LANG_GERMAN'],
  ['ja', 'LANG_JAPANESE'],
  ['zh-cn', 'LANG_SCHINESE'],
  ['zh-tw', 'LANG_TCHINESE'],
  ['cs', 'LANG_CZECH'],
  ['fi', 'LANG_FINNISH'],
  ['fr', 'LANG_FRENCH'],
  ['it', 'LANG_ITALIAN'],
  ['ko', 'LANG_KOREAN'],
  ['pl', 'LANG_POLISH'],
  ['ru', 'LANG_RUSSIAN'],
  ['es', 'LANG_SPANISH'],
  ['tr', 'LANG_TURKISH'],
  ['pt', 'LANG_PORTUGESE'],
  ['nl', 'LANG_DUTCH'],
  ['sv', 'LANG_SWEDISH'],
]);

/** Records the app's language as a used feature. */
export function trackLanguage(): void {
  if (uiContext().IsIosPlatform()) {
    PyxClientFx.AbstractUiState.GetValue('Tessivane.LanguageCode', '').Then((code) =>
      Analytics.logWithParams('APP_LANGUAGE', { 'Language.Code': code }),
    );
  }
  sendRequest('Tessivane.Query.GetActiveLanguageCode', {}).Then(
    (reply) => {
      // The lookup is exact: `zh-tw` is found, while `en-us` or `zh-TW` gives undefined and no
      // feature is tracked.
      const feature = FEATURE_BY_LANGUAGE.get(reply?.languageCode ?? '');
      if (feature) Analytics.trackFeature(feature);
    },
    () => LOGW('Tessivane', 'The language of the app could not be read'),
  );
}
