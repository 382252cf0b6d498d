import { sendToUiThread } from '../../pyxclientfx/core/bridge/send';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import { Spinner } from '../shell/Spinner';
import { ComparisonLegend } from './ComparisonLegend';
import { comparisonStrings } from './strings';

const ACTIVITY_ID = 'pyxComparison';

/** The host compares the versions and colours the elements. The scripts show its legend and its spinner. */
export function installComparison(): void {
  comparisonStrings.Load();
  const legend = new ComparisonLegend();
  const messages = PyxClientFx.Messages;
  messages.AddHandlerFunction('PyxComparer.Message.StartComparison', () => legend.Toggle());
  messages.AddHandlerFunction('PyxComparer.Message.ComparisonDone', () => legend.Remove());
  messages.AddHandlerFunction('PyxComparer.Message.Loading', () => {
    // Without a spinner, nothing would answer the message. A new one replaces any that the screen has.
    new Spinner();
    sendToUiThread('Tessivane.Message.ActivityStart', { Id: ACTIVITY_ID, Modal: true, Dark: false });
  });
  messages.AddHandlerFunction('PyxComparer.Message.DoneLoading', () =>
    sendToUiThread('Tessivane.Message.ActivityEnd', { Id: ACTIVITY_ID }),
  );
}
