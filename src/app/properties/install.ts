/*
 * Makes the element properties available to the application: it loads their texts, registers the
 * widget under the name by which it can be requested, and publishes the classes on the `Tessivane`
 * namespace.
 */
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { Tessivane } from '../kit/Tessivane';
import { PropertiesPane } from './PropertiesPane';
import { PropertiesWidget } from './PropertiesWidget';
import { FavoritePropertySettings } from './settings/FavoritePropertySettings';
import { FilterPropertySettings } from './settings/FilterPropertySettings';
import { PropertySettingsPane } from './settings/PropertySettingsPane';
import { PropertiesUi, propertyStrings } from './strings';

export function installElementProperties(): void {
  // Comes first, so the load is requested before the widget can be created by name.
  propertyStrings.Load();
  getManager().RegisterControl('PropertiesWidget', PropertiesWidget);
  publish(
    Tessivane,
    { PropertiesUi, PropertiesPane, PropertiesWidget },
    { PropertySettingsPane, FilterPropertySettings, FavoritePropertySettings },
  );
}
