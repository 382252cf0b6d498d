/** The host sets this key of the abstract UI state while its appearance tool waits for the user's settings. */
export const APPEARANCE_MODE_KEY = 'Set_appearance';
