/*
 * Applies a gradient to a view and checks what the test host recorded for it.
 */
import { expect, it } from 'vitest';
import { startWidgets } from '../../../test/startWidgets';
import { LinearGradientOrientation } from '../core/enums';
import { View } from '../views/View';
import { LinearGradient } from './LinearGradient';

const host = startWidgets();

it('sets its colours on the native background, in the order of its orientation', () => {
  const view = new View();
  // `| 0` makes the second colour negative, -1027423489, so the expected 3267543807 proves the
  // conversion to unsigned.
  view.SetBackgroundGradient(new LinearGradient(LinearGradientOrientation.Top_Bottom, [0xf9f9f9ff, 0xc2c2c2ff | 0]));
  expect(host.views.get(view.GetId())?.background).toEqual({
    orientation: 'TOP_BOTTOM',
    colors: [4193909247, 3267543807],
  });
});
