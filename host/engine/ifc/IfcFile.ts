import { FILE_NAME, IfcAPI, LogLevel } from 'web-ifc';

/** One attribute as web-ifc returns it. `name` is the type of a value, such as "IFCLENGTHMEASURE". */
export interface Attribute {
  type: number;
  name?: string;
  value?: unknown;
}

/** The attributes of an entity by name. Files from outside may leave out any of them. */
export type Entity = Record<string, Attribute | Attribute[] | null | undefined>;

export const AttributeType = { text: 1, enumeration: 3, real: 4, reference: 5, integer: 10 };

/** How many bytes at each end of a file are searched for its opening and closing words. */
const MARGIN = 65_536;

let startedApi: Promise<IfcAPI> | undefined;

/** An open IFC file. Entities are known by their number in the file. */
export class IfcFile {
  private constructor(
    readonly api: IfcAPI,
    readonly handle: number,
  ) {}

  /** Rejects with a message for the user if the bytes are not a whole IFC file. */
  static async open(bytes: Uint8Array): Promise<IfcFile> {
    checkEnvelope(bytes);
    startedApi ??= startApi();
    const api = await startedApi;
    const handle = attempt(() => api.OpenModel(asUtf8(bytes))) ?? -1;
    if (handle < 0) throw new Error('The file is not in a version of IFC that can be read. Use IFC 2x3 or IFC 4.');
    return new IfcFile(api, handle);
  }

  /** When the file was written, or undefined if it does not say. */
  get timeStamp(): number | undefined {
    return attempt(() => Date.parse(this.api.GetHeaderLine(this.handle, FILE_NAME).arguments[1].value)) || undefined;
  }

  /** The entities of a type and of its subtypes. */
  idsOf(type: number): number[] {
    return [...this.api.GetLineIDsWithType(this.handle, type, true)];
  }

  all(type: number): Entity[] {
    return this.idsOf(type).map((id) => this.get(id));
  }

  /** A missing or damaged entity has no attributes, so that it spoils nothing else. */
  get(id: number | undefined): Entity {
    return (id && attempt<Entity>(() => this.api.GetLine(this.handle, id))) || {};
  }

  /** The entity that an attribute refers to. */
  follow(attribute: Entity[string]): Entity {
    return this.get(references(attribute)[0]);
  }

  followAll(attribute: Entity[string]): Entity[] {
    return references(attribute).map((id) => this.get(id));
  }

  /** Such as "IfcWall". */
  typeName(id: number): string {
    return this.api.GetNameFromTypeCode(this.api.GetLineType(this.handle, id));
  }

  close(): void {
    this.api.CloseModel(this.handle);
  }
}

/** The items of an attribute, which may be a list, a single value or missing. */
export function itemsOf(attribute: Entity[string]): Attribute[] {
  return (Array.isArray(attribute) ? attribute.flat() : [attribute]).filter(
    (item) => item !== null && item !== undefined,
  );
}

export function references(attribute: Entity[string]): number[] {
  return itemsOf(attribute).flatMap(({ type, value }) =>
    type === AttributeType.reference ? (value as number | number[]) : [],
  );
}

export function textOf(attribute: Entity[string]): string {
  return String(itemsOf(attribute)[0]?.value ?? '');
}

/** The result of a call into web-ifc, or undefined if damaged input makes it throw. */
export function attempt<T>(read: () => T): T | undefined {
  try {
    return read();
  } catch {
    return undefined;
  }
}

function checkEnvelope(bytes: Uint8Array): void {
  if (bytes.length === 0) throw new Error('The file is empty.');
  const [start, end] = [bytes.subarray(0, MARGIN), bytes.subarray(-MARGIN)].map((part) =>
    new TextDecoder().decode(part),
  );
  if (start.startsWith('PK')) throw new Error('The file is a ZIP archive. Unpack it and open the IFC file inside.');
  if (!start.includes('ISO-10303-21')) throw new Error('The file is not an IFC file.');
  if (!end.includes('END-ISO-10303-21')) throw new Error('The file is incomplete: its end is missing.');
}

/** The standard allows only escaped text, but some tools write UTF-8 and others a Western code page. */
function asUtf8(bytes: Uint8Array): Uint8Array {
  const strict = new TextDecoder('utf-8', { fatal: true });
  const isUtf8 = attempt(() => {
    for (let i = 0; i < bytes.length; i += MARGIN) strict.decode(bytes.subarray(i, i + MARGIN), { stream: true });
    return true;
  });
  return isUtf8 ? bytes : new TextEncoder().encode(new TextDecoder('windows-1252').decode(bytes));
}

async function startApi(): Promise<IfcAPI> {
  const api = new IfcAPI();
  const url = import.meta.env.SSR ? null : (await import('web-ifc/web-ifc.wasm?url')).default;
  await api.Init(url ? () => url : undefined, true);
  api.SetLogLevel(LogLevel.LOG_LEVEL_OFF);
  return api;
}
