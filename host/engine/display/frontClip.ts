/*
 * Turns a typed distance into the front clip of the active view and keeps the stored popup values
 * in step with it. A typed text is read in the chosen length unit, and a clip set by code arrives
 * in metres. Both ways share storeDistance, which formats whatever clip the view's state holds.
 */
import { withDecimalSign } from '../../language/formats';
import { chosenLengthUnit, readAppSettings } from '../settings/appSettings';
import { explainRefusal, readLengthOrSum } from '../units/readTypedLength';
import { lengthTexts } from '../units/strings';
import { lengthFieldUnit } from '../units/values';
import type { ModelView } from '../view/ModelView';
import type { DisplayHost } from './DisplayHost';
import { displayTexts } from './strings';

/** Cuts off what is nearer to the eye than a distance that the user types. */
export function serveFrontClip(host: DisplayHost): void {
  const { bridge, viewing } = host;
  bridge.onWork('Tessivane.Message.SetClipFrontDistance', (request) => {
    const view = viewing.viewports.requireView();
    const settings = { OverrideUnitSystem: request.shouldOverrideUnitSystem, MasterUnits: request.masterUnitOverride };
    const frontClip = readLengthOrSum(request.clipDistance, chosenLengthUnit(settings, view.scene.model));
    // NaN fails this comparison and the one below, so it gets the text from explainRefusal. Zero
    // is accepted.
    if (frontClip >= 0) return view.update({ frontClip });
    // The scripts have stored the text already.
    storeDistance(host, view);
    const body = frontClip < 0 ? lengthTexts.distanceCannotBeNegative : explainRefusal(request.clipDistance);
    bridge.send('Tessivane.Message.AlertDialog', { title: displayTexts.clipDistance, body });
    throw new Error('The distance is refused');
  });
}

/** Sets the clip in metres, together with the values from which the scripts' popup starts. */
export function setFrontClip({ stores }: DisplayHost, view: ModelView, frontClip: number): void {
  // This comes first because storeDistance reads the clip from the view's state. A clip of 0
  // leaves the stored distance as it was.
  view.update({ frontClip });
  stores.setState('ClipFront.Enabled', frontClip > 0);
  if (frontClip > 0) storeDistance({ stores }, view);
}

function storeDistance({ stores }: Pick<DisplayHost, 'stores'>, { scene, state }: ModelView): void {
  const { size, decimals } = lengthFieldUnit(chosenLengthUnit(readAppSettings(stores), scene.model));
  // Number drops trailing zeros: 0.4572 m with a size of 0.3048 and 2 decimals gives "1.50",
  // stored as 1.5.
  const distance = Number((state.frontClip / size).toFixed(decimals));
  stores.setState('ClipFront.Distance', withDecimalSign(String(distance)));
}
