/*
 * Answers the scripts' questions about the device, the app, its files and its views. Nearly
 * everything is read from the owner's host at the moment of the call, so a later change of the
 * screen or platform settings shows up at once. File questions answer through a callback, which
 * runs before the method returns. Finding a view by its position leads from the host's input,
 * through the owner's map of regions, to a delegate.
 */
import type { RegionDelegate } from '../../src/pyxclientfx/portableui/objectModel';
import { formatDate } from '../platform/formatDate';
import { IOS_STATUS_BAR_HEIGHT } from './platforms';
import type { RegionHost } from './RegionHost';

interface DirectoryEntry {
  name: string;
  fullPath: string;
  isDirectory: boolean;
  isFile: boolean;
}

/** The services of the device and the app. */
export class CompatContext {
  constructor(private readonly owner: RegionHost) {}

  IsAndroidPlatform = () => false;
  IsIosPlatform = () => this.owner.platform === 'ios';
  IsWpfPlatform = () => this.owner.platform === 'windows';
  IsUniversalWindowsPlatform = () => this.owner.platform === 'universal-windows';

  GetDeviceIdiom = () => this.#host.screen.idiom;
  GetDeviceScreenWidth = () => this.#host.screen.width;
  GetDeviceScreenHeight = () => this.#host.screen.fullHeight;
  /**
   * Only iOS has a status bar height to report; the desktop platforms get 0.
   */
  GetApplicationStatusBarHeightIos = () => (this.IsIosPlatform() ? IOS_STATUS_BAR_HEIGHT : 0);
  IsGyroAvailable = () => this.#host.hasTiltSensor;
  GetAppVersion = () => this.#host.appVersion;
  FormatLocalizedDate = formatDate;

  OpenUrl = (url: string) => this.#host.openUrl(url);
  CopyText = (text: string) => this.#host.copyText(text);
  EvaluateScript = (path: string) => this.#host.files.runScript(path);
  ForceCloseSoftKeyboard = () => {};
  ClearFocus = () => void this.#host.keyboard.moveFocus(null);

  IsPathDirectory = (path: string, callback: (isDirectory: boolean) => void) =>
    callback(this.#host.files.isDirectory(path));
  IsPathFile = (path: string, callback: (isFile: boolean) => void) => callback(this.#host.files.has(path));

  // The app's window is the page, which the app cannot hide. There are no native objects to hand out.

  Hide = () => {};
  Show = () => {};
  GetAndroidActivity = () => null;
  GetWpfRootWindow = () => null;
  GetIosRootViewController = () => null;

  get #host() {
    return this.owner.host;
  }

  GetDirectoryEntries(path: string, callback: (entries: DirectoryEntry[]) => void): void {
    const { files } = this.#host;
    // Avoids a doubled slash: both '/data' and '/data/' give '/data/a.txt' for the entry 'a.txt'.
    const prefix = path.endsWith('/') ? path : `${path}/`;
    const describe = (name: string): DirectoryEntry => {
      const fullPath = prefix + name;
      return { name, fullPath, isDirectory: files.isDirectory(fullPath), isFile: files.has(fullPath) };
    };
    callback(files.list(path).map(describe));
  }

  GetViewAtPoint(x: number, y: number): RegionDelegate | null {
    const view = this.#host.input.findViewAt(x, y);
    // Gives null, never undefined, both when no view is at the point and when the view found has
    // no region in the map.
    return (view && this.owner.regions.get(view.id)?.GetDelegate()) ?? null;
  }
}
