/*
 * Sends a path unchanged to the asset methods of a `FileView`, for loading and for change checks.
 */
import type { FileView } from '../FileView';
import { Path } from './Path';

/** A file below the app's asset folder. */
export class AssetPath extends Path {
  constructor(path: string) {
    super(path);
    // Part of the cache id, which keeps equal paths of different kinds apart.
    this.m_pathTypeName = 'relative';
  }

  override _SetPath(view: FileView): void {
    view._SetAssetPath(this.m_path);
  }

  override _IsModified(view: FileView, lastModified: number): boolean {
    return view._IsModifiedAssetPath(this.m_path, lastModified);
  }
}
