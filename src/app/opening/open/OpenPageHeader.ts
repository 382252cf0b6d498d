/*
 * Lays out search, sorting, view mode, mode choice and browsing above the model list, and passes
 * the user's input on to its owner. The constructor creates the controls and the alignments that
 * hold in both layouts. `Arrange` then sets the rest for one row or two, and has to run again when
 * the screen size changes. It first releases what the other layout may have set.
 */
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import type { View } from '../../../pyxclientfx/views/View';
import { TessivaneBasicTextButton } from '../../../yarrowui/buttons/TessivaneBasicTextButton';
import { YarrowUiGridListViewModeButton } from '../../../yarrowui/collections/YarrowUiGridListViewModeButton';
import { DeviceIsPhone, GetDeviceScreenWidth } from '../../../yarrowui/helpers/device';
import { YarrowUiSearchBox } from '../../../yarrowui/inputs/YarrowUiSearchBox';
import type { YarrowUiProjectPicker } from '../../../yarrowui/modelpicker/YarrowUiProjectPicker';
import { YarrowUiProjectPickerSortButton } from '../../../yarrowui/modelpicker/YarrowUiProjectPickerSortButton';
import { ModePicker } from '../ModePicker';
import { addAtLeft, addStrip, isNarrowScreen, PAGE_BACKGROUND, STRIP_HEIGHT, smallMargin } from '../pageLayout';
import { openStrings } from '../strings';
import { placesWidth } from './PlacesPane';

const SEARCH_WIDTH = { phone: 220, other: 260 };
const BROWSE_WIDTH = { phone: 100, other: 120 };
const BROWSE_HEIGHT = 32;
const MODE_PICKER_WIDTH = 170;
/** On a smaller screen a centred mode picker would cover the sort button. */
const LEAST_WIDTH_FOR_CENTRING = 900;

/**
 * `m_demoMode` is read only while the header is built, so a change of mode takes a new header.
 */
interface HeaderOwner {
  readonly m_demoMode: boolean;
  OnSearch(value: string): void;
  OnModeSelected(index: number): void;
  OnBrowseRepositories(): void;
}

/** The controls above the open page's model list. A narrow screen has them in two rows. */
export class OpenPageHeader extends ContainerView {
  readonly m_searchBox = new YarrowUiSearchBox();
  /**
   * Public because the owner hides it for the list that has no sorting.
   */
  readonly m_projectListSortButton: YarrowUiProjectPickerSortButton;
  private readonly m_modeButton: View;
  private readonly m_modePicker: View;
  /** Missing in demo mode. */
  private readonly m_browseButton?: View;
  // On a wide screen the two rows coincide.
  private readonly m_searchRow = addStrip(this);
  private readonly m_modeRow = addStrip(this);

  constructor(owner: HeaderOwner, picker: YarrowUiProjectPicker) {
    super();
    this.SetBackgroundColor(PAGE_BACKGROUND);
    this.m_searchBox.OnSearchValueChange = (value) => owner.OnSearch(value);
    this.m_projectListSortButton = new YarrowUiProjectPickerSortButton(picker);

    const modeButton = new YarrowUiGridListViewModeButton(picker);
    if (DeviceIsPhone()) {
      // The hidden button keeps its place in the chain of alignments, as the sort button hangs on
      // its left edge. Without a width it takes no room there.
      modeButton.SetWidth(0);
      modeButton.Hide();
    }
    const { LABEL_Favorites, LABEL_Recent } = openStrings.Texts;
    const modePicker = new ModePicker(MODE_PICKER_WIDTH, [LABEL_Favorites, LABEL_Recent], (index) =>
      owner.OnModeSelected(index),
    );
    modePicker.ShouldCheckForClipping = () => true;

    this.m_modeButton = modeButton;
    this.m_modePicker = modePicker;

    if (!owner.m_demoMode) this.m_browseButton = this._AddBrowseButton(owner);
    this.m_searchBox.RightEdgeMidpoint().Align(this.m_searchRow.RightEdgeMidpoint(), smallMargin());
    // This holds in both layouts, so `Arrange` moves only the view mode button and the sort button
    // follows.
    this.m_projectListSortButton.RightEdgeMidpoint().Align(modeButton.LeftEdgeMidpoint());
    for (const view of [modePicker, this.m_projectListSortButton, modeButton, this.m_searchBox]) this.AddView(view);
  }

  Arrange(): void {
    const isNarrow = isNarrowScreen();
    this.SetHeight(isNarrow ? 2 * STRIP_HEIGHT : STRIP_HEIGHT);
    // In two rows the mode row starts one strip down; in one row it lies on the search row.
    this.m_modeRow.SetTopInset(isNarrow ? STRIP_HEIGHT : 0);
    // One layout anchors the picker at its left edge, the other at its right edge or its middle.
    // An anchor left over from the last layout would compete with the new one.
    this.m_modePicker._UnsetLeftDependency();
    this.m_modePicker._UnsetRightDependency();
    this.m_modePicker.UnsetLeftOffset();
    if (isNarrow) this._ArrangeInTwoRows();
    else this._ArrangeInOneRow();
  }

  private _ArrangeInOneRow(): void {
    // In two rows the box is stretched from its left edge; here it has a fixed width and keeps
    // only its right edge.
    this.m_searchBox._UnsetLeftDependency();
    this.m_searchBox.SetWidth(this._ComputeSearchWidth());
    this.m_modeButton.RightEdgeMidpoint().Align(this.m_searchBox.LeftEdgeMidpoint());
    const isCentred = !DeviceIsPhone() && GetDeviceScreenWidth() >= LEAST_WIDTH_FOR_CENTRING;
    if (isCentred) this.m_modePicker.Midpoint().Align(this.Midpoint());
    else this.m_modePicker.RightEdgeMidpoint().Align(this.m_projectListSortButton.LeftEdgeMidpoint());
  }

  /** On a small screen the search box is so much narrower that the mode picker is above the list, not the places. */
  private _ComputeSearchWidth(): number {
    const others = [this.m_modePicker, this.m_projectListSortButton, this.m_modeButton];
    const othersWidth = others.reduce((width, view) => width + view.GetWidth(), smallMargin());
    // Suppose the other controls and the margin take 300 on a device that is not a phone. A screen
    // of 900 leaves 900 - 340 - 300 = 260, the full width, while one of 800 leaves 160, and the
    // box shrinks to that.
    const room = GetDeviceScreenWidth() - placesWidth() - othersWidth;
    return Math.min(DeviceIsPhone() ? SEARCH_WIDTH.phone : SEARCH_WIDTH.other, room);
  }

  private _ArrangeInTwoRows(): void {
    // Without a width of its own, the box fills the space between its left anchor, set next, and
    // the right edge of the row.
    this.m_searchBox.UnsetWidth();
    if (this.m_browseButton) this.m_searchBox.AlignLeftToRight(this.m_browseButton, smallMargin());
    else this.m_searchBox.AlignLeftToLeft(this, smallMargin());
    this.m_modeButton.RightEdgeMidpoint().Align(this.m_modeRow.RightEdgeMidpoint(), smallMargin());
    this.m_modePicker.LeftEdgeMidpoint().Align(this.m_modeRow.LeftEdgeMidpoint(), smallMargin());
  }

  private _AddBrowseButton(owner: HeaderOwner): View {
    const label = openStrings.Texts.LABEL_Browse;
    const button = new TessivaneBasicTextButton(() => owner.OnBrowseRepositories(), null, label);
    button.SetDimensions(DeviceIsPhone() ? BROWSE_WIDTH.phone : BROWSE_WIDTH.other, BROWSE_HEIGHT);
    // The strips are field initialisers, so they exist by the time the constructor calls this
    // method.
    addAtLeft(this.m_searchRow, button);
    return button;
  }
}
