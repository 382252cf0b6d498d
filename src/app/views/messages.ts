import type { NoData } from '../../pyxclientfx/core/bridge/messageTypes';

export interface SavedViewInfo {
  id: string;
  guid: string;
  name: string;
  /** May begin with "file://". */
  thumbnailFileName?: string;
  userView: boolean;
  isMine: boolean;
  isShared: boolean;
}

type CameraOrientation = 'Top' | 'Bottom' | 'Front' | 'Back' | 'Left' | 'Right' | 'Iso';

declare module '../../pyxclientfx/core/bridge/messageTypes' {
  interface Requests {
    /** Applies a saved view to the active viewport. Without one, the viewport shows the whole model. */
    'Tessivane.Command.OpenView': {
      request: { viewInfo?: SavedViewInfo; fromIndex?: boolean; cameraOnly?: boolean };
      reply: unknown;
    };
    /** `ToggleOnOff` switches the perspective, whatever its value. */
    'Tessivane.Command.SetCamera': {
      request: { Orientation: CameraOrientation } | { ToggleOnOff: string };
      reply: unknown;
    };
    'Views.Query.RefreshViews': {
      request: { viewTypeMask: number; exportDirectory?: string };
      reply: { data: SavedViewInfo[]; sample: boolean; haveUserViews: boolean };
    };
    /** Saves the active view under a new name, or with `guid` in place of that stored view. */
    'Views.Query.CreateView': { request: { name: string; guid?: string }; reply: unknown };
    'Views.Query.DeleteView': { request: { viewInfo: SavedViewInfo }; reply: unknown };
    /** Shares a view, or takes that back if the record says that it is shared. */
    'Views.Query.ShareView': { request: { viewInfo: SavedViewInfo }; reply: unknown };
  }

  interface Events {
    'Views.Message.OnSyncOccurred': NoData | null;
    /** Opens the dialog for a new view. */
    'Tessivane.Message.OpenSavedViews': NoData | null;
    'Tessivane.Message.DidOpenView': NoData;
    'Tessivane.Method.NotifyOnViewUpdateStarted': NoData;
    'Tessivane.Method.NotifyOnViewUpdated': NoData;
    'Tessivane.Message.OnViewOpened': NoData;
  }
}
