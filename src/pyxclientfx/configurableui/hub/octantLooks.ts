/*
 * Maps the state of an octant to its ring image and to the colours and size of its button. The
 * tables are plain data, built once when the module loads, so the platform colours are read at
 * that moment and not for each state change.
 */
import type { PackedColor } from '../../core/colors';
import { LinearGradientOrientation } from '../../core/enums';
import { PlatformResourcePath } from '../../images/paths/PlatformResourcePath';
import { LinearGradient } from '../../theming/LinearGradient';
import { PlatformColors } from '../../theming/PlatformColors';

export enum OctantState {
  Normal = 0,
  Hovered = 1,
  Pressed = 2,
  Disabled = 3,
  Focused = 4,
}

/** How an octant's button and its icon look. */
export interface ButtonLook {
  /**
   * True for the hovered and pressed states; focus alone changes the colours but not the size.
   */
  isLarge: boolean;
  border: PackedColor;
  fill: LinearGradient;
  icon: PackedColor;
  iconShadow: PackedColor;
}

const { Background, Primary, Text } = PlatformColors;

const HubRingNormal = new PlatformResourcePath('hub/hub_ring_normal.png');
const HubRingHover = new PlatformResourcePath('hub/hub_ring_hover.png');
const HubRingPressed = new PlatformResourcePath('hub/hub_ring_pressed.png');

/**
 * The Record type demands an entry for every state, so a new state won't compile without an image.
 * Disabled and Focused reuse the images of Normal and Hovered.
 */
export const RING_IMAGES: Record<OctantState, PlatformResourcePath> = {
  [OctantState.Normal]: HubRingNormal,
  [OctantState.Hovered]: HubRingHover,
  [OctantState.Pressed]: HubRingPressed,
  [OctantState.Disabled]: HubRingNormal,
  [OctantState.Focused]: HubRingHover,
};

const raised = new LinearGradient(LinearGradientOrientation.Top_Bottom, [0xf9f9f9ff, 0xc2c2c2ff]);
/**
 * A look's fill has to be a gradient, so a single colour is expressed as two equal stops.
 */
const flat = new LinearGradient(LinearGradientOrientation.Top_Bottom, [Primary.Base, Primary.Base]);

/** A disabled octant shows no button. */
export const BUTTON_LOOKS: Record<Exclude<OctantState, OctantState.Disabled>, ButtonLook> = {
  [OctantState.Normal]: {
    isLarge: false,
    border: Background._5,
    fill: raised,
    icon: Text.Dark._88,
    iconShadow: Text.Light._88,
  },
  [OctantState.Hovered]: {
    isLarge: true,
    border: Background._5,
    fill: raised,
    icon: Primary.Base,
    iconShadow: Text.Light._100,
  },
  [OctantState.Pressed]: {
    isLarge: true,
    border: Text.Light._88,
    fill: flat,
    icon: Text.Light._88,
    iconShadow: 0,
  },
  [OctantState.Focused]: {
    isLarge: false,
    border: Primary.Base,
    fill: raised,
    icon: Primary.Base,
    iconShadow: Text.Light._100,
  },
};
