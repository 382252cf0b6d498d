import type { DropDownControl } from '../../controls/dropdown/DropDownControl';
import type { KeyEvent } from '../../core/input/KeyEvent';
import { LatestRequest } from '../../core/lifetime/LatestRequest';
import { shared } from '../../core/shared';
import { TextInputView } from '../../text/TextInputView';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import type { BreadcrumbView } from './BreadcrumbView';
import { openOptions } from './hiddenDropdown';
import type { PathChoice } from './pathChoices';

const INSET = 4;

/** The field of one search in a breadcrumb bar. It lists the paths that match its text, until it loses the focus. */
export class PathSearchField extends TextInputView {
  Choices: readonly PathChoice[] = [];
  private readonly m_dropdown: DropDownControl;
  private readonly m_search = new LatestRequest(this.Lifetime);
  private m_endsWithPick = false;
  private m_ownText: string | null = null;

  constructor(
    private readonly m_bar: BreadcrumbView,
    text: string,
  ) {
    super();
    this.SetHeight(LayoutScheme.Current.BreadcrumbButtonHeight);
    this._SetOwnText(text);
    this.SetTextColor(ColorScheme.Current.PropertyEditorForegroundColor);
    this.SetEditable(true);
    this.LeftEdgeMidpoint().Align(m_bar.LeftEdgeMidpoint(), INSET);
    this.RightEdgeMidpoint().Align(m_bar.RightEdgeMidpoint(), INSET);
    const dropdown = m_bar.CreateSearchDropdown((index) => {
      m_bar.CreateDetailViewsFromPath(this.Choices[index]);
      if (this.m_endsWithPick) m_bar.StopSearching();
    });
    this.m_dropdown = this.Lifetime.Own(dropdown);
    // The list would take the focus when it opens, which ends the search.
    dropdown.m_optionsListView?.SetFocusable(false);
    // The field must stay within reach while the list is open.
    dropdown.m_modalBlocker?.SetForcePointerEventsPassThrough();
  }

  /** Takes the focus, and lists the paths for the text that the field was made with. */
  Start(): void {
    const { length } = this.GetText();
    this.SetFocus();
    this.SetTextSelectionIndices(length, length);
    this._Find(this.GetText(), (choices) => this._ShowChoices(choices));
  }

  override OnFocus(): boolean {
    this._ShowChoices(this.Choices);
    return true;
  }

  /** Where a press on the list takes the focus away, the search ends only when that press has picked its path. */
  override OnBlur(): boolean {
    if (this.Lifetime.IsEnded) return true;
    this.m_endsWithPick = this.m_dropdown.GetOptionsContainer()?._IsPointerDown() ?? false;
    if (this.m_endsWithPick) this.SetFocus();
    else this.m_bar.StopSearching();
    return true;
  }

  /** A separator at the end that leads to no path is taken back. */
  override OnChange(): boolean {
    const text = this.GetText();
    if (text === this.m_ownText) return true;
    const separator = this.m_bar.m_pathSeparator;
    this._Find(text, (choices) => {
      if (choices.length > 0 || !separator || !text.endsWith(separator)) return this._ShowChoices(choices);
      const shortened = text.slice(0, -separator.length);
      this._SetOwnText(shortened);
      this._Find(shortened, (others) => this._ShowChoices(others));
    });
    return true;
  }

  /** The focus stays in the field, so the field moves the list's highlight. */
  override OnPreviewKeyDown({ Code }: KeyEvent): boolean {
    const keys = shared.s_context?.Keyboard.KeyCodes;
    const options = this.m_dropdown.m_optionsListView;
    if (Code === keys?.Down) options?.SelectNextItem();
    else if (Code === keys?.Up) options?.SelectPreviousItem();
    else if (Code === keys?.Escape) this.m_bar.StopSearching();
    else return false;
    return true;
  }

  /** Goes to the highlighted path, or else to the first, and ends the search. */
  override OnReturnKeyPress(): boolean {
    const highlighted = this.m_dropdown.m_optionsListView?.GetLastSelectedItem().index ?? -1;
    const choice = this.m_dropdown.IsOpen() && (this.Choices[highlighted] ?? this.Choices[0]);
    this.m_bar.StopSearching();
    if (choice) this.m_bar.CreateDetailViewsFromPath(choice);
    return true;
  }

  private _Find(text: string, onFound: (choices: PathChoice[]) => void): void {
    this.m_search.Track(this.m_bar.GetChoicesForString(text)).Then(onFound);
  }

  private _ShowChoices(choices: readonly PathChoice[]): void {
    this.Choices = choices;
    this.m_dropdown.m_optionsListView?.ResetSelection();
    openOptions(this.m_dropdown, choices.length);
  }

  /** Changes the text without starting a search for it. */
  private _SetOwnText(text: string): void {
    this.m_ownText = text;
    this.SetText(text);
    this.m_ownText = null;
  }
}
