import { sendWithoutReply } from '../../../pyxclientfx/core/bridge/send';
import { PyxClientFx } from '../../../pyxclientfx/core/facade/PyxClientFx';
import { LatestRequest } from '../../../pyxclientfx/core/lifetime/LatestRequest';
import { Lifetime } from '../../../pyxclientfx/core/lifetime/Lifetime';
import { LOGW } from '../../../pyxclientfx/core/log';
import type { Promise } from '../../../pyxclientfx/core/Promise';
import type { AppSettings } from '../../settings/messages';

const ENABLED_KEY = 'ClipFront.Enabled';
const DISTANCE_KEY = 'ClipFront.Distance';
const UNIT_KEY = 'ClipFront.Unit';
/** The distance that turns the clip off. */
export const NO_CLIP = '0';

/** The front clip's stored state and its way to the host. It outlasts the popups that edit it. */
export class FrontClip {
  /** Created when the first popup opens. */
  private static s_instance: FrontClip | null = null;
  private readonly m_lifetime = new Lifetime();
  private readonly m_change = new LatestRequest(this.m_lifetime);

  static Get(): FrontClip {
    FrontClip.s_instance ??= new FrontClip();
    return FrontClip.s_instance;
  }

  private constructor() {
    this.m_lifetime.OnMessage('Tessivane.FrontStage.Message.ModelOpened', () => this.Reset());
    this.m_lifetime.OnMessage('Tessivane.Message.DidOpenView', () => this.Reapply());
  }

  ReadEnabled(): Promise<boolean> {
    return PyxClientFx.AbstractUiState.GetValue(ENABLED_KEY, false);
  }
  StoreEnabled(isEnabled: boolean): void {
    PyxClientFx.AbstractUiState.SetValue(ENABLED_KEY, isEnabled);
  }
  ReadDistance(): Promise<string> {
    return PyxClientFx.AbstractUiState.GetValue<string>(DISTANCE_KEY, NO_CLIP);
  }
  /** Resolves with the unit of a distance that names none, or with the empty text if the host does not tell it. */
  ReadUnit(): Promise<string> {
    return PyxClientFx.AbstractUiState.GetValue<string>(UNIT_KEY, '');
  }
  StoreDistance(distance: string): void {
    PyxClientFx.AbstractUiState.SetValue(DISTANCE_KEY, distance);
  }

  /** Only the latest change reaches the host. Turning the clip off needs no units, so it works without the settings. */
  Send(distance: string): void {
    this.m_change.Send('AppSettings.Message.LoadAppSettings', {}).Then(
      (settings) => sendDistance(distance, settings),
      () => {
        LOGW('The app settings could not be loaded');
        if (distance === NO_CLIP) sendDistance(distance, null);
      },
    );
  }

  Reset(): void {
    this.StoreEnabled(false);
    this.StoreDistance(NO_CLIP);
    this.Send(NO_CLIP);
  }

  /** Sends the stored distance again, if the clip is on. */
  Reapply(): void {
    this.ReadEnabled().Then((isEnabled) => {
      if (isEnabled) this.ReadDistance().Then((distance) => this.Send(distance));
    });
  }
}

function sendDistance(clipDistance: string, settings: AppSettings | null): void {
  sendWithoutReply('Tessivane.Message.SetClipFrontDistance', {
    clipDistance,
    shouldOverrideUnitSystem: settings?.OverrideUnitSystem ?? false,
    masterUnitOverride: settings?.MasterUnits ?? 0,
    subUnitOverride: settings?.SubUnits ?? 0,
  });
}
