import { PyxClientFx } from '../../core/facade/PyxClientFx';
import { LOGW } from '../../core/log';
import { Promise } from '../../core/Promise';
import { callAll, removeFirst } from '../../core/registrations';
import type { ConnectionListener } from '../ConnectionManager';
import type { Content } from '../contentModel/Content';
import type { ContentDescriptor, ContentDisplayType } from '../contentModel/ContentDescriptor';
import type { ContentField } from '../contentModel/ContentField';
import type { RequestOptions } from '../messages';
import { PresentationManager } from '../PresentationManager';
import type { SelectionChangeEvent } from '../selection/SelectionChangeEvent';
import { SelectionInfo } from '../selection/SelectionInfo';
import type { SelectionListener } from '../selection/SelectionManager';

export interface ContentListener {
  _OnContentChanged(): void;
}

const manager = () => PresentationManager.GetManager();

/**
 * Fetches the descriptor, the content and the size of the unified selection when a view first asks for them, and caches
 * them until the selection or the model changes. Its owner must call `OnDestroy`.
 */
export abstract class ContentDataProvider implements SelectionListener, ConnectionListener {
  private m_lastSelectionInfo: SelectionInfo | null = null;
  private readonly m_listeners: ContentListener[] = [];
  /** Both promises yield the same object, because configuring changes it in place. */
  private m_descriptorPromise: Promise<ContentDescriptor> | null = null;
  private m_configuredDescriptorPromise: Promise<ContentDescriptor> | null = null;
  private m_contentPromise: Promise<Content> | null = null;
  private m_contentSetSizePromise: Promise<number> | null = null;

  constructor(private readonly m_displayType: ContentDisplayType) {
    PyxClientFx.Selection.AddListener(this);
    PyxClientFx.Connections.AddListener(this);
  }

  OnDestroy(): void {
    this.m_listeners.length = 0;
    PyxClientFx.Selection.RemoveListener(this);
    PyxClientFx.Connections.RemoveListener(this);
  }

  // Requests

  /** The selection that the next requests are about. */
  public get LastSelectionInfo(): SelectionInfo {
    this.m_lastSelectionInfo ??= describeSelection({
      ConnectionId: '',
      Source: 'Unknown',
      IsSubSelection: !PyxClientFx.Selection.SubSelection.IsEmpty,
    });
    return this.m_lastSelectionInfo;
  }

  /** After a failure, the next call asks the host again. */
  GetContentDescriptor(): Promise<ContentDescriptor> {
    this.m_descriptorPromise ??= this._RequestDescriptor();
    this.m_configuredDescriptorPromise ??= this.m_descriptorPromise.Then((descriptor) => {
      this._ConfigureContentDescriptor(descriptor);
      return descriptor;
    });
    return this.m_configuredDescriptorPromise;
  }

  /** Returns the cached content, if there is any, whichever page is asked for. The size 0 asks for all items. */
  GetContent(PageStart = 0, PageSize = 0): Promise<Content> {
    if (this.m_contentPromise) return this.m_contentPromise;
    const page = { PageStart, PageSize };
    const request: Promise<Content> = this.GetContentDescriptor()
      .Then((descriptor) =>
        manager().GetContent(descriptor, this.LastSelectionInfo, page, this._CreateContentRequestOptions()),
      )
      .Catch((reason) => {
        if (this.m_contentPromise === request) this._OnCurrentRequestFailed();
        return Promise.Reject(reason);
      });
    this.m_contentPromise = request;
    return request;
  }

  /** A failure gives 0. If the host refused to count, the 0 stays cached. */
  GetContentSetSize(): Promise<number> {
    this.m_contentSetSizePromise ??= this.GetContentDescriptor()
      .Then((descriptor) =>
        manager().GetContentSetSize(descriptor, this.LastSelectionInfo, this._CreateContentRequestOptions()),
      )
      .Catch(() => {
        LOGW('The content of the selection could not be counted.');
        return 0;
      });
    return this.m_contentSetSizePromise;
  }

  // Changes

  /** A listener that is registered twice is called twice. */
  AddListener(listener: ContentListener): void {
    this.m_listeners.push(listener);
  }

  public RemoveListener(listener: ContentListener): void {
    removeFirst(this.m_listeners, listener);
  }

  InvalidateCache(): void {
    this._InvalidateCache();
  }

  /** Call this when values have changed, but not the fields. */
  NotifyContentChanged(): void {
    this._InvalidateContentCache(true);
    this.CallContentChangedListeners();
  }

  private CallContentChangedListeners(): void {
    callAll(this.m_listeners, (listener) => listener._OnContentChanged());
  }

  _OnSelectionChanged(event: SelectionChangeEvent): void {
    if (event.IsSubSelection && !this._ReactsToSubSelectionChanges()) return;
    this.InvalidateCache();
    this.m_lastSelectionInfo = describeSelection(event);
    this.CallContentChangedListeners();
  }

  _OnConnectionEvent(): void {
    this.InvalidateCache();
    this.CallContentChangedListeners();
  }

  // Hooks

  abstract _CreateContentRequestOptions(): RequestOptions;

  _InvalidateCache(): void {
    this.m_descriptorPromise = null;
    this._InvalidateContentCache(true);
  }

  /** Keeps the descriptor that the host sent. */
  _InvalidateContentCache(invalidateContentSetSize: boolean): void {
    this.m_configuredDescriptorPromise = null;
    this.m_contentPromise = null;
    if (invalidateContentSetSize) this.m_contentSetSizePromise = null;
  }

  _ReactsToSubSelectionChanges(): boolean {
    return false;
  }

  /** May be called again with a descriptor that it has configured before. */
  _ConfigureContentDescriptor({ Fields }: ContentDescriptor): void {
    for (let index = Fields.length - 1; index >= 0; index--) {
      if (this._IsFieldHidden(Fields[index])) Fields.splice(index, 1);
    }
  }

  protected _IsFieldHidden(_field: ContentField): boolean {
    return false;
  }

  /** Not called for an outdated request, whose failure must leave the caches of the new selection alone. */
  protected _OnCurrentRequestFailed(): void {
    LOGW('The content of the selection could not be loaded.');
    this._InvalidateContentCache(true);
  }

  private _RequestDescriptor(): Promise<ContentDescriptor> {
    const request: Promise<ContentDescriptor> = manager()
      .GetContentDescriptor(this.m_displayType, this.LastSelectionInfo, this._CreateContentRequestOptions())
      .Catch((reason) => {
        if (this.m_descriptorPromise === request) {
          this.m_descriptorPromise = null;
          this._OnCurrentRequestFailed();
        }
        return Promise.Reject(reason);
      });
    return request;
  }
}

function describeSelection(change: Parameters<SelectionInfo['Init']>[0]): SelectionInfo {
  const info = new SelectionInfo();
  info.Init(change);
  return info;
}
