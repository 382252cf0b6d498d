import { Dialog } from '../../pyxclientfx/popups/native/Dialog';
import { noteClosableView } from '../../pyxclientfx/views/helpers/closableViews';
import { LoadingView } from '../../yarrowui/busy/LoadingView';
import { TessivaneUi } from '../shell/TessivaneUi';
import { outcomeTexts, SearchUi } from './strings';

/** The view is modal, so it must end even if no results ever come. */
const PATIENCE_MS = 20_000;

/** Covers the screen while a search runs. Escape and Back cancel it; `onOverdue` runs when it takes too long. */
export function showBusyView(onCancelled: () => void, onOverdue?: () => void): void {
  dismissBusyView();
  const view = new LoadingView({ message: outcomeTexts.LABEL_SearchingProgress });
  view.PresentCentered();
  noteClosableView(view, () => {
    dismissBusyView();
    onCancelled();
  });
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
