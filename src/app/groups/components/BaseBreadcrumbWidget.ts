/*
 * Frames a list that the user can walk into level by level, with a toolbar on top that holds the
 * title and a back button. Setting a root item builds a new breadcrumb view in place of the empty
 * view or of the previous one. That view keeps the navigation stack and reports each change of the
 * top node, from which the title and the back button are updated. Calls about rows are passed on
 * to the view; before a root is set they do nothing or return an empty result.
 */
import type { IConfigurableCreateInfo } from '../../../pyxclientfx/configurableui/items/IConfigurable';
import type { WidgetOptions } from '../../../pyxclientfx/configurableui/widgets/ConfigurableUiWidgetControl';
import type { ActionButton } from '../../../pyxclientfx/controls/buttons/ActionButton';
import { HorizontalAlignment, VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { looselyEquals } from '../../../pyxclientfx/core/looselyEquals';
import type { QxId } from '../../../pyxclientfx/presentation/keys/QxInstanceKey';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { LayoutScheme } from '../../../pyxclientfx/theming/LayoutScheme';
import { PlatformTextStyles } from '../../../pyxclientfx/theming/platformStyles';
import type { TreeNodeItem } from '../../../pyxclientfx/trees/model/TreeNodeItem';
import type { TreeNodeView } from '../../../pyxclientfx/trees/rows/TreeNodeView';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import type { View } from '../../../pyxclientfx/views/View';
import { AdjustViewForZoneSettingsButton } from '../../../yarrowui/helpers/views';
import { FullHeightWidget } from '../../kit/bars/FullHeightWidget';
import { ItemFromNode, type NodeItem } from './nodeItems';
import { OrganizerBreadcrumbDetailView } from './OrganizerBreadcrumbDetailView';
import { createActionButton } from './parts';
import { componentStrings } from './strings';

/**
 * The frame needs only an id to build its view, so a handle such as CustomGroup fits as it stands.
 */
interface RootItem {
  GetId(): QxId;
}

const LIST_BORDER_WIDTH = 2;

/** A widget that frames an organizer's breadcrumb view with a title and a back button. */
export abstract class BaseBreadcrumbWidget extends FullHeightWidget {
  private m_toolbar: ContainerView;
  private m_backButton: ActionButton;
  m_title: TextView;
  private m_emptyView: ContainerView;
  private m_breadcrumbView: OrganizerBreadcrumbDetailView | null = null;
  private m_rootItem: RootItem | null = null;
  private m_rootTitleText = '';
  /** The button that a configurator has added to a row view. */
  private readonly m_rowButtons = new WeakMap<TreeNodeView, View>();

  constructor(
    private readonly m_rulesetId: string,
    info: IConfigurableCreateInfo,
    options: WidgetOptions,
  ) {
    super(info, options);
  }

  /** Called for each new breadcrumb view, before it loads any row. Register its reactions here. */
  abstract SetupBreadcrumbCallbacks(): void;

  /**
   * Has to run before a root item or a title is set, since both use views made here. The toolbar
   * comes first because the empty view is aligned to its bottom edge.
   */
  override Initialize(): void {
    super.Initialize();
    this.SetBackgroundColor(ColorScheme.Current.WidgetBackground);
    this._AddToolbar();
    this.m_emptyView = this._CreateEmptyView();
    this._AddBelowToolbar(this.m_emptyView);
  }

  GetToolbar(): ContainerView {
    return this.m_toolbar;
  }
  /** Null until a root item is set. */
  GetBreadcrumbView(): OrganizerBreadcrumbDetailView | null {
    return this.m_breadcrumbView;
  }
  public GetRootItem(): RootItem | null {
    return this.m_rootItem;
  }

  AdjustToolbarForZoneSettingsButton(): void {
    AdjustViewForZoneSettingsButton(this.m_toolbar, true);
  }

  // Titles

  /** Sets the title of the root level. Without one, it is the root's label. */
  SetRootTitleText(text: string): void {
    // The text is kept even while a deeper level is listed, and appears when the user is back at
    // the root. It is shown at once only if a breadcrumb view exists and its stack is empty.
    this.m_rootTitleText = text;
    if (this.m_breadcrumbView?.IsNavigationStackEmpty()) this.SetTitleText(text);
  }

  /** The next move replaces this title. */
  SetTitleText(text: string): void {
    this.m_title.SetText(text);
  }

  // Navigation

  /** Replaces the breadcrumb view with one that lists the item's content. */
  SetRootNavigationItem(item: RootItem): void {
    this.m_rootItem = item;
    // The empty view is only hidden, while an earlier breadcrumb view is taken out; both occupy
    // the same place below the toolbar.
    this.m_emptyView.Hide();
    if (this.m_breadcrumbView) this.RemoveView(this.m_breadcrumbView);
    const view = new OrganizerBreadcrumbDetailView(this.m_rulesetId, item.GetId());
    // Stored before the subclass is called below, so that SetupBreadcrumbCallbacks can already
    // reach the new view through GetBreadcrumbView.
    this.m_breadcrumbView = view;
    // The reactions are attached before Update and Refresh, so that they are in place for the
    // first rows and the first title.
    view.RegisterTopNavigationNodeChangeCallback((node, isRoot) => this._OnTopNodeChanged(node, isRoot));
    // Passing null takes off a button that the row view still carries from an earlier use.
    view.OnPlainRowConfigured = (row) => this.SetContextMenuButtoon(null, row);
    this.SetupBreadcrumbCallbacks();
    // A row's button stands behind the label.
    view.LabelEndMargin = LayoutScheme.Current.ActionButtonSize;
    view.SetBorderWidth(LIST_BORDER_WIDTH);
    view.SetBorderColor(ColorScheme.Current.ListRowBackgroundColor);
    view.SetBackgroundColor(ColorScheme.Current.ListRowBackgroundColor);
    view.Update();
    view.Refresh();
    this._AddBelowToolbar(view);
  }

  /** The root's row; a subclass may return its own handle on the root instead. */
  GetRootNavigationItem(): TreeNodeItem | RootItem | null {
    return this.m_breadcrumbView?.GetRootNode() ?? null;
  }
  SetTopNavigationItem(node: TreeNodeItem): void {
    // Does not touch the title or the back button itself; they follow when the view reports its
    // new top node.
    this.m_breadcrumbView?.PushToNavigationStack(node);
  }
  /** The row whose content is listed. */
  GetTopNavigationItem(): TreeNodeItem | null {
    return this.m_breadcrumbView?.GetTopNavigationNode() ?? null;
  }

  // Rows

  Refresh(): void {
    this.m_breadcrumbView?.Refresh();
  }
  GetSelectedItems(): TreeNodeItem[] {
    return this.m_breadcrumbView?.GetSelectedItems() ?? [];
  }
  SelectItem(node: TreeNodeItem, resetSelection = false): void {
    this.m_breadcrumbView?.SelectItem(node, resetSelection);
  }
  DeselectItem(node: TreeNodeItem): void {
    this.m_breadcrumbView?.DeselectItem(node);
  }
  ResetSelection(): void {
    this.m_breadcrumbView?.ResetSelection();
  }

  /** Selects the row of an element, if that row is loaded. */
  SelectItemId(id: QxId, resetSelection = false): void {
    const rows = this.m_breadcrumbView?.GetDisplayList().GetVisibleLoadedDisplayNodes() ?? [];
    // The list may have gaps, which are skipped but still counted, as the position is used as an
    // index below. In a list of A, a gap and B, the element of B is found at 2; without a match
    // the result is -1 and the selection stays as it is.
    const position = rows.findIndex((node) => node && looselyEquals(this.ItemFromNode(node).id, id));
    if (position >= 0) this.m_breadcrumbView?.SelectItemAt(position, resetSelection);
  }

  ItemFromNode(node: TreeNodeItem): NodeItem {
    return ItemFromNode(node);
  }

  /** Replaces the button that a row view got last; null only removes it. */
  SetContextMenuButtoon(button: View | null, row: TreeNodeView): void {
    // The map is not cleared when null removes a button, so it can still name one whose lifetime
    // is over. The check keeps such a button from being removed again. Weak keys let the row views
    // be freed.
    const previous = this.m_rowButtons.get(row);
    if (previous && !previous.Lifetime.IsEnded) row.RemoveView(previous);
    if (!button) return;
    this.m_rowButtons.set(row, button);
    row.AddView(button);
  }

  // The frame

  private _AddToolbar(): void {
    const toolbar = new ContainerView();
    toolbar.SetHeight(LayoutScheme.Current.AppBarHeight);
    toolbar.LeftTopCorner().Align(this.LeftTopCorner());
    toolbar.AlignRightToRight(this);
    this.m_toolbar = toolbar;
    this.AddView(toolbar);

    // A press handler serves the keyboard too, which a gesture would not.
    const goBack = () => this.m_breadcrumbView?.PopNavigationStack();
    const tooltip = componentStrings.Texts.FSTAB_LABEL_Back;
    // The handler looks up the current breadcrumb view at each press, so this one button goes on
    // working after the root has been replaced.
    this.m_backButton = createActionButton(goBack, 'icons/uicomponents/back_arrow.png', tooltip);
    this.m_backButton.AlignLeftToLeft(toolbar, LayoutScheme.Current.VerySmallMargin);
    toolbar.AddView(this.m_backButton);

    this.m_title = createTitleText('', HorizontalAlignment.Left);
    this.m_title.SetTextColor(ColorScheme.Current.ToolbarForegroundColor);
    // Starts without the back button, as there is no level to return to. The call places the title
    // relative to the button or the toolbar, so all three must exist by now.
    this._ShowBackButton(false);
    toolbar.AddView(this.m_title);
  }

  protected _CreateEmptyView(): ContainerView {
    const view = new ContainerView();
    view.SetBackgroundColor(ColorScheme.Current.WidgetBackground);
    const text = createTitleText(componentStrings.Texts.LABEL_NoUDGroups, HorizontalAlignment.Center);
    // The text spans the view from its left to its right edge, which lets the centred alignment
    // take effect over the full width.
    text.LeftEdgeMidpoint().Align(view.LeftEdgeMidpoint());
    text.AlignRightToRight(view);
    view.AddView(text);
    return view;
  }

  protected _AddBelowToolbar(view: View): void {
    const margin = LayoutScheme.Current.VerySmallMargin;
    view.AlignLeftToLeft(this, margin);
    view.AlignRightToRight(this, margin);
    view.AlignBottomToBottom(this, margin);
    // The top hangs on the toolbar and not on the widget, so the content follows if the toolbar's
    // height changes.
    view.AlignTopToBottom(this.m_toolbar, margin);
    this.AddView(view);
  }

  protected _OnTopNodeChanged(node: TreeNodeItem | null, isRoot: boolean): void {
    // At the root, a stored title wins over the label: with "Plan" stored, the root shows "Plan",
    // and with an empty text it shows the node's own label. Deeper levels use their node's label,
    // and a missing node gives an empty title.
    this.SetTitleText((isRoot && this.m_rootTitleText) || (node ? this.ItemFromNode(node).label : ''));
    this._ShowBackButton(!isRoot);
  }

  private _ShowBackButton(isShown: boolean): void {
    const { VerySmallMargin, ZoneSettingsMargin } = LayoutScheme.Current;
    // The title's start is anchored anew at each change: behind the button while that is shown,
    // otherwise at the toolbar's left edge, so that a hidden button leaves no gap.
    const titleStart = this.m_title.LeftEdgeMidpoint();
    if (isShown) titleStart.Align(this.m_backButton.RightEdgeMidpoint(), VerySmallMargin);
    else titleStart.Align(this.m_toolbar.LeftEdgeMidpoint(), ZoneSettingsMargin);
    setShown(this.m_backButton, isShown);
  }
}

function createTitleText(text: string, alignment: HorizontalAlignment): TextView {
  const view = new TextView();
  view.SetStyle(PlatformTextStyles.Current.Title);
  view.SetText(text);
  view.SetTextAlignment(alignment);
  view.SetTextVerticalAlignment(VerticalAlignment.Middle);
  view.GetHeightFromPlatformTarget();
  return view;
}
