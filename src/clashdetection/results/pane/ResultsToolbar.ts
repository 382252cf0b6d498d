import { SyncSlot } from '../../../app/kit/busy/SyncSlot';
import type { Button } from '../../../pyxclientfx/controls/buttons/Button';
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import { YarrowUiSearchBox } from '../../../yarrowui/inputs/YarrowUiSearchBox';
import { SortButton } from '../../../yarrowui/sorting/SortButton';
import type { SortableList } from '../../../yarrowui/sorting/SortOptionsView';
import { l10n } from '../../core/l10n';
import { UiTheme } from '../../core/UiTheme';
import { ClashDetectionIconToolButton } from '../../kit/ClashDetectionIconToolButton';
import { ClashDetectionToolbar } from '../../kit/ClashDetectionToolbar';
import { labelOf, SORT_COLUMNS } from '../rows/resultColumns';

const SEARCH_WIDTH = 260;
/** The usual padding would leave a shrunken box no room for text. */
const SEARCH_PADDING = { left: 16, right: 36 };

const NO_FIELD = -1;

export interface ToolbarLook {
  /** Precedes the file names of the icons. */
  iconFolder: string;
  /** With this, the spinner replaces a sync button before the other buttons. Otherwise it ends the bar. */
  createSyncButton?(iconName: string): Button;
}

/** The toolbar of a results pane: buttons that act on the selected result, a search box and a sort button. */
export class ResultsToolbar extends ClashDetectionToolbar {
  readonly backwardButton: Button;
  readonly forwardButton: Button;
  readonly isolateButton: Button;
  readonly editButton: Button;
  readonly syncButton?: Button;
  private readonly m_syncContainer: SyncSlot;
  readonly searchBox = createSearchBox();
  readonly sortButton: SortButton;
  private m_isAvailable = true;
  private m_isBusy = false;
  private m_canEdit = false;
  private m_canSync = false;

  constructor(list: SortableList, { iconFolder, createSyncButton }: ToolbarLook) {
    super('');
    const button = (icon: string, tooltip: string) =>
      new ClashDetectionIconToolButton(null, `${iconFolder}${icon}.png`, tooltip, true);
    this.backwardButton = button('backward', l10n.TOOLTIP_Backward);
    this.forwardButton = button('forward', l10n.TOOLTIP_Forward);
    this.isolateButton = button('isolate', l10n.TOOLTIP_IsolateClashResults);
    this.editButton = button('edit', l10n.TOOLTIP_EditClashResult);
    this.syncButton = createSyncButton?.(`${iconFolder}sync.png`);
    this.m_syncContainer = new SyncSlot(this.syncButton);
    const buttons = [this.backwardButton, this.forwardButton, this.isolateButton, this.editButton];
    this.SetLeftItems(this.syncButton ? [this.m_syncContainer, ...buttons] : buttons);
    if (!this.syncButton) this.FillH([this.m_syncContainer], null, null, 0, null);

    const fields = SORT_COLUMNS.map(({ field }) => field);
    this.sortButton = new SortButton(list, UiTheme.foregroundColor, SORT_COLUMNS.map(labelOf), fields, NO_FIELD);
    this._AddSearchAndSort();
    this._UpdateControls();
  }

  /** Without clash results there is nothing to search, sort or synchronize. */
  SetAvailable(isAvailable: boolean): void {
    this.m_isAvailable = isAvailable;
    this._UpdateControls();
  }

  /** While busy, the bar shows its spinner and offers only the buttons that change the 3D view. */
  SetBusy(isBusy: boolean): void {
    this.m_isBusy = isBusy;
    if (isBusy) this.m_syncContainer.spinner.StartAnimating();
    else this.m_syncContainer.spinner.StopAnimating();
    this._UpdateControls();
  }

  OfferEdit(canEdit: boolean): void {
    this.m_canEdit = canEdit;
    this._UpdateControls();
  }

  /** Only for a bar with a sync button. The other buttons take its place while it is not offered. */
  OfferSync(canSync: boolean): void {
    this.m_canSync = canSync;
    this.m_syncContainer.SetCollapsed(!canSync);
    this._UpdateControls();
    this._PlaceSearchBox();
  }

  override OnLayoutChanged(...frame: Parameters<ClashDetectionToolbar['OnLayoutChanged']>): void {
    super.OnLayoutChanged(...frame);
    this._PlaceSearchBox();
  }

  private _UpdateControls(): void {
    const isReady = this.m_isAvailable && !this.m_isBusy;
    setShown(this.searchBox, isReady);
    setShown(this.sortButton, isReady);
    setShown(this.syncButton, isReady && this.m_canSync);
    setShown(this.editButton, this.m_canEdit && !this.m_isBusy);
    setShown(this.m_syncContainer.spinner, this.m_isBusy);
    if (!this.syncButton) setShown(this.m_syncContainer, this.m_isBusy);
  }

  private _AddSearchAndSort(): void {
    const { searchBox, sortButton } = this;
    searchBox.SetWidth(SEARCH_WIDTH);
    searchBox.AlignTopToTop(this);
    sortButton.LeftEdgeMidpoint().Align(searchBox.RightEdgeMidpoint());
    this.AddView(searchBox);
    this.AddView(sortButton);
    this.RequestLayoutChangedCallback();
  }

  /** Centres the search box. On a narrow bar it moves aside for the buttons, and then shrinks. */
  private _PlaceSearchBox(): void {
    const barWidth = this.GetWidth();
    if (barWidth <= 0) return;
    const buttonsEnd = this.editButton.GetRightPosition() - this.GetLeftPosition();
    const left = Math.max(buttonsEnd, (barWidth - SEARCH_WIDTH) / 2);
    this.searchBox.AlignLeftToLeft(this, left);
    this.searchBox.SetWidth(Math.max(0, Math.min(SEARCH_WIDTH, barWidth - left - this.sortButton.GetWidth())));
  }
}

function createSearchBox(): YarrowUiSearchBox {
  const box = new YarrowUiSearchBox();
  box.m_box.SetTextPadding(SEARCH_PADDING.left, 0, SEARCH_PADDING.right, 0);
  return box;
}
