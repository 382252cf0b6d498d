/*
 * Checks when a unit stays visible beside a typed text.
 */
import { expect, test } from 'vitest';
import { startKit } from '../../../test/startKit';
import { TextField } from '../../pyxclientfx/text/TextField';
import { FieldUnit } from './FieldUnit';

startKit();

// With 'm²', '30 m2' hides the unit: without its exponent it reads as a length. '30 m' has no
// exponent, so the unit stays.
test.each([
  ['m', '30', true],
  ['m', '30 cm', false],
  ['m', `20' 6"`, false],
  ['m²', '302', true],
  ['m²', '30 m2', false],
  ['m2', '30 cm²', false],
  ['m²', '30 m', true],
  ['m³', '2,5 m3', false],
  ['m³', '2,5 m2', true],
])('beside the unit "%s", "%s" keeps it: %s', (unit, text, isShown) => {
  const field = new TextField();
  const view = new FieldUnit(field);
  view.ShowUnit(unit);
  field.SetText(text);
  view.FollowText();
  expect(view.IsVisible()).toBe(isShown);
});
