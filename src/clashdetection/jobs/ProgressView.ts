/*
 * Shows a box over a covered screen while a job runs. The constructor places both, hidden; `Start`
 * shows them and listens for progress messages, each of which updates the bar and the texts.
 * Cancelling only sets a flag in the shared UI state, and the box stays until its owner calls
 * `End`, which hides it, clears the flag and stops listening. `End` does not destroy the view;
 * that is left to the caller.
 */
import { sprintf } from 'sprintf-js';
import { ProgressBarView } from '../../pyxclientfx/controls/native/ProgressBarView';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import type { Release } from '../../pyxclientfx/core/lifetime/Lifetime';
import { Promise } from '../../pyxclientfx/core/Promise';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { noteClosableView } from '../../pyxclientfx/views/helpers/closableViews';
import { alignEdges } from '../../pyxclientfx/views/helpers/edges';
import { View } from '../../pyxclientfx/views/View';
import type { ViewDescription } from '../../pyxclientfx/views/ViewDescription';
import { TessivaneBasicTextButton } from '../../yarrowui/buttons/TessivaneBasicTextButton';
import { screenContainer } from '../../yarrowui/core/uiContext';
import { l10n } from '../core/l10n';
import type { JobProgress } from '../core/messages';
import { StateKey } from '../core/stateKeys';
import { UiTheme } from '../core/UiTheme';
import { fitToScreenWidth, keepFitting } from '../kit/dialogs/dialogPlacement';
import { createCentredText } from '../kit/formViews';
import { describeDuration } from './describeDuration';

const WIDTH = 400;
const HEIGHT = 175;
const LINE_HEIGHT = 30;
const SIDE_INSET = 10;
const CANCEL_WIDTH = 100;
const COVER_COLOR = 0x000000a0;
/** A shorter remaining time is not worth showing. */
const SHORTEST_ESTIMATE_MS = 500;

/** The modal box that follows a run of the clash engine and lets the user cancel it. It adds itself to the screen. */
export class ProgressView extends ContainerView {
  /**
   * Lies on the screen beside the box, not inside it, so it must be owned to go away when the box
   * does.
   */
  private readonly m_cover = this.Lifetime.Own(new View());
  private readonly m_title = createCentredText('', UiTheme.titleTextSize);
  private readonly m_bar = new ProgressBarView();
  private readonly m_status = createCentredText('', UiTheme.labelTextSize);
  private readonly m_estimate = createCentredText('', UiTheme.labelTextSize);
  private m_stopListening: Release | null = null;

  constructor() {
    super();
    this.Configure({ height: HEIGHT, background: UiTheme.dialogBackgroundColor });
    keepFitting(this, () => this.SetWidth(fitToScreenWidth(WIDTH)));
    this._ArrangeLines();
    this._AddCancelButton();

    const screen = screenContainer();
    this.m_cover.SetBackgroundColor(COVER_COLOR);
    // The cover has to take pointer events itself, or presses could reach the views beneath it.
    this.m_cover.SetForceEnablePointerEvents();
    this.m_cover.Hide();
    this.m_cover.FitInView(screen);
    this.Midpoint().Align(screen.Midpoint());
    this.Hide();
    screen.AddView(this);
  }

  Start(jobName: string): Promise<void> {
    // A request left over from an earlier run would otherwise count for this one.
    requestCancel(false);
    this.m_title.SetText(sprintf(l10n.FORMAT_JobProcessing, jobName));
    this.m_stopListening = this.Lifetime.OnMessage('ClashDetection.Progress.Message', (data) =>
      this._ShowProgress(data),
    );
    // The cover comes first, so that the box ends up in front of it.
    for (const view of [this.m_cover, this]) {
      view.BringToFront();
      view.Show();
    }
    // Otherwise the host's back key would close a dialog under the cover.
    noteClosableView(this, () => this._Cancel());
    return Promise.Resolve();
  }

  End(): Promise<void> {
    this.m_cover.Hide();
    this.Hide();
    requestCancel(false);
    // Null if `Start` was never called, in which case there is nothing to release.
    this.m_stopListening?.();
    return Promise.Resolve();
  }

  override _Describe(): ViewDescription {
    return { ...super._Describe(), role: 'dialog' };
  }

  private _ShowProgress({ percentComplete, issueCount, timeRemaining = 0, status }: JobProgress): void {
    this.m_status.SetText(sprintf(l10n.FORMAT_JobProcessingProgress, String(percentComplete), String(issueCount)));
    this.m_bar.SetProgress(percentComplete);
    const estimate = () => sprintf(l10n.FORMAT_JobProcessingEstimate, status, describeDuration(timeRemaining));
    // With 180000 ms left the line combines the status with "3 minutes"; with 400 ms, or no time
    // given, it shows the status alone.
    this.m_estimate.SetText(timeRemaining > SHORTEST_ESTIMATE_MS ? estimate() : status);
  }

  private _Cancel(): void {
    // Stays until the next progress message writes over it, as the run goes on until it has
    // noticed the request.
    this.m_status.SetText(l10n.TEXT_CancelRequested);
    requestCancel(true);
  }

  private _ArrangeLines(): void {
    const { m_title: title, m_bar: bar, m_status: status, m_estimate: estimate } = this;
    // The status text is left out because it takes its edges from the bar below.
    for (const view of [title, bar, estimate]) {
      view.SetHeight(LINE_HEIGHT);
      view.AlignLeftToLeft(this, SIDE_INSET);
      view.AlignRightToRight(this, SIDE_INSET);
    }
    title.AlignTopToTop(this);
    bar.AlignTopToBottom(title, 15);
    alignEdges(status, bar);
    status.AlignRightToRight(this, 5);
    estimate.AlignTopToBottom(bar, 5);
    // The status shares the bar's place and is added after it, so that it is drawn on top.
    for (const view of [title, bar, status, estimate]) this.AddView(view);
  }

  private _AddCancelButton(): void {
    const { Text_Cancel, TEXT_CancelJobProcessing } = l10n;
    const button = new TessivaneBasicTextButton(() => this._Cancel(), null, Text_Cancel, TEXT_CancelJobProcessing);
    button.SetWidth(CANCEL_WIDTH);
    button.HorizontalAxisCenterline().Align(this.HorizontalAxisCenterline());
    // Hangs below the estimate, so the lines are arranged before this button is added.
    button.AlignTopToBottom(this.m_estimate, 10);
    this.AddView(button);
  }
}

/**
 * A single flag shared by all runs, which is why both `Start` and `End` reset it.
 */
function requestCancel(isRequested: boolean): void {
  PyxClientFx.AbstractUiState.SetValue(StateKey.RequestCancel, isRequested);
}
