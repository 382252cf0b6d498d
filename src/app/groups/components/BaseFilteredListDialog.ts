/*
 * Puts a filter panel above the list and turns a change in it into a new set of rows. The search
 * bar and the drop-down store their own state, the text or the option index, and then start the
 * same filter run, so the subclass's `HandleFiltering` gets both values. Its answer goes to
 * `setItemList`. The constructor fixes which controls exist; `SetOptions` can later change only
 * their texts, options and enabled state. The constructor starts no filter run, so the list begins
 * without rows.
 */
import { DropDownControl } from '../../../pyxclientfx/controls/dropdown/DropDownControl';
import { HorizontalAlignment, VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { LatestRequest } from '../../../pyxclientfx/core/lifetime/LatestRequest';
import type { Promise } from '../../../pyxclientfx/core/Promise';
import { TextField } from '../../../pyxclientfx/text/TextField';
import type { TextView } from '../../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { LayoutScheme } from '../../../pyxclientfx/theming/LayoutScheme';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import type { View } from '../../../pyxclientfx/views/View';
import { BaseListDialog, type ListOptions, OPAQUE_BLACK } from './BaseListDialog';
import { bodySize, createBodyText, createLabel, rowHeight } from './parts';
import { componentStrings } from './strings';

export interface FilterOptions {
  listOptions?: ListOptions | null;
  /**
   * Decides at construction whether the drop-down is built. Setting it later through `SetOptions`
   * can only enable a drop-down that exists already. The same goes for `useSearchBar`.
   */
  useDropDownFilter?: boolean;
  /** The first one is selected at the start. */
  dropDownFilterOptions?: readonly string[] | null;
  dropDownFilterLabelText?: string | null;
  useSearchBar?: boolean;
  searchBarPlaceholderText?: string | null;
}

/**
 * Applies to a newly built drop-down. A later `SetOptions` that brings options replaces it with
 * their count.
 */
const VISIBLE_OPTION_ROWS = 5;

/** A list dialog with a drop-down, a search bar or both above the list. The subclass does the filtering. */
export abstract class BaseFilteredListDialog extends BaseListDialog {
  private readonly m_filterPanel = new ContainerView();
  private m_dropDownLabel: TextView | null = null;
  private m_dropDown: DropDownControl | null = null;
  m_searchBar: TextField | null = null;
  private m_searchText = '';
  /**
   * Shared by all filter runs, since their answers may arrive in another order than the runs were
   * started.
   */
  private readonly m_filtering = new LatestRequest(this.Lifetime);
  /**
   * Stays undefined unless a drop-down is built, and then starts at 0.
   */
  private m_filterOptionIndex?: number;
  private m_optionTexts: readonly string[];
  private m_labelText: string;
  private m_placeholderText: string;
  private m_useDropDownFilter: boolean;
  private m_useSearchBar: boolean;

  /** Throws if a drop-down is asked for without options. */
  constructor(options: FilterOptions, title: string) {
    super(options.listOptions, title);
    // The panel takes the place above the list. Another call of `SetContentView` would remove it
    // together with its controls.
    this.SetContentView(this.m_filterPanel);
    // The order matters from here on: `SetOptions` keeps the present value where a text is
    // missing, so the defaults must be there first, and `initializeControls` reads the flags and
    // texts that `SetOptions` stores.
    this.defaultInitializeOptions();
    this.SetOptions(options);
    this.initializeControls();
  }

  /** Resolves with the new rows. There is no option index without a drop-down. */
  abstract HandleFiltering(searchText: string, optionIndex: number | undefined): Promise<string[]>;

  /** Builds no control. A record that leaves out a control's flag disables that control. */
  SetOptions(options: FilterOptions): void {
    // An empty string counts as missing and keeps the label that is already set.
    this.m_labelText = options.dropDownFilterLabelText || this.m_labelText;
    this.m_dropDownLabel?.SetText(this.m_labelText);
    if (options.dropDownFilterOptions) {
      // Keeps the caller's array itself, not a copy. Leaving the options out keeps the old ones,
      // whereas an empty array replaces them.
      this.m_optionTexts = options.dropDownFilterOptions;
      this.m_dropDown?.SetOptionCount(this.m_optionTexts.length);
      this.m_dropDown?.SetVisibleOptionRowsCount(this.m_optionTexts.length);
    }
    this.m_placeholderText = options.searchBarPlaceholderText || this.m_placeholderText;
    this.m_searchBar?.SetPlaceholderText(this.m_placeholderText);
    this.m_useDropDownFilter = Boolean(options.useDropDownFilter);
    this.m_dropDown?.SetEnabled(this.m_useDropDownFilter);
    this.m_useSearchBar = Boolean(options.useSearchBar);
    this.m_searchBar?.SetEnabled(this.m_useSearchBar);
  }

  /** Only sets the text; it filters if the platform reports that as a change. */
  public SetSearchText(text?: string | null): void {
    if (this.m_useSearchBar) this.m_searchBar?.SetText(text ?? '');
  }

  /** Selects an option as the user does. Throws for an index that is out of range. */
  SetFilterOption(index: number): void {
    // Comes before the range check, so without an enabled drop-down even a wrong index is ignored.
    // With three options, 0 to 2 are accepted and 3 throws.
    if (!this.m_useDropDownFilter || !this.m_dropDown) return;
    if (index < 0 || index >= this.m_optionTexts.length) {
      throw new RangeError(
        `Option index ${index} passed to SetFilterOption is out of the range of valid filter option indices.`,
      );
    }
    this.m_dropDown.SelectOption(index);
  }

  override GetControlsHeight(): number {
    return super.GetControlsHeight() + this.m_filterPanel.GetHeight();
  }

  private defaultInitializeOptions(): void {
    this.m_optionTexts = [];
    this.m_labelText = componentStrings.Texts.FSTAB_LABEL_FilterBy;
    this.m_placeholderText = componentStrings.Texts.FSTAB_LABEL_Search;
  }

  private initializeControls(): void {
    if (this.m_useDropDownFilter) this.addDropDownFilterControl();
    // Needs the drop-down to be built already, because the bar is placed below it. Without one,
    // `m_dropDown` is null and the bar goes to the top of the panel.
    if (this.m_useSearchBar) this.addSearchBar(this.m_dropDown);
    // Both controls give 2 rows: with a row height of 28 and a margin of 4, the panel is 64 high.
    // Without controls it is 0 and adds nothing to `GetControlsHeight`.
    const rows = Number(this.m_useDropDownFilter) + Number(this.m_useSearchBar);
    this.m_filterPanel.SetHeight(rows * (rowHeight() + LayoutScheme.Current.VerySmallMargin));
  }

  private addDropDownFilterControl(): void {
    if (this.m_optionTexts.length === 0) {
      throw new Error('If filter dropdown is used, the filter options (dropDownFilterOptions) cannot be empty.');
    }
    const { SmallMargin, VerySmallMargin } = LayoutScheme.Current;
    const label = createLabel(this.m_labelText);
    label.AlignLeftToLeft(this.m_filterPanel);
    label.AlignTopToTop(this.m_filterPanel, VerySmallMargin);
    const dropDown = this._CreateDropDown();
    dropDown.AlignLeftToRight(label, SmallMargin);
    dropDown.AlignTopToTop(label);
    dropDown.AlignRightToRight(this.m_filterPanel);
    this.m_filterPanel.AddView(label);
    this.m_filterPanel.AddView(dropDown);
    this.m_dropDownLabel = label;
    this.m_dropDown = dropDown;
    // Matches the option that `_CreateDropDown` has selected before its handler was attached, as
    // that selection is not reported here.
    this.m_filterOptionIndex = 0;
  }

  private addSearchBar(viewAbove: View | null): void {
    const margin = LayoutScheme.Current.VerySmallMargin;
    const bar = new TextField();
    bar.SetTextSize(bodySize());
    bar.AlignLeftToLeft(this.m_filterPanel);
    bar.AlignRightToRight(this.m_filterPanel);
    if (viewAbove) bar.AlignTopToBottom(viewAbove, margin);
    else bar.AlignTopToTop(this.m_filterPanel, margin);
    // The panel's edge would cut the border off.
    bar.AlignBottomToBottom(this.m_filterPanel, 1);
    bar.SetPlaceholderText(this.m_placeholderText);
    bar.OnChange = () => {
      // Stored so that a later change of the drop-down filters with the same text. With "ab"
      // typed, choosing option 2 calls `HandleFiltering('ab', 2)`.
      this.m_searchText = bar.GetText();
      this.handleFilteringInternal();
      return true;
    };
    this.m_filterPanel.AddView(bar);
    this.m_searchBar = bar;
  }

  /** After a rejection, the rows stay as they are. */
  private handleFilteringInternal(): void {
    // The old rows stay visible until the answer arrives, but the selection goes at once. A row
    // that is selected during the wait is deselected again by `setItemList`.
    this.deselectAll();
    this.m_filtering.Track(this.HandleFiltering(this.m_searchText, this.m_filterOptionIndex)).Then(
      (texts) => this.setItemList(texts),
      () => {},
    );
  }

  private _CreateDropDown(): DropDownControl {
    const dropDown = new DropDownControl();
    dropDown.SetOptionHeight(rowHeight());
    dropDown.SetVisibleOptionRowsCount(VISIBLE_OPTION_ROWS);
    dropDown.SetArrowImage('icons/uicomponents/dropdown_arrow_24.png');
    dropDown.SetBorderWidth(1);
    dropDown.SetBorderColor(OPAQUE_BLACK);
    dropDown.OnCreateOptionView = createOptionView;
    // Reads the field at each call instead of holding on to one array, so options replaced by
    // `SetOptions` show their new texts.
    dropDown.OnConfigureOptionView = (view: TextView, index) => view.SetText(this.m_optionTexts[index]);
    dropDown.SetOptionCount(this.m_optionTexts.length);
    // Runs inside the base constructor, when the fields of the subclass are not set yet, so
    // nothing here may reach `HandleFiltering`.
    dropDown.SelectOption(0);
    // Set last, because the first selection must not filter.
    dropDown.OnOptionSelected = (index) => {
      this.m_filterOptionIndex = index;
      this.handleFilteringInternal();
    };
    return dropDown;
  }
}

/**
 * Creates an empty option row; `OnConfigureOptionView` fills in the text for the index that the
 * row shows.
 */
function createOptionView(): TextView {
  const view = createBodyText('', HorizontalAlignment.Left);
  view.SetTextColor(ColorScheme.Current.WidgetForeground);
  view.SetTextVerticalAlignment(VerticalAlignment.Middle);
  view.SetTextPadding(LayoutScheme.Current.SmallMargin, 0, 0, 0);
  return view;
}
