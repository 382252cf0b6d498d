import type { IconNode } from 'lucide';

/** Returns the shapes of an icon as SVG content. */
export function toContent(icon: IconNode): string {
  return icon.map(([tag, attributes]) => `<${tag} ${toText(attributes)}/>`).join('');
}

function toText(attributes: IconNode[number][1]): string {
  return Object.entries(attributes)
    .map(([name, value]) => `${name}="${value}"`)
    .join(' ');
}
