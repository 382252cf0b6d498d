/*
 * Types the traffic between the virtual mouse and the host in both directions. For requests,
 * `VirtualMouseRequests` pairs what is sent with what comes back, and `_Request` in the control
 * takes both types from it by request id. For messages from the host, the event interfaces map
 * each message type to its data. Nothing here is checked at run time: the control casts the reply,
 * so these shapes must match what the host really sends.
 */
import type { AngularMode, CompassMode, ItemField, RotationMode } from './enums';

/** In layout units. A data point is measured from the top-left corner of the active viewport. */
export interface Point {
  x: number;
  y: number;
}

export interface FieldValue {
  field: ItemField;
  value: string;
}

export interface FieldLock {
  field: ItemField;
  locked: boolean;
}

export interface StorageUnitsInfo {
  distance: { master: { label: string } };
  angle: AngularMode;
}

export interface ViewInfo {
  is3d: boolean;
}

export interface ShowData {
  /**
   * Must be the handle of a registered viewport: the control looks the viewport up by it and
   * asserts that it is found.
   */
  viewHandle: number;
  point: Point;
  isSnapped?: boolean | null;
}

/**
 * The defaults stand for a request without members of its own and for a reply that carries no
 * data.
 */
interface Exchange<Request = object, Reply = void> {
  request: Request;
  reply: Reply;
}

/** What the virtual mouse asks of the host, by request id. */
interface VirtualMouseRequests {
  handleVirtualMouseMove: Exchange<{ pt: Point }>;
  /**
   * `pt` is null if the caller gave no point. The control uses the reply's `point` only when
   * `isSnapped` is true.
   */
  getMouseLocation: Exchange<{ pt: Point | null }, { isSnapped: boolean; point: Point }>;
  requestCompassLocation: Exchange;
  acceptLocation: Exchange;
  /**
   * The control strips all whitespace before sending, so "1 200" goes out as "1200".
   */
  evaluateTextFieldValue: Exchange<{ rawValue: string }, { evaluatedValue: string }>;
  setItemFieldValue: Exchange<FieldValue>;
  setFieldLock: Exchange<FieldLock>;
  setCompassMode: Exchange<{ mode: CompassMode }>;
  setKeyholdEnabled: Exchange<{ enabled: boolean }>;
  setStandardRotationMode: Exchange<{ mode: RotationMode }>;
  cycleRotationMode: Exchange;
  rotateToCurrentPoint: Exchange;
  moveCompassToOrigin: Exchange;
  getStorageUnitsInfo: Exchange<object, StorageUnitsInfo>;
  getViewInfo: Exchange<object, ViewInfo>;
  isPlumbsetActive: Exchange<object, { active: boolean }>;
  deactivate: Exchange;
}

export type VirtualMouseRequestId = keyof VirtualMouseRequests;
/**
 * With the id 'getViewInfo', `RequestOf` gives `object` and `ReplyOf` gives `ViewInfo`.
 */
export type RequestOf<Id extends VirtualMouseRequestId> = VirtualMouseRequests[Id]['request'];
export type ReplyOf<Id extends VirtualMouseRequestId> = VirtualMouseRequests[Id]['reply'];

export interface MouseEvents {
  'PyxClientFx.Message.VirtualMouse.Show': ShowData;
  'PyxClientFx.Message.VirtualMouse.Close': { permanently: boolean };
  'PyxClientFx.Message.VirtualMouse.ViewParametersChanged': { point: Point };
}

export interface CompassEvents {
  'PyxClientFx.Message.VirtualMouse.FieldValueChanged': FieldValue;
  'PyxClientFx.Message.VirtualMouse.FieldValuesChanged': FieldValue[];
  'PyxClientFx.Message.VirtualMouse.FieldLockChanged': FieldLock;
  'PyxClientFx.Message.VirtualMouse.CompassModeChanged': { compassMode: CompassMode };
  'PyxClientFx.Message.VirtualMouse.RotationModeChanged': object;
  'PyxClientFx.Message.VirtualMouse.KeyholdStatusChanged': { status: boolean };
  'PyxClientFx.Message.VirtualMouse.CompassLocationChanged': { compass?: Point };
}

/**
 * Merges the events and the action into the bridge's own interfaces.
 */
declare module '../../core/bridge/messageTypes' {
  interface Events extends MouseEvents, CompassEvents {}

  interface PluginActions {
    /** The other members and the reply depend on the request id: see `VirtualMouseRequests`. */
    virtualMouseRequest: { request: { requestId: VirtualMouseRequestId }; reply: unknown };
  }
}
