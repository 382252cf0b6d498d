import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import type { View } from '../../../pyxclientfx/views/View';
import { TessivaneBasicTextButton } from '../../../yarrowui/buttons/TessivaneBasicTextButton';
import { YarrowUiGridListViewModeButton } from '../../../yarrowui/collections/YarrowUiGridListViewModeButton';
import { DeviceIsPhone } from '../../../yarrowui/helpers/device';
import { YarrowUiSearchBox } from '../../../yarrowui/inputs/YarrowUiSearchBox';
import type { YarrowUiProjectPicker } from '../../../yarrowui/modelpicker/YarrowUiProjectPicker';
import { YarrowUiProjectPickerSortButton } from '../../../yarrowui/modelpicker/YarrowUiProjectPickerSortButton';
import { IsMobile } from '../../kit/IsMobile';
import { createModePicker } from '../modePicker';
import {
  addAtLeft,
  addFromRight,
  addStrip,
  isNarrowScreen,
  PAGE_BACKGROUND,
  STRIP_HEIGHT,
  smallMargin,
} from '../pageLayout';
import { openStrings } from '../strings';

const SEARCH_WIDTH = { phone: 220, other: 260 };
const BROWSE_WIDTH = { phone: 100, other: 120 };
const BROWSE_HEIGHT = 32;
const MODE_PICKER_WIDTH = 170;

export interface HeaderOwner {
  readonly m_demoMode: boolean;
  OnSearch(value: string): void;
  OnModeSelected(index: number): void;
  OnBrowseRepositories(): void;
}

/** The controls above the open page's model list. A narrow screen has the search box in a row of its own. */
export class OpenPageHeader extends ContainerView {
  readonly m_searchBox = new YarrowUiSearchBox();
  readonly m_projectListSortButton: YarrowUiProjectPickerSortButton;

  constructor(owner: HeaderOwner, picker: YarrowUiProjectPicker) {
    super();
    this.SetBackgroundColor(PAGE_BACKGROUND);
    this.m_searchBox.OnSearchValueChange = (value) => owner.OnSearch(value);
    this.m_projectListSortButton = new YarrowUiProjectPickerSortButton(picker);

    const modeButton = new YarrowUiGridListViewModeButton(picker);
    if (DeviceIsPhone()) {
      modeButton.SetWidth(0);
      modeButton.Hide();
    }
    const { LABEL_Favorites, LABEL_Recent } = openStrings.Texts;
    const modePicker = createModePicker(MODE_PICKER_WIDTH, [LABEL_Favorites, LABEL_Recent], (index) =>
      owner.OnModeSelected(index),
    );
    modePicker.ShouldCheckForClipping = () => true;

    if (isNarrowScreen() && IsMobile()) {
      this._ArrangeInTwoRows(modePicker, modeButton);
    } else {
      this._ArrangeInOneRow(modePicker, modeButton);
      if (!owner.m_demoMode) this._AddBrowseButton(owner);
    }
  }

  private _ArrangeInOneRow(modePicker: View, modeButton: View): void {
    this.SetHeight(STRIP_HEIGHT);
    this.m_searchBox.SetWidth(DeviceIsPhone() ? SEARCH_WIDTH.phone : SEARCH_WIDTH.other);
    addFromRight(this, [this.m_searchBox, modeButton, this.m_projectListSortButton]);
    if (DeviceIsPhone()) modePicker.RightEdgeMidpoint().Align(this.m_projectListSortButton.LeftEdgeMidpoint());
    else modePicker.Midpoint().Align(this.Midpoint());
    this.AddView(modePicker);
  }

  private _ArrangeInTwoRows(modePicker: View, modeButton: View): void {
    this.SetHeight(2 * STRIP_HEIGHT);
    const upper = addStrip(this);
    this.m_searchBox.FitInView(upper, smallMargin(), 0, smallMargin(), 0);
    const lower = addStrip(this, STRIP_HEIGHT);
    addAtLeft(lower, modePicker);
    addFromRight(lower, [modeButton, this.m_projectListSortButton]);
  }

  private _AddBrowseButton(owner: HeaderOwner): void {
    const label = openStrings.Texts.LABEL_Browse;
    const button = new TessivaneBasicTextButton(() => owner.OnBrowseRepositories(), null, label);
    button.SetDimensions(DeviceIsPhone() ? BROWSE_WIDTH.phone : BROWSE_WIDTH.other, BROWSE_HEIGHT);
    addAtLeft(this, button);
  }
}
