import { sprintf } from 'sprintf-js';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { Dialog } from '../../pyxclientfx/popups/native/Dialog';
import { updateBackstageItem } from '../../yarrowui/helpers/backstageItems';
import { joinSentences } from '../../yarrowui/helpers/joinSentences';
import { hubStrings } from './strings';

const HOURS_PER_DAY = 24;

/** The part of the hub that the alerts keep their state in. */
interface TokenAlertState {
  weftlineSignTokenAlertPresented: boolean;
  /** The next warning shows only when fewer hours than this remain. */
  weftlineSignTokenAlertTime: number;
}

/** Warns about once a day before the sign-in expires, and leads back to the sign-in page when it has. */
export class TokenAlerts {
  private m_isWarningOpen = false;
  private m_hasExpiredDuringWarning = false;

  constructor(private readonly m_state: TokenAlertState) {}

  OnTokenExpired(): void {
    if (this.m_isWarningOpen) this.m_hasExpiredDuringWarning = true;
    if (this.m_state.weftlineSignTokenAlertPresented) return;
    this._Alert(hubStrings.Texts.ALERT_TokenExpired, () => {
      getManager().Backstage().Update();
      updateBackstageItem('weftline');
      getManager().Frontstage('weftline')?.Open();
    });
  }

  OnRenewFailed(hoursLeft: number): void {
    const state = this.m_state;
    if (state.weftlineSignTokenAlertPresented || state.weftlineSignTokenAlertTime <= hoursLeft) return;
    state.weftlineSignTokenAlertTime = hoursLeft === 0 ? 0 : Math.max(1, hoursLeft - HOURS_PER_DAY);
    this._Alert(joinSentences(describeTimeLeft(hoursLeft), hubStrings.Texts.ALERT_TokenExpiresGeneral), () => {
      this.m_isWarningOpen = false;
      if (!this.m_hasExpiredDuringWarning) return;
      this.m_hasExpiredDuringWarning = false;
      this.OnTokenExpired();
    });
    this.m_isWarningOpen = true;
  }

  /** The mark is set last, so that an alert that fails to open doesn't silence the later ones. */
  private _Alert(message: string, onClosed: () => void): void {
    const close = () => {
      this.m_state.weftlineSignTokenAlertPresented = false;
      onClosed();
    };
    Dialog.Alert(message, close, hubStrings.Texts.ALERT_TokenExpireTitle);
    this.m_state.weftlineSignTokenAlertPresented = true;
  }
}

function describeTimeLeft(totalHours: number): string {
  const texts = hubStrings.Texts;
  const days = Math.floor(totalHours / HOURS_PER_DAY);
  const hours = totalHours % HOURS_PER_DAY;
  if (totalHours === 0) return texts.ALERT_TokenExpiresMinutes;
  if (days === 0) return sprintf(hours === 1 ? texts.ALERT_TokenExpiresHour : texts.ALERT_TokenExpiresHours, hours);
  return sprintf(
    texts[`ALERT_TokenExpires${days === 1 ? 'Day' : 'Days'}${hours === 1 ? 'Hour' : 'Hours'}`],
    days,
    hours,
  );
}
