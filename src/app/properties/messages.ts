import type { ElementId } from '../selection/messages';

export interface PropertyInfo {
  DisplayLabel: string;
  /** As it is shown. */
  value: string;
  Name: string;
  /** The key of the class that holds the property. */
  ClassKey: string;
  PrimitiveType: string;
  /** True if elements cannot be searched by this property. */
  DisableFind?: boolean;
}

export interface ClassInfo {
  SchemaName: string;
  DisplayLabel: string;
  Name: string;
}

/** Members other than these belong to the host, and go back to it unchanged. */
export interface LinkInfo {
  /** "pyx.UrlLink" or "pyx.EmbeddedFileLink". Links of other kinds cannot be opened. */
  $QxClassKey: string;
  Name: string;
  Descr?: string;
  Url?: string;
}

/** The display labels of properties, by the key of the elements' class. */
export type LabelsByClass = Record<string, string[]>;

export interface PropertySettings {
  /** The hidden properties. */
  filteredProperties: LabelsByClass;
  /** In the order in which they are shown. */
  favoriteProperties: LabelsByClass;
}

export interface ElementInfo {
  sections: PropertyInfo[][];
  sectionLabels: string[];
  qxDisplayInfo: { Classes: Record<string, ClassInfo> };
  primaryClassKey: string;
  primaryInstanceId: ElementId;
  /** True if `displayLabel` and `subDisplayLabel` name the element, in place of the two primary labels. */
  FromConstructionDomain?: boolean;
  displayLabel?: string;
  subDisplayLabel?: string;
  primaryInstanceLabel?: string;
  primaryQxClassLabel?: string;
  hideEmptyProperties?: boolean;
  propertySettings?: Partial<PropertySettings> | null;
  pyxLinks?: LinkInfo[] | null;
  HasParent?: boolean;
  HasChildren?: boolean;
}

export type HierarchyDirection = 'up' | 'down';

declare module '../../pyxclientfx/core/bridge/messageTypes' {
  interface Requests {
    /** Moves the selection from the shown element to its parent or to a child. */
    'Tessivane.Method.NavigateHierarchy': { request: { direction: HierarchyDirection }; reply: unknown };
    'Tessivane.Query.SavePropertySettings': { request: { PropertySettings: PropertySettings }; reply: unknown };
  }

  interface Events {
    'Tessivane.Method.ElementInfo': ElementInfo;
  }
}
