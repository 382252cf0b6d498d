/** How much of the screen the status bar covers at the bottom. */
export const STATUS_BAR_HEIGHT = 40;
