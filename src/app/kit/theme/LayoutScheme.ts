/** The sizes of the app's widget kit, separate from the schemes of the framework and the library. */
export const LayoutScheme = {
  verySmallMargin: 2,
  smallMargin: 8,
  mediumMargin: 16,
  largeMargin: 32,
  /** The height of every title bar and the size of its tool buttons. */
  toolbarSize: 48,
  tableRowHeight: 48,
  titleFontSize: 24,
  buttonHeight: 32,
  buttonFontSize: 16,
  buttonIconSize: 24,
  defaultFontSize: 16,
  mediumFontSize: 20,
  largeFontSize: 24,
  iconButtonSize: 48,
  iconButtonIconSize: 24,
};
