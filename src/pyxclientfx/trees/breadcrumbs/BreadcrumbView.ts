import { Button } from '../../controls/buttons/Button';
import type { DropDownControl } from '../../controls/dropdown/DropDownControl';
import { ButtonState, Direction, HorizontalAlignment, VerticalAlignment } from '../../core/enums';
import { LatestRequest } from '../../core/lifetime/LatestRequest';
import { Promise } from '../../core/Promise';
import { removeFirst } from '../../core/registrations';
import { PlatformResourcePath } from '../../images/paths/PlatformResourcePath';
import { SplitButton } from '../../popups/menus/SplitButton';
import { TypeConverterManager } from '../../properties/converters/TypeConverterManager';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { ContainerView } from '../../views/ContainerView';
import { destroyView } from '../../views/helpers/destroyView';
import { setAccessibleName } from '../../views/helpers/setAccessibleName';
import type { TreeNodeItem } from '../model/TreeNodeItem';
import { treeStrings } from '../strings';
import type { BreadcrumbDetailView } from './BreadcrumbDetailView';
import { addHiddenDropdown, OPAQUE_BLACK, openOptions } from './hiddenDropdown';
import { PathSearchField } from './PathSearchField';
import { findPaths, ID_SEPARATOR, loadLevel, type PathChoice, pathTo } from './pathChoices';

const BORDER = 2;
const HISTORY_BUTTON = { width: 20, iconSize: 10 };
const DEFAULT_HISTORY_LENGTH = 10;
const LEAST_BUTTON_WIDTH = 40;

/**
 * The bar above a breadcrumb detail view: one split button for each level down to the display root. A press on its free
 * area searches for a path, and the button at its end lists the nodes that were visited.
 */
export class BreadcrumbView extends ContainerView {
  private readonly m_breadCrumbContainer = new ContainerView();
  readonly m_breadCrumbButtons: SplitButton[] = [];
  /** For each button, the level of the nodes that it lists. */
  private readonly m_levelsInBreadcrumb: number[] = [];
  private m_allowTextSearch = true;
  m_pathSeparator = '\\';
  private m_allowHistory = true;
  /** Exists only while a search runs. */
  m_textSearchView: PathSearchField | null = null;
  m_historyButton: Button | null = null;
  private m_historyDropdown: DropDownControl | null = null;
  private readonly m_nodeHistory: TreeNodeItem[] = [];
  private m_historyLength = DEFAULT_HISTORY_LENGTH;
  /** A newer move ends the descent along a path. */
  private readonly m_move = new LatestRequest(this.Lifetime);

  /** The detail view must have its data provider. */
  constructor(private readonly m_breadCrumbDetail: BreadcrumbDetailView) {
    super();
    const height = LayoutScheme.Current.BreadcrumbButtonHeight + 2 * BORDER;
    this.SetHeight(height);
    this.SetBorderWidth(BORDER);
    this.SetBorderColor(ColorScheme.Current.DefaultControlBorder);
    this.SetForceEnablePointerEvents();
    this.m_breadCrumbContainer.SetHeight(height);
    this.AddView(this.m_breadCrumbContainer);
    this.CreateSplitButtonForLevel(null);
    this.LayoutSplitButtons();
    this.SetupTextSearch();
    this.SetupHistory();
    this.RequestLayoutChangedCallback();
  }

  override OnLayoutChanged(): void {
    this.LayoutSplitButtons();
  }

  /** Makes the detail view report its moves to this bar. */
  SetBreadcrumbViewForDetail(): void {
    this.m_breadCrumbDetail.SetBreadcrumbView(this);
  }

  // The buttons

  /** Appends the button that leads to the parent's children. It shows after the next `LayoutSplitButtons`. */
  CreateSplitButtonForLevel(parent: TreeNodeItem | null = null): void {
    const { BreadcrumbButtonWidth, BreadcrumbButtonHeight } = LayoutScheme.Current;
    const level = (parent?.nodeLevel ?? 0) + 1;
    const button = this.Lifetime.Own(new SplitButton(false));
    button.SetDimensions(BreadcrumbButtonWidth, BreadcrumbButtonHeight);
    button.GetPrimaryButton().SetLabel(parent ? parent.displayLabel : this.m_pathSeparator);
    button.OnPrimaryButtonPressed(() => {
      this.RemoveButtonsBeforeLevel(level);
      this._MoveTo(parent);
    });
    const nodes = loadLevel(this.m_breadCrumbDetail.GetDataProvider(), parent);
    button.Lifetime.Guard(nodes).Then((loaded) => this._OfferBranches(button, loaded));
    this.m_levelsInBreadcrumb.push(level);
    this.m_breadCrumbButtons.push(button);
  }

  private _OfferBranches(button: SplitButton, nodes: readonly TreeNodeItem[]): void {
    const branches = nodes.filter((node) => node.hasChildren);
    const entries = branches.map((node) => ({ Title: node.displayLabel }));
    button.UseDropdown();
    button.CreateDropdown(entries, (index) => {
      this.RemoveButtonsBeforeLevel(branches[index].nodeLevel);
      this.CreateSplitButtonForLevel(branches[index]);
      this._MoveTo(branches[index]);
    });
    const arrow = button.GetSecondaryButton();
    const place = button.GetPrimaryButton().GetLabelView()?.GetText();
    setAccessibleName(arrow, `${treeStrings.Texts.LABEL_ExpandNode} ${place}`);
    if (branches.length === 0) arrow.Hide();
  }

  private _MoveTo(node: TreeNodeItem | null): void {
    const moved = this.m_breadCrumbDetail.SetDisplayRootNode(node, false);
    this.LayoutSplitButtons();
    this.m_move.Track(moved).Then(() => this.m_breadCrumbDetail.Refresh());
  }

  LayoutSplitButtons(): void {
    const { m_breadCrumbContainer: row, m_breadCrumbButtons: buttons } = this;
    const width = this._GetButtonWidth();
    row.SetWidth(buttons.length * width + BORDER);
    buttons.forEach((button, index) => {
      button.SetWidth(width);
      if (!button.GetParent()) row.AddView(button);
      if (index === 0) button.LeftEdgeMidpoint().Align(row.LeftEdgeMidpoint(), BORDER);
      else button.LeftEdgeMidpoint().Align(buttons[index - 1].RightEdgeMidpoint());
      button.SetChevronDirection(index === buttons.length - 1 ? Direction.Down : Direction.Right);
      const label = button.GetPrimaryButton().GetLabelView();
      label?.SetTextAlignment(HorizontalAlignment.Center);
      label?.SetTextVerticalAlignment(VerticalAlignment.Middle);
    });
  }

  /** The buttons of a long path get narrower, so that the last one stays in reach. */
  private _GetButtonWidth(): number {
    const { BreadcrumbButtonWidth } = LayoutScheme.Current;
    const room = this.GetWidth() - 2 * BORDER - HISTORY_BUTTON.width;
    if (room <= 0) return BreadcrumbButtonWidth;
    const share = Math.floor(room / this.m_breadCrumbButtons.length);
    return Math.min(BreadcrumbButtonWidth, Math.max(LEAST_BUTTON_WIDTH, share));
  }

  /** Removes buttons from the right until the last one lists that level. */
  private RemoveButtonsBeforeLevel(level: number): void {
    while (this.m_breadCrumbButtons.length > 0 && this.m_levelsInBreadcrumb.at(-1) !== level) this.PopOneNodeLevel();
  }

  PopOneNodeLevel(): void {
    const button = this.m_breadCrumbButtons.pop();
    this.m_levelsInBreadcrumb.pop();
    if (button) destroyView(button);
  }

  /** Removes every button, that of the top level too, and moves the detail view to the top level. */
  private DestroyAllBreadcrumbs(): void {
    while (this.m_breadCrumbButtons.length > 0) this.PopOneNodeLevel();
    this.m_breadCrumbDetail.SetDisplayRootNode(null, false, false);
  }

  /** Rebuilds the bar along a path, as far as its nodes are found, and shows that level. */
  CreateDetailViewsFromPath(choice: Pick<PathChoice, 'id'>): void {
    const detail = this.m_breadCrumbDetail;
    const move = this.m_move.Begin();
    const converter = TypeConverterManager.GetConverter('int');
    const descend = (parent: TreeNodeItem | null, [part, ...deeperParts]: string[]): Promise<void> => {
      if (part === undefined) return Promise.Resolve();
      const id = converter.ConvertFromString(part);
      return move.Guard(loadLevel(detail.GetDataProvider(), parent)).Then((nodes) => {
        const node = nodes.find((candidate) => candidate.id === id);
        if (!node) return undefined;
        const moved = detail.SetDisplayRootNode(node, true, deeperParts.length === 0);
        return move.Guard(moved).Then(() => descend(node, deeperParts));
      });
    };
    this.DestroyAllBreadcrumbs();
    move
      .Guard(detail.SetDisplayRootNode(null, true, false))
      .Then(() => descend(null, choice.id.split(ID_SEPARATOR).slice(1)))
      .Then(() => detail.Refresh());
  }

  // The search

  /** The root button keeps the label that it was created with. */
  public SetPathSeparator(separator: string): void {
    this.m_pathSeparator = separator;
  }

  SetAllowTextSearch(isAllowed: boolean): void {
    this.m_allowTextSearch = isAllowed;
    this.SetupTextSearch();
  }

  private SetupTextSearch(): void {
    if (!this.m_allowTextSearch) this.StopSearching();
  }

  override OnPointerDown(..._event: unknown[]): boolean {
    if (!this.m_allowTextSearch || this.m_textSearchView) return false;
    const labels = this.m_breadCrumbButtons
      .slice(1)
      .map((button) => button.GetPrimaryButton().GetLabelView()?.GetText());
    const field = new PathSearchField(this, ['', ...labels, ''].join(this.m_pathSeparator));
    this.m_textSearchView = field;
    this.m_breadCrumbContainer.Hide();
    this.AddView(field);
    this.m_historyButton?.BringToFront();
    field.Start();
    return true;
  }

  StopSearching(): void {
    const field = this.m_textSearchView;
    if (!field || this.__destroyed) return;
    this.m_textSearchView = null;
    this.m_breadCrumbContainer.Show();
    this.RemoveView(field);
  }

  CreateSearchDropdown(onPicked: (index: number) => void): DropDownControl {
    const textOf = (index: number) => this.m_textSearchView?.Choices[index]?.Label;
    return addHiddenDropdown(this, HorizontalAlignment.Left, textOf, onPicked);
  }

  /** Resolves with the paths that contain the text, without regard to case, and that match it level by level. */
  GetChoicesForString(text: string): Promise<PathChoice[]> {
    const wanted = text.toLowerCase();
    return this.SearchChildNodes(null, wanted.split(this.m_pathSeparator)).Then((choices) =>
      choices.filter((choice) => choice.Label.toLowerCase().includes(wanted)),
    );
  }

  /** Resolves with the paths below the parent whose labels contain the lower-case part of their level. */
  private SearchChildNodes(parent: TreeNodeItem | null, parts: readonly string[]): Promise<PathChoice[]> {
    return findPaths(this.m_breadCrumbDetail.GetDataProvider(), parent, parts, this.m_pathSeparator);
  }

  // The history

  public SetAllowHistory(isAllowed: boolean): void {
    this.m_allowHistory = isAllowed;
    this.SetupHistory();
  }

  private SetupHistory(): void {
    for (const view of [this.m_historyButton, this.m_historyDropdown]) if (view) this.RemoveView(view);
    this.m_historyButton = null;
    this.m_historyDropdown = null;
    if (!this.m_allowHistory) return;
    const dropdown = this.CreateHistoryDropdown((index) => {
      this.StopSearching();
      this.CreateDetailViewsFromPath(pathTo(this.m_nodeHistory[index], this.m_pathSeparator));
    });
    this.m_historyDropdown = dropdown;
    this.m_historyButton = this._AddHistoryButton();
    this.m_historyButton.OnPressed(() => openOptions(dropdown, this.m_nodeHistory.length));
  }

  private _AddHistoryButton(): Button {
    const button = new Button();
    button.RightEdgeMidpoint().Align(this.RightEdgeMidpoint(), BORDER);
    button.SetIcon(new PlatformResourcePath('chevron_down.png'), OPAQUE_BLACK, HISTORY_BUTTON.iconSize);
    button.SetDimensions(HISTORY_BUTTON.width, LayoutScheme.Current.BreadcrumbButtonHeight);
    button.OnApplyStyle(() => this.HistoryButtonStyleHandler(button));
    button.Lifetime.Guard(treeStrings.Load()).Then(() => button.SetTooltip(treeStrings.Texts.TOOLTIP_History));
    this.AddView(button);
    return button;
  }

  private CreateHistoryDropdown(onPicked: (index: number) => void): DropDownControl {
    const textOf = (index: number) => this.m_nodeHistory[index]?.displayLabel;
    return addHiddenDropdown(this, HorizontalAlignment.Right, textOf, onPicked);
  }

  /** Puts the node first. A full history drops its oldest entry for a new one. */
  AddNodeToHistory(node: TreeNodeItem | null | undefined): void {
    if (!node) return;
    const history = this.m_nodeHistory;
    if (!removeFirst(history, node) && history.length >= this.m_historyLength) history.pop();
    history.unshift(node);
  }

  SetNodeHistoryLength(length: number): void {
    this.m_historyLength = length;
  }

  /** Returns the display roots that were visited, the most recent first. */
  GetNodeHistory(): TreeNodeItem[] {
    return this.m_nodeHistory;
  }

  /** A state without a style of its own keeps the previous look. */
  private HistoryButtonStyleHandler(button: Button): false {
    const colors = ColorScheme.Current;
    const state = button.GetCurrentState();
    if (state === ButtonState.Pressed) button.SetBackgroundColor(colors.PageButtonActiveBackground);
    if (state === ButtonState.MouseOver || state === ButtonState.Normal) {
      const isHovered = state === ButtonState.MouseOver;
      button.SetBackgroundColor(isHovered ? colors.PageButtonHoverBackground : colors.PropertyPaneButtonBackground);
      button.SetBorderColor(colors.PropertyEditorBorderColor);
      button.SetBorderWidth(isHovered ? 1 : 0);
    }
    return false;
  }
}
