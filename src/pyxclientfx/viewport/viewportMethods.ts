/** The view commands. Each takes one options object, which reaches the host as JSON text. */
export const VIEW_COMMANDS = [
  'SetCenter',
  'Zoom',
  'ZoomAbout',
  'ZoomToElement',
  'ZoomToSelectionSet',
  'SetModelDisplay',
  'SetCategoryDisplay',
  'SetCategoryTransparency',
  'SetDisplayStyle',
  'Fit',
  'ApplyStandardViewRotation',
] as const;
export type ViewCommand = (typeof VIEW_COMMANDS)[number];

/** The host defines the members of a command's options. */
export type ViewCommandOptions = object | null;

/** A 64-bit id: text when a number would lose digits. 0 names the model's default view. */
export type PyxViewId = number | string;

export interface ViewportMethods extends Record<ViewCommand, (optionsJson: string) => void> {
  GetViewportHandle(): number;
  OpenView(viewId: PyxViewId): void;
  CloseView(): void;
  AlignWithGyroscope(persist: boolean, mode: number, resetOrientation: boolean): void;
  CancelAlignWithGyroscope(): void;
}

declare module '../core/platform/PlatformViewProxy' {
  interface ViewMethods extends ViewportMethods {}
}
