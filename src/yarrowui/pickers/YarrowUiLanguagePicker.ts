import { DropDownControl } from '../../pyxclientfx/controls/dropdown/DropDownControl';
import type { TextView } from '../../pyxclientfx/text/TextView';
import type { View } from '../../pyxclientfx/views/View';
import { LANGUAGES, languageStrings } from './languages';
import { styleLanguageLabels, YarrowUiLanguagePickerView } from './YarrowUiLanguagePickerView';

const OPTION_HEIGHT = 48;
const AUTOMATIC = 0;

/** What a replacement of `OnCreateOptionView` must return. */
type LanguageOptionView = View & { label: TextView; detailLabel: TextView };

/** A drop-down of "Automatic" and the given language codes. The callback gets the empty text for "Automatic". */
export class YarrowUiLanguagePicker extends DropDownControl {
  private m_suppressLanguageSelectedCallback = false;

  constructor(
    private readonly m_appLanguages: readonly string[],
    private readonly m_onLanguageSelected?: ((languageCode: string) => void) | null,
  ) {
    super();
    this.SetOptionHeight(OPTION_HEIGHT);
    this.SetOptionCount(m_appLanguages.length + 1);
  }

  /** Selects a language without calling back. A code that the picker does not offer selects "Automatic". */
  SelectLanguage(languageCode: string): void {
    this.m_suppressLanguageSelectedCallback = true;
    try {
      this.SelectOption(this.m_appLanguages.indexOf(languageCode) + 1);
    } finally {
      this.m_suppressLanguageSelectedCallback = false;
    }
  }

  override OnCreateOptionView(): LanguageOptionView {
    return new YarrowUiLanguagePickerView();
  }

  override OnConfigureOptionView(view: LanguageOptionView, position: number): void {
    const texts = languageStrings.Texts;
    const language = LANGUAGES.get(this._GetCode(position));
    styleLanguageLabels(view);
    view.label.SetText(position === AUTOMATIC ? texts.LANG_Automatic : (language?.name ?? ''));
    view.detailLabel.SetText(language ? texts[language.l10nNameKey] : '');
  }

  override OnOptionSelected(position: number): void {
    if (!this.m_suppressLanguageSelectedCallback) this.m_onLanguageSelected?.(this._GetCode(position));
  }

  private _GetCode(position: number): string {
    return this.m_appLanguages[position - 1] ?? '';
  }
}
