/*
 * Gives the library's multi-page view the app's colours, sizes and selector buttons. The
 * constructor hands a look to the base class, and a press on a selector made by that look runs the
 * `select` callback it received.
 */
import { DeviceIsPhone, DismissKeyboard } from '../../../yarrowui/helpers/device';
import { type MultiPageLook, MultiPageViewBase, type PageEntry } from '../../../yarrowui/pages/MultiPageViewBase';
import type { SelectableButtonBase } from '../../../yarrowui/pages/SelectableButtonBase';
import { IsMobile } from '../IsMobile';
import { LayoutScheme } from '../theme/LayoutScheme';
import { Theme } from '../theme/Theme';
import { SelectableButton } from './SelectableButton';

const PHONE_SELECTOR_HEIGHT = 38;
const TOP_PANEL_HEIGHT = 44;
const COLUMN_WIDTH = 270;

/** The app's multi-page view. On mobile hosts, choosing a page closes the keyboard. */
export class MultiPageView extends MultiPageViewBase {
  constructor(pagesList: PageEntry[], style?: number) {
    super(look(), pagesList, style);
  }

  override OnPageSelectorSelected(selector: SelectableButtonBase): void {
    // Only a pressed selector closes the keyboard; `SelectPage` leaves it open.
    if (IsMobile()) DismissKeyboard();
    super.OnPageSelectorSelected(selector);
  }
}

/**
 * Called for each new view, so the phone check is made at construction.
 */
function look(): MultiPageLook {
  return {
    ...Theme,
    topPanelHeight: DeviceIsPhone() ? PHONE_SELECTOR_HEIGHT : TOP_PANEL_HEIGHT,
    selectorHeight: DeviceIsPhone() ? PHONE_SELECTOR_HEIGHT : LayoutScheme.toolbarSize,
    selectorTextSize: LayoutScheme.defaultFontSize,
    createSelector(style, select) {
      const selector = new SelectableButton(style);
      selector.OnPressed(select);
      return selector;
    },
    // A constant width, so a long title does not widen the column.
    leftPanelWidth: () => COLUMN_WIDTH,
  };
}
