import { builtInText } from '../../pyxclientfx/core/facade/builtInTexts';
import type { ComparisonFilter } from './messages';
import { comparisonStrings } from './strings';

/** The host starts each comparison with the same values, so they are never sent. */
const START_VALUES: [
  diffStatusId: number,
  name: keyof typeof comparisonStrings.Texts,
  red: number,
  green: number,
  blue: number,
  isShown: boolean,
][] = [
  [0, 'TEXT_DiffNoChange', 192, 192, 192, true],
  [1, 'TEXT_DiffAdded', 0, 255, 0, true],
  [2, 'TEXT_DiffDeleted', 255, 0, 0, true],
  [4, 'TEXT_DiffDataModified', 255, 255, 0, true],
  [16, 'TEXT_DiffGeometryAfter', 0, 255, 255, true],
  [24, 'TEXT_DiffGeometryBefore', 0, 0, 255, false],
  [30, 'TEXT_DiffAllAfter', 255, 0, 255, true],
  [32, 'TEXT_DiffAllBefore', 192, 0, 255, false],
];

/** Returns new records, in the order of the legend. */
export function createFilters(): ComparisonFilter[] {
  return START_VALUES.map(([diffStatusId, name, ColorRed, ColorGreen, ColorBlue, IsDisplayed]) => {
    const DisplayName = builtInText(comparisonStrings.Namespace, name) ?? '';
    return { ColorRed, ColorGreen, ColorBlue, diffStatusId, DisplayName, IsDisplayed };
  });
}

/** Returns a filter's name in the user's language. Its `DisplayName` is English in all languages. */
export function shownNameOf({ diffStatusId, DisplayName }: ComparisonFilter): string {
  const startValue = START_VALUES.find(([id]) => id === diffStatusId);
  return startValue ? comparisonStrings.Texts[startValue[1]] : DisplayName;
}
