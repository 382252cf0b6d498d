/*
 * Builds the control row of the browse page once, in the constructor, and leaves sizes to Arrange,
 * which must run after construction and again when the narrow state changes. Whether a repository
 * browser is passed decides the set of controls for good. The breadcrumb view comes from that
 * browser and is only hosted here, so it is undefined on the plain listing, and Arrange then stops
 * after setting the strip's own size.
 */
import { Button } from '../../../pyxclientfx/controls/buttons/Button';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import type { View } from '../../../pyxclientfx/views/View';
import { YarrowUiGridListViewModeButton } from '../../../yarrowui/collections/YarrowUiGridListViewModeButton';
import { ColorScheme as LibraryColorScheme } from '../../../yarrowui/core/ColorScheme';
import { DeviceIsPhone } from '../../../yarrowui/helpers/device';
import { YarrowUiSearchBox } from '../../../yarrowui/inputs/YarrowUiSearchBox';
import type { YarrowUiProjectPicker } from '../../../yarrowui/modelpicker/YarrowUiProjectPicker';
import { YarrowUiProjectPickerSortButton } from '../../../yarrowui/modelpicker/YarrowUiProjectPickerSortButton';
import { SortButton } from '../../../yarrowui/sorting/SortButton';
import { addFromRight, addStrip, STRIP_HEIGHT, smallMargin } from '../pageLayout';
import { browseStrings } from '../strings';
import type { RepositoryBrowser } from './RepositoryBrowser';

const SEARCH_WIDTH = { narrow: 150, other: 260 };

/** The browse page's search and sort controls; in a repository also the breadcrumb and the refresh button. */
export class SearchStrip extends ContainerView {
  readonly m_searchBox = new YarrowUiSearchBox(LibraryColorScheme.Light);
  private readonly m_breadcrumb?: View;
  /**
   * The end of the breadcrumb on a wide screen, so it has to be the last entry of the control
   * list.
   */
  private readonly m_leftmostControl: View;

  constructor(picker: YarrowUiProjectPicker, repository: RepositoryBrowser | null) {
    super();
    const tint = ColorScheme.Current.ForegroundColor;
    // The order counts: the list starts at the right edge, and the last entry ends up leftmost.
    const controls: View[] = [this.m_searchBox, new YarrowUiGridListViewModeButton(picker, tint)];
    if (repository) controls.push(new SortButton(picker, tint, [], [], 0), createRefreshButton(repository));
    else controls.push(new YarrowUiProjectPickerSortButton(picker, tint));
    addFromRight(addStrip(this), controls);
    this.m_leftmostControl = controls[controls.length - 1];
    this.m_breadcrumb = repository?.m_ksvShortcutPathPane;
    if (this.m_breadcrumb) this.AddView(this.m_breadcrumb);
  }

  /** On a narrow screen the breadcrumb has a row of its own. */
  Arrange(isNarrow: boolean): void {
    const breadcrumb = this.m_breadcrumb;
    // A phone held sideways may not be narrow, yet it still gets the 150 wide box.
    this.m_searchBox.SetWidth(isNarrow || DeviceIsPhone() ? SEARCH_WIDTH.narrow : SEARCH_WIDTH.other);
    this.SetHeight(breadcrumb && isNarrow ? 2 * STRIP_HEIGHT : STRIP_HEIGHT);
    if (!breadcrumb) return;
    breadcrumb.SetHeight(STRIP_HEIGHT);
    // Anchoring to the bottom puts the breadcrumb in the second row when the strip is two rows
    // high, and in the only row otherwise.
    breadcrumb.LeftBottomCorner().Align(this.LeftBottomCorner(), smallMargin());
    if (isNarrow) breadcrumb.AlignRightToRight(this, smallMargin());
    else breadcrumb.AlignRightToLeft(this.m_leftmostControl);
  }
}

function createRefreshButton(repository: RepositoryBrowser): Button {
  const button = new Button();
  const icon = { icon: 'sync.png', color: ColorScheme.Current.ForegroundColor };
  button.Configure({ width: STRIP_HEIGHT, height: STRIP_HEIGHT, icon });
  button.SetTooltip(browseStrings.Texts.TOOLTIP_Refresh);
  button.OnPressed(() => repository.RefreshKSVNavigationItems());
  return button;
}
