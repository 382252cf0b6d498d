import type { PackedColor } from '../../pyxclientfx/core/colors';
import { LineBreakMode } from '../../pyxclientfx/core/enums';
import { TextView } from '../../pyxclientfx/text/TextView';
import { screenContainer } from '../core/uiContext';

export const BOX_CORNER = { radius: 8 };
export const BOX_BUTTON_SIZE = { width: 100, height: 30 };
const MESSAGE_SIZE = 20;
/** The room on each side of a message, for the padding of its box and a gap to the screen's edge. */
const MESSAGE_MARGIN = 20;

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

/** Truncates a measured message that would make its box wider than the screen. */
export function fitMessageToScreen(label: TextView): void {
  const room = screenContainer().GetWidth() - 2 * MESSAGE_MARGIN;
  if (room <= 0 || label.GetWidth() <= room) return;
  label.UnsetGetWidthFromPlatformTarget();
  label.Configure({ width: room, text: { lineBreakMode: LineBreakMode.TruncateTail } });
}

export function isMeasured(label: TextView): boolean {
  return label.GetWidth() > 0 && label.GetHeight() > 0;
}
