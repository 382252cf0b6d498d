import { Promise } from '../../../pyxclientfx/core/Promise';
import { BaseFilteredListDialog, type FilterOptions } from '../components/BaseFilteredListDialog';
import type { GroupingProperty } from '../messages';
import { groupStrings, groupWidgetStrings } from '../strings';

const WIDTH = 450;

/** Lets the user pick one more property for a generated group. */
export class PropertyDialog extends BaseFilteredListDialog {
  // Both are read anew each time, as the texts are translated after this class is loaded.

  /** What the class filter offers before there are properties. */
  public static get PropertyOptions(): string[] {
    return [groupWidgetStrings.Texts.TEXT_AllClasses];
  }
  static get Configuration(): Readonly<FilterOptions> {
    return {
      useDropDownFilter: true,
      dropDownFilterOptions: PropertyDialog.PropertyOptions,
      useSearchBar: true,
    };
  }

  /** The offer: the properties that are not chosen yet. */
  private m_allProperties: GroupingProperty[] = [];
  /** The part of the offer that passes the filters. */
  private m_properties: GroupingProperty[] = [];
  private m_selectedIndex = -1;
  private m_propertySearchString = '';
  private m_propertyFilterString = '';
  private m_classNames: readonly string[] = [];

  constructor(private readonly m_callback: (property: GroupingProperty | undefined) => void) {
    super(PropertyDialog.Configuration, groupStrings.Texts.DIALOG_TITLE_SelectProperties);
    this._SetSize(WIDTH);
  }

  SetProperties(properties: readonly GroupingProperty[], selectedProperties: readonly GroupingProperty[]): void {
    this.m_allProperties = properties.filter(
      ({ name, className }) =>
        !selectedProperties.some((other) => other.name === name && other.className === className),
    );
    this.m_properties = this.m_allProperties;
    this.setItemList(this._GetLabels());
    this.m_classNames = this.GetClassNames();
    this.SetOptions({ ...PropertyDialog.Configuration, dropDownFilterOptions: this.m_classNames });
  }

  /** The options of the class filter. */
  GetClassNames(): string[] {
    const labels = new Set(this.m_allProperties.map(({ label }) => label));
    return [...PropertyDialog.PropertyOptions, ...[...labels].sort()];
  }

  /** A class option also keeps the classes whose labels contain its text. */
  HandleFiltering(searchText: string, optionIndex = 0): Promise<string[]> {
    this.m_propertyFilterString = optionIndex > 0 ? this.m_classNames[optionIndex].toLocaleLowerCase() : '';
    this.m_propertySearchString = searchText.toLocaleLowerCase();
    this.m_properties = this.m_allProperties.filter(
      ({ label, displayLabel }) =>
        label.toLocaleLowerCase().includes(this.m_propertyFilterString) &&
        displayLabel.toLocaleLowerCase().includes(this.m_propertySearchString),
    );
    return Promise.Resolve(this._GetLabels());
  }

  HandleItemSelected(index: number): void {
    this.m_selectedIndex = index;
  }

  HandleOk(): boolean {
    this.m_callback(this.m_properties[this.m_selectedIndex]);
    return true;
  }

  private _GetLabels(): string[] {
    return this.m_properties.map(({ displayLabel }) => displayLabel);
  }
}
