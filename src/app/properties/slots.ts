import { getManager } from '../../pyxclientfx/configurableui/getManager';
import type { ElementInfo, LabelsByClass } from './messages';

/** What other screens use of the properties pane. */
export interface ElementProperties {
  SetElementInfo(info: ElementInfo): void;
  SetFilteredProperties(hidden: LabelsByClass): void;
  SetFavoriteProperties(favorites: LabelsByClass): void;
  SetHideEmptyProperties(hidesEmpty: boolean): void;
  /** Applies the three settings to the element that is shown. */
  FilterProperties(): void;
  /** Redraws the rows, which mark the properties that the active search tests. */
  Refresh(): void;
}

/** Returns the pane of the active frontstage, if it has one. */
export function findPropertiesPane(): ElementProperties | undefined {
  const widget = getManager().Frontstage()?.GetControl('PropertiesWidget');
  return (widget as { propertiesPane?: ElementProperties } | undefined)?.propertiesPane;
}
