/*
 * Shows a drop-down of line styles whose rows can be narrowed by a search field placed above them.
 * The layout makes a private copy of the record, and the search, the rows and the commit all work
 * on that copy's `Choices`. Because filtering shifts the rows, the current style is remembered by
 * its position in the full list, not by its row. A pick translates the row into a style, updates
 * the copy and hands the id to the host with the original record.
 */
import type { DropDownControl } from '../../../controls/dropdown/DropDownControl';
import type { PackedColor } from '../../../core/colors';
import { shared } from '../../../core/shared';
import { TextView } from '../../../text/TextView';
import { ColorScheme } from '../../../theming/ColorScheme';
import { LayoutScheme } from '../../../theming/LayoutScheme';
import { ContainerView } from '../../../views/ContainerView';
import { alignEdges } from '../../../views/helpers/edges';
import { toText } from '../../converters/comparison';
import type { PropertyDescription } from '../../PropertyDescription';
import type { PropertyRecord } from '../../PropertyRecord';
import { addReadOnlyText } from '../addReadOnlyText';
import { PropertyEditor, type PropertyEditorHost } from '../PropertyEditor';
import { DropDownPropertyEditor, MAX_VISIBLE_OPTIONS } from './DropDownPropertyEditor';
import { type LineStyleChoice, LineStyleChoicesPropertyRecord } from './LineStyleChoicesPropertyRecord';
import { LineStyleSearchHeader } from './LineStyleSearchHeader';

/**
 * The gap around a row's text. Both sides count: a text height of 24 needs a row of 26.
 */
const OPTION_INSET = 1;
/** An opaque background would hide the highlight that the arrow keys give to a row. */
const UNMARKED = ColorScheme.Transparent;

/** Offers line styles in a list with a search field. It commits the chosen style's id. */
export class LineStylePropertyEditor extends DropDownPropertyEditor {
  /**
   * Set first in the layout, since configuring a row already reads it.
   */
  private m_internalRecord: LineStyleChoicesPropertyRecord;
  /**
   * Stays null for a read-only record, and until the drop-down has its initial selection.
   */
  private m_headerContainer: LineStyleSearchHeader | null = null;
  private m_currentSearch = '';
  /** The option text that is marked as selected. */
  private m_currentlySelectedView: TextView | null = null;

  override PerformEditorLayout(
    host: PropertyEditorHost,
    description: PropertyDescription,
    record: PropertyRecord,
  ): void {
    const styles = new LineStyleChoicesPropertyRecord(record);
    // The value 1003 is an id and gives position 3, while a plain 3 is used as the position
    // itself. A value such as 5000 fits neither, so `current` is undefined.
    const current: LineStyleChoice | undefined = styles.Choices[styles.Value];
    this.m_internalRecord = styles;
    if (styles.IsReadonly) {
      addReadOnlyText(this, host, description, styles, () => current?.Label ?? record.Value);
      return;
    }
    const height = this._GetValueHeight();
    const dropDown = this._AddDropDown(host, styles.Choices.length, height + 2 * OPTION_INSET);
    // Only the rows are higher: the editor would clip the closed drop-down's bottom border.
    dropDown.SetHeight(height);
    dropDown.OnCreateOptionView = () => this._CreateOption(dropDown);
    dropDown.OnConfigureOptionView = (option, position) => this._ConfigureOption(option as ContainerView, position);
    // The position counts the rows that are listed now. After a search for "1" the rows are
    // LineStyle1 and LineStyle10 to LineStyle19, so position 1 means LineStyle10 and commits 1010.
    dropDown.OnOptionSelected = (position) => {
      const choice = styles.Choices[position];
      if (choice.Index === styles.OriginalChoiceIndex) return;
      // Comes before the commit, which may destroy the editor, and must run while `Choices` is
      // still the list that the position refers to.
      styles.SelectIndex(position);
      host.CommitPropertyValue(record, description, choice.ID);
    };
    // No search has run yet, so the index in the full list is also the row.
    if (current) dropDown.SelectOption(current.Index);
    else dropDown.SetPlaceholderText(toText(record.Value));
    this._AddSearchHeader(dropDown, height);
  }

  // Searching

  private _AddSearchHeader(dropDown: DropDownControl, fieldHeight: number): void {
    const header = new LineStyleSearchHeader(fieldHeight, (text) => {
      this.m_currentSearch = text;
      if (text) this.UpdateChoiceList();
      else this.ResetChoiceList();
    });
    // The drop-down handles Escape only while the list itself has the focus.
    header.OnPreviewKeyDown = (event) => {
      if (event.Code !== shared.s_context?.Keyboard.KeyCodes.Escape) return false;
      dropDown.SetFocus();
      dropDown.CloseOptions();
      return true;
    };
    this.m_headerContainer = header;
    dropDown.AddHeaderContainer(header);
  }

  /** Narrows the list to the styles that match the search text. */
  private UpdateChoiceList(): void {
    const styles = this.m_internalRecord;
    // Filters the full list, not the current rows, so that deleting a letter brings styles back.
    styles.Choices = styles.GetOriginalChoices().filter((choice) => this.CheckIfInSearch(choice));
    this._ReloadChoices();
  }

  private ResetChoiceList(): void {
    this.m_internalRecord.RevertChoices();
    this._ReloadChoices();
  }

  private CheckIfInSearch(choice: LineStyleChoice): boolean {
    return choice.Label.toLowerCase().includes(this.m_currentSearch.toLowerCase());
  }

  /** The list keeps its height, because the search field is part of it. */
  private _ReloadChoices(): void {
    // The count has to match `Choices` before the reload, because `_ConfigureOption` looks up a
    // choice for the position of each row it is given.
    this.m_dropDown?.SetOptionCount(this.m_internalRecord.Choices.length);
    this.m_dropDown?.SetVisibleOptionRowsCount(MAX_VISIBLE_OPTIONS);
    this.m_dropDown?.ReloadOptions(true);
  }

  // Options

  private _CreateOption(dropDown: DropDownControl): ContainerView {
    const option = new ContainerView();
    const text = new TextView();
    text.SetTextSize(LayoutScheme.Current.PropertyEditorTextSize);
    alignEdges(text, option);
    text.SetInset(OPTION_INSET);
    PropertyEditor.SetPropertyEditorTextPadding(text);
    // `_ConfigureOption` relies on the text being the container's first view.
    option.AddView(text);

    // Hovering leaves the marked row alone, and has no effect on the closed control.
    const highlight = (color: PackedColor) => {
      if (dropDown.IsOpen() && text !== this.m_currentlySelectedView) text.SetBackgroundColor(color);
      return true;
    };
    option.OnPointerEnter = () => highlight(ColorScheme.Current.PageButtonHoverBackground);
    option.OnPointerLeave = () => highlight(UNMARKED);
    // In the open list a press only moves the mark; the commit waits for `OnOptionSelected`. On
    // the closed control it opens the list, unless the editor is disabled.
    option.OnPointerDown = () => {
      if (dropDown.IsOpen()) this._MarkAsSelected(text);
      else if (dropDown.IsEnabled()) dropDown.OpenOptions();
      return true;
    };
    return option;
  }

  private _ConfigureOption(option: ContainerView, position: number): void {
    const { Choices, OriginalChoiceIndex } = this.m_internalRecord;
    const text = option.GetViews()[0] as TextView;
    text.SetText(`{ ${Choices[position].Label} }`);
    // Clears any colour left from hovering or from an earlier mark, since the same view may now
    // stand for another style.
    text.SetBackgroundColor(UNMARKED);
    // The closed drop-down's own view is configured before it gets a parent, and must not stay highlighted.
    const isListRow = option.GetParent() != null;
    // Compares full-list indexes, so the current style is found wherever the filter has moved it,
    // and no row is marked if it was filtered out.
    if (isListRow && this.m_headerContainer?.HasFocus && Choices[position].Index === OriginalChoiceIndex) {
      this._MarkAsSelected(text);
      text.SetBackgroundColor(ColorScheme.Current.PageButtonActiveBackground);
    }
  }

  /**
   * Takes the colour off the old row but does not colour the new one, which is left to the callers
   * and to `_OnOpened`.
   */
  private _MarkAsSelected(text: TextView): void {
    this.m_currentlySelectedView?.SetBackgroundColor(UNMARKED);
    this.m_currentlySelectedView = text;
  }

  protected override _OnOpened(host: PropertyEditorHost): void {
    super._OnOpened(host);
    this.m_currentlySelectedView?.SetBackgroundColor(ColorScheme.Current.PageButtonActiveBackground);
  }

  /**
   * Only the colour is removed. The marked view is remembered, so that `_OnOpened` can colour it
   * again.
   */
  protected override _OnClosed(host: PropertyEditorHost): void {
    super._OnClosed(host);
    this.m_dropDown?.SetBorderColor(ColorScheme.Current.PropertyEditorBorderColor);
    this.m_currentlySelectedView?.SetBackgroundColor(UNMARKED);
  }
}
