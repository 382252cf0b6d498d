/*
 * Lays out the buttons that choose how the compass is turned and ties each of them to a call on
 * the virtual mouse. The field initializers create the buttons first; the constructor then sizes,
 * places and connects them and puts them into the container it is given. Labels are looked up at
 * creation, so the localized strings have to be loaded before.
 */
import type { ContainerView } from '../../../views/ContainerView';
import { RotationMode } from '../enums';
import { Icons, localized, nameButton, resourcePath, type StringName } from '../resources';
import type { VirtualMouseControl } from '../VirtualMouseControl';
import { RegularVirtualMouseButton } from './buttons';

type Frame = readonly [x: number, y: number, width: number, height: number];
type RotationKey = 'top' | 'side' | 'front' | 'quick' | 'cycle' | 'acs' | 'view';

/**
 * Offsets count from the container's top left corner. Neighbours are 12 apart and each row is 228
 * wide: "side" starts at 68 + 12 = 80, and "acs" and "view" fill 108 + 12 + 108 = 228.
 */
const FRAMES: Record<RotationKey, Frame> = {
  top: [0, 0, 68, 48],
  side: [80, 0, 68, 48],
  front: [160, 0, 68, 48],
  quick: [0, 60, 228, 32],
  cycle: [0, 104, 228, 32],
  acs: [0, 148, 108, 32],
  view: [120, 148, 108, 32],
};

/** The buttons that turn the compass. */
export class RotationButtons {
  readonly button: Record<RotationKey, RegularVirtualMouseButton> = {
    top: withIcon('ModelTop'),
    side: withIcon('ModelSide'),
    front: withIcon('ModelFront'),
    quick: withLabel('RotateToCursor'),
    cycle: withLabel('Cycle'),
    acs: withLabel('Acs'),
    view: withLabel('View'),
  };

  constructor(panel: ContainerView, mouse: VirtualMouseControl) {
    const add = (key: RotationKey, onPressed: () => void) => {
      const [x, y, width, height] = FRAMES[key];
      const button = this.button[key];
      button.SetDimensions(width, height);
      button.LeftTopCorner().Align(panel.LeftTopCorner(), x, false, y, false);
      button.OnPressed(onPressed);
      panel.AddView(button);
    };
    add('top', () => mouse.SetStandardRotationMode(RotationMode.Top));
    add('side', () => mouse.SetStandardRotationMode(RotationMode.Side));
    add('front', () => mouse.SetStandardRotationMode(RotationMode.Front));
    add('quick', () => mouse.RotateToCurrentPoint());
    add('cycle', () => mouse.CycleRotationMode());
    add('acs', () => mouse.SetStandardRotationMode(RotationMode.ACS));
    add('view', () => mouse.SetStandardRotationMode(RotationMode.View));
  }

  /** In a flat view the compass cannot leave the plane. */
  SetIs3d(is3d: boolean): void {
    const { side, front, cycle } = this.button;
    // The other buttons keep their state. "quick" in particular depends on where the compass lies
    // relative to the cursor, so enabling it here would overrule that.
    for (const button of [side, front, cycle]) button.SetEnabled(is3d);
  }
}

function withIcon(name: keyof typeof Icons): RegularVirtualMouseButton {
  const button = new RegularVirtualMouseButton();
  button.SetIcon(resourcePath(Icons[name]));
  nameButton(button, name);
  return button;
}

function withLabel(name: StringName): RegularVirtualMouseButton {
  const button = new RegularVirtualMouseButton();
  button.SetLabel(localized(name));
  return button;
}
