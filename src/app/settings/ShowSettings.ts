import type { AppSettings } from './messages';

/** Makes the controls of one section show the host's settings. */
export type ShowSettings = (settings: AppSettings) => void;
