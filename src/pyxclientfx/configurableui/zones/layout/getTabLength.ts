import { LayoutScheme } from '../../../theming/LayoutScheme';
import { ZoneState } from '../../enums';

/** The widgets of a zone, or of merged zones, at one side of the screen. */
interface SideStack {
  tabCount: number;
  state: ZoneState;
}

/** A shorter tab would cut its icon off. */
const LEAST_LENGTH = 24;
const ROW_COUNT = 3;

/** In a column that is lower than this, two panels would show hardly a row each. The one that is open has it all. */
export const LOW_COLUMN = 390;

/**
 * Returns the length of the tabs at one side of a screen. They are shorter than usual only where they would not fit. Open
 * panels share the height, and leave the tabs of closed ones free. A popup has a height of its own.
 */
export function getTabLength(height: number, popupHeight: number, stacks: readonly SideStack[]): number {
  const { WidgetCardHeight, WidgetTabHeight, WidgetTabSectionSpacing, WidgetTabSpacing, ZoneMargin } =
    LayoutScheme.Current;
  const margins = 1.5 * ZoneMargin;
  const countTabs = (wanted: ZoneState) =>
    stacks.filter(({ state }) => state === wanted).map(({ tabCount }) => tabCount);
  const longestOf = (room: number, count: number) =>
    count > 0 ? (room - WidgetTabSpacing * (count - 1)) / count : WidgetTabHeight;
  const open = countTabs(ZoneState.Open);
  const panels = open.filter((count) => count > 0);
  // An open zone without panels keeps its cell to itself.
  const panelHeight = (height * (1 - (open.length - panels.length) / ROW_COUNT)) / panels.length;
  const liesBeside = height < LOW_COLUMN && panels.length === 1;
  const minimized = countTabs(ZoneState.Minimized).reduce((sum, count) => sum + count, 0);
  const lengths = [
    ...panels.map((count) => longestOf(panelHeight - margins, count)),
    // A popup may have the tabs of two zones, with a gap between them.
    ...countTabs(ZoneState.Popup).map((count) => longestOf(popupHeight - WidgetTabSectionSpacing, count)),
    longestOf(liesBeside ? height : height - panels.length * (WidgetCardHeight + margins), minimized),
  ];
  return Math.min(WidgetTabHeight, Math.max(LEAST_LENGTH, Math.floor(Math.min(...lengths))));
}
