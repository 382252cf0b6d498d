import type { DataVizHeader } from '../messages';

/** Selects the elements of one class that meet a condition. */
export class DataVizRuleCriterion {
  Class: string;
  Schema: string;
  /** One of the forms that conditions.ts writes. */
  QueryCriteria: string;
}

/** One value of a visualization: its name, its colour and the elements that have it. */
export class DataVizRuleDefinition {
  Name: string;
  /** The rule selects the union. Older files lack it. */
  CriteriaSet?: DataVizRuleCriterion[] = [];
  /** From 0 to 255, like the next two. */
  ColorRed: number;
  ColorGreen: number;
  ColorBlue: number;
  IsDisplayed?: boolean;
  /** How many elements the host found. It is never stored. */
  Count?: number;
  /** In older files only: the condition for each of the file's classes. */
  QueryCriteria?: string;
}

export class Header {
  /** Absent until the host has stored the visualization. */
  ObjectId?: string;
  Name: string;
  Category: string;
  IsShared: boolean;
}

/** What older files say once for all of their rules. */
interface OlderQuery {
  QueryClasses?: string[];
  QuerySchema?: string;
}

class AuxiliaryData implements OlderQuery {
  /** True if the visualization was made on this device, false if only its header was fetched. */
  IsRetrieved: boolean;
  IsMine: boolean;
  QueryClasses?: string[];
  QuerySchema?: string;
}

export class PersistedData {
  Version?: number;
  /** In the order of the legend. A listed visualization has none until it is activated. */
  Rules?: DataVizRuleDefinition[];
}

/** What the host stores for one visualization. */
export type DataVizFile = PersistedData & OlderQuery;

/** A visualization: a named list of rules by which the model is coloured. */
export class DataVizData {
  static readonly Header = Header;
  public static readonly AuxiliaryData = AuxiliaryData;
  static readonly PersistedData = PersistedData;

  Header = new Header();
  AuxData = new AuxiliaryData();
  PersistedData = new PersistedData();
}

/** A visualization as it is listed, without rules. */
export function fromHeader({ ObjectId, Name, Category, IsShared, IsMine }: DataVizHeader): DataVizData {
  const item = new DataVizData();
  Object.assign(item.Header, { ObjectId, Name, Category, IsShared });
  Object.assign(item.AuxData, { IsRetrieved: false, IsMine });
  return item;
}

/** A listed visualization with its rules. The listed item stays without them, because they can be many. */
export function withFile({ Header, AuxData }: DataVizData, file: DataVizFile): DataVizData {
  const { QueryClasses, QuerySchema, Rules } = file;
  return { Header, AuxData: { ...AuxData, QueryClasses, QuerySchema }, PersistedData: { Rules } };
}
