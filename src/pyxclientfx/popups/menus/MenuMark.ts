/** The mark before the title of a menu item without an icon. Only the two toggles show a picture. */
export const MenuMark = { None: 0, ToggleIn: 1, ToggleOut: 2, RadioOut: 3, RadioIn: 4, RightArrow: 5 } as const;
export type MenuMark = (typeof MenuMark)[keyof typeof MenuMark];
