import type { IconNode } from 'lucide';

/** Large icons look heavy at full size: this draws one smaller, with a thinner line. */
export function padded(icon: IconNode): IconNode {
  const look = { transform: 'translate(3.6 3.6) scale(0.7)', 'stroke-width': 1.6 };
  return icon.map(([tag, attributes]) => [tag, { ...attributes, ...look }]);
}
