import { findIcon, neutralIcon } from '../assets/icons/icons';
import { findPackagedPicture } from '../assets/pictures/pictures';
import type { Size } from '../views/Face';
import type { ViewHost } from '../views/ViewHost';
import type { Picture } from './Picture';

/** The kinds of place that a path can name. */
export type Place = 'absolute' | 'asset' | 'resource' | 'url';

/** The error codes that the scripts receive for a failed load. */
const LoadError = { WrongKind: 1, NotFound: 2, NotSet: 3 } as const;
type LoadError = (typeof LoadError)[keyof typeof LoadError];

const SKY = `<svg xmlns="http://www.w3.org/2000/svg" width="360" height="360">
  <linearGradient id="sky" x2="0" y2="1"><stop stop-color="#c9dbeb"/><stop offset="1" stop-color="#f2f6fa"/></linearGradient>
  <path fill="url(#sky)" d="M0 0h360v360H0z"/>
</svg>`;

/** Shows in place of a picture that is still being made. No file has its time stamp, so the scripts' caches replace it. */
const unfinishedPicture: Picture = {
  url: `data:image/svg+xml,${encodeURIComponent(SKY)}`,
  width: 360,
  height: 360,
  lastModified: 0,
};

const UNKNOWN_SIZE: Size = { width: 0, height: 0 };

/**
 * Finds pictures: icons in the icon table, and files among the host's files, where a picture is stored as its URL or as
 * a whole `Picture`.
 */
export class Pictures {
  #missingIcons = new Set<string>();

  constructor(readonly host: ViewHost) {}

  find(place: Place, path: string): Picture | LoadError {
    if (!path) return LoadError.NotSet;
    if (!isOfKind(place, path)) return LoadError.WrongKind;
    if (place === 'resource') return this.#findResource(path);
    // The app's asset folder holds some icons too.
    if (place === 'asset' && path.startsWith('icons/')) return this.#findResource(path.replaceAll('/', '__'));
    if (place === 'url') return { url: path, ...UNKNOWN_SIZE };
    return this.#findFile(withoutProtocol(path));
  }

  /**
   * Finds a picture and passes it to the callback asynchronously, with its size. For a picture that is still being made,
   * the callback first gets an empty sky, and the picture once it is finished.
   */
  load(place: Place, path: string, onLoaded: (outcome: Picture | LoadError) => void): void {
    const isExpected =
      place === 'absolute' &&
      this.host.files.whenSettled(withoutProtocol(path), () => this.load(place, path, onLoaded));
    const finish = (outcome: Picture | LoadError) => this.host.clock.schedule(0, () => onLoaded(outcome));
    if (isExpected) {
      finish(unfinishedPicture);
      return;
    }
    const found = this.find(place, path);
    const stored = found === LoadError.NotFound ? this.host.files.readStored(withoutProtocol(path)) : null;
    if (!stored && (typeof found === 'number' || found.width > 0)) {
      finish(found);
      return;
    }
    const picture = stored?.then((url) => ({ url, ...UNKNOWN_SIZE })) ?? Promise.resolve(found as Picture);
    picture.then((closed) => this.host.face.openPicture(closed)).then(finish, () => finish(LoadError.NotFound));
  }

  /** Whether a file's time stamp differs from the one that was reported with it. */
  isModified(place: Place, path: string, lastModified: number): boolean {
    const found = this.find(place, path);
    return typeof found === 'number' || found.lastModified !== lastModified;
  }

  #findResource(name: string): Picture {
    const picture = findPackagedPicture(name) ?? findIcon(name);
    if (picture) return picture;
    if (!this.#missingIcons.has(name)) {
      this.#missingIcons.add(name);
      this.host.reportMissing(`There is no icon "${name}"`);
    }
    return neutralIcon;
  }

  #findFile(path: string): Picture | LoadError {
    if (!this.host.files.has(path)) return LoadError.NotFound;
    const content = this.host.files.get(path);
    return typeof content === 'string' ? { url: content, ...UNKNOWN_SIZE } : (content as Picture);
  }
}

function withoutProtocol(path: string): string {
  return path.replace('file://', '');
}

function isOfKind(place: Place, path: string): boolean {
  if (place === 'absolute') return withoutProtocol(path).startsWith('/');
  if (place === 'url') return /^[a-z][a-z0-9+.-]*:/i.test(path);
  return !path.startsWith('/');
}
