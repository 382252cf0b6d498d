/*
 * Shows a filter drop-down and two switches, and passes their changes to a controller that stores
 * them. The constructor builds the controls and then asks for the stored settings, which arrive
 * through a callback. Two flags keep that callback and the user's own choices apart. Changes that
 * affect the lists are collected in a third flag and announced in one message when the page is
 * destroyed.
 */
import type { DropDownControl } from '../../../pyxclientfx/controls/dropdown/DropDownControl';
import { sendToUiThread } from '../../../pyxclientfx/core/bridge/send';
import { FontWeight } from '../../../pyxclientfx/core/enums';
import { VerticalScrollView } from '../../../pyxclientfx/views/scrolling/VerticalScrollView';
import { DeviceIsPhone } from '../../../yarrowui/helpers/device';
import type { SettingSwitch } from '../../kit/settings/SettingSwitch';
import { SettingsColumn, type SettingsLook } from '../../kit/settings/SettingsColumn';
import { LayoutScheme } from '../../kit/theme/LayoutScheme';
import { PunchListController } from '../PunchListController';
import type { IssueSettings } from '../records';
import { PunchlistUi } from '../strings';

/**
 * The order is that of the options, since the callback and _ShowFilter both use the index. The
 * first entry is also the fallback for an unknown filter.
 */
const FILTERS = [
  { id: 'all', label: 'ISSUES_LABEL_AllItems' },
  { id: 'allopen', label: 'ISSUES_LABEL_AllOpenItems' },
  { id: 'byme', label: 'ISSUES_LABEL_CreatedByMe' },
  { id: 'active', label: 'ISSUES_LABEL_ActiveFile' },
  { id: 'tome', label: 'ISSUES_LABEL_AssignedToMe' },
] as const;
const VISIBLE_FILTERS = 4;
const PHONE_OPTION_HEIGHT = 32;
const OPTION_TEXT_SIZE = 14;

function look(): SettingsLook {
  const { smallMargin, largeMargin, defaultFontSize } = LayoutScheme;
  const sideMargin = DeviceIsPhone() ? smallMargin : largeMargin;
  return {
    sideMargin,
    switchGap: sideMargin,
    label: { size: defaultFontSize, weight: FontWeight.Bold },
    option: { size: OPTION_TEXT_SIZE },
    hangsLabelsOnSwitches: true,
  };
}

/** The issues' page of the settings. It stores each change at once; the lists follow when the page closes. */
export class PunchListSettingsPane extends VerticalScrollView {
  private readonly punchListController = new PunchListController();
  readonly filterDropDown: DropDownControl;
  readonly hideClosedSwitch: SettingSwitch;
  readonly syncOnStartupSwitch: SettingSwitch;
  /** Whether a change affects the lists of issues. */
  private settingChanged = false;
  private readonly m_column = new SettingsColumn(this, look());
  /**
   * True only while _ShowFilter sets the drop-down, so that the callback doesn't take this for a
   * choice of the user and store it.
   */
  private m_isShowingFilter = false;
  /**
   * Stays true after the first choice, so settings that arrive later leave the filter alone.
   */
  private m_isFilterChosen = false;

  constructor() {
    super();
    const { l10n } = PunchlistUi;
    const { m_column: column, punchListController: controller } = this;
    const labels = FILTERS.map(({ label }) => l10n[label]);
    this.filterDropDown = column.AddChoice(l10n.ISSUES_LABEL_FilterDownloads, labels, (index) => {
      if (this.m_isShowingFilter) return;
      this.m_isFilterChosen = true;
      controller.SetFilter(FILTERS[index].id);
      this.OnSettingChanged();
    });
    if (DeviceIsPhone()) this.filterDropDown.SetOptionHeight(PHONE_OPTION_HEIGHT);
    this.filterDropDown.SetVisibleOptionRowsCount(VISIBLE_FILTERS);
    this.hideClosedSwitch = column.AddSwitch(l10n.ISSUES_LABEL_HideClosedItems, (isOn) => {
      controller.SetHideClosedItems(isOn);
      this.OnSettingChanged();
    });
    // This switch doesn't mark a change, because syncing on startup has no effect on what the
    // lists show now.
    this.syncOnStartupSwitch = column.AddSwitch(l10n.ISSUES_LABEL_SyncOnStart, (isOn) =>
      controller.SetSyncOnStartup(isOn),
    );
    column.AddBottomMargin();
    this.RequestLayoutChangedCallback();
    // The controls must exist before the load starts, because its callback writes to all three.
    this.LoadSettings();
  }

  /** What the user chooses before the settings arrive stays. */
  LoadSettings(): void {
    // A missing result counts as empty settings: the switches stay as they are, and the filter
    // falls back to "all" unless the user has chosen one.
    this.punchListController.LoadSettings(this.Lifetime.Bind((settings) => this._ShowSettings(settings ?? {})));
  }

  OnSettingChanged(): void {
    this.settingChanged = true;
  }

  override OnLayoutChanged(_left: number, _top: number, width: number): void {
    this.m_column.FitToPage(width);
  }

  override OnDestroy(): void {
    if (this.settingChanged) sendToUiThread('Tessivane.Message.PunchListSettingChanged', {});
    this.punchListController.Destroy();
    super.OnDestroy();
  }

  private _ShowSettings(settings: Partial<IssueSettings>): void {
    const { 'AppSettings.Issues.HideClosedItems': hidesClosed, 'AppSettings.Issues.SyncOnStartup': syncs } = settings;
    if (!this.m_isFilterChosen) this._ShowFilter(settings['AppSettings.Issues.Filter']);
    // False is a stored value and has to be shown; only null and undefined leave the switch alone.
    if (hidesClosed != null) this.hideClosedSwitch.ShowStored(hidesClosed);
    if (syncs != null) this.syncOnStartupSwitch.ShowStored(syncs);
  }

  private _ShowFilter(stored: string | undefined): void {
    const index = FILTERS.findIndex(({ id }) => id === stored);
    this.m_isShowingFilter = true;
    // For example, "active" is at index 3, while an unknown or missing filter gives -1 and shows
    // index 0.
    this.filterDropDown.SelectOption(Math.max(index, 0));
    this.m_isShowingFilter = false;
    // The host must not go on with a filter that the page cannot show.
    if (index < 0) this.punchListController.SetFilter(FILTERS[0].id);
  }
}
