/*
 * Defines the fixed content that this host offers: two servers with their repositories, a personal
 * share, and a project share that is built from a project's record. The helpers at the end make
 * the nested entries. They are function declarations and thus hoisted, so the constants above them
 * can call them while the module loads.
 */
import type { ProjectRecord } from '../../../src/larkspur/projects/records';
import type { SampleId } from '../../engine/samples/catalog';

/** What a local repository holds. Each file is a copy of a sample model under a name of its own. */
export type Entry = { kind: 'folder' | 'document'; name: string; entries: Entry[] } | FileEntry;

export interface FileEntry {
  kind: 'file';
  name: string;
  sample: SampleId;
}

/** A repository that the local document server offers. */
export interface ServerRepository {
  /**
   * Records refer to a repository by this id. Lookups take the first match, so it has to be unique
   * within its server.
   */
  id: string;
  label: string;
  description: string;
  /** When false, a connection needs the user name and password of a local account. */
  trustsSignedInUser: boolean;
  entries: Entry[];
}

export interface DocumentServer {
  /**
   * Compared with the `hostname` of a parsed URL, which is in lower case and has no port, so it
   * has to be written that way.
   */
  hostName: string;
  hasTrustedCertificate: boolean;
  repositories: readonly ServerRepository[];
}

const companyRepositories: readonly ServerRepository[] = [
  {
    id: 'archive',
    label: 'Engineering Archive',
    description: 'Open to the signed-in user',
    trustsSignedInUser: true,
    entries: [
      folder('Plants', file('Archived Plant', 'plant'), file('Archived Site', 'largePlant')),
      folder('Buildings', file('Archived Building', 'building')),
    ],
  },
  {
    id: 'contractors',
    label: 'Contractor Exchange',
    description: 'Needs the e-mail address and password of a demo account',
    trustsSignedInUser: false,
    entries: [folder('Incoming', file('Contractor Revision', 'plantRevised'))],
  },
];

const siteRepository: ServerRepository = {
  id: 'site',
  label: 'Site Office',
  description: 'On a server with a self-signed certificate',
  trustsSignedInUser: true,
  entries: [folder('As Built', file('Site Building', 'building'))],
};

export const documentServers: readonly DocumentServer[] = [
  { hostName: 'documents.localhost', hasTrustedCertificate: true, repositories: companyRepositories },
  { hostName: 'self-signed.localhost', hasTrustedCertificate: false, repositories: [siteRepository] },
];

export const personalShare: Entry[] = [folder('Drafts', file('Plant Draft', 'plantRevised'))];

/**
 * A project with the number P7 gets `P7 Building.kelvra` if it is a building. Any other asset type
 * gets the plant files.
 */
export function projectShare({ Number: number, AssetType }: ProjectRecord): Entry[] {
  if (AssetType === 'Building') {
    const building = file(`${number} Building`, 'building');
    // The folder and the document share one entry object, so a change made through one shows in
    // the other.
    return [folder('Models', building), document('Design Review Package', building), folder('Archive')];
  }
  const plant = file(`${number} Plant`, 'plant');
  const revised = file(`${number} Plant Rev B`, 'plantRevised');
  return [
    folder('Models', plant, revised, folder('Site', file(`${number} Whole Site`, 'largePlant'))),
    document('Design Review Package', plant, revised),
    folder('Archive'),
  ];
}

function folder(name: string, ...entries: Entry[]): Entry {
  return { kind: 'folder', name, entries };
}

function document(name: string, ...entries: FileEntry[]): Entry {
  return { kind: 'document', name, entries };
}

/**
 * Adds the extension, so titles come without it: `Site Building` becomes `Site Building.kelvra`.
 */
function file(title: string, sample: SampleId): FileEntry {
  return { kind: 'file', name: `${title}.kelvra`, sample };
}
