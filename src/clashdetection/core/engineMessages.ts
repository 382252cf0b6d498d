import type { QueryGroupRecord } from '../../app/search/query/QueryGroup';
import type { NoData } from '../../pyxclientfx/core/bridge/messageTypes';
import type { InstanceId } from './messages';

/** The units of the app settings, in which the user reads and types distances. */
export interface UnitOverrides {
  shouldOverrideUnitSystem: boolean;
  masterUnitOverride: number;
  subUnitOverride: number;
}

export interface ClashingElementInfo {
  /** Decimal text, too long for a script number. */
  elementId: string;
  /** The label of the element's node. */
  elementQxClassName: string;
  categoryDisplayLabel?: string;
  modelDisplayLabel?: string;
}

export interface ClashingElements {
  /** The element of set A. */
  element1Info: ClashingElementInfo;
  element2Info: ClashingElementInfo;
}

declare module '../../pyxclientfx/core/bridge/messageTypes' {
  interface Requests {
    /** Without a name, the job gets the default one. */
    'ClashDetection.Message.CreateClashJob': {
      request: { name?: string; description?: string };
      reply: { jobId: InstanceId };
    };
    'ClashDetection.Message.DeleteClashJob': { request: { jobIds: InstanceId[] }; reply: unknown };
    'ClashDetection.Message.IsClashjobSynced': { request: { jobIds: InstanceId[] }; reply: boolean };

    /** Numbers are in storage units. */
    'ClashDetection.Message.FormatDistanceString': {
      request: { value: number } & UnitOverrides;
      reply: { value: string; unitLabel: string };
    };
    'ClashDetection.Message.ParseDistanceString': {
      request: { value: string } & UnitOverrides;
      reply: { value: number };
    };
    'ClashDetection.Message.GetMaximumPossibleTouchingTolerance': {
      request: NoData;
      reply: { maximumPossibleTouchingTolerance: number };
    };
    /** `QXSQL` is a statement that selects the matching elements. */
    'Tessivane.Query.ExecuteSearchForClash': {
      request: { queryGroups: QueryGroupRecord[] };
      reply: { QXSQL: string; queryGroups: QueryGroupRecord[] };
    };

    /** The host then sends "ShowTreeViewForClashingElements". */
    'ClashDetection.Message.GetClashingElementsDataAndShowBrowserWidget': {
      request: { elementIds: InstanceId[]; clashJobName: string };
      reply: unknown;
    };
    'ClashDetection.Message.SelectClashingElement': { request: { elementId: InstanceId }; reply: unknown };
  }

  interface Events {
    'ClashDetection.Message.ShowTreeViewForClashingElements': { clashJobName: string; elementInfo: ClashingElements };
  }
}
