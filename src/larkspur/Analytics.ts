import { sendWithoutReply } from '../pyxclientfx/core/bridge/send';
import { UiContext } from '../pyxclientfx/core/contexts/UiContext';
import { NO_ARGUMENT, PlatformInterface } from '../pyxclientfx/core/platform/PlatformInterface';

const TEXT = 'java.lang.String';

/** The operations that a mobile host's analytics class provides. */
interface EventLog {
  log(event: string): void;
  logWithParams(event: string, parameters: Record<string, unknown>): void;
  /** Returns undefined until a host class is bound. */
  isFlurryAnalyticsEnabled(): boolean | undefined;
  enableFlurryAnalytics(on: boolean): void;
}

interface UsageAnalytics extends EventLog {
  /** Reports the use of a feature to the host's work thread, on every platform. */
  trackFeature(featureName: string, productId?: string | null): void;
  /** On Android, binds the event operations to the static functions of the named host class. */
  RegisterAndroidFunctions(className: string): void;
}

/** Reports which features are used. The event operations do nothing until a host class is bound. */
export const Analytics: UsageAnalytics = {
  log() {},
  logWithParams() {},
  isFlurryAnalyticsEnabled: () => undefined,
  enableFlurryAnalytics() {},

  trackFeature(featureName, productId) {
    sendWithoutReply('Yarrow.Message.TrackFeature', {
      ProductVersion: UiContext.GetContext()?.GetAppVersion() ?? '',
      FeatureName: featureName,
      ProductID: productId ?? undefined,
    });
  },

  RegisterAndroidFunctions(className) {
    if (!UiContext.GetContext()?.IsAndroidPlatform()) return;
    const hostClass = PlatformInterface.GetAndroidInterface()?.GetClass(className);
    if (!hostClass) return;
    const logEvent = hostClass.GetStaticFunction('logEvent', `${TEXT}, ${TEXT}`);
    const isEnabled = hostClass.GetStaticFunction('isFlurryAnalyticsEnabled', '', 'boolean');
    const enable = hostClass.GetStaticFunction('enableFlurryAnalytics', 'boolean');
    Analytics.log = (event) => void logEvent.Call(event, null);
    Analytics.logWithParams = (event, parameters) => void logEvent.Call(event, JSON.stringify(parameters));
    Analytics.isFlurryAnalyticsEnabled = () => isEnabled.Call(NO_ARGUMENT);
    Analytics.enableFlurryAnalytics = (on) => void enable.Call(on);
  },
};

/** On iOS, binds the event operations to the host's class "Analytics" if it provides them. */
export function bindIosAnalytics(): void {
  if (!UiContext.GetContext()?.IsIosPlatform()) return;
  const hostClass = PlatformInterface.GetIosInterface()?.GetClass('Analytics');
  if (!isEventLog(hostClass)) return;
  Analytics.log = (event) => void hostClass.log(event);
  Analytics.logWithParams = (event, parameters) => void hostClass.logWithParams(event, parameters);
  Analytics.isFlurryAnalyticsEnabled = () => hostClass.isFlurryAnalyticsEnabled();
  Analytics.enableFlurryAnalytics = (on) => void hostClass.enableFlurryAnalytics(on);
}

function isEventLog(hostClass: object | undefined): hostClass is EventLog {
  return !!hostClass && 'log' in hostClass;
}
