import { LocalStateAdapter } from '../../yarrowui/core/LocalStateAdapter';

/** The version of the quick-start guide. It does not follow the app's version. */
const QUICK_START_VERSION = 611;
const KEY = 'QSG.LastShownVersion';

const settings = LocalStateAdapter('Vantrel.Tessivane');

/** Reads the version of the guide that the user saw last. `onNone` runs when none is stored. */
export function readShownQuickStartVersion(onVersion: (version: unknown) => void, onNone: () => void): void {
  settings.GetValue(
    KEY,
    (version) => (version === null || version === undefined ? onNone() : onVersion(version)),
    onNone,
  );
}

export function isCurrentQuickStartVersion(version: unknown): boolean {
  return Number(version) >= QUICK_START_VERSION;
}

export function markQuickStartAsShown(): void {
  settings.SaveValue(KEY, QUICK_START_VERSION);
}
