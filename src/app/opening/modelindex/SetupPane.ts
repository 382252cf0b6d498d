/*
 * Builds the row of controls above the list and passes what the user does with them to its owner,
 * which keeps the mode and the search texts. The constructor fixes the order of the controls, and
 * Arrange only changes how the width is shared between the mode picker and the search box.
 */
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { YarrowUiGridListViewModeButton } from '../../../yarrowui/collections/YarrowUiGridListViewModeButton';
import { DeviceIsPhone } from '../../../yarrowui/helpers/device';
import { YarrowUiSearchBox } from '../../../yarrowui/inputs/YarrowUiSearchBox';
import { ModePicker } from '../ModePicker';
import { addAtLeft, addFromRight, PAGE_BACKGROUND, STRIP_HEIGHT } from '../pageLayout';
import { indexStrings, phoneIndexStrings } from '../strings';

const SEARCH_WIDTH = 260;
const MODE_PICKER_WIDTH = { phone: 130, narrow: 160, other: 200 };

interface SetupOwner {
  OnSearch(text: string): void;
  OnModeSelected(index: number): void;
}

/** The row above the index page's list: views or documents, tiles or rows, and the search box. */
export class SetupPane extends ContainerView {
  readonly m_searchBox = new YarrowUiSearchBox();
  readonly m_gridListModeButton = new YarrowUiGridListViewModeButton();
  private readonly m_modePicker: ModePicker;

  constructor(owner: SetupOwner) {
    super();
    this.Configure({ height: STRIP_HEIGHT, background: PAGE_BACKGROUND });
    this.m_searchBox.OnSearchValueChange = (text) => owner.OnSearch(text);

    const { LABEL_Views, LABEL_Documents } = indexStrings.Texts;
    const onPicked = (index: number) => owner.OnModeSelected(index);
    this.m_modePicker = DeviceIsPhone()
      ? new ModePicker(MODE_PICKER_WIDTH.phone, [LABEL_Views, phoneIndexStrings.Texts.LABEL_Docs], onPicked)
      : new ModePicker(MODE_PICKER_WIDTH.other, [LABEL_Views, LABEL_Documents], onPicked);
    addAtLeft(this, this.m_modePicker);
    addFromRight(this, [this.m_searchBox, this.m_gridListModeButton]);
  }

  /** On phones and narrow screens the search box takes all the room that is left. */
  Arrange(isNarrow: boolean): void {
    const box = this.m_searchBox;
    // On phones the picker keeps the width of 130 that it was created with.
    if (!DeviceIsPhone())
      this.m_modePicker.SetUsualWidth(isNarrow ? MODE_PICKER_WIDTH.narrow : MODE_PICKER_WIDTH.other);
    if (isNarrow || DeviceIsPhone()) {
      box.UnsetWidth();
      // The mode button stands between picker and box, so the box must leave room for it: with a
      // button 40 wide, the box starts 40 past the picker's right edge.
      box.AlignLeftToRight(this.m_modePicker, this.m_gridListModeButton.GetWidth());
    } else {
      // The left edge is let go before the width is set, or the alignment from a narrow layout
      // would compete with the fixed 260.
      box._UnsetLeftDependency();
      box.SetWidth(SEARCH_WIDTH);
    }
  }
}
