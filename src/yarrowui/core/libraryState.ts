import { UiContext } from '../../pyxclientfx/core/contexts/UiContext';

/** The members of `YarrowUi` that change. It is the namespace object itself, so readers see the current values. */
export const libraryState = {
  /** The names that `LoadScript` has run. */
  loadedScripts: new Set<string>(),
  /** Both folders end with a separator. */
  yarrowScriptFolder: UiContext.PlatformJsDirectory,
  applicationScriptFolder: '',
  /** The number of open requests to suppress drawers. The library itself does not read it. */
  SuppressDrawersCount: 0,
  /** Whether a file opened from another app may reopen the open frontstage. */
  readyForOpenIn: false,
  /** The cached results of `DeviceIsPhone` and `DeviceIsTablet`. */
  _DeviceIsPhoneValue: undefined as boolean | undefined,
  _DeviceIsTabletValue: undefined as boolean | undefined,
};
