import { PlatformTextStyles } from '../../../pyxclientfx/theming/platformStyles';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { PropertyPicker as AppPropertyPicker, type PickableProperty } from '../../kit/lists/PropertyPicker';

const LABEL_PADDING = 10;
const ROW_PADDING = 7.5;

/** Unlike the app's picker, it stays busy until it lists a property, and a new search text selects the first match. */
export class PropertyPicker<Property extends PickableProperty = PickableProperty> extends AppPropertyPicker<Property> {
  constructor(allowFiltering?: boolean) {
    super(allowFiltering, ROW_PADDING);
    const style = PlatformTextStyles.Current.Body1;
    this.dropDownLabel?.Configure({ text: { style, padding: [LABEL_PADDING, 0, LABEL_PADDING, 0] } });
  }

  override SetProperties(properties: Property[]): void {
    this.properties = properties;
    this.Filter();
    // The views take the focus only once they are visible.
    if (!uiContext().IsWpfPlatform()) return;
    this.searchBox.SetFocus();
    this.listView.SetFocus();
  }

  override Refresh(): void {
    super.Refresh();
    if (this.filteredProperties.length > 0) this.loadingView.StopLoading();
  }

  override OnSearch(value: string, wasCleared?: boolean, wasEnter?: boolean): void {
    if (!wasCleared && value.toLowerCase() !== this.filterString) this.selectedProperty = null;
    super.OnSearch(value, wasCleared, wasEnter);
  }
}
