import type { NoData } from '../../pyxclientfx/core/bridge/messageTypes';
import type { StandardValue } from '../search/query/records';
import type { ClassCriteria, CriteriaEntry } from '../shell/messages';
import type { DataVizData, DataVizFile } from './data/DataVizData';

export interface PropertyEntry extends CriteriaEntry {
  QxPropertyName: string;
  /** Marks an entry that the colour coding does not offer, because it has no values or another entry includes them. */
  IsSearchOnly?: boolean;
}

export interface ClassEntry extends ClassCriteria {
  QxClassId: number;
  QxClassName: string;
  QxSchemaName: string;
  Properties: PropertyEntry[];
}

export interface DataVizHeader {
  ObjectId: string;
  Name: string;
  Category: string;
  IsShared: boolean;
  IsMine: boolean;
}

interface DataVizHeaders {
  /** The visualization that is to be shown. */
  active?: string;
  sample?: boolean;
  data?: DataVizHeader[];
}

interface ClassProperty {
  QxClassName: string;
  QxSchemaName: string;
  QxPropertyName: string;
}

/** It has either `AllClasses` or the three names. */
export interface PropertyRequest extends Partial<ClassProperty> {
  QxProperty: PropertyEntry;
  ClassLabel: string;
  AllClasses?: ClassEntry;
}

/** The numbers or times from `Minimum` up to, but not including, `UpperLimit`. */
export interface ValueRange {
  /** What the user reads. */
  ActualValue: string | number;
  Minimum: string | number;
  UpperLimit: string | number;
}

export type DistinctValue = string | number | ValueRange | null;

export interface DistinctValues {
  /** The classes that have the property. */
  PropertySet: ClassProperty[];
  /** One list for each entry of `PropertySet`. */
  DistinctValuesSet: DistinctValue[][];
  QxPrimitiveTypeName: string;
  /** Set if the values are consecutive ranges of numbers, whose colours are to show their order. */
  IsScale?: boolean;
  StandardValues?: StandardValue[] | null;
  /** "name [class]" or "name [type] [class]". */
  DisplayLabel: string;
  ClassLabel: string;
}

export interface ShowRequest {
  ActivateRequest: boolean;
  DisplayBackgroundElements: boolean;
  DataViz: DataVizData;
}

export interface ShowReply {
  /** How many elements each rule matched. */
  ObjectCounts?: number[];
}

declare module '../../pyxclientfx/core/bridge/messageTypes' {
  interface Requests {
    /** The host answers this, and each of the next three, with `DataViz.Message.ReturnDataVizHeaders`. */
    'DataViz.Message.GetDataVizHeaders': { request: NoData; reply: unknown };
    'DataViz.Message.CreateDataViz': {
      request: { Name: string; Category: string; IsShared: boolean; FileData: DataVizFile };
      reply: unknown;
    };
    'DataViz.Message.DeleteDataViz': { request: { guid: string }; reply: unknown };
    /** Shares a visualization, or takes that back. */
    'DataViz.Message.ShareDataViz': { request: { guid: string }; reply: unknown };
    'DataViz.Query.GetDataVizFile': { request: { guid: string }; reply: { guid: string; fileData: DataVizFile } };
    /** An empty request removes the colouring. */
    'DataViz.Query.ShowDataViz': { request: Partial<ShowRequest>; reply: ShowReply | null };
    'DataViz.Query.GetDistinctValues': { request: PropertyRequest; reply: DistinctValues };
    /** The colours are 0xRRGGBB. */
    'DataViz.Query.GetColors': { request: { Count: number; IsScale?: boolean }; reply: { Colors: number[] } };
  }

  interface Events {
    'DataViz.Message.ReturnDataVizHeaders': DataVizHeaders | null;
    /** From 0 to 100. */
    'DataViz.Message.SetProgress': number | null;
    'DataViz.Messages.CreateLegend': Omit<ShowRequest, 'ActivateRequest'>;
    /** `hide` is false when only the popup has closed. */
    'DataViz.Messages.CloseLegend': { hide: boolean };
  }
}
