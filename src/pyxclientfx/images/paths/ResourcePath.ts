import { shared } from '../../core/shared';
import type { FileView } from '../FileView';
import { Path } from './Path';

/** The host keeps its image resources in one flat folder, under names in lower case. */
function toResourceName(path: string): string {
  return path.replaceAll('/', '__').toLowerCase();
}

/** An image resource that is packaged with the app, such as "zones/zone_icon_browser.png". */
export class ResourcePath extends Path {
  constructor(path: string) {
    super(toResourceName(path));
    this.m_pathTypeName = 'resource';
  }

  /** Stores a prefix for the app's resources. This host doesn't apply it to resource names. */
  static SetResourcePathPrefix(prefix?: string | null): void {
    shared.s_resourcePathPrefix = prefix || '';
  }

  public static GetResourcePathPrefix(): string {
    return shared.s_resourcePathPrefix;
  }

  override _SetPath(view: FileView): void {
    view._SetResourcePath(this.m_path);
  }

  override _IsModified(view: FileView, lastModified: number): boolean {
    return view._IsModifiedResourcePath(this.m_path, lastModified);
  }
}
