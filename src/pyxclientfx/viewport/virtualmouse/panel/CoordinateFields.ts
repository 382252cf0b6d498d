/*
 * Builds and lays out the value rows of the compass panel. The `FIELDS` table drives everything:
 * its keys name the rows, and `byKey` creates one view of each kind per key. The constructor only
 * creates the views; `AddRows` then puts the chosen rows into a sub-panel, and `ShowRow` and
 * `ShowUnits` change them later. `fieldOf` and `keyOf` translate between these keys and the
 * numeric fields that the host uses.
 */
import { HorizontalAlignment, VerticalAlignment } from '../../../core/enums';
import { VaAssert } from '../../../core/log';
import { measureWidest } from '../../../text/measureWidest';
import { TextView } from '../../../text/TextView';
import { ColorScheme } from '../../../theming/ColorScheme';
import type { ContainerView } from '../../../views/ContainerView';
import { setShown } from '../../../views/helpers/setShown';
import { AngularMode, ItemField } from '../enums';
import type { StorageUnitsInfo } from '../messages';
import { Icons, localized, nameButton, resourcePath } from '../resources';
import { BUTTON_SIZE, RegularBVirtualMouseButton, TEXT_SIZE } from './buttons';
import { type FieldOwner, VirtualMouseNumericEntryTextView } from './VirtualMouseNumericEntryTextView';

const GAP = 16;
const UNIT_LABEL_WIDTH = 20;

const FIELDS = {
  x: { field: ItemField.X, icon: Icons.PlumbsetX, hint: 'XValue' },
  y: { field: ItemField.Y, icon: Icons.PlumbsetY, hint: 'YValue' },
  z: { field: ItemField.Z, icon: Icons.PlumbsetZ, hint: 'ZValue' },
  distance: { field: ItemField.Dist, icon: Icons.PlumbsetDistance, hint: 'DistanceValue' },
  angle: { field: ItemField.Angle, icon: Icons.PlumbsetAngle, hint: 'AngleValue' },
} as const;
export type FieldKey = keyof typeof FIELDS;
/**
 * Keeps the order of the table, in which `byKey` creates the views.
 */
export const FIELD_KEYS = Object.keys(FIELDS) as FieldKey[];

/**
 * `AngularMode.Invalid` is left out on purpose of the lookup: `ShowUnits` asserts that the mode
 * has an entry here, and falls back to an empty label.
 */
const ANGLE_UNITS = new Map<AngularMode, string>([
  [AngularMode.Degrees, 'o'],
  [AngularMode.DegMin, 'o'],
  [AngularMode.DegMinSec, 'o'],
  [AngularMode.Radians, 'rad'],
  [AngularMode.Centesimal, 'grad'],
]);

export function fieldOf(key: FieldKey): ItemField {
  return FIELDS[key].field;
}

/**
 * Compares with `===`, so `ItemField.Dist`, which is 0, is found like the others and gives
 * 'distance'. A number outside the table gives undefined.
 */
export function keyOf(field: ItemField): FieldKey | undefined {
  return FIELD_KEYS.find((key) => fieldOf(key) === field);
}

/** The views of the five rows of the compass panel: a lock button, a value field and a unit label each. */
export class CoordinateFields {
  readonly button = byKey(createLockButton);
  readonly unitLabel = byKey(() => applyUnitLabelSettings(new TextView()));
  readonly input: Record<FieldKey, VirtualMouseNumericEntryTextView>;

  constructor(owner: FieldOwner) {
    this.input = byKey((key) => new VirtualMouseNumericEntryTextView(owner, localized(FIELDS[key].hint)));
  }

  /** Adds rows to a sub-panel, from the top down. */
  AddRows(panel: ContainerView, ...keys: FieldKey[]): void {
    // The row number counts within this call, so a second call for the same panel would start at
    // its top again.
    for (const [row, key] of keys.entries()) {
      const [button, input, unitLabel] = this._GetRow(key);
      // Each row is placed from the top of the panel, not from the row above: the third lies 2 *
      // (`BUTTON_SIZE` + 16) down. Hiding a row therefore doesn't move the others.
      button.LeftTopCorner().Align(panel.LeftTopCorner(), 0, false, row * (BUTTON_SIZE + GAP), false);
      unitLabel.AlignTopToTop(button);
      unitLabel.AlignBottomToBottom(button);
      unitLabel.AlignRightToRight(panel);
      // The field is tied to the button on its left and to the label on its right, so it takes
      // whatever width they leave.
      input.LeftTopCorner().Align(button.RightTopCorner(), GAP);
      input.RightBottomCorner().Align(unitLabel.LeftBottomCorner(), GAP);
      for (const view of [button, input, unitLabel]) panel.AddView(view);
    }
  }

  ShowRow(key: FieldKey, isShown: boolean): void {
    for (const view of this._GetRow(key)) {
      setShown(view, isShown);
    }
  }

  ShowUnits({ distance, angle }: StorageUnitsInfo): void {
    VaAssert(ANGLE_UNITS.has(angle), `Invalid angle mode: ${angle}`);
    const length = distance.master.label;
    const texts = { x: length, y: length, z: length, distance: length, angle: ANGLE_UNITS.get(angle) ?? '' };
    // "mm" needs more room. All fields keep the same width.
    const width = Math.max(UNIT_LABEL_WIDTH, Math.ceil(measureWidest(Object.values(texts), TEXT_SIZE)));
    // The width is at least 20 and is rounded up, so a widest text of 23.4 gives 24. Every label
    // gets it, even one with a short text, because the fields end where the labels begin.
    for (const key of FIELD_KEYS) {
      this.unitLabel[key].SetWidth(width);
      this.unitLabel[key].SetText(texts[key]);
    }
  }

  private _GetRow(key: FieldKey) {
    return [this.button[key], this.input[key], this.unitLabel[key]];
  }
}

/**
 * Calls `create` once per key, so no two rows share a view. The cast is needed because
 * `Object.fromEntries` loses the key type.
 */
function byKey<T>(create: (key: FieldKey) => T): Record<FieldKey, T> {
  return Object.fromEntries(FIELD_KEYS.map((key) => [key, create(key)])) as Record<FieldKey, T>;
}

function createLockButton(key: FieldKey): RegularBVirtualMouseButton {
  const button = new RegularBVirtualMouseButton();
  button.SetIcon(resourcePath(FIELDS[key].icon));
  // The name is built from the hint's key, not its localized text: the button of the x row becomes
  // 'LockXValue'.
  nameButton(button, `Lock${FIELDS[key].hint}`);
  return button;
}

function applyUnitLabelSettings(label: TextView): TextView {
  // This is only the starting width; `ShowUnits` sets it anew once the units are known.
  label.SetWidth(UNIT_LABEL_WIDTH);
  label.SetTextSize(TEXT_SIZE);
  label.SetTextColor(ColorScheme.Current.VirtualMouseForeground);
  label.SetTextAlignment(HorizontalAlignment.Left);
  label.SetTextVerticalAlignment(VerticalAlignment.Middle);
  return label;
}
