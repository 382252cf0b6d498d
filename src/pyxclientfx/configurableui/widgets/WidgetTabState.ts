export enum WidgetTabState {
  /** The tab of the active widget. */
  Active = 0,
  Inactive = 1,
  /** Any tab while its zone is minimized. */
  Minimized = 2,
}
