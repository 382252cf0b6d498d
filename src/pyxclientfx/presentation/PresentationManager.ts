import { sendRequest } from '../core/bridge/send';
import type { Promise } from '../core/Promise';
import { removeFirst } from '../core/registrations';
import type { Path } from '../images/paths/Path';
import type { Content } from './contentModel/Content';
import type { ContentDescriptor, ContentDisplayType } from './contentModel/ContentDescriptor';
import { CreateContent, CreateContentDescriptor } from './contentModel/readContent';
import { DefaultQxImageProvider } from './images/DefaultQxImageProvider';
import type { IImageProvider } from './images/IImageProvider';
import { parseImageId } from './images/parseImageId';
import type { NavNodeKey } from './keys/NavNodeKey';
import type { QxInstanceKey } from './keys/QxInstanceKey';
import {
  type ContentRequest,
  type PageOptions,
  PresentationMessages,
  type RequestOptions,
  type SelectionInfoJson,
  type ValueChangeRequest,
} from './messages';
import type { INavNode, NodePathEntry } from './nodes/INavNode';

/** Stands for the open model. */
const ConnectionId = '';

type Options = RequestOptions | null;
type Page = PageOptions | null;
type NodeReference = Pick<INavNode, 'NodeId'>;

/** The row of a table in which a value was edited. */
interface EditedRow {
  key: QxInstanceKey;
}

/** Views allocate as many rows as the host says, so any other value fails like a refused request. */
function checkCount(count: number): number {
  if (!Number.isSafeInteger(count) || count < 0) throw new TypeError('The host sent no count');
  return count;
}

/**
 * The client of the host's presentation service, which builds hierarchies and content from rule sets. It keeps no state
 * of a request; a request that fails is rejected with the host's error data.
 */
export class PresentationManager {
  private static s_manager: PresentationManager | undefined;
  private m_imageProviders: IImageProvider[] = [new DefaultQxImageProvider()];

  static GetManager(): PresentationManager {
    PresentationManager.s_manager ??= new PresentationManager();
    return PresentationManager.s_manager;
  }

  // Hierarchies

  /** Resolves with all nodes if there are no `PageOptions`. */
  GetRootNodes(PageOptions?: Page, Options?: Options): Promise<INavNode[]> {
    return sendRequest(PresentationMessages.GetRootNodes, { ConnectionId, PageOptions, Options });
  }

  GetRootNodesCount(Options?: Options): Promise<number> {
    return sendRequest(PresentationMessages.GetRootNodesCount, { ConnectionId, Options }).Then(checkCount);
  }

  /** Resolves with all nodes if there are no `PageOptions`. */
  GetChildren({ NodeId }: NodeReference, PageOptions?: Page, Options?: Options): Promise<INavNode[]> {
    return sendRequest(PresentationMessages.GetChildren, { ConnectionId, NodeId, PageOptions, Options });
  }

  GetChildrenCount({ NodeId }: NodeReference, Options?: Options): Promise<number> {
    return sendRequest(PresentationMessages.GetChildrenCount, { ConnectionId, NodeId, Options }).Then(checkCount);
  }

  GetParent({ NodeId }: NodeReference, Options?: Options): Promise<INavNode | null> {
    return sendRequest(PresentationMessages.GetParent, { ConnectionId, NodeId, Options });
  }

  /** Finds the nodes along some paths of keys. The last node of the path at `MarkedIndex` is marked; -1 marks none. */
  GetNodePaths(KeyPaths: NavNodeKey[][], MarkedIndex: number, Options?: Options): Promise<NodePathEntry[]> {
    return sendRequest(PresentationMessages.GetNodePaths, { ConnectionId, KeyPaths, MarkedIndex, Options });
  }

  // Content

  GetContentDescriptor(
    PreferredDisplayType: ContentDisplayType,
    SelectionInfo: SelectionInfoJson,
    Options?: Options,
  ): Promise<ContentDescriptor> {
    const request = { ConnectionId, PreferredDisplayType, SelectionInfo, Options };
    return sendRequest(PresentationMessages.GetContentDescriptor, request).Then(CreateContentDescriptor);
  }

  GetContentSetSize(descriptor: ContentDescriptor, selection: SelectionInfoJson, options?: Options): Promise<number> {
    const request = PresentationManager.CreateContentParameters(descriptor, selection, null, options);
    return sendRequest(PresentationMessages.GetContentSetSize, request).Then(checkCount);
  }

  GetContent(
    descriptor: ContentDescriptor,
    selection: SelectionInfoJson,
    page?: Page,
    options?: Options,
  ): Promise<Content> {
    const request = PresentationManager.CreateContentParameters(descriptor, selection, page, options);
    return sendRequest(PresentationMessages.GetContent, request).Then(CreateContent);
  }

  /** Resolves with true if the host changed the value. */
  SaveValueChange(record: object, row: EditedRow, newValue: unknown, options?: Options): Promise<boolean> {
    const request = PresentationManager.CreateValueChangeParameters(record, row, newValue, options);
    return sendRequest(PresentationMessages.SaveValueChange, request);
  }

  private static CreateContentParameters(
    descriptor: ContentDescriptor,
    SelectionInfo: SelectionInfoJson,
    PageOptions?: Page,
    Options?: Options,
  ): ContentRequest {
    const Descriptor = {
      PreferredDisplayType: descriptor.PreferredDisplayType,
      HiddenFieldIndexes: descriptor.GetHiddenFieldIndexes(),
      SortingFieldIndex: descriptor.GetFieldIndex(descriptor.SortingField),
      SortDirection: descriptor.SortDirection,
      ContentFlags: descriptor.ContentFlags,
      FilterExpression: descriptor.FilterExpression,
    };
    return { ConnectionId, Descriptor, SelectionInfo, PageOptions, Options };
  }

  /** The host takes no options with a value change. */
  private static CreateValueChangeParameters(
    PropertyRecord: object,
    row: EditedRow,
    NewValue: unknown,
    _options?: Options,
  ): ValueChangeRequest {
    return { ConnectionId, InstanceKey: row.key, PropertyRecord, NewValue };
  }

  // Images

  /** The provider that was registered last is asked first. */
  RegisterImageProvider(provider: IImageProvider): void {
    this.m_imageProviders.push(provider);
  }

  /** Removes one registration. */
  UnregisterImageProvider(provider: IImageProvider): void {
    removeFirst(this.m_imageProviders, provider);
  }

  /** Returns the icon for the image id of a node or a content item, or null if the id is missing or malformed. */
  GetImagePath(imageId?: string | null): Path | null {
    const ask = imageId ? parseImageId(imageId) : null;
    if (!ask) return null;
    for (const provider of [...this.m_imageProviders].reverse()) {
      const path = ask(provider);
      if (path) return path;
    }
    return null;
  }
}
