import type { PackedColor } from '../../pyxclientfx/core/colors';
import { TextView } from '../../pyxclientfx/text/TextView';

export const BOX_CORNER = { radius: 8 };
const MESSAGE_SIZE = 20;

/** A light screen behind the box gets the dark box. */
export function boxColors(lightBackground?: boolean): { background: PackedColor; text: PackedColor } {
  return lightBackground ? { background: 0x2a2f34ff, text: 0xffffffff } : { background: 0xffffffff, text: 0x000000ff };
}

/** Creates a label that the host sizes by its text. */
export function createMessageLabel(id: string, text: string, color: PackedColor): TextView {
  const label = new TextView();
  label.Configure({ id, background: 0x00000000, text: { text, size: MESSAGE_SIZE, color } });
  label.GetWidthFromPlatformTarget();
  label.GetHeightFromPlatformTarget();
  return label;
}

export function isMeasured(label: TextView): boolean {
  return label.GetWidth() > 0 && label.GetHeight() > 0;
}
