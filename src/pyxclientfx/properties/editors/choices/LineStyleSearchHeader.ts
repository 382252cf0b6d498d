/*
 * Builds a bordered strip with a text field and reports each change of its text to the callback
 * given at construction. An icon and a clear button share one spot at the field's right end, and
 * the text decides which of them is visible. Typing and clearing both go through
 * `_OnSearchChanged`, which keeps that choice and the owner's list in step with the field. The
 * focus is tracked separately, for the look of the placeholder and for the owner to read.
 */
import { Button } from '../../../controls/buttons/Button';
import { FontStyle, FontWeight } from '../../../core/enums';
import { IconView } from '../../../images/IconView';
import { PlatformResourcePath } from '../../../images/paths/PlatformResourcePath';
import { TextInputView } from '../../../text/TextInputView';
import { ColorScheme } from '../../../theming/ColorScheme';
import { LayoutScheme } from '../../../theming/LayoutScheme';
import { ContainerView } from '../../../views/ContainerView';
import { setShown } from '../../../views/helpers/setShown';
import type { View } from '../../../views/View';
import { CONTROL_STRINGS } from '../../strings';
import { highlightField } from '../editorLooks';
import { PropertyEditor } from '../PropertyEditor';

const PLACEHOLDER = 'Search Line Styles';
/**
 * Spare height around the field, which is centred: a field of 24 gives a header of 39, with 7.5
 * above and below.
 */
const EXTRA_HEIGHT = 15;
const FIELD_INSET = 7;
const ICON = { size: 15, inset: 5 };

/** The search field above the line style editor's list. It shows an icon while empty, and a clear button otherwise. */
export class LineStyleSearchHeader extends ContainerView {
  private readonly m_searchBar = new TextInputView();
  private readonly m_searchBarIcon = new IconView();
  private readonly m_searchBarButton = new Button();
  /**
   * Follows the callback of `highlightField`. The line style editor reads it through `HasFocus` to
   * decide whether to mark the current row.
   */
  private m_searchHasFocus = false;

  constructor(
    fieldHeight: number,
    private readonly m_onSearchChanged: (text: string) => void,
  ) {
    super();
    this.SetBackgroundColor(ColorScheme.Current.PropertyEditorBackgroundColor);
    this.SetHeight(fieldHeight + EXTRA_HEIGHT);
    for (const view of [this, this.m_searchBar]) {
      view.SetBorderColor(ColorScheme.Current.PropertyEditorBorderColor);
      view.SetBorderWidth(LayoutScheme.Current.PropertyEditorBorderWidth);
    }
    // The field is placed first, because the button and the icon are aligned to its right edge.
    this._AddField(fieldHeight);
    this._AddClearButton();
    this.m_searchBarIcon.SetIconColor(ColorScheme.Current.ForegroundColor);
    this.m_searchBarIcon.SetPath(new PlatformResourcePath('pending.png'));
    this._AddAtEndOfField(this.m_searchBarIcon);
  }

  get HasFocus(): boolean {
    return this.m_searchHasFocus;
  }

  /** A release that reached the list's backing would close the list. */
  override OnPointerUp(): boolean {
    return true;
  }

  private _AddField(height: number): void {
    const field = this.m_searchBar;
    PropertyEditor.SetPropertyEditorTextPadding(field);
    field.SetHeight(height);
    field.SetPlaceholderText(PLACEHOLDER);
    field.SetTextColor(ColorScheme.Current.PropertyEditorForegroundColor);
    field.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint(), FIELD_INSET);
    field.RightEdgeMidpoint().Align(this.RightEdgeMidpoint(), FIELD_INSET);
    field.OnChange = () => this._OnSearchChanged();
    highlightField(field, ColorScheme.Current.PageButtonActiveBackground, (hasFocus) => this._ShowFocus(hasFocus));
    // Gives the empty field its light, italic look before any focus change has happened.
    this._ShowFocus(false);
    this.AddView(field);
  }

  private _AddClearButton(): void {
    const button = this.m_searchBarButton;
    button.SetBackgroundColor(ColorScheme.Current.PropertyEditorBackgroundColor);
    button.SetIcon(new PlatformResourcePath('rejected.png'), ColorScheme.Current.ForegroundColor, ICON.size);
    // If the host does report the cleared text, the owner is called twice with an empty text and
    // merely restores the full list again.
    button.OnPressed(() => {
      this.m_searchBar.SetText('');
      // Not every host reports a text that a script has set.
      this._OnSearchChanged();
      // Returns the focus to the field, so that the user can type a new search at once.
      this.m_searchBar.SetFocus();
    });
    button.SetLocalizedTooltip('LABEL_ClearFilter', CONTROL_STRINGS);
    // The field starts empty, so the icon has the spot until the first text arrives.
    button.Hide();
    this._AddAtEndOfField(button);
  }

  private _AddAtEndOfField(view: View): void {
    view.SetDimensions(ICON.size, ICON.size);
    view.RightEdgeMidpoint().Align(this.m_searchBar.RightEdgeMidpoint(), ICON.inset);
    this.AddView(view);
  }

  /** The placeholder is light and italic; typed text is upright. */
  private _ShowFocus(hasFocus: boolean): void {
    this.m_searchHasFocus = hasFocus;
    // Text in the field keeps its present look: a search typed with the focus stays upright after
    // the focus has gone.
    if (this.m_searchBar.GetText() !== '') return;
    this.m_searchBar.SetTextWeight(hasFocus ? FontWeight.Normal : FontWeight.Light);
    this.m_searchBar.SetTextStyle(hasFocus ? FontStyle.Normal : FontStyle.Italic);
  }

  private _OnSearchChanged(): boolean {
    const text = this.m_searchBar.GetText();
    // Exactly one of the two is shown, as the conditions are opposites. Both are switched before
    // the owner reloads its list.
    setShown(this.m_searchBarButton, text !== '');
    setShown(this.m_searchBarIcon, text === '');
    this.m_onSearchChanged(text);
    return true;
  }
}
