import { VaAssert } from '../../core/log';
import type { FileView } from '../FileView';

/** Names an icon, a picture or a file, and knows the kind of place where the host finds it. It never changes. */
export class Path {
  /** The location as the host receives it. */
  m_path: string;
  m_pathTypeName: string;

  constructor(path: string) {
    this.m_path = path;
    this.m_pathTypeName = '';
  }

  GetPath(): string {
    return this.m_path;
  }

  /** Has the view load what this path names. Each kind of path knows the operation for it. */
  _SetPath(_view: FileView): void {
    VaAssert(false, 'Path names no kind of place. Use one of its subclasses.');
  }

  /** Whether the host finds the file changed since a time that it reported itself. */
  _IsModified(_view: FileView, _lastModified: number): boolean {
    return false;
  }
}
