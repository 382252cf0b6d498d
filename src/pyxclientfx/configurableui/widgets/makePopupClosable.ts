import { noteClosableView } from '../../views/helpers/closableViews';
import { ZoneState } from '../enums';
import type { TabbedStack } from './TabbedStack';

/** Lets Escape and a browser's Back minimize the stack's zone while it is a popup that shows a card. */
export function makePopupClosable(stack: TabbedStack): void {
  const zone = stack.GetZone();
  const isPopup = () => zone.GetCurrentState() === ZoneState.Popup;
  const showsCard = () => isPopup() && stack.GetActiveWidget()?.IsFreeform() === false;
  if (isPopup()) noteClosableView(stack, () => zone.ChangeZoneState(ZoneState.Minimized), showsCard);
}
