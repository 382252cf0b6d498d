import type { DropDownControl } from '../../../pyxclientfx/controls/dropdown/DropDownControl';
import { sendToUiThread } from '../../../pyxclientfx/core/bridge/send';
import { LatestRequest } from '../../../pyxclientfx/core/lifetime/LatestRequest';
import { VerticalScrollView } from '../../../pyxclientfx/views/scrolling/VerticalScrollView';
import { DeviceIsPhone } from '../../../yarrowui/helpers/device';
import type { SettingSwitch } from '../../kit/settings/SettingSwitch';
import { SettingsColumn } from '../../kit/settings/SettingsColumn';
import { LayoutScheme } from '../../kit/theme/LayoutScheme';
import { PunchListController } from '../PunchListController';
import type { IssueSettings } from '../records';
import { PunchlistUi } from '../strings';

const FILTERS = [
  { id: 'all', label: 'ISSUES_LABEL_AllItems' },
  { id: 'allopen', label: 'ISSUES_LABEL_AllOpenItems' },
  { id: 'byme', label: 'ISSUES_LABEL_CreatedByMe' },
  { id: 'active', label: 'ISSUES_LABEL_ActiveFile' },
  { id: 'tome', label: 'ISSUES_LABEL_AssignedToMe' },
] as const;
const VISIBLE_FILTERS = 4;
const PHONE_OPTION_HEIGHT = 32;

/** The issues' page of the settings. It stores each change at once; the lists follow when the page closes. */
export class PunchListSettingsPane extends VerticalScrollView {
  readonly punchListController = new PunchListController();
  readonly filterDropDown: DropDownControl;
  readonly hideClosedSwitch: SettingSwitch;
  readonly syncOnStartupSwitch: SettingSwitch;
  /** Whether a change affects the lists of issues. */
  private settingChanged = false;
  private readonly m_column = new SettingsColumn(this, DeviceIsPhone() ? LayoutScheme.smallMargin : undefined);
  private readonly m_reading = new LatestRequest(this.Lifetime);
  private m_state: 'reading' | 'showing' | 'shown';

  constructor() {
    super();
    const { l10n } = PunchlistUi;
    const { m_column: column, punchListController: controller } = this;
    const labels = FILTERS.map(({ label }) => l10n[label]);
    this.filterDropDown = column.AddChoice(l10n.ISSUES_LABEL_FilterDownloads, labels, (index) => {
      if (this.m_state === 'showing') return;
      controller.SetFilter(FILTERS[index].id);
      this._OnChosen();
      this.OnSettingChanged();
    });
    if (DeviceIsPhone()) this.filterDropDown.SetOptionHeight(PHONE_OPTION_HEIGHT);
    this.filterDropDown.SetVisibleOptionRowsCount(VISIBLE_FILTERS);
    this.hideClosedSwitch = column.AddSwitch(l10n.ISSUES_LABEL_HideClosedItems, (isOn) => {
      controller.SetHideClosedItems(isOn);
      this._OnChosen();
      this.OnSettingChanged();
    });
    this.syncOnStartupSwitch = column.AddSwitch(l10n.ISSUES_LABEL_SyncOnStart, (isOn) => {
      controller.SetSyncOnStartup(isOn);
      this._OnChosen();
    });
    column.AddBottomMargin();
    this.RequestLayoutChangedCallback();
    this.LoadSettings();
  }

  LoadSettings(): void {
    this.m_state = 'reading';
    const reading = this.m_reading.Begin();
    this.punchListController.LoadSettings(reading.Bind((settings) => this._ShowSettings(settings ?? {})));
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

  /** The settings that are on their way lack the user's choice, so they are read again. */
  private _OnChosen(): void {
    if (this.m_state === 'reading') this.LoadSettings();
  }

  private _ShowSettings(settings: Partial<IssueSettings>): void {
    const index = FILTERS.findIndex(({ id }) => id === settings['AppSettings.Issues.Filter']);
    this.m_state = 'showing';
    this.filterDropDown.SelectOption(Math.max(index, 0));
    this.m_state = 'shown';
    // The host must not go on with a filter that the page cannot show.
    if (index < 0) this.punchListController.SetFilter(FILTERS[0].id);
    const { 'AppSettings.Issues.HideClosedItems': hidesClosed, 'AppSettings.Issues.SyncOnStartup': syncs } = settings;
    if (hidesClosed != null) this.hideClosedSwitch.SetState(hidesClosed);
    if (syncs != null) this.syncOnStartupSwitch.SetState(syncs);
  }
}
