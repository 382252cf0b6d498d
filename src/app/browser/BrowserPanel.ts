/*
 * Builds the parts that the browser widgets share and leaves their arrangement to the subclass.
 * Initialization calls SetupContent, where a subclass creates the drop-down and the bar.
 * _PlaceTree then hangs a tree below that bar and makes it the current one. Refreshing and
 * collapsing go to whichever tree is current, and do nothing while there is none.
 */
import { ActionButton } from '../../pyxclientfx/controls/buttons/ActionButton';
import { DropDownControl } from '../../pyxclientfx/controls/dropdown/DropDownControl';
import { compareShownTexts } from '../../pyxclientfx/core/compareTexts';
import { Corners } from '../../pyxclientfx/core/enums';
import { TextView } from '../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../pyxclientfx/theming/ColorScheme';
import { PlatformTextStyles } from '../../pyxclientfx/theming/platformStyles';
import type { TreeNodeItem } from '../../pyxclientfx/trees/model/TreeNodeItem';
import type { ContainerView } from '../../pyxclientfx/views/ContainerView';
import type { View } from '../../pyxclientfx/views/View';
import { FullHeightWidget } from '../kit/bars/FullHeightWidget';
import { LayoutScheme } from '../kit/theme/LayoutScheme';
import { Icons } from './Icons';
import { BrowserTreeView } from './tree/BrowserTreeView';

export const TRANSPARENT = 0;
export const NARROW_BAR_WIDTH = 100;
export const DROP_DOWN_WIDTH = 175;

/** The base of the widgets that show a drop-down and a bar of buttons above a browser tree. */
export abstract class BrowserPanel extends FullHeightWidget {
  m_title: DropDownControl;
  /**
   * Must be set before _PlaceTree is called, because the top of the tree is aligned to its lower
   * edge.
   */
  m_toolbar: ContainerView;
  m_content: BrowserTreeView | null = null;
  /**
   * Stays true until WorkPackagePanel.OnOpen has refreshed the tree once.
   */
  m_shouldUpdate = true;

  override _Initialize(): void {
    super._Initialize();
    this.SetBackgroundColor(ColorScheme.Current.WidgetBackground);
    this.SetupContent();
  }

  /**
   * Has to assign m_title and m_toolbar. It runs inside _Initialize, after the background has been
   * set.
   */
  abstract SetupContent(): void;
  abstract OnDropDownConfigureOptionView(view: TextView, position: number): void;

  Refresh(): void {
    this.m_content?.Refresh();
  }

  CollapseAllNodes(): void {
    this.m_content?.CollapseAllNodes();
  }

  /** Hook of the widget state button. The app does nothing here; outside scripts may replace it. */
  OpenWidgetStateSelector(): void {}
  /** For outside scripts. The app never calls it. */
  public OnSelectionChanged(_message?: unknown): void {}

  public SortNodes(a: TreeNodeItem, b: TreeNodeItem): number {
    return compareShownTexts(a.displayLabel, b.displayLabel);
  }

  protected _CreateDropDown(): DropDownControl {
    const dropDown = new DropDownControl();
    dropDown.SetWidth(DROP_DOWN_WIDTH);
    dropDown.SetCornerRadius(0, Corners.All);
    // A row is as high as one line of the default font plus a small margin, so a larger font also
    // makes the rows higher.
    dropDown.SetOptionHeight(LayoutScheme.defaultFontSize + LayoutScheme.smallMargin);
    dropDown.SetBorderColor(ColorScheme.Current.WidgetForeground);
    dropDown.OnCreateOptionView = () => new TextView();
    // Option views are created blank and get their text here. The call goes through the panel, so
    // the subclass decides what each position shows.
    dropDown.OnConfigureOptionView = (view: TextView, position) => this.OnDropDownConfigureOptionView(view, position);
    return dropDown;
  }

  protected _ShowOption(view: TextView, text: string): void {
    view.SetText(text);
    view.SetStyle(PlatformTextStyles.Current.Body1);
    view.SetTextPadding(LayoutScheme.smallMargin, 0, 0, 0);
    view.SetTextColor(ColorScheme.Current.WidgetForeground);
  }

  protected _CreateCollapseButton(tooltip: string): View {
    // Looks up the tree at each press, so the button keeps working after _PlaceTree has replaced
    // the tree.
    const button = new ActionButton(() => this.CollapseAllNodes(), Icons.CollapseAll, tooltip);
    button.SetBackgroundColor(TRANSPARENT);
    return button;
  }

  /** Replaces the tree below the bar. It loads its rows once the caller refreshes it. */
  protected _PlaceTree(rulesetId: string): BrowserTreeView {
    // The old tree has to go first, or both would lie in the same place below the bar.
    if (this.m_content) this.RemoveView(this.m_content);
    const margin = LayoutScheme.verySmallMargin;
    const tree = new BrowserTreeView(rulesetId, true);
    tree.SetBorderWidth(margin);
    tree.SetBorderColor(ColorScheme.Current.ListRowBackgroundColor);
    tree.SetBackgroundColor(ColorScheme.Current.ListRowBackgroundColor);
    tree.AlignLeftToLeft(this, margin);
    tree.AlignRightToRight(this, margin);
    tree.AlignBottomToBottom(this, margin);
    tree.AlignTopToBottom(this.m_toolbar, margin);
    this.AddView(tree);
    // From here on, Refresh and CollapseAllNodes reach the new tree.
    this.m_content = tree;
    return tree;
  }
}
