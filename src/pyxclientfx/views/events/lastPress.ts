/** How the user pressed last. Before the first press, a finger is assumed. */
export const lastPress = { isTouch: true };
