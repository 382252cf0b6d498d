import type { Theme } from '../theming/themes/Theme';
import type { _ThemeManager } from '../theming/themes/ThemeManager';
import type { ContainerView } from '../views/ContainerView';
import type { View } from '../views/View';
import type { ViewGroup } from '../views/ViewGroup';
import type { UiContext } from './contexts/UiContext';
import type { ViewContext } from './contexts/ViewContext';
import { host } from './hostFunctions';
import type { JavaClassWrapper } from './platform/JavaClassWrapper';
import type { PlatformInterface } from './platform/PlatformInterface';
import { UiObject } from './UiObject';

/** What the host can name by an id: views, view contexts (screens) and native dialogs. */
export interface Registered {
  /** True on views alone. */
  m_isView?: boolean;
  __destroyed?: boolean;
  _OnPlatformTargetMessage?(messageType: number, messageId: number, content: number, group: number): unknown;
  /** Only dialogs with buttons of their own. */
  _OnOptionPicked?(key: string): void;
}

// biome-ignore lint/suspicious/noExplicitAny: registered classes take whatever their loader passes
export type ConstructorOf<T> = new (...args: any[]) => T;

/**
 * The framework-wide state, one object for the whole run. It is the `vantrel.pyxclientfx` namespace itself, so that
 * whoever reads the namespace sees the live values. This module imports no classes.
 */
export const shared = {
  /** Every live view, view context and native dialog by id; null after the run's end. */
  s_views: new Map() as Map<number, Registered> | null,
  s_context: null as UiContext | null,
  /** Views that wrap containers which the host registered, by the host's identifier. */
  s_containerViews: new Map<string | number, ContainerView>(),
  /** Functions that the host calls by identifier. */
  s_objectInterfaces: new Map<number, ObjectInterface>(),
  s_platformInterface: null as PlatformInterface | null,
  /** What the desktop host is told of its classes: their full names, and the queue of object types in signatures. */
  s_assemblyNames: new Map<string, string>(),
  s_objectTypes: [] as JavaClassWrapper[],
  s_activeObjectTypeIndex: 0,
  s_themeManager: null as unknown as _ThemeManager,
  s_defaultTheme: null as Theme | null,
  s_loadedScriptFiles: new Map<string, true>(),
  s_loadedFiles: new Map<string, unknown>(),
  s_imageViewBitmapCache: new Map<string, unknown>(),
  s_containerViewConstructorLookup: new Map<string, ConstructorOf<ContainerView>>(),
  s_viewGroupConstructorLookup: new Map<string, ConstructorOf<ViewGroup>>(),
  /** Announces the loading ("VGL") and unloading ("VGU") of view groups. */
  s_viewGroupMessageHandler: new UiObject(),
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

  /** Physical pixels to a layout unit on this screen. */
  get s_displayDensity(): number {
    return host.__PYXCLIENTFXJS_SCREEN_DISPLAY_DENSITY;
  },

  s_viewThemes: [] as Theme[],
  s_containerViewThemes: [] as Theme[],
  s_virtualViewThemes: [] as Theme[],
  s_verticalScrollViewThemes: [] as Theme[],
  s_horizontalScrollViewThemes: [] as Theme[],
  s_textViewThemes: [] as Theme[],
  s_textInputViewThemes: [] as Theme[],
  s_listViewThemes: [] as Theme[],
  s_gridViewThemes: [] as Theme[],
  s_imageViewThemes: [] as Theme[],
  s_horizontalFlowGridLayoutViewThemes: [] as Theme[],
  s_verticalFlowGridLayoutViewThemes: [] as Theme[],
  s_rowLayoutViewThemes: [] as Theme[],
  s_columnLayoutViewThemes: [] as Theme[],
  s_controlThemes: [] as Theme[],
  s_buttonControlThemes: [] as Theme[],
  s_buttonThemes: [] as Theme[],
  s_datePickerControlThemes: [] as Theme[],
  s_pickerControlThemes: [] as Theme[],
  s_sliderControlThemes: [] as Theme[],
  s_switchControlThemes: [] as Theme[],
  s_sectionListViewThemes: [] as Theme[],
  s_webViewThemes: [] as Theme[],
  s_activityIndicatorThemes: [] as Theme[],
  s_ProgressBarThemes: [] as Theme[],
  s_pagedHorizontalScrollViewThemes: [] as Theme[],
  s_pageIndicatorThemes: [] as Theme[],
  s_textFieldThemes: [] as Theme[],
  s_passwordFieldThemes: [] as Theme[],
};

/** The name of a widget class's list of themes. */
export type ThemeListName = Extract<keyof typeof shared, `s_${string}Themes`>;

/** A script function that the host calls by its identifier. */
export interface ObjectInterface {
  // biome-ignore lint/suspicious/noExplicitAny: the host passes what the interface's kind says
  (...args: any[]): unknown;
  /** Set on a delayed callback that was cancelled before it fell due. */
  ___isCancelled?: boolean;
}

/** Identifiers that callers choose themselves; the counter never gives them out. */
const RESERVED_IDS = new Set([1234]);

let lastUid = 100;
let lastSharedResourceId = 0;

/** The next id of the one counter that numbers views, contexts, dialogs, messages and callbacks: 101, 102, … */
export function uid(): number {
  do lastUid++;
  while (RESERVED_IDS.has(lastUid));
  return lastUid;
}

/** The next id of a shared resource: 1, 2, … */
export function createSharedResourceId(): number {
  return ++lastSharedResourceId;
}

/** The view under an id, or null when nothing is registered there or what is registered is no view. */
export function findView(id: number): View | null {
  const found = shared.s_views?.get(id);
  return found?.m_isView ? (found as View) : null;
}

/** The live views, in ascending order of their ids; a copy, so that callers may create and destroy views. */
export function allViews(): View[] {
  const views = [...(shared.s_views?.values() ?? [])].filter((entry) => entry.m_isView) as View[];
  return views.sort((a, b) => a.m_id - b.m_id);
}
