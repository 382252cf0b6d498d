import type * as Scripts from '../../../src/pyxclientfx/viewport/virtualmouse/enums';

// The host imports only types from the scripts. These make the compiler check that the numbers are the same.

export const Field: typeof Scripts.ItemField = { Dist: 0, Angle: 1, X: 2, Y: 3, Z: 4 };
export type Field = Scripts.ItemField;

export const Mode: typeof Scripts.CompassMode = { Polar: 0, Rectangular: 1 };
export type Mode = Scripts.CompassMode;

export const Rotation: typeof Scripts.RotationMode = {
  Top: 1,
  Front: 2,
  Side: 3,
  View: 4,
  ACS: 5,
  Context: 6,
  Restore: 7,
};
export type Rotation = Scripts.RotationMode;

export const DEGREES: typeof Scripts.AngularMode.Degrees = 1;

export const FIELDS = Object.values(Field);
