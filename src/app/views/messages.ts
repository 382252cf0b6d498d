import type { NoData } from '../../pyxclientfx/core/bridge/messageTypes';
import type { SavedViewInfo } from '../opening/messages';

export type CameraOrientation = 'Top' | 'Bottom' | 'Front' | 'Back' | 'Left' | 'Right' | 'Iso';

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
  }

  interface Events {
    'Tessivane.Message.DidOpenView': NoData;
    'Tessivane.Method.NotifyOnViewUpdateStarted': NoData;
    'Tessivane.Method.NotifyOnViewUpdated': NoData;
    'Tessivane.Message.OnViewOpened': NoData;
  }
}
