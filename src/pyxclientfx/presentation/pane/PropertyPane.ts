import { PropertyGridView } from '../../properties/grid/PropertyGridView';
import type { ContentListener } from '../content/ContentDataProvider';
import type { PropertyPaneDataProvider } from './PropertyPaneDataProvider';

/** Shows the properties of what is selected. It owns its provider. */
export class PropertyPane extends PropertyGridView implements ContentListener {
  private m_contentDataProvider: PropertyPaneDataProvider | null = null;

  override OnDestroy(): void {
    this.m_contentDataProvider?.OnDestroy();
    super.OnDestroy();
  }

  /** Destroys the previous provider, and loads the content at once. */
  override SetDataProvider(provider: PropertyPaneDataProvider): void {
    if (provider !== this.m_contentDataProvider) {
      this.m_contentDataProvider?.OnDestroy();
      this.m_contentDataProvider = provider;
      provider.AddListener(this);
    }
    super.SetDataProvider(provider);
  }

  /** A setting of the provider, so the pane must have one. */
  public get ShowPropertiesWithNoValues(): boolean {
    return this._RequireProvider().ShowPropertiesWithNoValues;
  }

  public set ShowPropertiesWithNoValues(value: boolean) {
    this._RequireProvider().ShowPropertiesWithNoValues = value;
    this.Refresh();
  }

  _OnContentChanged(): void {
    this.Refresh();
  }

  private _RequireProvider(): PropertyPaneDataProvider {
    if (!this.m_contentDataProvider) throw new Error('The property pane has no data provider.');
    return this.m_contentDataProvider;
  }
}
