export type SizeArguments = [width: number, height: number];

declare module '../UiObject' {
  interface ListenerCodes {
    /** The app started. */
    CST: [];
    /** The app was paused. */
    CPA: [];
    /** The app was resumed. */
    CRE: [];
    /** The app stopped. */
    CSP: [];
    /**
     * The back button was pressed. With `closesOnly`, as for Escape in a browser, a listener may close something but
     * must open nothing, and returns true only if something was open.
     */
    CBA: [closesOnly?: boolean];
    /** The available screen size changed by these amounts. */
    CSC: [widthChange: number, heightChange: number];
    /** The soft keyboard of this size was shown (iOS). */
    EKS: SizeArguments;
    /** The soft keyboard of this size was hidden (iOS). */
    EKH: SizeArguments;
    /** The host laid out the container of a view context, or a view that has requested such reports. */
    VLC: [left: number, top: number, width: number, height: number];
  }
}
