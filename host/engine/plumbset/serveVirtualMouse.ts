/*
 * Turns the requests of the scripts' virtual mouse into calls on the engine, through a table that
 * holds one handler for each request id. The handlers keep no state of their own: they look up the
 * cursor and the scene when a request arrives, so the table can be made once, before a model is
 * open. What a handler returns is the reply.
 */
import type {
  ReplyOf,
  RequestOf,
  VirtualMouseRequestId,
} from '../../../src/pyxclientfx/viewport/virtualmouse/messages';
import type { Bridge } from '../../bridge/Bridge';
import type { Scene } from '../scene/Scene';
import type { DrawingAids } from '../tools/DrawingAids';
import { unitText } from '../units/lengthUnits';
import { evaluate } from '../units/values';
import type { Cursor } from './Cursor';
import { DEGREES } from './enums';
import type { VirtualMouse } from './VirtualMouse';

type Handlers = { [Id in VirtualMouseRequestId]: (request: RequestOf<Id>) => ReplyOf<Id> };

/** The parts of the engine's `Viewing` that the requests act on. */
interface Parts {
  readonly virtualMouse: VirtualMouse;
  readonly aids: DrawingAids;
  requireScene(): Scene;
}

/** Serves the requests of the scripts' virtual mouse. Those about the point are refused while it does not show. */
export function serveVirtualMouse(bridge: Bridge, viewing: Parts): void {
  const handlers = createHandlers(viewing);
  bridge.onAction('virtualMouseRequest', (request) => {
    // Only own keys count, so an inherited name such as "constructor" is refused too.
    if (!Object.hasOwn(handlers, request.requestId)) throw new Error(`There is no request "${request.requestId}"`);
    // The compiler cannot tie the id to the type of the request, and `never` fits the parameter of
    // every handler.
    return handlers[request.requestId](request as never);
  });
}

function createHandlers(viewing: Parts): Handlers {
  // Both objects are taken once, so `viewing` must keep the same ones; only the cursor inside may
  // come and go.
  const { virtualMouse, aids } = viewing;
  const cursor = (): Cursor => {
    if (!virtualMouse.cursor) throw new Error('The virtual mouse is not shown');
    return virtualMouse.cursor;
  };
  // Without a cursor this throws before anything is changed.
  const change = (action: (cursor: Cursor) => void) => cursor().change(() => action(cursor()));
  return {
    handleVirtualMouseMove: ({ pt }) => cursor().moveTo(pt),
    getMouseLocation: ({ pt }) => cursor().release(pt),
    requestCompassLocation: () => cursor().reportCompassLocation(),
    acceptLocation: () => cursor().accept(),
    evaluateTextFieldValue: ({ rawValue }) => ({ evaluatedValue: evaluate(rawValue) }),
    setItemFieldValue: ({ field, value }) =>
      change(({ plumbset, target }) => plumbset.lock(field, value, target.point)),
    setFieldLock: ({ field, locked }) =>
      change(({ plumbset, target }) => (locked ? plumbset.lock(field, '', target.point) : plumbset.unlock(field))),
    setCompassMode: ({ mode }) => change(({ plumbset }) => plumbset.setMode(mode)),
    // The lock belongs to the drawing aids, so this works without a cursor too.
    setKeyholdEnabled: ({ enabled }) => aids.setLock('axis', enabled),
    setStandardRotationMode: ({ mode }) => change(({ plumbset, view }) => plumbset.rotateTo(mode, view.camera)),
    cycleRotationMode: () => change(({ plumbset }) => plumbset.rotate((compass) => compass.cycle())),
    rotateToCurrentPoint: () =>
      change(({ plumbset, target }) => plumbset.rotate((compass) => compass.turnTo(target.point))),
    moveCompassToOrigin: () => change(({ plumbset, target }) => plumbset.moveTo(target.point)),
    // The scene is required on each request, so the label follows the model that is open then.
    getStorageUnitsInfo: () => ({
      distance: { master: { label: unitText(viewing.requireScene().lengthUnit.symbol) } },
      angle: DEGREES,
    }),
    getViewInfo: () => ({ is3d: true }),
    isPlumbsetActive: () => ({ active: virtualMouse.cursor !== null }),
    deactivate: () => virtualMouse.turnOff(),
  };
}
