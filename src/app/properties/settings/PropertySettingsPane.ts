/*
 * Builds the body of the property settings dialog: a strip with a picker on top, and below it two
 * pages that share one area. The constructor hands the hidden labels to one page and the favorites
 * to the other. A pick in the strip runs `SetMode`, which swaps the visible page. The OK button of
 * `openSettingsDialog` leads to `OnConfirm`, which reads both pages, whichever is visible, and
 * passes the result to the open properties pane and to the host.
 */
import { getManager } from '../../../pyxclientfx/configurableui/getManager';
import { sendWithoutReply } from '../../../pyxclientfx/core/bridge/send';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import { View } from '../../../pyxclientfx/views/View';
import { ColorScheme } from '../../../yarrowui/core/ColorScheme';
import { PyxClientFxUiHorizontalPicker } from '../../../yarrowui/pickers/PyxClientFxUiHorizontalPicker';
import { Theme } from '../../kit/theme/Theme';
import type { LabelsByClass } from '../messages';
import type { PropertiesWidget } from '../PropertiesWidget';
import { PropertiesUi } from '../strings';
import { FavoritePropertySettings } from './FavoritePropertySettings';
import { FilterPropertySettings } from './FilterPropertySettings';
import type { LabelledProperty } from './SettingsPage';
import { sizeContent } from './settingsDialogs';

const HEIGHT = 500;
const STRIP_HEIGHT = 50;
const PICKER_HEIGHT = 30;
const PICKER_SIDE_INSET = 5;
/**
 * The picker's index of the Filter page. It has to match the position of that title in
 * `_AddPicker`.
 */
const FILTER_MODE = 0;

/** The content of the property settings dialog. Its two pages work on copies until `OnConfirm`. */
export class PropertySettingsPane extends ContainerView {
  readonly picker = new PyxClientFxUiHorizontalPicker();
  private readonly m_filterPage: FilterPropertySettings;
  private readonly m_favoritesPage: FavoritePropertySettings;

  constructor(
    properties: readonly LabelledProperty[],
    primaryClassKey: string,
    hidden?: LabelsByClass | null,
    favorites?: LabelsByClass | null,
  ) {
    super();
    sizeContent(this, HEIGHT);
    this._AddPicker();
    this.m_filterPage = new FilterPropertySettings(properties, primaryClassKey, hidden);
    this.m_favoritesPage = new FavoritePropertySettings(properties, primaryClassKey, favorites);
    // Both pages start 50 below the top, right under the strip, and cover the same area, so only
    // one may be shown at a time.
    for (const page of [this.m_filterPage, this.m_favoritesPage]) page.FitInView(this, 0, STRIP_HEIGHT, 0, 0);
    // `SetMode` uses both pages, so no choice may be made before both fields are assigned.
    this.picker.SelectChoice(FILTER_MODE);
  }

  /**
   * Any index other than 0 shows the favorites. The focus goes to the list of the page that has
   * just been shown, not to the one now hidden.
   */
  SetMode(index: number): void {
    const isFilter = index === FILTER_MODE;
    setShown(this.m_filterPage, isFilter);
    setShown(this.m_favoritesPage, !isFilter);
    View.SetFocusedView((isFilter ? this.m_filterPage : this.m_favoritesPage).listView);
  }

  /** Applies the settings to the properties pane, and has the host store them. */
  OnConfirm(): void {
    const filteredProperties = this.m_filterPage.selectedProperties;
    const { favoriteProperties } = this.m_favoritesPage;
    // Without an active frontstage or a properties widget the three calls below are skipped, but
    // the settings are still sent to the host.
    const widget = getManager().Frontstage()?.GetControl('PropertiesWidget') as PropertiesWidget | undefined;
    widget?.propertiesPane.SetFilteredProperties(filteredProperties);
    widget?.propertiesPane.SetFavoriteProperties(favoriteProperties);
    // Comes after both setters, so that the filtering works with the new settings.
    widget?.propertiesPane.FilterProperties();
    sendWithoutReply('Tessivane.Query.SavePropertySettings', {
      PropertySettings: { filteredProperties, favoriteProperties },
    });
  }

  private _AddPicker(): void {
    const { picker } = this;
    const titles = [PropertiesUi.l10n.LABEL_Filter, PropertiesUi.l10n.LABEL_Favorites];
    picker.ConfigureFromTheme(ColorScheme.Light);
    picker.inactiveBackgroundColor = Theme.bottomDrawerPaneBackgroundColor;
    picker.SetHeight(PICKER_HEIGHT);
    picker.SetTitles(...titles);
    picker.SetTooltips(...titles);
    picker.OnChoicePicked = (index) => this.SetMode(index);
    // The picker is centred in the strip: (50 - 30) / 2 leaves 10 above it, and as much below it
    // before the pages begin.
    this.FillV([picker], PICKER_SIDE_INSET, (STRIP_HEIGHT - PICKER_HEIGHT) / 2, PICKER_SIDE_INSET, null);
  }
}
