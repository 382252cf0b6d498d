import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { YarrowUiGridListViewModeButton } from '../../../yarrowui/collections/YarrowUiGridListViewModeButton';
import { DeviceIsPhone } from '../../../yarrowui/helpers/device';
import { YarrowUiSearchBox } from '../../../yarrowui/inputs/YarrowUiSearchBox';
import { createModePicker } from '../modePicker';
import { addAtLeft, addFromRight, PAGE_BACKGROUND, STRIP_HEIGHT } from '../pageLayout';
import { indexStrings, phoneIndexStrings } from '../strings';

const SEARCH_WIDTH = 260;
const MODE_PICKER_WIDTH = { phone: 130, other: 200 };

export interface SetupOwner {
  OnSearch(text: string): void;
  OnModeSelected(index: number): void;
}

/** The row above the index page's list: views or documents, tiles or rows, and the search box. */
export class SetupPane extends ContainerView {
  readonly m_searchBox = new YarrowUiSearchBox();
  readonly m_gridListModeButton = new YarrowUiGridListViewModeButton();

  constructor(owner: SetupOwner) {
    super();
    this.Configure({ height: STRIP_HEIGHT, background: PAGE_BACKGROUND });
    this.m_searchBox.OnSearchValueChange = (text) => owner.OnSearch(text);

    const { LABEL_Views, LABEL_Documents } = indexStrings.Texts;
    const onPicked = (index: number) => owner.OnModeSelected(index);
    if (DeviceIsPhone()) {
      const titles: [string, string] = [LABEL_Views, phoneIndexStrings.Texts.LABEL_Docs];
      const modePicker = createModePicker(MODE_PICKER_WIDTH.phone, titles, onPicked);
      addAtLeft(this, modePicker);
      this.m_gridListModeButton.LeftEdgeMidpoint().Align(modePicker.RightEdgeMidpoint());
      this.AddView(this.m_gridListModeButton);
      addFromRight(this, [this.m_searchBox]);
      this.m_searchBox.AlignLeftToRight(this.m_gridListModeButton);
    } else {
      addAtLeft(this, createModePicker(MODE_PICKER_WIDTH.other, [LABEL_Views, LABEL_Documents], onPicked));
      this.m_searchBox.SetWidth(SEARCH_WIDTH);
      addFromRight(this, [this.m_searchBox, this.m_gridListModeButton]);
    }
  }
}
