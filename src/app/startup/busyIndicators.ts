import { screenContainer, uiContext } from '../../yarrowui/core/uiContext';
import { PyxClientFxUiSpinnerView } from '../../yarrowui/native/PyxClientFxUiSpinnerView';
import { LoadingPane } from '../shell/LoadingPane';
import { TessivaneUi } from '../shell/TessivaneUi';

/** Creates the loading pane and the view-update spinner, both hidden. */
export function createBusyIndicators(): void {
  const root = screenContainer();
  TessivaneUi.loadingPane = new LoadingPane(root);

  const spinner = new PyxClientFxUiSpinnerView();
  spinner.Midpoint().Align(root.Midpoint());
  if (!uiContext().IsUniversalWindowsPlatform()) root.AddView(spinner);
  spinner.Hide();
  TessivaneUi.viewUpdateSpinner = spinner;
}

export function onViewUpdateStarted(): void {
  const { loadingPane, viewUpdateSpinner } = TessivaneUi;
  if (!viewUpdateSpinner || loadingPane?.IsVisible() || uiContext().IsUniversalWindowsPlatform()) return;
  viewUpdateSpinner.Show();
  viewUpdateSpinner.BringToFront();
  viewUpdateSpinner.StartAnimating();
}

export function onViewUpdated(): void {
  const { loadingPane, viewUpdateSpinner } = TessivaneUi;
  if (loadingPane?.IsVisible()) loadingPane.Uncover();
  viewUpdateSpinner?.StopAnimating();
  viewUpdateSpinner?.Hide();
}
