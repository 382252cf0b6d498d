import { VaAssert } from '../../core/log';
import type { ContainerView } from '../../views/ContainerView';
import { ZoneState } from '../enums';

/** Passed to a widget when its zone changes state. */
export class ZoneStateChangeEventArgs {
  private readonly m_popupXPosition: number | null;
  private readonly m_popupYPosition: number | null;

  constructor(
    private readonly m_previousState: ZoneState,
    private readonly m_newState: ZoneState,
    private readonly m_fullScreenContainer: ContainerView | null,
    popupX: number | null = null,
    popupY: number | null = null,
  ) {
    const isPopup = m_newState === ZoneState.Popup;
    VaAssert(!isPopup || (popupX !== null && popupY !== null), 'A popup needs a position');
    this.m_popupXPosition = isPopup ? popupX : null;
    this.m_popupYPosition = isPopup ? popupY : null;
  }

  GetNewState(): ZoneState {
    return this.m_newState;
  }
  GetPreviousState(): ZoneState {
    return this.m_previousState;
  }
  /** Returns the container that holds the screen's zones; floating widgets are placed over it. */
  GetFullScreenContainer(): ContainerView | null {
    return this.m_fullScreenContainer;
  }
  /** Null unless the zone popped up. */
  GetPopupXPosition(): number | null {
    return this.m_popupXPosition;
  }
  GetPopupYPosition(): number | null {
    return this.m_popupYPosition;
  }
}
