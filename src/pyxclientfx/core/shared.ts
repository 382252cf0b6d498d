import type { UiContext } from './contexts/UiContext';
import type { ViewContext } from './contexts/ViewContext';
import { host } from './hostFunctions';
import type { JavaClassWrapper } from './platform/JavaClassWrapper';
import type { PlatformInterface } from './platform/PlatformInterface';
import type { IContainerView, IView } from './viewTypes';

/** An object that the host refers to by id: a view, a view context (screen) or a native dialog. */
export interface Registered {
  /** True only for views. */
  m_isView?: boolean;
  __destroyed?: boolean;
  _OnPlatformTargetMessage?(messageType: number, messageId: number, content: number, group: number): unknown;
  /** Defined only by dialogs with their own buttons. */
  _OnOptionPicked?(key: string): void;
}

// biome-ignore lint/suspicious/noExplicitAny: registered classes take whatever their loader passes
export type ConstructorOf<T> = new (...args: any[]) => T;

const coreState = {
  /** The view registry: every live view, view context and native dialog by id. Null after shutdown. */
  s_views: new Map() as Map<number, Registered> | null,
  s_context: null as UiContext | null,
  /** Views that wrap containers which the host registered, by the host's identifier. */
  s_containerViews: new Map<string | number, IContainerView>(),
  /** Functions that the host calls by identifier. */
  s_objectInterfaces: new Map<number, ObjectInterface>(),
  s_platformInterface: null as PlatformInterface | null,
  /** For the desktop host: the full names of its classes, and the queue of object types in signatures. */
  s_assemblyNames: new Map<string, string>(),
  s_objectTypes: [] as JavaClassWrapper[],
  s_activeObjectTypeIndex: 0,
  s_loadedScriptFiles: new Map<string, true>(),
  s_loadedFiles: new Map<string, unknown>(),
  s_imageViewBitmapCache: new Map<string, unknown>(),
  /** The view context that is building a view right now. */
  s_tmpViewContext: null as ViewContext | null,
  /** The view that last gained focus, -1 for none. */
  s_focusedViewId: -1,
  s_availableScreenWidth: 0,
  s_availableScreenHeight: 0,
  s_resourcePathPrefix: '',
  s_imageViewPathPrefix: '',
  s_iconViewPathPrefix: '',
  PyxClientFxViewportEvents: { Opened: 'opened', Closed: 'closed', Error: 'error' } as const,

  /** The number of device pixels per layout unit. */
  get s_displayDensity(): number {
    return host.__PYXCLIENTFXJS_SCREEN_DISPLAY_DENSITY;
  },
};

type CoreState = typeof coreState;

/** Higher layers extend this interface with the members that their installers add. */
export interface SharedState extends CoreState {}

/**
 * The framework-wide state. This object is the `vantrel.pyxclientfx` namespace itself, so that external scripts see the
 * live values. The state of a feature belongs in that feature, not here.
 */
export const shared = coreState as SharedState;

/** A script function that the host calls by its identifier. */
export interface ObjectInterface {
  (...args: never[]): unknown;
  /** Set on a delayed callback that was cancelled before it ran. */
  ___isCancelled?: boolean;
}

/** Identifiers that callers hard-code; `uid` never returns them. */
const RESERVED_IDS = new Set([1234]);

const FIRST_UID = 101;
let lastUid = FIRST_UID - 1;
let lastSharedResourceId = 0;

/** Returns the next id (101, 102, …). Views, contexts, dialogs, messages and callbacks share one counter. */
export function uid(): number {
  do lastUid++;
  while (RESERVED_IDS.has(lastUid));
  return lastUid;
}

/** Whether `uid` has ever returned this id. What it belongs to may be gone. */
export function isKnownId(id: unknown): boolean {
  return Number.isInteger(id) && Number(id) >= FIRST_UID && Number(id) <= lastUid;
}

/** The next id of a shared resource: 1, 2, … */
export function createSharedResourceId(): number {
  return ++lastSharedResourceId;
}

/** Returns the UI context. Call this only while it exists: from the installation of the views until the shutdown. */
export function uiContext(): UiContext {
  return shared.s_context!;
}

/** Returns the view with this id, or null if the id is unknown or doesn't belong to a view. */
export function findView(id: number): IView | null {
  const found = shared.s_views?.get(id);
  return found?.m_isView ? (found as IView) : null;
}

/** The live views, in ascending order of their ids; a copy, so that callers may create and destroy views. */
export function allViews(): IView[] {
  const views = [...(shared.s_views?.values() ?? [])].filter((entry) => entry.m_isView) as IView[];
  return views.sort((a, b) => a.m_id - b.m_id);
}
