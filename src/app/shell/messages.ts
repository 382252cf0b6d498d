/*
 * Holds types only: the shapes of the hub's messages, merged into the bridge's shared maps of
 * requests and events. Each key ties the name of a message to the shape of its data, and for a
 * request to that of its reply.
 */
import type { StartToolOptions } from '../../pyxclientfx/core/bridge/messages';
import type { NoData } from '../../pyxclientfx/core/bridge/messageTypes';

/**
 * Sorting calls `toUpperCase` on this label, so it has to be a text in every entry that is sorted.
 */
export interface CriteriaEntry {
  DisplayLabel: string;
}

/** What the hub reads of a class that can be searched for. The other members pass through to the searches. */
export interface ClassCriteria extends CriteriaEntry {
  /**
   * Sorted in place without a check for undefined, so a class without properties needs an empty
   * list here.
   */
  Properties: CriteriaEntry[];
}

/**
 * Both members are optional and the event may carry null, so a listener has to cope with missing
 * data and with a failure that gives no reason.
 */
export interface LocationStatus {
  failure?: boolean;
  failureReason?: string;
}

interface ActivityOptions {
  /** Names the activity. The spinner does not read it. */
  Id?: string;
  /** Covers the container. */
  Modal?: boolean;
  WhiteBackground?: boolean;
  Dark?: boolean;
}

/**
 * Merging works only because the path leads to the module that declares both interfaces, and
 * because the imports above make this file a module too.
 */
declare module '../../pyxclientfx/core/bridge/messageTypes' {
  // A reply that may be null makes its callers write `reply?.`, while `unknown` keeps them from
  // reading anything of a reply.
  interface Requests {
    /** The first entry stands for all classes. */
    'Tessivane.Query.LoadSearchCriteria': { request: NoData; reply: { SearchCriteria?: ClassCriteria[] } | null };
    'Tessivane.Query.GetActiveLanguageCode': { request: NoData; reply: { languageCode: string } | null };
    'Yarrow.ServicesSyncManager.Sync': { request: null; reply: unknown };
    'Tessivane.Method.SetSectionName': { request: { name: string }; reply: unknown };
    'Tessivane.Method.SetSectionDescription': { request: { description: string }; reply: unknown };
  }

  interface Events {
    'PyxClientFx.Message.LocationEventFailedOutsideGCS': null;
    'Tessivane.FrontStage.Message.StopAlignWithGPS': NoData;
    'Tessivane.Message.LocationStatus': LocationStatus | null;
    'Yarrow.Message.Tandrel.CloudServiceUnavailable': null;
    'Yarrow.Message.Tandrel.CloudServiceAvailable': null;
    'Tessivane.FrontStage.Message.Camera.Fit_Iso': NoData | null;
    'Tessivane.FrontStage.Message.Camera.Top': NoData | null;
    'Tessivane.FrontStage.Message.Camera.Front': NoData | null;
    'Tessivane.FrontStage.Message.Camera.Right': NoData | null;
    'Tessivane.FrontStage.Message.Camera.Iso': NoData | null;
    'Tessivane.FrontStage.Message.Camera.ToggleOnOff': NoData | null;
    'Tessivane.FrontStage.Message.StartTool': StartToolOptions | null;
    'Tessivane.Message.AlertDialog': { title?: string; body?: string } | null;
    'Tessivane.Message.RenameSection': NoData | null;
    'Tessivane.Message.ActivityStart': ActivityOptions | null;
    'Tessivane.Message.ActivityEnd': Pick<ActivityOptions, 'Id'> | null;
  }
}
