type ValueOf<T> = T[keyof T];

/** A value field of the compass. */
export const ItemField = { Dist: 0, Angle: 1, X: 2, Y: 3, Z: 4 } as const;
export type ItemField = ValueOf<typeof ItemField>;

/** The orientation of the compass. */
export const RotationMode = { Top: 1, Front: 2, Side: 3, View: 4, ACS: 5, Context: 6, Restore: 7 } as const;
export type RotationMode = ValueOf<typeof RotationMode>;

export const CompassMode = { Polar: 0, Rectangular: 1 } as const;
export type CompassMode = ValueOf<typeof CompassMode>;

/** How the host formats angles. */
export const AngularMode = { Invalid: 0, Degrees: 1, DegMin: 2, DegMinSec: 3, Centesimal: 4, Radians: 5 } as const;
export type AngularMode = ValueOf<typeof AngularMode>;
