import type { FileView } from '../FileView';
import { Path } from './Path';

/** A picture on the web. Once loaded, it is assumed never to change. */
export class URL extends Path {
  constructor(path: string) {
    super(path);
    this.m_pathTypeName = 'URL';
  }

  override _SetPath(view: FileView): void {
    view._SetURL(this.m_path);
  }
}
