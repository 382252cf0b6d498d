/*
 * Shows the content of one user-defined group as a tree under a toolbar with its title.
 * `DisplayCustomGroup` is the entry point: it stores the group, cancels pending requests, opens
 * the zone and the widget, and asks for the group's type. The reply decides which ruleset the new
 * tree uses, while the title loads separately. Finding all instances is a second flow, which
 * collapses the tree and then walks its rows one at a time, expanding those that lead to the
 * target.
 */
import { WidgetState, ZoneState } from '../../../pyxclientfx/configurableui/enums';
import { PresentForContextPosition, SelectionMode, VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { LatestRequest } from '../../../pyxclientfx/core/lifetime/LatestRequest';
import { looselyEquals } from '../../../pyxclientfx/core/looselyEquals';
import type { Promise } from '../../../pyxclientfx/core/Promise';
import { RulesDrivenPresentationManager } from '../../../pyxclientfx/presentation/rules/RulesDrivenPresentationManager';
import { RulesDrivenTreeView } from '../../../pyxclientfx/presentation/rules/RulesDrivenTreeView';
import { TreeDataProvider } from '../../../pyxclientfx/presentation/tree/TreeDataProvider';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { LayoutScheme } from '../../../pyxclientfx/theming/LayoutScheme';
import { PlatformTextSizes } from '../../../pyxclientfx/theming/platformStyles';
import type { TreeNodeItem } from '../../../pyxclientfx/trees/model/TreeNodeItem';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import type { View } from '../../../pyxclientfx/views/View';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { AdjustViewForZoneSettingsButton } from '../../../yarrowui/helpers/views';
import { FullHeightWidget } from '../../kit/bars/FullHeightWidget';
import { showMenu } from '../../kit/lists/rowMenu';
import { CustomGroup } from '../CustomGroup';
import { ItemFromNode } from '../components/nodeItems';
import { createActionButton } from '../components/parts';
import type { InstancePaths } from '../messages';
import { whenAnswered } from '../requests';
import { groupStrings, groupWidgetStrings } from '../strings';
import { iconPath } from './menus';

const MANUAL_RULESET = 'CustomGroup';
/**
 * Followed by the group's id, so each generated group has a ruleset name of its own, while manual
 * groups share one.
 */
const GENERATED_RULESET_PREFIX = 'GeneratedUDG';
const TITLE_INSET = 38;
const TITLE_INSET_ON_WINDOWS = 18;

/** Shows one user-defined group as a tree. */
export class CustomGroupWidget extends FullHeightWidget {
  /**
   * Replies are handled later than they are asked for, so methods that use this check it again for
   * null.
   */
  private m_rootGroup: CustomGroup | null = null;
  /** Null until the first group is shown. It stays, hidden, after the widget is emptied. */
  m_treeView: RulesDrivenTreeView | null = null;
  private m_toolbar: ContainerView;
  m_title: TextView;
  /**
   * Expansions that have begun and not yet ended. The widget refreshes when this returns to 0.
   */
  private m_countOfExtendingNodes = 0;
  /** Replies about a group that is no longer displayed are dropped. */
  private readonly m_typeRequest = new LatestRequest(this.Lifetime);
  private readonly m_titleRequest = new LatestRequest(this.Lifetime);
  /**
   * Covers both the request for the paths and the walk over the rows that follows it, so one
   * `Cancel` stops either.
   */
  private readonly m_findAll = new LatestRequest(this.Lifetime);

  override Initialize(): void {
    super.Initialize();
    this.SetBackgroundColor(ColorScheme.Current.WidgetBackground);
    this.SetupToolbarWithTitle();
  }

  private SetupToolbarWithTitle(): void {
    const { AppBarHeight, SmallMargin } = LayoutScheme.Current;
    const toolbar = new ContainerView();
    toolbar.SetHeight(AppBarHeight);
    // The last argument is null, which leaves the bottom edge free so that the toolbar keeps its
    // own height and the tree can fill the rest.
    this.FillV([toolbar], 0, 0, 0, null);
    const tooltip = groupWidgetStrings.Texts.TOOL_TOOLTIP_CollapseAllNodes;
    const button = createActionButton(
      () => this.OnCollapseAllNodesClicked(),
      iconPath('collapse_all_new.png'),
      tooltip,
    );
    button.AlignRightToRight(toolbar, SmallMargin);
    button.AlignTopToTop(toolbar, SmallMargin);
    button.AlignBottomToBottom(toolbar, SmallMargin);
    const title = new TextView();
    title.SetTextColor(ColorScheme.Current.ToolbarForegroundColor);
    title.SetTextPadding(SmallMargin, 0, 0, 0);
    title.SetTextVerticalAlignment(VerticalAlignment.Middle);
    // Only the right edge is fixed here. `_FitTitle` sets the left edge, because it depends on the
    // length of the text.
    title.AlignRightToLeft(button);
    toolbar.AddView(title);
    toolbar.AddView(button);
    AdjustViewForZoneSettingsButton(toolbar, true);
    this.m_toolbar = toolbar;
    this.m_title = title;
    this._FitTitle();
    // The room for the title depends on the width of the toolbar, so the fit is worked out again
    // after each layout change as well as after each new text.
    toolbar.OnLayoutChanged = () => this._FitTitle();
    toolbar.RequestLayoutChangedCallback();
  }

  /** A long title begins further left, and is as small as the rows below it if it needs to be. */
  private _FitTitle(): void {
    const { m_title: title, m_toolbar: toolbar } = this;
    const { Title, Body } = PlatformTextSizes.Current;
    // The small margin is taken off because the title has that much padding on its left, which the
    // text can't use.
    const room = title.GetRightPosition() - toolbar.GetLeftPosition() - LayoutScheme.Current.SmallMargin;
    const measure = (size: number) => title.MeasureText(title.GetText(), size);
    const size = measure(Title) <= room ? Title : Body;
    title.SetTextSize(size);
    const inset = uiContext().IsWpfPlatform() ? TITLE_INSET_ON_WINDOWS : TITLE_INSET;
    // On a platform with an inset of 38, a room of 200 and a text of 180 give min(38, 20) = 20. A
    // text of 230 doesn't fit, so the body size is used; if it then measures 190, the inset is 10.
    // If it is still too long, the inset is 0 and never negative.
    title.AlignLeftToLeft(toolbar, Math.min(inset, Math.max(0, room - measure(size))));
  }

  /** The user has just chosen a group, so its content comes before the other panels of the zone. */
  override ShouldAutoActivate(): boolean {
    return true;
  }

  // The displayed group

  GetRootGroup(): CustomGroup | null {
    return this.m_rootGroup;
  }

  /** Opens the widget with a group, or closes it for none. */
  DisplayCustomGroup(group?: CustomGroup | null): void {
    // Set before anything is requested, because the title and the tree are both built from this
    // field and not from the argument.
    this.m_rootGroup = group ?? null;
    // Runs for null too, so that no late reply can set up a tree or a title after the widget is
    // closed.
    for (const request of [this.m_typeRequest, this.m_titleRequest, this.m_findAll]) request.Cancel();
    if (!group) {
      this.Close();
      return;
    }
    const zone = this.GetZone();
    // The zone comes first, since an open widget in a closed zone would still be out of sight.
    if (zone && zone.GetCurrentState() !== ZoneState.Open) zone.ChangeZoneState(ZoneState.Open);
    // A widget that is already open may be behind another one in its stack, so in that case it is
    // made the active one.
    if (this.GetCurrentState() !== WidgetState.Open) this.ChangeWidgetState(WidgetState.Open);
    else zone?.GetWidgetStack()?.ChangeActiveWidget(this);
    // The type has to be known before a tree can be made, as it selects the ruleset. Until the
    // reply comes, the previous tree stays in place.
    whenAnswered(this.m_typeRequest.Track(group.GetType()), (type) => {
      if (type === CustomGroup.TypeManual) this.SetupForManualGroup();
      else if (type === CustomGroup.TypeGenerated) this.SetupForGeneratedGroup();
    });
    this._LoadTitle();
    this.OnCustomGroupChange();
  }

  /** Called for each group that is displayed, before its tree exists. The organizer replaces this hook. */
  OnCustomGroupChange(): void {}

  /**
   * Reloads the rows and the title together, so that a renamed group shows its new label. It can
   * be called before the first tree exists.
   */
  Refresh(): void {
    this.m_treeView?.Refresh();
    this._LoadTitle();
  }

  /**
   * Changes only the widget's state. The group and the tree are kept, so `GetRootGroup` still
   * returns the group after a close from the menu.
   */
  Close(): void {
    this.ChangeWidgetState(WidgetState.Off);
  }

  private _LoadTitle(): void {
    if (!this.m_rootGroup) return;
    whenAnswered(this.m_titleRequest.Track(this.m_rootGroup.GetInfo()), ({ label }) => {
      this.m_title.SetText(label);
      this._FitTitle();
    });
  }

  // The tree

  private SetupForManualGroup(): void {
    if (!this.m_rootGroup) return;
    const settings = RulesDrivenPresentationManager.GetUserSettings(MANUAL_RULESET);
    // The shared ruleset learns which group to show from this setting, so it is written before the
    // tree is created.
    settings.SetSettingIntValue('customGroupID', this.m_rootGroup.GetId());
    this.SetupTree(new RulesDrivenTreeView(MANUAL_RULESET));
  }

  private SetupForGeneratedGroup(): void {
    // For a group with the id 0x51, the ruleset is 'GeneratedUDG0x51'. No setting is needed,
    // because the name already identifies the group.
    if (this.m_rootGroup) this.SetupTree(new RulesDrivenTreeView(GENERATED_RULESET_PREFIX + this.m_rootGroup.GetId()));
  }

  /** Destroys the previous tree. */
  SetupTree(tree: RulesDrivenTreeView): void {
    // The old tree goes first. Ending its lifetime also closes the count of an expansion that was
    // still running in it.
    if (this.m_treeView) this.RemoveView(this.m_treeView);
    this.m_treeView = tree;
    const inset = LayoutScheme.Current.SmallMargin;
    tree.AlignTopToBottom(this.m_toolbar, inset);
    tree.AlignLeftToLeft(this, inset);
    tree.AlignRightToRight(this, inset);
    tree.AlignBottomToBottom(this, inset);
    tree.SetBackgroundColor(ColorScheme.Current.ListRowBackgroundColor);
    if (!uiContext().IsWpfPlatform()) tree.SetSelectionMode(SelectionMode.UserSingle);
    this.AddView(tree);
    tree.Update();
    this.Refresh();
  }

  private OnCollapseAllNodesClicked(): void {
    // Without this, a walk that is still under way would go on expanding nodes after the user
    // collapsed them.
    this.m_findAll.Cancel();
    this.m_treeView?.CollapseAllNodes();
  }

  public OnMoreActionsButtonClicked(button: View): void {
    const entries = [
      { Title: groupStrings.Texts.FSTAB_LABEL_Close, run: () => this.Close() },
      { Title: groupStrings.Texts.FSTAB_LABEL_Edit, run: () => this.m_rootGroup?.Edit() },
    ];
    // The menu opens at the lower left corner of the button: one at (300, 40) with a height of 32
    // gives (300, 72).
    const x = button.GetLeftPositionRelativeToScreen();
    const y = button.GetTopPositionRelativeToScreen() + button.GetHeight();
    showMenu(entries, [x, y], PresentForContextPosition.BottomRight, (index) => entries[index].run());
  }

  // Finding all rows of the selected element

  /** Does nothing unless all selected rows stand for the same element. */
  OnFindAllButtonClicked(): void {
    // With no tree or no selection, `target` is undefined and nothing is sent. Two rows with the
    // ids A and A pass, while A and B stop here.
    const [target, ...others] = this.m_treeView?.GetSelectedItems().map(ItemFromNode) ?? [];
    if (!target || others.some(({ id }) => id !== target.id)) return;
    const reply = this.m_findAll.Track(CustomGroup.FindAllInstancesOfNode(target.id, target.className));
    whenAnswered(reply, (response) => this.OnFindAllInstancesOfNodeResponse(target.className, response));
  }

  /** Collapses the tree, and expands the nodes on the paths. It goes row by row, because each expansion moves rows. */
  private OnFindAllInstancesOfNodeResponse(targetClassName: string, response?: InstancePaths | null): void {
    // The walk keeps hold of this tree, even if `m_treeView` is replaced in the meantime. That is
    // why `visit` checks the lifetime of the tree itself.
    const tree = this.m_treeView;
    const list = tree?.GetDisplayList();
    if (!response || !tree || !list) return;
    const run = this.m_findAll.Begin();
    // Added rows appear directly below their parent, so they are visited next. With 3 rows, if row
    // 0 expands and adds 2, the next call is `visit(1, 5)`. A row that isn't expanded adds 0, and
    // the walk moves on with the same count.
    const visit = (row: number, rowCount: number): void => {
      if (row >= rowCount || tree.Lifetime.IsEnded) return;
      run
        .Guard(list.GetDisplayNode(row))
        .Then((node) => (node && leadsToTarget(node, targetClassName, response) ? this._Expand(tree, node) : 0))
        .Then((addedRows) => visit(row + 1, rowCount + addedRows));
    };
    tree.CollapseAllNodes();
    // Counted after the collapse, so the walk starts from the rows that are left and grows only by
    // what it expands itself.
    run.Guard(list.GetDisplayCount()).Then((rowCount) => visit(0, rowCount));
  }

  private NodeExtendingStarted(): void {
    this.m_countOfExtendingNodes++;
  }

  private NodeExtendingEnded(): void {
    // Refreshing at 0 rather than after each end avoids reloading a tree while another expansion
    // is running. Nothing is refreshed once the widget itself is gone.
    if (--this.m_countOfExtendingNodes === 0 && !this.Lifetime.IsEnded) this.Refresh();
  }

  /** Resolves with the number of rows added, which is 0 after a failure. */
  private _Expand(tree: RulesDrivenTreeView, node: TreeNodeItem): Promise<number> {
    // Each start needs exactly one matching end, or the count never returns to 0 and the refresh
    // is never reached.
    this.NodeExtendingStarted();
    // A tree that is destroyed meanwhile never reports the end of its expansion.
    const end = tree.Lifetime.Add(() => this.NodeExtendingEnded());
    // A failed expansion becomes 0 before the next step, so it ends like a successful one and the
    // walk goes on to the next row.
    return tree
      .ExpandItem(node, false)
      .Catch(() => 0)
      .Then((addedRows) => {
        end();
        return addedRows;
      });
  }
}

/**
 * Decides from class order and level whether a node is worth expanding. A level deeper than the
 * known paths gives false, which ends the descent there.
 */
function leadsToTarget(
  node: TreeNodeItem,
  targetClassName: string,
  { classPriorities, paths }: InstancePaths,
): boolean {
  // With the priorities [A, B, C] and the target B at 1, a node of class A at 0 is ruled out and
  // one of class C at 2 goes on to the path check. A class that isn't listed has index -1, so it
  // is ruled out whenever the target is listed.
  if (classPriorities.indexOf(targetClassName) > classPriorities.indexOf(ItemFromNode(node).className)) return false;
  const { NodeId } = TreeDataProvider.GetINavNodeFromTreeNodeItem(node);
  // Levels count from 1 and `paths` from 0, so a top node at level 1 is looked up in `paths[0]`.
  return paths[node.nodeLevel - 1]?.some((id) => looselyEquals(id, NodeId)) ?? false;
}
