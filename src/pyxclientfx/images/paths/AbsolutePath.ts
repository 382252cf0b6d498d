import type { FileView } from '../FileView';
import { Path } from './Path';

/** A file by its full path in the device's file system. */
export class AbsolutePath extends Path {
  constructor(path: string) {
    super(path);
    this.m_pathTypeName = 'absolute';
  }

  override _SetPath(view: FileView): void {
    view._SetAbsolutePath(this.m_path);
  }

  override _IsModified(view: FileView, lastModified: number): boolean {
    return view._IsModifiedAbsolutePath(this.m_path, lastModified);
  }
}
