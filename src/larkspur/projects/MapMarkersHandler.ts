import type { Message } from '../../pyxclientfx/core/bridge/Message';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import type { Promise } from '../../pyxclientfx/core/Promise';
import { BaseHandler, type Callbacks } from '../BaseHandler';
import {
  QM_MSG_MapMarkersHandler_Geocode,
  QM_MSG_MapMarkersHandler_MapMarkerProperties,
  QM_MSG_MapMarkersHandler_MapMarkers,
  QM_MSG_MapMarkersHandler_MapMarkersData,
} from '../vocabulary/messageNames';
import type { GeocodeResult, MapMarkerGroup } from './records';

/** Finds a project's map markers, and the places that addresses name. */
export class MapMarkersHandler extends BaseHandler {
  /**
   * Finds the markers between a lower-left and an upper-right corner. `onUpdate` receives partial results until the
   * reply arrives. Updates carry no request id, so overlapping requests receive each other's.
   */
  GetMapMarkers(
    projectId: string,
    llx: number,
    lly: number,
    urx: number,
    ury: number,
    onUpdate?: ((groups: MapMarkerGroup[]) => void) | null,
    ...[onSuccess, onError]: Callbacks<MapMarkerGroup[]>
  ): Promise<MapMarkerGroup[]> {
    const listener = (message: Message<typeof QM_MSG_MapMarkersHandler_MapMarkersData>) => {
      const groups = message.GetData()?.Data;
      if (groups !== undefined) onUpdate?.(groups);
    };
    const stopListening = () =>
      PyxClientFx.Messages.RemoveHandlerFunction(QM_MSG_MapMarkersHandler_MapMarkersData, listener);
    PyxClientFx.Messages.AddHandlerFunction(QM_MSG_MapMarkersHandler_MapMarkersData, listener);
    const request = { ItemId: projectId, llx, lly, urx, ury };
    return this._RequestWithCompletion(QM_MSG_MapMarkersHandler_MapMarkers, request, [
      onSuccess,
      onError,
      stopListening,
    ]);
  }

  public GetMapMarkerProperties(markerId: string, ...callbacks: Callbacks<unknown>): Promise<unknown> {
    return this._Request(QM_MSG_MapMarkersHandler_MapMarkerProperties, { ItemId: markerId }, callbacks);
  }

  Geocode(address: string, ...callbacks: Callbacks<GeocodeResult>): Promise<GeocodeResult> {
    return this._Request(QM_MSG_MapMarkersHandler_Geocode, { Query: address }, callbacks);
  }
}
