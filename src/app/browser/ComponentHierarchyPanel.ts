import { CheckBoxState } from '../../pyxclientfx/core/enums';
import { LatestRequest } from '../../pyxclientfx/core/lifetime/LatestRequest';
import { LOGE } from '../../pyxclientfx/core/log';
import type { TextView } from '../../pyxclientfx/text/TextView';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { setAccessibleName } from '../../pyxclientfx/views/helpers/setAccessibleName';
import { uiContext } from '../../yarrowui/core/uiContext';
import { AdjustViewForZoneSettingsButton } from '../../yarrowui/helpers/views';
import { LayoutScheme } from '../kit/theme/LayoutScheme';
import { catchUpWithOpenModel } from '../shell/catchUpWithOpenModel';
import { BrowserPanel, DROP_DOWN_WIDTH, NARROW_BAR_WIDTH } from './BrowserPanel';
import type { TreeEntry } from './messages';
import { browserStrings } from './strings';
import { SelectionFollower } from './tree/SelectionFollower';

/** Has room for the drop-down and the button. */
const ANDROID_BAR_WIDTH = 250;
const VISIBLE_OPTIONS = 5;

const texts = browserStrings.Texts;

/** What the last panel offered and showed when it was destroyed. Each visit to another page destroys it. */
const lastPanel = { entries: [] as TreeEntry[], treeId: '' };

/** The next model starts with the first tree, also if no panel is open then. */
export function forgetChosenTree(): void {
  lastPanel.entries = [];
}

/** The model browser: the user chooses one of the model's trees, and selects, hides and shows elements in it. */
export class ComponentHierarchyPanel extends BrowserPanel {
  private m_dropDownContent: TreeEntry[] = [];
  private readonly m_treesRequest = new LatestRequest(this.Lifetime);
  private readonly m_boundOnModelOpened = () => this.OnModelOpened();

  override _Initialize(): void {
    super._Initialize();
    this.Lifetime.OnMessage('Tessivane.FrontStage.Message.ModelOpened', this.m_boundOnModelOpened);
    catchUpWithOpenModel(this.Lifetime, () => this.RequestEmbeddedTrees());
    this.Lifetime.Add(() => {
      if (this.m_content)
        Object.assign(lastPanel, { entries: this.m_dropDownContent, treeId: this.m_content.RulesetId });
    });
  }

  SetupContent(): void {
    const bar = new ContainerView();
    const isWide = uiContext().IsAndroidPlatform();
    bar.SetDimensions(isWide ? ANDROID_BAR_WIDTH : NARROW_BAR_WIDTH, LayoutScheme.iconButtonSize);
    bar.LeftTopCorner().Align(this.LeftTopCorner());
    if (this._GetZoneSettingsButton()) AdjustViewForZoneSettingsButton(bar, true);
    this.AddView(bar);
    this.m_toolbar = bar;

    this.m_title = this._CreateDropDown();
    this.m_title.SetVisibleOptionRowsCount(VISIBLE_OPTIONS);
    this.m_title.OnOptionSelected = (position) => this.OnDropDownOptionSelected(position);
    this.m_title.LeftEdgeMidpoint().Align(bar.LeftEdgeMidpoint(), LayoutScheme.smallMargin);
    setAccessibleName(this.m_title, texts.FSTAB_LABEL_ComponentTree);
    bar.AddView(this.m_title);

    const collapseButton = this._CreateCollapseButton(texts.TOOL_TOOLTIP_CollapseAllNodes);
    collapseButton.LeftEdgeMidpoint().Align(this.m_title.RightEdgeMidpoint());
    // The narrow bar ends before the drop-down does, which would leave the button no width.
    if (isWide) collapseButton.AlignRightToRight(bar, LayoutScheme.smallMargin);
    bar.AddView(collapseButton);
    this.RequestLayoutChangedCallback();
  }

  /** Beside an open drawer, the panel may be too narrow for the whole drop-down. */
  override OnLayoutChanged(): void {
    const lacking = Math.max(0, this.m_toolbar.GetLeftInset() + ANDROID_BAR_WIDTH - this.GetWidth());
    this.m_title.SetWidth(DROP_DOWN_WIDTH - lacking);
    if (uiContext().IsAndroidPlatform()) this.m_toolbar.SetWidth(ANDROID_BAR_WIDTH - lacking);
  }

  OnDropDownConfigureOptionView(view: TextView, position: number): void {
    this._ShowOption(view, this.m_dropDownContent[position]?.name ?? '');
  }

  private OnDropDownOptionSelected(position: number): void {
    this.CreateTree(this.m_dropDownContent[position]);
  }

  OnModelOpened(_message?: unknown): void {
    this.RequestEmbeddedTrees();
  }

  /** Offers the trees of the last panel or the built-in ones at once, and the host's instead when they arrive. */
  private RequestEmbeddedTrees(): void {
    this.m_title.ClearCurrentOptionView();
    if (lastPanel.entries.length > 0) this.LoadEmbeddedTrees(lastPanel.entries, lastPanel.treeId);
    else
      this.LoadEmbeddedTrees([
        { name: texts.LABEL_Classification, id: 'Classification', queryDriven: true },
        { name: texts.LABEL_ModelTree, id: 'ModelsCatagories', queryDriven: true },
      ]);
    this.m_treesRequest.Send('ItemsBrowser.Query.LoadUserItemsGroups').Then(
      (reply) => this.LoadEmbeddedTrees(reply?.EmbeddedGroups ?? []),
      (reason) => LOGE(`GetEmbeddedTreesError: ${JSON.stringify(reason)}`),
    );
  }

  /**
   * Replaces the entries of the drop-down and shows the wanted tree, or else the first. An empty list changes nothing.
   * The user may already be using the tree that is shown, so it stays if its entry keeps its place.
   */
  private LoadEmbeddedTrees(entries: TreeEntry[], wantedId?: string): void {
    if (entries.length === 0) return;
    const selected = entries[this.m_title.GetSelectedOptionIndex()];
    const isShown = selected !== undefined && selected.id === this.m_content?.RulesetId;
    this.m_dropDownContent = entries;
    this.m_title.SetOptionCount(entries.length);
    // Without this, the list would stay as low as the shortest list of entries that it has had.
    this.m_title.ReloadOptions(!isShown);
    if (!isShown)
      this.m_title.SelectOption(
        Math.max(
          0,
          entries.findIndex(({ id }) => id === wantedId),
        ),
      );
  }

  CreateTree(entry: TreeEntry): void {
    const tree = this._PlaceTree(entry.id);
    tree.SetShouldPropagateIsSelected(true);
    tree.SetShouldPropagateIsChecked(true);
    tree.SetDefaultCheckState(CheckBoxState.On);
    tree.Update();
    tree.Refresh();
    new SelectionFollower(tree);
  }
}
