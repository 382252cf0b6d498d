import { ResourcePath } from './ResourcePath';

/** An image resource that ships with the framework, such as "ok.png". */
export class PlatformResourcePath extends ResourcePath {
  constructor(path: string) {
    super(`pyxclientfx/${path}`);
  }
}
