/*
 * Subscribes once to the host's messages and routes them to whichever pane and clone the hub holds
 * at that moment, so both can be replaced without subscribing again. Item reports go through
 * `forward`, which updates the data first and the legend button afterwards. Opening a model or a
 * view concerns the clone alone.
 */
import { sendToUiThread } from '../../../pyxclientfx/core/bridge/send';
import { PyxClientFx } from '../../../pyxclientfx/core/facade/PyxClientFx';
import { TessivaneUi } from '../../shell/TessivaneUi';
import { DisplayObjectClone } from './DisplayObjectClone';
import { DisplayObjectsPane } from './DisplayObjectsPane';
import { REPORTS, type Report } from './LegendData';

type Operation = keyof typeof REPORTS;
/**
 * Requires a method for each entry of `REPORTS`, so pane and clone must both gain one when an
 * entry is added.
 */
type ReportHandlers = { [Name in Operation]: (message: Report<Name>) => void };

/** Hands the host's reports of hidden, isolated and recoloured items to the legend. It lasts for the whole run. */
export class DisplayObjectListener {
  constructor() {
    // For reports that can add rows. The others use `updateButton`, where the clone hides the
    // button once no rows are left.
    const showButton = () => sendToUiThread('ItemDisplay.Messages.ShowLegend', null);
    const updateButton = () => hubClone()?.UpdateIfHiddenItemCountChanged();
    forward('OnElementsHidden', showButton);
    forward('OnElementsShowHidden', updateButton);
    forward('OnUnhideElements', updateButton);
    forward('OnItemsDisplayChanged', showButton);
    PyxClientFx.Messages.AddHandlerFunction('Tessivane.FrontStage.Message.ModelOpened', (message) =>
      hubClone()?.OnModelOpened(message),
    );
    PyxClientFx.Messages.AddHandlerFunction('Tessivane.Message.OnViewOpened', () =>
      hubClone()?.OnRefreshAfterViewOpened(),
    );
    forward('OnElementsIsolated', showButton);
    forward('OnClearIsolatedElements', updateButton);
    forward('OnUnisolateElements', updateButton);
    forward('OnElementsAppearanceUpdated', showButton);
    forward('OnClearAppearance', updateButton);
  }

  /**
   * The pane calls this when its last row has gone, which makes the clone query the host again.
   */
  OnRefresh(): void {
    hubClone()?.OnRefresh();
  }
}

export function hubClone(): DisplayObjectClone | null {
  return TessivaneUi.DisplayObjectClone instanceof DisplayObjectClone ? TessivaneUi.DisplayObjectClone : null;
}

/** A pane that shows the clone applies the report to it, so the clone must not get the report a second time. */
function forward<Name extends Operation>(operation: Name, afterwards: () => void): void {
  PyxClientFx.Messages.AddHandlerFunction(REPORTS[operation], (message) => {
    const pane = TessivaneUi.DisplayObjectsPane instanceof DisplayObjectsPane ? TessivaneUi.DisplayObjectsPane : null;
    const clone = hubClone();
    // With no pane this gives [null, clone], with a pane on other data [pane, clone], and with a
    // pane on the clone [pane, null].
    const receivers: (ReportHandlers | null)[] = [pane, pane?.Data === clone ? null : clone];
    for (const receiver of receivers) receiver?.[operation](message);
    afterwards();
  });
}
