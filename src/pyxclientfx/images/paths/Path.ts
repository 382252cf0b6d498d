import { VaAssert } from '../../core/log';
import type { FileView } from '../FileView';

/** The immutable location of an icon, a picture or a file. Subclasses say where the host should look for it. */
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

  /** Makes the view load this path. Each subclass calls the view's method for its kind of path. */
  _SetPath(_view: FileView): void {
    VaAssert(false, 'Path is abstract. Use one of its subclasses.');
  }

  /** Whether the file has changed since a time stamp that the host reported earlier. */
  _IsModified(_view: FileView, _lastModified: number): boolean {
    return false;
  }
}
