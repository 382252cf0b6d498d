/*
 * Pairs list and grid names with lucide icons and draws the radio buttons as coloured 16 by 16
 * shapes. The dark and light variants differ in colour when off and are identical when on.
 */
import { ArrowDownUp, CloudUpload, LayoutGrid, List } from 'lucide';
import type { Drawing, IconSet } from '../../IconSet';

const BLUE = '#008be1';

/** Radio buttons are shown untinted, so each carries its own colour. */
function radioButton(color: string, isOn: boolean): Drawing {
  // The radius of 7 plus half the stroke reaches 7.75, just inside the box's half width of 8.
  const ring = `<circle cx="8" cy="8" r="7" fill="none" stroke="${color}" stroke-width="1.5"/>`;
  return { width: 16, height: 16, content: isOn ? `${ring}<circle cx="8" cy="8" r="4" fill="${color}"/>` : ring };
}

export const icons: IconSet = {
  grid_light: LayoutGrid,
  list: List,
  punch_list_item_dirty: CloudUpload,
  radiobutton_dark: radioButton('#c7ccd1', false),
  radiobutton_light: radioButton('#6b7680', false),
  radiobuttonblue_dark: radioButton(BLUE, true),
  radiobuttonblue_light: radioButton(BLUE, true),
  reorder: ArrowDownUp,
};
