import { LOGW } from '../../pyxclientfx/core/log';
import type { CollaborationUser, IncomingSessionRequest } from './messages';

// Readers of the JSON texts in the service's messages. Their content comes from other users, so each reader returns
// null for a text that is malformed, and the message is dropped.

interface FileOffer {
  from: string;
  /** Without any folder. */
  fileName: string;
}

type Fields = Record<string, unknown>;

export function readUser(text: string): CollaborationUser | null {
  return read(text, (value) => (isUser(value) ? value : null));
}

export function readUsers(text: string): CollaborationUser[] | null {
  return read(text, usersIn);
}

/** Returns the users by the name of their group. */
export function readGroups(text: string): Map<string, CollaborationUser[]> | null {
  return read(text, (value) =>
    isRecord(value) ? new Map(Object.entries(value).map(([name, users]) => [name, usersIn(users) ?? []])) : null,
  );
}

export function readSessionRequest(text: string): IncomingSessionRequest | null {
  return readRecord(text, ({ userinfo, sessionId, device }) =>
    isUser(userinfo) ? { userinfo, sessionId, device } : null,
  );
}

/** Returns a member that is a text or a number, as a text. */
export function readMember(text: string, name: string): string | null {
  return readRecord(text, ({ [name]: value }) =>
    typeof value === 'string' || typeof value === 'number' ? String(value) : null,
  );
}

export function readFileOffer(text: string): FileOffer | null {
  return readRecord(text, ({ from, fileName }) =>
    typeof from === 'string' && typeof fileName === 'string' ? { from, fileName: lastPartOf(fileName) } : null,
  );
}

/** The sender must not choose the folder or the drive in which a save dialog starts. */
function lastPartOf(path: string): string {
  const name = path.split(/[\\/:]/).pop() ?? '';
  return /^\.+$/.test(name) ? '' : name;
}

function readRecord<T>(text: string, convert: (fields: Fields) => T | null): T | null {
  return read(text, (value) => (isRecord(value) ? convert(value) : null));
}

function read<T>(text: string, convert: (value: unknown) => T | null): T | null {
  const result = convert(parse(text));
  if (result === null) LOGW('Tessivane', 'A malformed collaboration message was dropped');
  return result;
}

function parse(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return null;
  }
}

function usersIn(value: unknown): CollaborationUser[] | null {
  return Array.isArray(value) ? value.filter(isUser) : null;
}

function isUser(value: unknown): value is CollaborationUser {
  return isRecord(value) && typeof value.jid === 'string' && typeof value.name === 'string';
}

function isRecord(value: unknown): value is Fields {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}
