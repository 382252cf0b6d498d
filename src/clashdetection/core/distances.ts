import type { AppSettings } from '../../app/settings/messages';
import { Promise } from '../../pyxclientfx/core/Promise';
import type { UnitOverrides } from './engineMessages';
import { Utilities } from './Utilities';

/** The reason with which `parseDistance` refuses a negative entry. */
export const NEGATIVE_DISTANCE = 'negativeValue';

export const isNegative = (text: string) => text.trim().startsWith('-');

/** Formats a distance in the user's units. `refresh` asks the host for the settings, instead of using cached ones. */
export function formatDistance(value: number | null | undefined, refresh = false) {
  return Utilities.GetAppSettings(refresh).Then((settings) =>
    Utilities.RequestApplicationQuery('ClashDetection.Message.FormatDistanceString', {
      value: value || 0,
      ...unitsOf(settings),
    }),
  );
}

/** Resolves with the distance in storage units. The empty text is 0. */
export function parseDistance(text: string, refresh = false): Promise<{ value: number }> {
  if (!text) return Promise.Resolve({ value: 0 });
  if (isNegative(text)) return Promise.Reject(NEGATIVE_DISTANCE);
  return Utilities.GetAppSettings(refresh).Then((settings) =>
    Utilities.RequestApplicationQuery('ClashDetection.Message.ParseDistanceString', {
      value: text,
      ...unitsOf(settings),
    }),
  );
}

function unitsOf(settings: AppSettings): UnitOverrides {
  return {
    shouldOverrideUnitSystem: settings.OverrideUnitSystem ?? false,
    masterUnitOverride: settings.MasterUnits ?? 0,
    subUnitOverride: settings.SubUnits ?? 0,
  };
}
