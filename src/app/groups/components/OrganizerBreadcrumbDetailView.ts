import { LOGW } from '../../../pyxclientfx/core/log';
import { looselyEquals } from '../../../pyxclientfx/core/looselyEquals';
import type { QxId } from '../../../pyxclientfx/presentation/keys/QxInstanceKey';
import { RulesDrivenBreadcrumbDetailView } from '../../../pyxclientfx/presentation/rules/RulesDrivenBreadcrumbDetailView';
import { RulesDrivenPresentationManager } from '../../../pyxclientfx/presentation/rules/RulesDrivenPresentationManager';
import type { TreeNodeItem } from '../../../pyxclientfx/trees/model/TreeNodeItem';
import type { TreeNodeView } from '../../../pyxclientfx/trees/rows/TreeNodeView';
import { ItemFromNode } from './nodeItems';

type Breadcrumb = OrganizerBreadcrumbDetailView;
type ItemPressedHandler = (view: Breadcrumb, node: TreeNodeItem, itemId: number) => void;
type ItemViewConfigurator = (view: Breadcrumb, row: TreeNodeView, node: TreeNodeItem, position: number) => void;
type TopNodeCallback = (topNode: TreeNodeItem | null, isRoot: boolean) => void;

interface ClassSelectionHandler {
  ItemSelectedHandler(view: Breadcrumb): void;
  ItemDeselectedHandler(view: Breadcrumb): void;
  AllowsMultipleSelection?: boolean;
}

/**
 * Browses a hierarchy one level at a time, below a root element. The rule set delivers that element's row at its top
 * level, and the view moves into it by itself.
 */
export class OrganizerBreadcrumbDetailView extends RulesDrivenBreadcrumbDetailView {
  private readonly m_classSelectionHandlers = new Map<string, ClassSelectionHandler>();
  private readonly m_itemViewConfigurators = new Map<string, ItemViewConfigurator>();
  private m_itemPressedHandler: ItemPressedHandler | null = null;
  private m_topNodeCallback: TopNodeCallback | null = null;
  private m_navigationRoot: TreeNodeItem | null = null;
  /** The nodes entered below the root, the deepest last. */
  private m_navigationStack: TreeNodeItem[] = [];
  /** The node that a move under way leads to. */
  private m_pendingTarget: TreeNodeItem | null = null;
  /** As of the last selection check. */
  private m_selectedClasses: string[] = [];

  constructor(
    rulesetId: string,
    private readonly m_rootElementId: QxId,
    enableUnifiedSelection = false,
  ) {
    super(rulesetId, enableUnifiedSelection);
    RulesDrivenPresentationManager.GetUserSettings(rulesetId).SetSettingIntValue('rootElementID', m_rootElementId);
  }

  /** Replaces the previous callback. Without one, it does nothing. */
  RegisterTopNavigationNodeChangeCallback(callback?: TopNodeCallback | null): void {
    if (callback) this.m_topNodeCallback = callback;
  }
  /** Replaces the class's previous configurator. Without one, it does nothing. */
  RegisterItemViewConfigurator(className: string | null, configurator?: ItemViewConfigurator | null): void {
    if (className && configurator) this.m_itemViewConfigurators.set(className, configurator);
  }
  /** Replaces the class's previous handler. Without one, it does nothing. */
  RegisterClassSelectionHandler(className: string | null, handler?: ClassSelectionHandler | null): void {
    if (className && handler) this.m_classSelectionHandlers.set(className, handler);
  }
  /** Replaces the previous handler. Without one, it does nothing. */
  RegisterItemPressedHandler(handler?: ItemPressedHandler | null): void {
    if (handler) this.m_itemPressedHandler = handler;
  }

  // Navigation. A step taken during a move would start from the old level.

  GetRootNode(): TreeNodeItem | null {
    return this.m_navigationRoot;
  }
  GetTopNavigationNode(): TreeNodeItem | null {
    return this.m_navigationStack.at(-1) ?? this.m_navigationRoot;
  }
  IsNavigationStackEmpty(): boolean {
    return this.m_navigationStack.length === 0;
  }

  /** The root's row appears again after the hierarchy was reloaded, and then the entered nodes are gone. */
  public CacheNavigationRootNode(node: TreeNodeItem): void {
    if (node === this.m_pendingTarget) return;
    this.m_navigationRoot = node;
    this._MoveTo(node, []);
  }

  /** Does nothing while a move is under way. */
  PushToNavigationStack(node?: TreeNodeItem | null): void {
    if (node && !this.m_pendingTarget) this._MoveTo(node, [...this.m_navigationStack, node]);
  }

  /** Does nothing while a move is under way. */
  PopNavigationStack(): void {
    if (this.IsNavigationStackEmpty() || this.m_pendingTarget) return;
    const stack = this.m_navigationStack.slice(0, -1);
    this._MoveTo(stack.at(-1) ?? this.m_navigationRoot, stack);
  }

  private _MoveTo(target: TreeNodeItem | null, stack: TreeNodeItem[]): void {
    this.m_pendingTarget = target;
    const finish = (step: () => void) => () => {
      if (this.m_pendingTarget !== target) return;
      this.m_pendingTarget = null;
      step();
    };
    const arrive = () => {
      this.Refresh();
      this.m_navigationStack = stack;
      this.m_topNodeCallback?.(this.GetTopNavigationNode(), this.IsNavigationStackEmpty());
    };
    const fail = () => {
      LOGW('A level of an organizer could not be loaded.');
      // The list has left the level that the stack and the title still stand for.
      if (stack.length > 0 || !this.IsNavigationStackEmpty()) {
        this.SetDisplayRootNode(this.GetTopNavigationNode()).Then(
          () => this.Refresh(),
          () => {},
        );
      }
    };
    this.Lifetime.Guard(this.SetDisplayRootNode(target)).Then(finish(arrive), finish(fail));
  }

  // Selection

  public GetClassNameFromNodeData(node: TreeNodeItem): string {
    return ItemFromNode(node).className;
  }

  public SelectedClasses(): string[] {
    return [...this.SelectedClassesSummary().keys()];
  }

  /** The number of selected rows of each class. */
  public SelectedClassesSummary(): Map<string, number> {
    const summary = new Map<string, number>();
    for (const node of this.GetSelectedItems()) {
      const className = this.GetClassNameFromNodeData(node);
      summary.set(className, (summary.get(className) ?? 0) + 1);
    }
    return summary;
  }

  /** Calls the class selection handlers. A class counts as selected only while no other class is. */
  SelectionChanged(): void {
    const summary = this.SelectedClassesSummary();
    const before = this.m_selectedClasses;
    const classes = [...summary.keys()];
    const gone = before.filter((name) => !summary.has(name));
    const noLongerAlone = classes.length > 1 ? classes.filter((name) => before.includes(name)) : [];
    for (const name of [...gone, ...noLongerAlone])
      this.m_classSelectionHandlers.get(name)?.ItemDeselectedHandler(this);
    const handler = classes.length === 1 ? this.m_classSelectionHandlers.get(classes[0]) : undefined;
    if (handler && (summary.get(classes[0]) === 1 || handler.AllowsMultipleSelection))
      handler.ItemSelectedHandler(this);
    this.m_selectedClasses = classes;
  }

  // Rows

  override Refresh(applyFilter = false): void {
    super.Refresh(applyFilter);
    if (this.Lifetime.IsEnded) return;
    this.Lifetime.Guard(this.GetDisplayList().GetDisplayCount()).Then(
      (count) => this.OnRowsCounted(count),
      () => {},
    );
  }

  /** Called after each refresh. */
  OnRowsCounted(_count: number): void {}

  override _ConfigureItemView(row: TreeNodeView, node: TreeNodeItem, position: number): void {
    const { id, className } = ItemFromNode(node);
    if (looselyEquals(id, this.m_rootElementId)) {
      this.CacheNavigationRootNode(node);
      return;
    }
    super._ConfigureItemView(row, node, position);
    const configurator = this.m_itemViewConfigurators.get(className);
    if (configurator) configurator(this, row, node, position);
    else this.OnPlainRowConfigured(row);
  }

  /** Called for a row without a configurator. Its view may still hold what one has added for another node. */
  OnPlainRowConfigured(_row: TreeNodeView): void {}

  override _OnItemPressed(node: TreeNodeItem, itemId: number): boolean {
    this.SelectionChanged();
    this.m_itemPressedHandler?.(this, node, itemId);
    return true;
  }
}
