import type { Collection, Storage } from '../../../storage/Storage';
import { baseName } from '../../cache/packagedModels';
import { areVersions, type ElementIds, shareInCommon } from '../../model/ElementIds';

/** A file whose clash jobs have been used. */
export interface Version {
  srcPath: string;
  /** The project that was active when the file was stored, if there was one. */
  projectId?: string;
  /** That of the file, if it is known. */
  contentHash?: string;
  elementIds: ElementIds;
}

interface HousedVersion extends Version {
  home: string;
}

/**
 * Knows under which path the clash jobs of a model are stored, its home. All versions of a model have the same: that of the
 * one that was used first. They have one name, and share elements. Files of two projects are no versions of each other.
 */
export class JobHomes {
  /** By the name of the files. */
  readonly #versions: Collection<HousedVersion[]>;

  constructor(storage: Storage) {
    this.#versions = storage.collection('clashVersions');
  }

  /** The versions that are known by now and have the same home. */
  async versionsAt(home: string): Promise<string[]> {
    const known = (await this.#versions.get(baseName(home))) ?? [];
    return known.filter((version) => version.home === home).map(({ srcPath }) => srcPath);
  }

  async knows(srcPath: string): Promise<boolean> {
    return Boolean(await this.#versions.get(baseName(srcPath)).then((known) => known?.some(isAt(srcPath))));
  }

  /** Returns the home of a version, which is known from then on. Its elements are read only if its file is new. */
  async homeOf(file: Omit<Version, 'elementIds'>, readElementIds: () => ElementIds): Promise<string> {
    const name = baseName(file.srcPath);
    const known = (await this.#versions.get(name)) ?? [];
    const stored = known.find(isAt(file.srcPath));
    // A download can replace its file by a newer version.
    if (stored?.contentHash && stored.contentHash === file.contentHash) return stored.home;
    const version: Version = { ...file, elementIds: readElementIds() };
    let home = findHome(known, version);
    if (JSON.stringify(stored) === JSON.stringify({ ...version, home })) return home;
    const add = (latest: HousedVersion[] = []) => {
      // Another tab may have opened another version at the same time.
      home = findHome(latest, version);
      return [...latest.filter((other) => !isAt(version.srcPath)(other)), { ...version, home }];
    };
    // Without room for this, there is none for new jobs either. The stored ones can be read all the same.
    await this.#versions.update(name, add).catch(() => {});
    return home;
  }
}

function isAt(srcPath: string) {
  return (version: Version) => version.srcPath === srcPath;
}

function findHome(known: readonly HousedVersion[], version: Version): string {
  const stored = known.find(isAt(version.srcPath));
  if (stored) return stored.home;
  const isOfOtherProject = ({ projectId }: Version) =>
    Boolean(projectId && version.projectId && projectId !== version.projectId);
  const otherHomes = new Set(known.filter(isOfOtherProject).map(({ home }) => home));
  const likeness = ({ elementIds }: Version) => shareInCommon(elementIds, version.elementIds);
  const [nearest] = known
    .filter(({ home, elementIds }) => !otherHomes.has(home) && areVersions(elementIds, version.elementIds))
    .sort((a, b) => likeness(b) - likeness(a));
  return nearest?.home ?? version.srcPath;
}
