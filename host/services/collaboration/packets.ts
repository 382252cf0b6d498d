import { isPivotOffset } from '../../engine/model/checks/isPivotOffset';
import { cross, distance, subtract } from '../../engine/model/geometry/vectors';
import type { Point, ViewCamera } from '../../engine/model/types';

// What the hosts say to each other. Another tab may run another version, so nothing is used before it is checked.

export const ONLINE_STATUSES = ['Available', 'Do not Disturb', 'Away'] as const;
export type OnlineStatus = (typeof ONLINE_STATUSES)[number];

type Check<T> = (value: unknown) => value is T;

const isText = (value: unknown) => typeof value === 'string';
const isFlag = (value: unknown) => typeof value === 'boolean';
const isNumber = (value: unknown): value is number => Number.isFinite(value);
const isNumberOrMissing = (value: unknown): value is number | undefined => value === undefined || isNumber(value);
const isPositive = (value: unknown): value is number => isNumber(value) && value > 0;
const isBlob = (value: unknown) => value instanceof Blob;
const isStatus = (value: unknown): value is OnlineStatus => ONLINE_STATUSES.some((status) => status === value);
const isPoint = (value: unknown): value is Point =>
  Array.isArray(value) && value.length === 3 && [...value].every(isNumber);

const STRAIGHT_ANGLE = 180;
/** Wider than any window. The follower zooms out by the aspect, which must leave its camera finite. */
const MAX_ASPECT = 1000;

const isAspect = (value: unknown): value is number => isPositive(value) && value <= MAX_ASPECT;

function isCamera(value: unknown): value is ViewCamera {
  const { eye, target, up, fieldOfView, isPerspective, pivotOffset } = Object(value);
  if (!isPoint(eye) || !isPoint(target) || !isPoint(up) || !isFlag(isPerspective)) return false;
  if (!isPivotOffset(pivotOffset)) return false;
  const hasAxes = isPositive(distance(cross(subtract(target, eye), up), [0, 0, 0]));
  return hasAxes && isPositive(fieldOfView) && fieldOfView < STRAIGHT_ANGLE;
}

/** The members of each kind of packet, by their checks. */
const SHAPES = {
  /** With `wantsReply`, the others answer with their own presence. */
  presence: { userId: isText, status: isStatus, takesFiles: isFlag, wantsReply: isFlag },
  leave: {},

  invite: { sessionId: isText },
  answer: { sessionId: isText, isAccepted: isFlag },
  /** Ends a session, or withdraws an invitation. */
  stop: { sessionId: isText },

  chat: { sessionId: isText, text: isText },

  /** Offers of both sides are counted together. Earlier versions don't count them. */
  offerView: { sessionId: isText, modelName: isText, number: isNumberOrMissing },
  followView: { sessionId: isText },
  stopView: { sessionId: isText, hasOtherModel: isFlag },
  camera: { sessionId: isText, camera: isCamera, aspect: isAspect },

  offerFile: { sessionId: isText, name: isText, size: isNumber },
  answerFile: { sessionId: isText, isAccepted: isFlag },
  file: { sessionId: isText, content: isBlob },
  fileSaved: { sessionId: isText },
} satisfies Record<string, Record<string, Check<unknown>>>;

type Shapes = typeof SHAPES;
export type Kind = keyof Shapes;
export type Body<K extends Kind> = { [Name in keyof Shapes[K]]: Shapes[K][Name] extends Check<infer T> ? T : never };

interface Packet {
  from: string;
  /** Null addresses all tabs. */
  to: string | null;
  kind: Kind;
  body: Body<Kind>;
}

export function isPacket(data: unknown): data is Packet {
  const { from, to, kind, body } = Object(data);
  if (!isText(from) || !(to === null || isText(to)) || !isText(kind) || !Object.hasOwn(SHAPES, kind)) return false;
  return Object.entries(SHAPES[kind as Kind]).every(([name, check]) => check(Object(body)[name]));
}
