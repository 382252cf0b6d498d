import { getManager } from '../../pyxclientfx/configurableui/getManager';
import type { ShownProperties } from '../shell/slots';
import type { ElementInfo, LabelsByClass } from './messages';

/** What other screens use of the properties pane. */
export interface ElementProperties extends ShownProperties {
  SetElementInfo(info: ElementInfo): void;
  SetFilteredProperties(hidden: LabelsByClass): void;
  SetFavoriteProperties(favorites: LabelsByClass): void;
}

/** Returns the pane of the active frontstage, if it has one. */
export function findPropertiesPane(): ElementProperties | undefined {
  const widget = getManager().Frontstage()?.GetControl('PropertiesWidget');
  return (widget as { propertiesPane?: ElementProperties } | undefined)?.propertiesPane;
}
