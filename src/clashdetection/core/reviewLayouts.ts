import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { Lifetime } from '../../pyxclientfx/core/lifetime/Lifetime';
import { uiContext } from '../../yarrowui/core/uiContext';
import { refreshResults } from './refreshResults';

const SINGLE_CONTENT = 'SingleContent';
/** The lower half holds the results pane. */
const TWO_HALVES = 'TwoHalvesHorizontal';

/** Holds the subscription of a refresh that waits for a results pane. */
let waitForPane: Lifetime | null = null;

/** Whether the review offers to create a job when there is none. Only the desktop host does. */
export function EnableClashJobCreation(): boolean {
  return uiContext().IsWpfPlatform();
}

export function IsCurrentLayoutSingleContent(): boolean {
  return isActive(SINGLE_CONTENT);
}

export function IsCurrentLayoutTwoHalvesHorizontal(): boolean {
  return isActive(TWO_HALVES);
}

/** The layout becomes active only when the host reports that it has opened. */
export function OpenSingleContentLayout(): void {
  open(SINGLE_CONTENT);
}

/** The layout becomes active only when the host reports that it has opened. */
export function OpenTwoHalvesHorizontalLayout(): void {
  open(TWO_HALVES);
}

/** Refreshes the results pane. If there is no pane yet, opens its layout and waits until it is ready. */
export function refreshResultsWhenShown(): void {
  if (IsCurrentLayoutTwoHalvesHorizontal()) refreshResults();
  else refreshResultsOfNextPane();
}

/** Asks for the results layout, and refreshes the next pane that announces itself: once, however often it is called. */
export function refreshResultsOfNextPane(): void {
  waitForPane?.End();
  const wait = new Lifetime();
  waitForPane = wait;
  wait.OnMessage('ClashDetection.Messages.ClashResultsPaneInitialized', () => {
    wait.End();
    refreshResults();
  });
  OpenTwoHalvesHorizontalLayout();
}

function isActive(layoutId: string): boolean {
  return getManager().ContentLayout()?.GetContentLayoutId() === layoutId;
}

function open(layoutId: string): void {
  if (!isActive(layoutId)) getManager().ContentLayout(layoutId)?.Open();
}
