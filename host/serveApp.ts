import { uiConfiguration } from './assets/ui/uiConfiguration';
import type { Host } from './createHost';
import { language } from './language/language';
import { ConfiguredUi } from './ui/ConfiguredUi';
import { chooseResultsPane } from './ui/chooseResultsPane';
import type { UiConfiguration } from './ui/configuration';
import { serveClashEditor } from './ui/serveClashEditor';
import { serveComparisonLegend } from './ui/serveComparisonLegend';
import { serveMeasureWidget } from './ui/serveMeasureWidget';
import { servePropertiesWidget } from './ui/servePropertiesWidget';
import { serveStatusBars } from './ui/statusBars';

const SIGN_IN_STAGE = 'weftline';

/** Adds what the app needs of a host beyond the framework's services, and announces the app's screens. */
export function serveApp(host: Host, configuration: UiConfiguration = uiConfiguration): ConfiguredUi {
  host.onWork('Tessivane.Query.GetActiveLanguageCode', () => ({ languageCode: language.code }));
  host.define('com.vantrel.android.tessivane.NativeUtils', { getAppVersion: () => host.appVersion });
  const ui = new ConfiguredUi(host, configuration);
  serveStatusBars(ui);
  servePropertiesWidget(ui);
  serveMeasureWidget(ui);
  serveClashEditor(ui);
  chooseResultsPane(ui);
  serveComparisonLegend(ui);
  host.redlining.serve(ui);
  ui.stageOpening.subscribe((id) => host.cloud.session.hasExpired && protectExpiredSession(host, id));
  ui.start();
  return ui;
}

/**
 * After a sign-in has expired, its user finds the model still open. It closes for somebody who goes on without signing
 * in. Open questions are cancelled, because another user could answer them.
 */
function protectExpiredSession({ dialogs, engine }: Host, openingStage: string): void {
  if (openingStage === SIGN_IN_STAGE) dialogs.cancelQuestions();
  else if (!engine.source?.isSample) engine.close();
}
