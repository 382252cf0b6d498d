import type { NoData } from '../../pyxclientfx/core/bridge/messageTypes';
import type { NavNodeKey } from '../../pyxclientfx/presentation/keys/NavNodeKey';
import type { ElementId } from '../selection/messages';
import type { QueryGroupRecord } from './query/QueryGroup';
import type { QxPrimitiveType } from './query/QxPrimitiveType';
import type { RawValue } from './query/records';

/** An element that a search found. It serves as its own key in the unified selection. */
export interface SearchHit extends NavNodeKey {
  ElementId: ElementId;
  QxInstanceLabel: string;
}

export interface SearchResults {
  /** True if the host stopped before it had found everything. */
  HitFetchLimit?: boolean;
  /** Only the first entry is read. */
  QxClassGroups?: { QxInstances?: SearchHit[] }[];
  /** The groups that the host ran. */
  QueryGroups?: QueryGroupRecord[];
}

/** One property of one element, for which elements with the same value are wanted. */
export interface FindSimilarRequest {
  QxSchemaName: string;
  classDisplayLabel: string;
  QxClassName: string;
  QxPropertyName: string;
  propertyDisplayLabel: string;
  QxPrimitiveType: QxPrimitiveType;
  PrimaryClassKey: string;
  PrimaryInstanceId: ElementId;
  PropertyDisplayValue: string;
  /** At first the value as shown; the search replaces it with the raw value. */
  PropertyValue: RawValue;
  ElementId?: ElementId;
  Tolerance?: number | null;
  InOwnUnits?: boolean;
}

export interface TemplateHeader {
  Name: string;
  /** A template without it cannot be opened or changed. */
  ObjectId?: string;
  IsShared: boolean;
  IsMine: boolean;
}

export interface TemplateList {
  data?: TemplateHeader[];
  IsShareButtonEnabled?: boolean;
}

export interface TemplateFile {
  queryGroups?: QueryGroupRecord[];
  Version?: string;
}

declare module '../../pyxclientfx/core/bridge/messageTypes' {
  interface Requests {
    /** The hits follow in `Tessivane.Method.QxSearch`, before or after the reply. */
    'Tessivane.Message.ExecuteSearch': { request: { queryGroups: QueryGroupRecord[] }; reply: unknown };
    /** Ends the running search, which the host then refuses. A host that cannot do that still sends the hits. */
    'Tessivane.Message.CancelSearch': { request: NoData; reply: unknown };
    /** The empty text stands for no value. */
    'Tessivane.Method.GetRawValue': {
      request: FindSimilarRequest;
      reply: { Value: RawValue; Tolerance?: number; InOwnUnits?: boolean };
    };
    'Tessivane.Query.GetSearchTemplates': { request: NoData; reply: TemplateList | null };
    'Tessivane.Query.OpenSearchTemplate': { request: { ObjectId: string }; reply: { FileData?: TemplateFile } | null };
    'Tessivane.Query.SaveSearchTemplate': {
      request: { Name: string; IsShared: boolean; FileData: TemplateFile };
      reply: { Header: TemplateHeader };
    };
    'Tessivane.Query.UpdateSearchTemplate': {
      request: { ObjectId: string; queryGroups: QueryGroupRecord[] };
      reply: { Header: TemplateHeader };
    };
    'Tessivane.Query.DeleteSearchTemplate': { request: { ObjectId: string }; reply: unknown };
    'Tessivane.Query.ToggleShareSearchTemplate': { request: { ObjectId: string }; reply: { Header: TemplateHeader } };
  }

  interface Events {
    'Tessivane.Method.QxSearch': SearchResults;
    /** The list of templates has changed, but not at the request of these scripts. */
    'Tessivane.Message.SearchTemplatesChanged': NoData;
    'Tessivane.Message.SearchToolStarted': NoData;
    'Tessivane.Message.OnProjectClose': NoData;
  }
}
