import { Promise } from '../../../pyxclientfx/core/Promise';
import { ReplaceFileNameReservedCharsWithSpaces } from '../../../yarrowui/helpers/files';
import type { FindSimilarRequest } from '../../search/messages';
import { QxPrimitiveType } from '../../search/query/QxPrimitiveType';
import { compareByLabel, orderClasses, orderCriteria, requestCriteria } from '../../shell/searchCriteria';
import type { ClassEntry } from '../messages';
import { equalsNumber, equalsText, hasNoValue, withinTolerance } from './conditions';
import { DataVizData, DataVizRuleDefinition } from './DataVizData';

const FILE_VERSION = 2;

/** What the widget needs of the legend's popup. */
export interface DataVizLegend {
  SetDataVizCount(counts: readonly number[]): void;
  ShouldDisplayBackgroundElements(): boolean;
}

/** What the legend needs of the widget. */
export interface DataVizController {
  /** Shows the legend's changes, unless the visualization is no longer active. */
  UpdateDataViz(
    widget: DataVizController | null,
    dataViz: DataVizData,
    displayBackgroundElements: boolean,
    onRefused?: () => void,
  ): void;
  SetAllDataVizRulesDisplay(dataViz: DataVizData, isDisplayed: boolean): void;
  SetDataVizLegendDialog(dialog: DataVizLegend | null): void;
}

/** The state that the widget, the legend and the search share. */
export const DataVizUi = {
  /** The widget, while it exists. */
  DataViz: null as DataVizController | null,
  /** What the last find similar looked for, as one rule without a colour. */
  TempDataViz: null as DataVizData | null,
  /** Whether the elements that no rule colours stay visible. */
  DisplayBackgroundElements: true,
  SearchCriteria: null as ClassEntry[] | null,

  SortClassProperty: compareByLabel,
  OrderClasses: orderClasses,

  /** Sorts the list in place and caches it. The entry for all classes stays first. */
  FormatSearchCriteria(criteria: ClassEntry[]): void {
    orderCriteria(criteria);
    DataVizUi.SearchCriteria = criteria;
  },

  /** The classes and properties of the open model. Resolves with null if the host has no list. */
  GetClassPropertyCriteria(): Promise<ClassEntry[] | null> {
    if (DataVizUi.SearchCriteria) return Promise.Resolve(DataVizUi.SearchCriteria);
    return requestCriteria().Then((criteria) => {
      if (criteria.length > 0) DataVizUi.FormatSearchCriteria(criteria as ClassEntry[]);
      return DataVizUi.SearchCriteria;
    });
  },

  CreateTempDataViz(request: FindSimilarRequest): void {
    const rule = new DataVizRuleDefinition();
    rule.Name = `${request.propertyDisplayLabel} = ${request.PropertyDisplayValue}`;
    rule.CriteriaSet = [
      { Class: request.QxClassName, Schema: request.QxSchemaName, QueryCriteria: similarTo(request) },
    ];
    const dataViz = new DataVizData();
    dataViz.Header.Category = request.classDisplayLabel;
    dataViz.Header.Name = ReplaceFileNameReservedCharsWithSpaces(request.propertyDisplayLabel).replace('_', ' ');
    dataViz.PersistedData.Version = FILE_VERSION;
    dataViz.PersistedData.Rules = [rule];
    DataVizUi.TempDataViz = dataViz;
  },
};

function similarTo(request: FindSimilarRequest): string {
  const { QxPropertyName: name, PropertyValue: value, Tolerance: tolerance } = request;
  if (request.QxPrimitiveType === QxPrimitiveType.String) return equalsText(name, value);
  if (value === '' || value == null) return hasNoValue(name);
  return tolerance == null ? equalsNumber(name, value) : withinTolerance(name, value, tolerance);
}
