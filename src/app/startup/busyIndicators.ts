/*
 * Creates the two busy indicators at startup, keeps them in `TessivaneUi`, and switches them as
 * views are updated. The pane takes precedence: while it covers the screen, the spinner is not
 * started.
 */
import { screenContainer, uiContext } from '../../yarrowui/core/uiContext';
import { PyxClientFxUiSpinnerView } from '../../yarrowui/native/PyxClientFxUiSpinnerView';
import { LoadingPane } from '../shell/LoadingPane';
import { TessivaneUi } from '../shell/TessivaneUi';

/** Creates the hidden pane that covers the screen while a view opens. */
export function CreateViewLoadingSpinner(): void {
  TessivaneUi.loadingPane = new LoadingPane(screenContainer());
}

/** Creates the hidden spinner that turns while a view is updated. */
export function CreateViewUpdateSpinner(): void {
  const root = screenContainer();
  const spinner = new PyxClientFxUiSpinnerView();
  spinner.Midpoint().Align(root.Midpoint());
  // On the Universal Windows Platform the spinner is created but not added to the screen, and
  // `OnViewUpdateStarted` does not show it there.
  if (!uiContext().IsUniversalWindowsPlatform()) root.AddView(spinner);
  spinner.Hide();
  TessivaneUi.viewUpdateSpinner = spinner;
}

export function OnViewUpdateStarted(): void {
  const { loadingPane, viewUpdateSpinner } = TessivaneUi;
  if (!viewUpdateSpinner || loadingPane?.IsVisible() || uiContext().IsUniversalWindowsPlatform()) return;
  viewUpdateSpinner.Show();
  viewUpdateSpinner.BringToFront();
  viewUpdateSpinner.StartAnimating();
}

/**
 * Ends whichever indicator is up. The spinner is stopped even if it was never started.
 */
export function OnViewUpdated(): void {
  const { loadingPane, viewUpdateSpinner } = TessivaneUi;
  if (loadingPane?.IsVisible()) loadingPane.Uncover();
  viewUpdateSpinner?.StopAnimating();
  viewUpdateSpinner?.Hide();
}
