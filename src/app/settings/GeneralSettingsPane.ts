import { Analytics } from '../../larkspur/Analytics';
import { VerticalScrollView } from '../../pyxclientfx/views/scrolling/VerticalScrollView';
import { uiContext } from '../../yarrowui/core/uiContext';
import { isWindowsHost } from '../../yarrowui/helpers/device';
import { SettingsColumn } from '../kit/settings/SettingsColumn';
import { TessivaneUi } from '../shell/TessivaneUi';
import type { AppSettings } from './messages';
import type { ShowSettings } from './ShowSettings';
import { AssembleOverrideBackgroundColorControls } from './sections/backgroundColor';
import { AssembleClearCacheControls, AssembleMaxCacheSizeControls } from './sections/cache';
import { AssembleLanguageControls } from './sections/language';
import { AssembleMemoryUsageControls } from './sections/performance';
import { AssembleBwViewControls } from './sections/smartTransparency';
import { AssembleSoftwareUpdateControls } from './sections/softwareUpdate';
import { AssembleDirectFileOpenControls, AssemblePropertyInformationControls } from './sections/switches';
import { AssembleOverrideUnitSystemControls } from './sections/units';

/** The page "General" of the settings screen. Each control sends its change at once; there is nothing to save. */
export class GeneralSettingsPane extends VerticalScrollView {
  readonly Column = new SettingsColumn(this);
  private m_showSettings: ShowSettings[] = [];

  constructor() {
    super();
    this.OnLoad();
    this.FlashScrollIndicators();
    Analytics.log('APP_SETTINGS');
    Analytics.trackFeature('SETTINGS');
  }

  OnLoad(): void {
    const column = this.Column;
    AssembleLanguageControls(column);
    const units = AssembleOverrideUnitSystemControls(column);
    const background = AssembleOverrideBackgroundColorControls(column);
    const cacheSize = AssembleMaxCacheSizeControls(column);
    AssembleClearCacheControls(column);
    const emptyProperties = AssemblePropertyInformationControls(column);
    const directOpen = AssembleDirectFileOpenControls(column);
    if (uiContext().IsWpfPlatform()) AssembleSoftwareUpdateControls(column);
    if (TessivaneUi.isBwView) AssembleBwViewControls(column);
    if (!isWindowsHost()) AssembleMemoryUsageControls(column);
    column.AddBottomMargin();
    this.RequestLayoutChangedCallback();

    this.m_showSettings = [background, units, emptyProperties, cacheSize, directOpen];
    this.Lifetime.Send('AppSettings.Message.LoadAppSettings', {}).Then(
      (reply) => this.LoadAppSettings(reply ?? {}),
      // The controls keep their starting values.
      () => {},
    );
  }

  /** Showing the colour and the units also sends them back to the host. */
  LoadAppSettings(settings: AppSettings): void {
    for (const show of this.m_showSettings) show(settings);
  }

  override OnLayoutChanged(_left: number, _top: number, width: number): void {
    this.Column.FitToPage(width);
  }
}
