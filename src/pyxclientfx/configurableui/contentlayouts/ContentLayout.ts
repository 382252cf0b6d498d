import { Borders } from '../../core/enums';
import type { View } from '../../views/View';
import type { ConfigurableUiContentControl } from '../items/ConfigurableUiContentControl';
import { IConfigurable, type IConfigurableCreateInfo } from '../items/IConfigurable';
import { type ContentArrangement, singleContent } from './ContentArrangement';
import type { ContentLayoutManager } from './ContentLayoutManager';
import { type SplitDescription, s_createSplit } from './createSplit';
import type { Split } from './Split';

/** A layout's entry in the UI configuration. */
interface ContentLayoutOptions {
  contentLayoutManager: ContentLayoutManager;
  id: string;
  priority?: number;
  /** Names the layout where it is offered to the user. */
  label?: string;
  /** Without it the first control fills the whole area. */
  rootSplit?: SplitDescription;
}

/** A configured way to arrange the content controls of a stage. The host decides which one is active. */
export class ContentLayout extends IConfigurable implements ContentArrangement {
  static readonly ClassId: string = 'ContentLayout';

  private m_contentLayoutManager: ContentLayoutManager;
  private m_contentLayoutId: string;
  private m_priority: number;
  m_label: string | undefined;
  private m_rootSplit: Split | null;

  constructor(createInfo: IConfigurableCreateInfo, options: ContentLayoutOptions) {
    super(createInfo, options);
    this.m_contentLayoutManager = options.contentLayoutManager;
    this.m_contentLayoutId = options.id;
    this.m_priority = options.priority ?? 0;
    this.m_label = options.label;
    this.m_rootSplit = s_createSplit(options.rootSplit);
    this.m_contentLayoutManager.OnContentLayoutCreated(this);
    this.RegisterMessageListener('opened', () => this._OnOpened());
    this.RegisterMessageListener('closed', () => this._OnClosed());
  }

  GetContentLayoutId(): string {
    return this.m_contentLayoutId;
  }
  /** Layouts are offered in the order of their priority, the highest first. */
  GetPriority(): number {
    return this.m_priority;
  }

  /** Asks the host to make this the active layout. */
  Open(): void {
    this.Request('open');
  }

  _OnOpened(): boolean {
    this.m_contentLayoutManager.SetActiveLayout(this);
    this.m_contentLayoutManager.OnActiveLayoutChanged(this);
    return false;
  }
  /** The host closes the old layout before it opens the new one. */
  _OnClosed(): boolean {
    this.m_contentLayoutManager.SetActiveLayout(null);
    return false;
  }

  /** The highest control index that the layout uses; a stage needs one more control than that. */
  GetMaxUsedIndex(): number {
    return this.m_rootSplit?.GetMaxUsedIndex() ?? 0;
  }
  /** How many controls it shows. */
  GetSize(): number {
    return this.m_rootSplit?.GetSize() ?? 1;
  }
  GetUsedPositions(): Set<number> {
    return this.m_rootSplit ? new Set(this.m_rootSplit.GetUsedPositions()) : singleContent.GetUsedPositions();
  }

  FillLayoutContainer(controls: readonly View[], isResizable: boolean): View {
    if (!this.m_rootSplit) return singleContent.FillLayoutContainer(controls, isResizable);
    return this.m_rootSplit.CreateSplitContainer(controls, isResizable);
  }
  UpdateOuterBorders(controls: readonly ConfigurableUiContentControl[]): void {
    if (this.m_rootSplit) this.m_rootSplit.UpdateOuterBorders(controls, Borders.All);
    else singleContent.UpdateOuterBorders(controls);
  }
}
