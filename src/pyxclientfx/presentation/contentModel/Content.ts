import type { ContentDescriptor } from './ContentDescriptor';
import type { ContentSetItem } from './ContentSetItem';

/** The items of a selection, with the descriptor of their fields. */
export class Content {
  private readonly m_contentSet: ContentSetItem[] = [];

  constructor(private readonly m_descriptor: ContentDescriptor) {}

  get Descriptor(): ContentDescriptor {
    return this.m_descriptor;
  }

  get ContentSet(): ContentSetItem[] {
    return this.m_contentSet;
  }
}
