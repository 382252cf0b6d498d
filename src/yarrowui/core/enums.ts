/**
 * Gives each choice a number and, under the same name, a type that admits only those numbers.
 */
export const ThumbnailTileMode = { Tile: 0, List: 1 } as const;
export type ThumbnailTileMode = (typeof ThumbnailTileMode)[keyof typeof ThumbnailTileMode];

export const GridListSelectionType = { SingleSelection: 0, SingleSelectionWithDeselect: 1, MultiSelection: 2 } as const;
export type GridListSelectionType = (typeof GridListSelectionType)[keyof typeof GridListSelectionType];
