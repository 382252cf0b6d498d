/** The direction in which a history tray grows away from its group button. */
export interface TrayDirection {
  isHorizontal: boolean;
  toRightOrDown: boolean;
}
