import { areaOf, screenRoom, wantsToShow } from '../../../pyxclientfx/configurableui/room/ScreenRoom';
import { STATUS_BAR_HEIGHT } from '../../../pyxclientfx/configurableui/room/statusBarHeight';
import type { Message } from '../../../pyxclientfx/core/bridge/Message';
import { PlatformViewProxy } from '../../../pyxclientfx/core/platform/PlatformViewProxy';
import type { View } from '../../../pyxclientfx/views/View';
import { DeviceIsPhone, DeviceIsTablet, isWindowsHost } from '../../../yarrowui/helpers/device';
import { YarrowUiElevationIndicatorView } from '../../../yarrowui/walk/gauges/YarrowUiElevationIndicatorView';
import { SectionsUi } from '../SectionsUi';
import { SectionControlPane } from './SectionControlPane';

const INDICATOR_WIDTH = 200;
/** The bar and its numbers are at the right. On a phone, the tools at the top reach under the rest. */
const DRAWN_WIDTH = 100;
const MARGIN = { phone: 10, other: 30 };
const LEAST_HEIGHT = 150;

/** A section pane with a gauge along the right side of its frontstage, which shows the section's elevations. */
export abstract class ElevationSectionControlPane extends SectionControlPane {
  private m_elevationIndicator: YarrowUiElevationIndicatorView;

  override _Initialize(): void {
    super._Initialize();
    const frontstage = this.GetViewContext()!.GetContainerView()!;
    this._AddIndicator(frontstage);
    this.LeftTopCorner().Align(frontstage.LeftTopCorner());
    this.RightBottomCorner().Align(frontstage.RightBottomCorner());
    this._OnOwnMessage('Tessivane.Message.SectionInfo', (message) => this.OnSectionInfo(message));
  }

  private OnSectionInfo(message: Message<'Tessivane.Message.SectionInfo'>): void {
    const info = message.GetData();
    const indicator = this.m_elevationIndicator;
    indicator.SetMaxElevation(info.MaxElevation);
    indicator.SetMinElevation(info.MinElevation);
    indicator.SetCurrentElevation(info.CurrentElevation);
    if (this._IsBox()) indicator.SetAlternateElevation(info.AlternateElevation);
    indicator.SetElevationLabel(info.ElevationLabel);
  }

  private _IsBox(): boolean {
    return this.m_sectionType === SectionsUi.TESSIVANE_SECTION_TYPE_BOX;
  }

  /** The gauge is tied to the frontstage itself, because a zone gives the pane a frame of its own choosing. */
  private _AddIndicator(frontstage: View): void {
    const isMobile = DeviceIsPhone() || DeviceIsTablet();
    const margin = DeviceIsPhone() ? MARGIN.phone : MARGIN.other;
    const indicator = new YarrowUiElevationIndicatorView();
    indicator.Configure({ id: 'ElevationIndicator', width: INDICATOR_WIDTH });
    indicator.AlignRightToRight(frontstage, margin);
    indicator.AlignTopToTop(frontstage, margin);
    // Only the gauge of the Windows hosts has a height of its own.
    if (isMobile || this._IsBox() || !isWindowsHost()) {
      const inset = margin + (isMobile ? STATUS_BAR_HEIGHT : 0);
      indicator.AlignBottomToBottom(frontstage, inset);
      screenRoom.Join(indicator, {
        role: 'gauge',
        GetClaims: () => {
          if (!wantsToShow(indicator)) return [];
          const { top, right } = areaOf(indicator);
          const place = { left: right - DRAWN_WIDTH, top, right, bottom: areaOf(frontstage).bottom - inset };
          return [{ places: [place], folds: [{ at: 'bottom', to: LEAST_HEIGHT }] }];
        },
        TakePlaces: ([place]) => {
          const wantedInset = areaOf(frontstage).bottom - place.bottom;
          if (wantedInset !== indicator.GetBottomInset()) indicator.SetBottomInset(wantedInset);
        },
      });
    }
    indicator.SetDisablePointerEvents();
    PlatformViewProxy.SetClipChildren(this, false);
    this.AddView(indicator);
    this.m_elevationIndicator = indicator;
  }
}
