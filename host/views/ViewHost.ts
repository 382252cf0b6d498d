/*
 * Declares the one object through which views, screens and input reach the shared services, so
 * that they depend on this interface and not on the class behind it. Its imports are types only
 * and vanish at run time, so view classes can refer to it, and it to them, without a circular
 * load.
 */
import type { Bridge } from '../bridge/Bridge';
import type { Clock } from '../bridge/Clock';
import type { Engine } from '../engine/Engine';
import type { Signal } from '../engine/Signal';
import type { Viewing } from '../engine/Viewing';
import type { Input } from '../input/Input';
import type { Keyboard } from '../input/Keyboard';
import type { Layout, Span } from '../layout/Layout';
import type { Dialogs } from '../platform/dialogs';
import type { Files } from '../platform/Files';
import type { Pictures } from '../platform/Pictures';
import type { Stores } from '../platform/Stores';
import type { Face } from './Face';
import type { NativeView } from './NativeView';
import type { PortableUiFragment } from './PortableUiFragment';
import type { LocalSites } from './web/LocalSites';

/** What native views, input and the platform classes use of the host. `Host` implements it and documents its members. */
export interface ViewHost {
  readonly clock: Clock;
  readonly bridge: Bridge;
  readonly layout: Layout;
  readonly input: Input;
  readonly keyboard: Keyboard;
  readonly dialogs: Dialogs;
  readonly files: Files;
  readonly pictures: Pictures;
  readonly sites: LocalSites;
  readonly stores: Stores;
  readonly engine: Engine;
  readonly viewing: Viewing;
  readonly views: Map<number, NativeView>;
  readonly visibilityChanged: Signal<[view: NativeView]>;
  /**
   * `PortableUiFragment.fillWindow` gives the outermost screen this width and height, and pointers
   * sent to a viewport carry the density.
   */
  readonly screen: { width: number; height: number; fullHeight: number; density: number; idiom: number };
  readonly face: Face;
  readonly hasTiltSensor: boolean;
  readonly appVersion: string;
  readonly handedOver: object | null;
  defaultScreen: PortableUiFragment | null;
  stageId(id: number): void;
  takeStagedId(): number;
  layoutChanged(span: Span): void;
  /**
   * Set the view's id first. A screen's container starts with -1 and is entered only after the
   * scripts have told its real id.
   */
  enter<T extends NativeView>(view: T): T;
  /**
   * `View_OnDestroy` calls this once for each view, when `isDestroyed` is already set.
   */
  forget(view: NativeView): void;
  openUrl(url: string): void;
  copyText(text: string): void;
  writeLog(line: { level: 'error'; namespace: string; message: string }): void;
  reportMissing(message: string): void;
}
