import { withDecimalPoint, withDecimalSign } from '../../language/formats';
import { chosenLengthUnit, readAppSettings } from '../settings/appSettings';
import { type FieldUnit, lengthFieldUnit, parseValue } from '../units/values';
import type { ModelView } from '../view/ModelView';
import type { DisplayHost } from './DisplayHost';

/** Cuts off what is nearer to the eye than a distance that the user types. */
export function serveFrontClip({ bridge, viewing }: DisplayHost): void {
  bridge.onWork('Tessivane.Message.SetClipFrontDistance', (request) => {
    const view = viewing.viewports.requireView();
    const settings = { OverrideUnitSystem: request.shouldOverrideUnitSystem, MasterUnits: request.masterUnitOverride };
    const unit = lengthFieldUnit(chosenLengthUnit(settings, view.scene.model));
    view.update({ frontClip: readDistance(request.clipDistance, unit) });
  });
}

/** Sets the clip in metres, together with the values from which the scripts' popup starts. */
export function setFrontClip({ stores }: DisplayHost, view: ModelView, frontClip: number): void {
  view.update({ frontClip });
  stores.setState('ClipFront.Enabled', frontClip > 0);
  if (frontClip <= 0) return;
  const { size, decimals } = lengthFieldUnit(chosenLengthUnit(readAppSettings(stores), view.scene.model));
  const distance = Number((frontClip / size).toFixed(decimals));
  stores.setState('ClipFront.Distance', withDecimalSign(String(distance)));
}

/** Reads "6:3" as in the other length fields, and else the number at the start. Throws if there is none. */
function readDistance(text: string, unit: FieldUnit): number {
  let metres: number;
  try {
    metres = parseValue(text.trim(), unit);
  } catch {
    metres = Number.parseFloat(withDecimalPoint(text)) * unit.size;
  }
  if (!Number.isFinite(metres)) throw new Error('The distance is not a number');
  return Math.max(0, metres);
}
