import type { ClashStringKey } from './stringNames';

/**
 * The texts of the clash screens. The table is empty until the host's strings have arrived, and no clash module starts
 * before then. So read a text where it is needed, never while a file is imported.
 */
export const l10n = {} as Record<ClashStringKey, string>;
