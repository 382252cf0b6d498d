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
    addLanguageSection(this.Column);
    this.units = listUnits();
    this.m_showUnits = addUnitsSection(this.Column, this.units);
    this.m_showBackground = addBackgroundColorSection(this.Column);
    this.m_cacheSize = addCacheSizeSection(this.Column);
    addClearCacheSection(this.Column);
    this.m_showEmptyProperties = addEmptyPropertiesSection(this.Column);
    this.m_showDirectOpen = addDirectOpenSection(this.Column);
    if (uiContext().IsWpfPlatform()) addSoftwareUpdateSection(this.Column);
    if (TessivaneUi.isBwView) addSmartTransparencySection(this.Column);
    if (!isWindowsHost()) addMemoryUsageSection(this.Column);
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
    this.m_showDirectOpen?.(settings);
    this.m_showChatServer?.(settings);
  }

  override OnLayoutChanged(_left: number, _top: number, width: number): void {
    this.Column.FitToPage(width);
  }

  GetCacheSizeLocalizedKey(position: number): string {
    return cacheSizeKey(position);
  }

  // `OnLoad` leaves these two out. They are for hosts that have such settings.

  public AssembleFrameRateControls(): void {
    addFrameRateSection(this.Column);
  }

  public AssembleXMPPSettingControls(): Promise<void> {
    return addChatServerSection(this.Column).Then((show) => {
      this.m_showChatServer = show;
    });
  }
}
