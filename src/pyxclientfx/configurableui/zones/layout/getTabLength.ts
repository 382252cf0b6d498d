import { LayoutScheme } from '../../../theming/LayoutScheme';
import { ZoneState } from '../../enums';

/** The widgets of a zone at one side of the screen. */
interface SideStack {
  tabCount: number;
  state: ZoneState;
}

/** A shorter tab would cut its icon off. */
const LEAST_LENGTH = 24;

/**
 * Returns the length of the tabs at one side of a screen. They are shorter than usual only where they would not fit. Open
 * zones share the height, and leave the tabs of closed ones free. A popup has all of it.
 */
export function getTabLength(height: number, stacks: readonly SideStack[]): number {
  const { WidgetCardHeight, WidgetTabHeight, ZoneMargin } = LayoutScheme.Current;
  const margins = 2 * ZoneMargin;
  const countTabs = (wanted: ZoneState) =>
    stacks.filter(({ state }) => state === wanted).map(({ tabCount }) => Math.max(1, tabCount));
  const open = countTabs(ZoneState.Open);
  const minimized = countTabs(ZoneState.Minimized).reduce((sum, count) => sum + count, 0);
  const lengths = [
    ...open.map((count) => (height / open.length - margins) / count),
    ...countTabs(ZoneState.Popup).map((count) => (height - margins) / count),
    (height - open.length * (WidgetCardHeight + margins)) / Math.max(1, minimized),
  ];
  return Math.min(WidgetTabHeight, Math.max(LEAST_LENGTH, Math.floor(Math.min(...lengths))));
}
