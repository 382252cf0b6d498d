import { Analytics } from '../../larkspur/Analytics';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import type { FindSimilarRequest } from '../search/messages';
import { PrimitiveTypeStringToEnum } from '../search/query/QxPrimitiveType';
import type { ElementId } from '../selection/messages';
import { TessivaneUi } from '../shell/TessivaneUi';
import type { ClassInfo } from './messages';
import type { Property } from './propertySections';

/** Their properties can be searched even if the element's own class is unknown. */
const CLASSES_OF_ALL_ELEMENTS = ['pyx.Level', 'pyx.Model'];

interface ShownElement {
  qxClasses: Map<string, ClassInfo>;
  primaryClassKey: string;
  primaryInstanceId: ElementId;
  elementId?: ElementId;
}

/** Whether the current search has a condition for this property with this value. */
export function isInSearch({ FullLabel, DisplayLabel, value }: Property): boolean {
  const groups = TessivaneUi.SearchRequestManager?.GetSearchRequest()?.queryGroups ?? [];
  return groups
    .flatMap((group) => group.GetQueries())
    .some(
      ({ QxProperty, PropertyValue }) =>
        [FullLabel, DisplayLabel].includes(QxProperty.DisplayLabel) && PropertyValue.DisplayValue === value,
    );
}

function isAmongResults(instanceId: ElementId): boolean {
  return TessivaneUi.SearchRequestManager?.GetSearchResults()?.some((hit) => hit.QxInstanceId === instanceId) ?? false;
}

/** Clears the search only where a results widget lists it. */
function clearSearch(): void {
  const widget = getManager().Frontstage()?.GetControl('SearchResultsWidget');
  if (!widget) return;
  Object.assign(widget, { ActiveSearchRequest: null });
  TessivaneUi.SearchRequestManager?.ClearSearchRequest();
}

/** Narrows the last find similar if the element is among its results, and otherwise starts a new search. */
export function findSimilar(element: ShownElement, property: Property): void {
  const { qxClasses, primaryClassKey, primaryInstanceId } = element;
  const search = TessivaneUi.SearchRequestManager;
  const owner = qxClasses.get(property.ClassKey);
  if (!search || !owner || property.DisableFind || isInSearch(property)) return;
  if (!qxClasses.has(primaryClassKey) && !CLASSES_OF_ALL_ELEMENTS.includes(property.ClassKey)) return;
  if (search.FromAdvancedSearch || !isAmongResults(primaryInstanceId)) clearSearch();
  search.FindSimilar({
    QxSchemaName: owner.SchemaName,
    classDisplayLabel: owner.DisplayLabel,
    QxClassName: owner.Name,
    QxPropertyName: property.Name,
    propertyDisplayLabel: property.DisplayLabel,
    QxPrimitiveType: PrimitiveTypeStringToEnum(property.PrimitiveType),
    PrimaryClassKey: primaryClassKey,
    PrimaryInstanceId: primaryInstanceId,
    PropertyDisplayValue: property.value,
    PropertyValue: property.value,
    ElementId: element.elementId,
  } satisfies FindSimilarRequest);
  Analytics.log('FIND_SIMILAR');
}
