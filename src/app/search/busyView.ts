import { Dialog } from '../../pyxclientfx/popups/native/Dialog';
import { LoadingView } from '../../yarrowui/busy/LoadingView';
import { TessivaneUi } from '../shell/TessivaneUi';
import { outcomeTexts, SearchUi } from './strings';

/** The view is modal, so it must end even if no results ever come. */
const PATIENCE_MS = 20_000;

/** Covers the screen while a search runs. `onOverdue` runs when that takes too long. */
export function showBusyView(onOverdue?: () => void): void {
  dismissBusyView();
  const view = new LoadingView({ message: outcomeTexts.LABEL_SearchingProgress });
  view.PresentCentered();
  view.StartAnimating(0);
  view.Lifetime.Delay(PATIENCE_MS, () => {
    dismissBusyView();
    onOverdue?.();
    Dialog.Alert(outcomeTexts.ALERT_Search_NoAnswer, null, SearchUi.LABEL_Search);
  });
  TessivaneUi.SearchBusyView = view;
}

export function dismissBusyView(): void {
  TessivaneUi.SearchBusyView?.Dismiss();
  TessivaneUi.SearchBusyView = null;
}
