// What features use of each other's objects in the slots of the hub. Whoever fills a slot implements its interface.

/** The properties pane. */
export interface ShownProperties {
  /** Takes effect with the next `FilterProperties`. */
  SetHideEmptyProperties(hidesEmpty: boolean): void;
  /** Applies the settings to the element that is shown. */
  FilterProperties(): void;
  /** Redraws the rows, which mark the properties that the active search tests. */
  Refresh(): void;
}

interface SearchCondition {
  QxProperty: { DisplayLabel: string };
  PropertyValue: { DisplayValue: string | null };
}

/** The search. */
export interface SearchRequests {
  /** True while the active request is one that the editor ran. */
  readonly FromAdvancedSearch: boolean;
  /** Null before the first search. */
  GetSearchRequest(): { queryGroups: { GetQueries(): SearchCondition[] }[] } | null;
  GetSearchResults(): { QxInstanceId?: string | number }[];
  ClearSearchRequest(): void;
  /** Adds a condition for the property's value to the active request, and runs it. Takes a `FindSimilarRequest`. */
  FindSimilar(request: object): void;
}
