import type { ViewDescription } from '../../src/pyxclientfx/views/ViewDescription';
import { callScripts } from '../bridge/scripts';
import type { NativeView } from '../views/NativeView';

export type Describe = (view: NativeView) => ViewDescription;

const describeNow: Describe = ({ id }) => callScripts('__describePyxClientFxJsView', id) ?? {};

/** Returns the selected one of the tabs beside a panel. */
export function findSelectedTab(panel: NativeView, describe: Describe): NativeView | undefined {
  const isSelectedTab = (view: NativeView) => describe(view).role === 'tab' && describe(view).isSelected === true;
  return panel.parent?.children.flatMap(({ children }) => children).find(isSelectedTab);
}

/**
 * Whether Tab skips the view because the arrow keys lead there from another tab. It stops once at a row of tabs, at the
 * one whose panel shows, so that the panel comes next.
 */
export function isReachedByArrows(view: NativeView, focused: NativeView | null = null): boolean {
  const isTab = (other: NativeView) => describeNow(other).role === 'tab';
  if (!view.parent || !isTab(view)) return false;
  if (focused?.parent === view.parent) return true;
  const tabs = view.parent.children.filter((sibling) => sibling.isVisible && isTab(sibling));
  return view !== (tabs.find((tab) => describeNow(tab).isSelected) ?? tabs[0]);
}

/** Returns the tab of the panel that a view is in. */
export function findTabOf(view: NativeView): NativeView | undefined {
  for (let panel: NativeView | null = view; panel; panel = panel.parent) {
    const tab = findSelectedTab(panel, describeNow);
    if (tab) return tab;
  }
  return undefined;
}
