import { setAccessibleName } from '../../../pyxclientfx/views/helpers/setAccessibleName';
import { YarrowUiFilterDropDown } from '../../../yarrowui/inputs/YarrowUiFilterDropDown';
import type { Labelled } from './labels';

export const NO_CHOICE = -1;
export const SELECTOR_HEIGHT = 44;
/** Until the owner sets another. */
export const SELECTOR_WIDTH = 225;

interface SelectorSettings {
  placeholder: string;
  isHighlightedWhileEmpty?: boolean;
  showsTooltips?: boolean;
  /** Receives what the user chose, or `NO_CHOICE` when the typed text names no option. */
  onChosen(index: number): void;
}

/** A filtering drop-down that shows the label of its choice. Its owner is notified of the user's choices only. */
export class OptionSelector<Option extends Labelled> extends YarrowUiFilterDropDown<Option> {
  constructor({ placeholder, isHighlightedWhileEmpty, showsTooltips, onChosen }: SelectorSettings) {
    super(SELECTOR_HEIGHT, SELECTOR_WIDTH, isHighlightedWhileEmpty, true, showsTooltips);
    this.borderWidth = 1;
    this.SetPlaceholderText(placeholder);
    this.CheckValidSelectedOption();
    // On a phone the input takes no typing, so a tap on it opens the options, as one on the arrow does.
    if (!this.m_textInput.m_isEditable) this.m_textInput.SetDisablePointerEvents();
    this.OnFilterOptionSelected = (index) => {
      if (index !== NO_CHOICE) this._ShowLabel(index);
      onChosen(index);
    };
  }

  override SetPlaceholderText(label: string): void {
    super.SetPlaceholderText(label);
    setAccessibleName(this, label);
    setAccessibleName(this.m_textInput, label);
  }

  override OnSearchValueChange(text: string): void {
    super.OnSearchValueChange(text);
    this._OfferTypedMatches();
  }

  /** Replaces the options, the choice and any filter text. */
  Offer(options: Option[], index = NO_CHOICE): void {
    this.options = options;
    this.filterString = '';
    this.ResetFilter();
    this.SetSelectedOptionIndex(index);
    this._ShowLabel(index);
    this.Refresh();
  }

  private _ShowLabel(index: number): void {
    // The label is no filter text.
    this.skipTextFieldOnChange = true;
    this.SetOptionText(this.options[index]?.DisplayLabel ?? '');
    this.skipTextFieldOnChange = false;
  }
}
