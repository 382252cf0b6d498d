/*
 * Draws the favourite button's two states from one lucide star.
 */
import { type IconNode, Star } from 'lucide';
import type { IconSet } from '../../IconSet';

function star(look: Record<string, string>): IconNode {
  // `look` comes last, so its colours win; an empty one leaves the inherited stroke and no fill.
  return Star.map(([tag, attributes]) => [tag, { ...attributes, 'stroke-width': 1.5, ...look }]);
}

export const icons: IconSet = {
  favorite_button_on: star({ stroke: '#d98e04', fill: '#f7b924' }),
  favorite_button_off: star({}),
};
