import { uiContext } from '../../core/uiContext';
import type { Edge } from '../edges';

export const TabSize = {
  /** The distance of a bottom drawer's tab from the drawer's left edge. */
  edgeInset: 148,
  buttonSize: 48,
  handleIconSize: 16,
  /** The long side of an end cap, and so the depth of the tab. */
  capLargeSize: 50,
  capSmallSize: 16,
  itemSpacing: 8,
} as const;

/** How far the end caps overlap the buttons' pane. The Windows desktop host snaps to pixels and would leave a gap. */
export function getCapInset(): number {
  return uiContext().IsWpfPlatform() ? 15.5 : 15;
}

const CHEVRONS = { Left: 'left', Top: 'up', Right: 'right', Bottom: 'down' };

export type TabSettings = ReturnType<typeof getTabSettings>;

/** The images and sizes of the tab on one edge. The handle's chevron points where the drawer will move. */
export function getTabSettings({ name, isHorizontal, inner, outer }: Edge) {
  const { buttonSize, itemSpacing, capSmallSize, capLargeSize } = TabSize;
  const oriented = (along: number, across: number) => (isHorizontal ? [along, across] : [across, along]);
  const [capWidth, capHeight] = oriented(capSmallSize, capLargeSize);
  const [selectedBackgroundWidth, selectedBackgroundHeight] = oriented(buttonSize + 2 * itemSpacing, buttonSize);
  const [horizontalCapInset, verticalCapInset] = oriented(getCapInset(), 0);
  return {
    selectedBackgroundImage: `tab_${name}_selected_dark_${selectedBackgroundWidth}x${selectedBackgroundHeight}.png`,
    startCapImage: `tab_${name}_start_dark_${capWidth}x${capHeight}.png`,
    endCapImage: `tab_${name}_end_dark_${capWidth}x${capHeight}.png`,
    handleOpenedImage: `chevron${CHEVRONS[outer]}_light_16.png`,
    handleClosedImage: `chevron${CHEVRONS[inner]}_light_16.png`,
    capWidth,
    capHeight,
    selectedBackgroundWidth,
    selectedBackgroundHeight,
    horizontalCapInset,
    verticalCapInset,
  };
}
