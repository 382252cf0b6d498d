/*
 * Lets the user choose the units for lengths from a fixed list of pairs, a main unit and a smaller
 * one. The row number links the parts: it is the option's index in the picker and the index into
 * the list. Stored settings are turned into a row by findRow, and a chosen row into the host's
 * message by sendUnits.
 */
import { sendWithoutReply } from '../../../pyxclientfx/core/bridge/send';
import type { SettingsColumn } from '../../kit/settings/SettingsColumn';
import { TessivaneUi } from '../../shell/TessivaneUi';
import type { AppSettings } from '../messages';
import type { ShowSettings } from '../ShowSettings';
import { type SettingsTextKey, SettingsUi } from '../strings';

/** The codes of the host's engine. */
const Unit = { None: 0, Foot: 1100, Inch: 1125, Metre: 2075, Centimetre: 2100, Millimetre: 2125 };

export interface UnitRow<Label = string> {
  label: Label;
  master: number;
  sub: number;
}

/**
 * The first row must stay the one without units: findRow returns 0 for it when nothing is
 * overridden.
 */
const UNITS: UnitRow<SettingsTextKey>[] = [
  { label: 'DISPLAY_UNITS_UseFromFile', master: Unit.None, sub: Unit.None },
  { label: 'DISPLAY_UNITS_Meter_Centimeter', master: Unit.Metre, sub: Unit.Centimetre },
  { label: 'DISPLAY_UNITS_Centimeter_Millimeter', master: Unit.Centimetre, sub: Unit.Millimetre },
  { label: 'DISPLAY_UNITS_Millimeter_Millimeter', master: Unit.Millimetre, sub: Unit.Millimetre },
  { label: 'DISPLAY_UNITS_Feet_Inches', master: Unit.Foot, sub: Unit.Inch },
  { label: 'DISPLAY_UNITS_Inches_Inches', master: Unit.Inch, sub: Unit.Inch },
];

/**
 * The texts are looked up at the call, so SettingsUi must be loaded before.
 */
export function listUnits(): UnitRow[] {
  return UNITS.map((row) => ({ ...row, label: SettingsUi.Texts[row.label] }));
}

export function addUnitsSection(column: SettingsColumn, units: UnitRow[]): ShowSettings {
  const labels = units.map(({ label }) => label);
  let isChosen = false;
  const picker = column.AddChoice(SettingsUi.Texts.LABEL_SettingsUnitsLabel, labels, (row) => {
    isChosen = true;
    sendUnits(units[row]);
  });
  // Selecting an option also runs the callback above. The stored units are thus sent back once,
  // and isChosen then keeps later settings from moving the picker.
  return (settings) => {
    const row = findRow(units, settings);
    // The user may have chosen before the stored units arrived.
    if (row >= 0 && !isChosen) picker.SelectOption(row);
  };
}

/** Returns -1 for a pair of units that the picker does not offer. */
function findRow(units: UnitRow[], { OverrideUnitSystem, MasterUnits = 0, SubUnits = 0 }: AppSettings): number {
  if (!OverrideUnitSystem) return 0;
  // Codes may come as text, hence Number. The pair 1100 and 1125 gives row 4; 1100 and 1100 gives
  // -1, and the picker stays as it is.
  return units.findIndex(({ master, sub }) => master === Number(MasterUnits) && sub === Number(SubUnits));
}

function sendUnits({ master, sub }: UnitRow): void {
  sendWithoutReply('AppSettings.Message.OverrideUnitSystem', {
    'AppSettings.Message.OverrideUnitSystem': master !== Unit.None,
    'AppSettings.Message.MasterUnits': master,
    'AppSettings.Message.SubUnits': sub,
  });
  // They name the unit in which a search reads lengths.
  TessivaneUi.ForgetSearchCriteria();
}
