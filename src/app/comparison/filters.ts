import type { ComparisonFilter } from './messages';

/** The host starts each comparison with the same values, so they are never sent. */
const START_VALUES: [diffStatusId: number, name: string, red: number, green: number, blue: number, isShown: boolean][] =
  [
    [0, 'No Change', 192, 192, 192, true],
    [1, 'Added', 0, 255, 0, true],
    [2, 'Deleted', 255, 0, 0, true],
    [4, 'Qx Data modified', 255, 255, 0, true],
    [16, 'Geometry modified after', 0, 255, 255, true],
    [24, 'Geometry modified before', 0, 0, 255, false],
    [30, 'Qx and Geometry modified after', 255, 0, 255, true],
    [32, 'Qx and Geometry modified before', 192, 0, 255, false],
  ];

/** Returns new records, in the order of the legend. */
export function createFilters(): ComparisonFilter[] {
  return START_VALUES.map(([diffStatusId, DisplayName, ColorRed, ColorGreen, ColorBlue, IsDisplayed]) => {
    return { ColorRed, ColorGreen, ColorBlue, diffStatusId, DisplayName, IsDisplayed };
  });
}
