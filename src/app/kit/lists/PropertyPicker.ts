/*
 * Lets the user find and select one property by typing, by tapping a row or by choosing a class
 * first. The picker hides its content behind a loading view until SetProperties is called, either
 * directly or through SetClasses. New properties, a new search text and a new class all end in
 * Filter, which rebuilds `filteredProperties`, and then in Refresh, which corrects the selection
 * and tells the list its new length. Rows are filled from the same fields, so `filteredProperties`
 * and `selectedProperty` must be up to date before the list is told.
 */
import { TextFieldReturnKeyType, VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { ListView } from '../../../pyxclientfx/lists/ListView';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { PlatformTextStyles } from '../../../pyxclientfx/theming/platformStyles';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import type { View } from '../../../pyxclientfx/views/View';
import type { ViewDescription } from '../../../pyxclientfx/views/ViewDescription';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { DeviceIsPhone } from '../../../yarrowui/helpers/device';
import { YarrowUiFilterDropDown } from '../../../yarrowui/inputs/YarrowUiFilterDropDown';
import { YarrowUiSearchBox } from '../../../yarrowui/inputs/YarrowUiSearchBox';
import { LoadingView } from '../busy/LoadingView';
import { APP_STRINGS_NAMESPACE } from '../strings';
import { LayoutScheme } from '../theme/LayoutScheme';
import { Theme } from '../theme/Theme';

const MARGIN = LayoutScheme.smallMargin;
const CLASS_ROW_HEIGHT = 48;
const CLASS_FIELD_HEIGHT = 32;
const DROP_DOWN_WIDTH = 250;
const MAX_VISIBLE_CLASSES = 6;
const ROW_HEIGHT = 40;
const PHONE_ROW_HEIGHT = 36;
/** What the drop-down reports when its filter leaves no option chosen. */
const NO_OPTION = -1;

export interface PickableProperty {
  DisplayLabel: string;
}

/**
 * A class brings its own properties, so choosing one needs no further loading.
 */
interface PropertyClass<Property> {
  DisplayLabel: string;
  Properties: Property[];
}

class PropertyRow extends ContainerView {
  readonly nameLabel = new TextView();
  isSelected = false;

  constructor(padding: number) {
    super();
    this.nameLabel.Configure({
      text: {
        style: PlatformTextStyles.Current.Body2,
        color: Theme.listItemForegroundColor,
        verticalAlignment: VerticalAlignment.Middle,
        padding: [padding, 0, padding, 0],
      },
    });
    this.nameLabel.FitInView(this);
  }

  /**
   * Reports the flag that _FillRow stored when it last filled the row.
   */
  override _Describe(): ViewDescription {
    return { ...super._Describe(), role: 'option', isSelected: this.isSelected };
  }
}

/** A searchable list of properties, optionally with a drop-down of classes above it. It is busy until it gets them. */
export class PropertyPicker<Property extends PickableProperty = PickableProperty> extends ContainerView {
  properties: Property[] = [];
  filteredProperties: Property[] = [];
  /** In lower case. */
  filterString = '';
  /** A position in `filteredProperties`. It survives a new filter, so it may lie beyond the list. */
  selectedProperty: number | null = null;
  classes: PropertyClass<Property>[] | null = null;
  /**
   * A position in `classes`, or null until a class has been chosen.
   */
  private selectedClass: number | null = null;

  classSelector?: ContainerView;
  dropDownLabel?: TextView;
  dropDown?: YarrowUiFilterDropDown;
  readonly searchBox = new YarrowUiSearchBox(null, null, TextFieldReturnKeyType.Go);
  readonly listView = new ListView();
  readonly loadingView = new LoadingView();

  /** `allowFiltering` adds the drop-down of classes. */
  constructor(allowFiltering?: boolean, rowPadding = 0) {
    super();
    this.SetBackgroundColor(Theme.bottomDrawerPaneBackgroundColor);
    this.searchBox.Configure({ margin: [MARGIN, 0, MARGIN, 0] });
    this.searchBox.OnSearchValueChange = (value, wasCleared, wasEnter) => this.OnSearch(value, wasCleared, wasEnter);
    this._SetUpList(rowPadding);
    const content: View[] = [this.searchBox, this.listView];
    if (allowFiltering) content.unshift(this._CreateClassRow());
    this.FillV(content);
    // Gets the same views that were laid out, so whatever is added to `content` is also hidden
    // while the picker is busy.
    this._StartLoading(content);
  }

  /** Shows the properties and ends the busy state, even if there are none. */
  SetProperties(properties: Property[]): void {
    this.loadingView.StopLoading();
    this.searchBox.SetFocus();
    if (uiContext().IsWpfPlatform()) this.listView.SetFocus();
    this.properties = properties;
    // The search text is kept, so new properties are filtered by what the user has already typed.
    this.Filter();
  }

  /** Offers the classes in the drop-down, and shows the properties of the first. */
  SetClasses(classes: PropertyClass<Property>[]): void {
    this.classes = classes;
    this.selectedClass = null;
    // The drop-down exists only if the constructor was told to add it. Without it the first class
    // is still chosen below.
    if (this.dropDown) {
      this.dropDown.options = classes;
      this.dropDown.filterString = '';
      this.dropDown.Filter(classes.length > 0 ? 0 : NO_OPTION);
    }
    // With no classes at all, the empty list still has to be set, because that is what ends the
    // busy state.
    if (classes.length > 0) this.OnClassSelected(0);
    else this.SetProperties([]);
  }

  SelectProperty(position: number): void {
    this.selectedProperty = position;
    this.Refresh();
  }

  /**
   * Returns undefined if nothing is selected or if the position lies beyond the filtered list.
   * With position 3 selected, a filter that leaves two rows gives undefined until another row is
   * selected.
   */
  SelectedProperty(): Property | undefined {
    return this.selectedProperty === null ? undefined : this.filteredProperties[this.selectedProperty];
  }

  SelectedClass(): PropertyClass<Property> | null {
    return this.selectedClass === null ? null : (this.classes?.[this.selectedClass] ?? null);
  }

  /** Called when the user presses Enter in the search box without having changed its text, and a property is selected. */
  OnPropertyActivated(): void {}

  Refresh(): void {
    // An empty list clears the selection, and a filled one selects its first row if nothing was
    // selected. With five rows, null becomes 0, while 3 stays 3 even if another property now has
    // that position.
    const count = this.filteredProperties.length;
    this.selectedProperty = count > 0 ? (this.selectedProperty ?? 0) : null;
    // The list ignores a tap on the row that it still counts as selected.
    if (count === 0) this.listView.ResetSelection();
    this.listView.SetItemCount(count);
  }

  Filter(): void {
    // Only the label is put in lower case here, so `filterString` must already be. "Wid" is stored
    // as "wid" and then finds "Width".
    this.filteredProperties = this.properties.filter(({ DisplayLabel }) =>
      DisplayLabel.toLowerCase().includes(this.filterString),
    );
    this.Refresh();
  }

  OnSearch(value: string, wasCleared?: boolean, wasEnter?: boolean): void {
    const filterString = value.toLowerCase();
    // An unchanged text must not filter again. Pressing Enter on it activates the selected
    // property instead, so typing and confirming are two separate steps.
    if (filterString === this.filterString) {
      if (wasEnter && !wasCleared && this.SelectedProperty()) this.OnPropertyActivated();
      return;
    }
    // The rows are about to change, so the list must forget which one it counts as selected, or it
    // would ignore a tap on the new row in that place.
    if (!wasCleared) this.listView.ResetSelection();
    this.listView.ScrollToVerticalOffset(0);
    this.filterString = filterString;
    this.Filter();
  }

  OnClassSelected(index: number): void {
    const chosen = this.classes?.[index];
    // An index without a class, such as `NO_OPTION`, changes nothing: the last class and its
    // properties stay.
    if (!chosen) return;
    this.selectedClass = index;
    this.dropDown?.SetOptionText(chosen.DisplayLabel);
    // This also moves the focus back to the search box, so the user can type right after choosing
    // a class.
    this.SetProperties(chosen.Properties);
    this.listView.ScrollToVerticalOffset(0);
  }

  private _CreateClassRow(): ContainerView {
    const label = new TextView();
    label.Configure({
      id: 'ClassLabel',
      height: CLASS_FIELD_HEIGHT,
      text: {
        size: LayoutScheme.mediumFontSize,
        color: Theme.foregroundColor,
        verticalAlignment: VerticalAlignment.Middle,
      },
    });
    label.SetLocalizedText('LABEL_FilterBy', APP_STRINGS_NAMESPACE);
    label.GetWidthFromPlatformTarget();

    const dropDown = new YarrowUiFilterDropDown(CLASS_FIELD_HEIGHT, DROP_DOWN_WIDTH, false);
    dropDown.SetHeight(CLASS_FIELD_HEIGHT);
    dropDown.SetMaxVisibleOptions(MAX_VISIBLE_CLASSES);
    dropDown.OnFilterOptionSelected = (index) => this.OnClassSelected(index);
    dropDown.m_textInput.DisableSystemViewAutoCorrection();

    const row = new ContainerView();
    row.SetHeight(CLASS_ROW_HEIGHT);
    row.FillH([label, MARGIN, dropDown], 0, MARGIN, MARGIN, null);
    // These fields stay undefined in a picker without the class row, so other methods must check
    // them before use.
    this.dropDownLabel = label;
    this.dropDown = dropDown;
    this.classSelector = row;
    return row;
  }

  private _SetUpList(rowPadding: number): void {
    const list = this.listView;
    list.SetFocusable(true);
    list.IsArrowKeySelectionNavigationEnabled = true;
    list.Configure({ background: ColorScheme.Transparent, rowHeight: DeviceIsPhone() ? PHONE_ROW_HEIGHT : ROW_HEIGHT });
    list.OnItemSelected = (position) => this.SelectProperty(position);
    list.CreateItemView = () => new PropertyRow(rowPadding);
    list.ConfigureItemView = (row: PropertyRow, position) => this._FillRow(row, position);
  }

  private _FillRow(row: PropertyRow, position: number): void {
    // The position may have no property, in which case the label is undefined.
    const label = this.filteredProperties[position]?.DisplayLabel;
    row.isSelected = position === this.selectedProperty;
    row.SetBackgroundColor(row.isSelected ? Theme.highlightBackgroundColor : Theme.listItemBackgroundColor);
    row.nameLabel.SetText(label);
    row.SetTooltip(label);
    // Replaced at each filling, so a row that is used again selects its new position. The tap goes
    // through the list, not straight to SelectProperty, so that the list's own selection is set
    // too.
    row.OnPointerUp = () => {
      this.listView.SelectItem(position, 0, true);
      return false;
    };
  }

  private _StartLoading(content: readonly View[]): void {
    const { loadingView } = this;
    loadingView.SetDarkSpinner(true);
    // Both handlers must be set before StartLoading is called below, or the content would not be
    // hidden for the first load.
    loadingView.OnStartLoading = () => {
      for (const view of content) view.Hide();
    };
    loadingView.OnStopLoading = () => {
      for (const view of content) view.Show();
    };
    loadingView.FitInView(this);
    loadingView.StartLoading();
  }
}
