import type { Promise } from '../../pyxclientfx/core/Promise';

// What features use of each other's objects in the slots of the hub. Whoever fills a slot implements its interface.

/** The properties pane. */
export interface ShownProperties {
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

/** The form of an issue or a clash that the user has begun. It waits, hidden, while other frontstages are open. */
export interface UnfinishedForm {
  /** The ids of the frontstages to open one after the other. The form is on the last. */
  readonly WayBack: readonly string[];
  /** Whether the user who began the form is signed in, and its model is open. */
  IsCurrent(): Promise<boolean>;
}
