import { Analytics } from '../../larkspur/Analytics';
import type { Promise } from '../../pyxclientfx/core/Promise';
import { VerticalScrollView } from '../../pyxclientfx/views/scrolling/VerticalScrollView';
import { uiContext } from '../../yarrowui/core/uiContext';
import { isWindowsHost } from '../../yarrowui/helpers/device';
import { SettingsColumn } from '../kit/settings/SettingsColumn';
import { TessivaneUi } from '../shell/TessivaneUi';
import type { AppSettings } from './messages';
import type { ShowSettings } from './ShowSettings';
import { addBackgroundColorSection } from './sections/backgroundColor';
import { addCacheSizeSection, addClearCacheSection, type CacheSizeSection, cacheSizeKey } from './sections/cache';
import { addChatServerSection } from './sections/chatServer';
import { addLanguageSection } from './sections/language';
import { addFrameRateSection, addMemoryUsageSection } from './sections/performance';
import { addSmartTransparencySection } from './sections/smartTransparency';
import { addSoftwareUpdateSection } from './sections/softwareUpdate';
import { addDirectOpenSection, addEmptyPropertiesSection } from './sections/switches';
import { addUnitsSection, listUnits, type UnitRow } from './sections/units';
import { type SettingsTextKey, SettingsUi } from './strings';

/** The page "General" of the settings screen. Each control sends its change at once; there is nothing to save. */
export class GeneralSettingsPane extends VerticalScrollView {
  readonly Column = new SettingsColumn(this);
  units: UnitRow[] = [];
  private m_showBackground?: ShowSettings;
  private m_showUnits?: ShowSettings;
  private m_showEmptyProperties?: ShowSettings;
  private m_showDirectOpen?: ShowSettings;
  private m_showChatServer?: ShowSettings | null;
  private m_cacheSize?: CacheSizeSection;

  constructor() {
    super();
    this.OnLoad();
    this.FlashScrollIndicators();
    Analytics.log('APP_SETTINGS');
    Analytics.trackFeature('SETTINGS');
  }

  OnLoad(): void {
    this.AssembleLanguageControls();
    this.AssembleOverrideUnitSystemControls();
    this.AssembleOverrideBackgroundColorControls();
    this.AssembleMaxCacheSizeControls();
    this.AssembleClearCacheControls();
    this.AssemblePropertyInformationControls();
    this.AssembleDirectFileOpenControls();
    if (uiContext().IsWpfPlatform()) this.AssembleSoftwareUpdateControls();
    if (TessivaneUi.isBwView) this.AssembleBwViewControls();
    if (!isWindowsHost()) this.AssembleMemoryUsageControls();
    this.Column.AddBottomMargin();
    this.RequestLayoutChangedCallback();

    this.Lifetime.Send('AppSettings.Message.LoadAppSettings', {}).Then(
      (reply) => this.LoadAppSettings(reply ?? {}),
      // The controls keep their starting values.
      () => {},
    );
  }

  /** Showing the colour and the units also sends them back to the host. */
  LoadAppSettings(settings: AppSettings): void {
    this.m_showBackground?.(settings);
    this.m_showUnits?.(settings);
    this.m_showEmptyProperties?.(settings);
    this.m_cacheSize?.show(settings);
    this.UpdateCacheSizeLabel();
    this.m_showDirectOpen?.(settings);
    this.m_showChatServer?.(settings);
  }

  override OnLayoutChanged(_left: number, _top: number, width: number): void {
    this.Column.FitToPage(width);
  }

  // Each builder adds its section below the previous one.

  private AssembleLanguageControls(): void {
    addLanguageSection(this.Column);
  }

  private AssembleOverrideUnitSystemControls(): void {
    this.AssembleUnitSelectionValues();
    this.m_showUnits = addUnitsSection(this.Column, this.units);
  }

  private AssembleUnitSelectionValues(): void {
    this.units = listUnits();
  }

  private AssembleOverrideBackgroundColorControls(): void {
    this.m_showBackground = addBackgroundColorSection(this.Column);
  }

  private AssembleMaxCacheSizeControls(): void {
    this.m_cacheSize = addCacheSizeSection(this.Column);
    this.m_cacheSize.slider.OnValueChanged = () => this.UpdateCacheSizeLabel();
    this.UpdateCacheSizeLabel();
  }

  /** Shows the size that the slider's position stands for. */
  private UpdateCacheSizeLabel(): void {
    if (!this.m_cacheSize) return;
    const { slider, sizeLabel } = this.m_cacheSize;
    sizeLabel.SetText(SettingsUi.Texts[this.GetCacheSizeLocalizedKey(slider.GetCurrentValue())]);
  }

  private GetCacheSizeLocalizedKey(position: number): SettingsTextKey {
    return cacheSizeKey(position);
  }

  private AssembleClearCacheControls(): void {
    addClearCacheSection(this.Column);
  }

  private AssemblePropertyInformationControls(): void {
    this.m_showEmptyProperties = addEmptyPropertiesSection(this.Column);
  }

  private AssembleDirectFileOpenControls(): void {
    this.m_showDirectOpen = addDirectOpenSection(this.Column);
  }

  private AssembleSoftwareUpdateControls(): void {
    addSoftwareUpdateSection(this.Column);
  }

  private AssembleBwViewControls(): void {
    addSmartTransparencySection(this.Column);
  }

  private AssembleMemoryUsageControls(): void {
    addMemoryUsageSection(this.Column);
  }

  /** `OnLoad` leaves this section out. It is for hosts that have a frame rate setting. */
  public AssembleFrameRateControls(): void {
    addFrameRateSection(this.Column);
  }

  /** `OnLoad` leaves this section out. It is for hosts that have a setting for the chat server. */
  public AssembleXMPPSettingControls(): Promise<void> {
    return addChatServerSection(this.Column).Then((show) => {
      this.m_showChatServer = show;
    });
  }
}
