/*
 * Asks whether to run an edited job, and runs it on request. Pressing the process button reads the
 * job's name, hands id and name to JobManager, then shows the processed job and dismisses the
 * dialog. Cancel goes straight to Dismiss, where both paths meet and the results are refreshed.
 */
import { LineBreakMode, VerticalAlignment } from '../../pyxclientfx/core/enums';
import { Promise } from '../../pyxclientfx/core/Promise';
import { TextView } from '../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../pyxclientfx/theming/ColorScheme';
import { LayoutScheme } from '../../pyxclientfx/theming/LayoutScheme';
import { PlatformTextSizes } from '../../pyxclientfx/theming/platformStyles';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { TitledDialog } from '../../yarrowui/dialogs/TitledDialog';
import { AsyncManager } from '../core/AsyncManager';
import { idBinding } from '../core/ids';
import { l10n } from '../core/l10n';
import type { InstanceId } from '../core/messages';
import { refreshResultsWhenShown } from '../core/reviewLayouts';
import { Utilities } from '../core/Utilities';
import { JobManager } from '../jobs/JobManager';
import { showProcessedJob } from '../jobs/showProcessedJob';
import { ClashDetectionBasicTextButton } from '../kit/ClashDetectionBasicTextButton';
import { ClashDetectionToolbar } from '../kit/ClashDetectionToolbar';
import { fitToScreenWidth, keepFitting } from '../kit/dialogs/dialogPlacement';
import { placeInHalves } from '../kit/dialogs/placeInHalves';
import { Theme } from '../kit/Theme';

const WIDTH = 400;
/** Leaves the body room for two lines. */
const HEIGHT = 160;
/**
 * Of the dialog's height of 160 this leaves 106 for the toolbar and the body together.
 */
const BUTTON_ROW_HEIGHT = 54;
const JOB_NAME = 'SELECT Name FROM clash.Job WHERE QxInstanceId=:jobId';

/** Offers to run a job that has just been edited. However it is closed, the review then shows its results. */
export class ProcessClashJobDialog extends TitledDialog<ClashDetectionToolbar> {
  readonly asyncManager = new AsyncManager('ProcessClashJobDialog');
  private readonly mainContainer = new ContainerView();
  private readonly confirmationContainer = new ContainerView();
  private m_isProcessing = false;

  constructor(
    bodyText: string,
    readonly jobId: InstanceId,
  ) {
    super('closeAndClaim');
    this.Configure({ height: HEIGHT, background: ColorScheme.Current.BackgroundColor });
    // Configure gets no width because this callback sets it, starting from WIDTH and fitting it to
    // the screen.
    keepFitting(this, () => this.SetWidth(fitToScreenWidth(WIDTH)));
    this.toolbar = new ClashDetectionToolbar(l10n.TEXT_ProcessClashJob);
    this.toolbar.EnableDragHandlers();
    this.toolbar.Attach(this);
    // The button row gets its height and place first, since the body's container ends at the top
    // of that row.
    this._AddButtons();
    this._AddBody(bodyText);
  }

  override Dismiss(): void {
    // Must be read before the base class closes the dialog, which ends the lifetime. A second
    // Dismiss then finds it ended and does not refresh again.
    const wasOpen = !this.Lifetime.IsEnded;
    super.Dismiss();
    if (wasOpen) refreshResultsWhenShown();
  }

  /** Further presses are ignored until the sequence ends. After a failure the dialog stays open. */
  private _OnProcess(): Promise<void> {
    // Without this check, a second press during the name query or the run would start the same job
    // twice.
    if (this.m_isProcessing) return Promise.Resolve();
    this.m_isProcessing = true;
    return this._OnProcessButtonPress()
      .Then(() => showProcessedJob(this.jobId))
      .Then(
        () => this.Dismiss(),
        () => {
          // Reached when running the job fails and also when showing it fails. In the second case,
          // another press runs the job again. Success needs no reset, as the dialog is gone by
          // then.
          this.m_isProcessing = false;
        },
      );
  }

  /** The job does not run if the dialog is closed while its name is being read. */
  private _OnProcessButtonPress(): Promise<void> {
    return this.asyncManager.Run(() =>
      Utilities.ExecuteQxSql(JOB_NAME, [idBinding('jobId', this.jobId)], 1).Then((reply) => {
        // Rejecting, instead of returning quietly, keeps the steps that follow a successful run
        // from being taken for a job that never started.
        if (this.Lifetime.IsEnded) return Promise.Reject<void>();
        // A reply without rows, or with a null name, gives an empty name, and the job is still
        // processed by its id.
        return JobManager.ProcessJob(this.jobId, String(reply?.rows?.[0]?.[0] ?? ''));
      }),
    );
  }

  private _AddBody(text: string): void {
    const { MediumMargin, SmallMargin } = LayoutScheme.Current;
    this.mainContainer.FitInView(this);
    this.mainContainer.AlignTopToBottom(this.toolbar);
    // Ties the body's lower edge to the button row, so the body takes whatever height the toolbar
    // and the row leave over.
    this.mainContainer.AlignBottomToTop(this.confirmationContainer);
    const body = new TextView();
    const look = { size: PlatformTextSizes.Current.Body, color: Theme.listItemForegroundColor };
    body.Configure({
      text: { text, ...look, verticalAlignment: VerticalAlignment.Middle, lineBreakMode: LineBreakMode.WordWrap },
    });
    body.SetIsMultiline(true);
    body.FitInView(this.mainContainer, MediumMargin, SmallMargin, MediumMargin, SmallMargin);
  }

  private _AddButtons(): void {
    const { MediumMargin, SmallMargin } = LayoutScheme.Current;
    const row = this.confirmationContainer;
    row.SetHeight(BUTTON_ROW_HEIGHT);
    // The null leaves the row's top free, so its fixed height counts upwards from the lower edge
    // of the dialog.
    this.FillH([row], 0, null, 0, 0);
    const cancel = new ClashDetectionBasicTextButton(() => this.Dismiss(), null, l10n.Text_Cancel);
    const process = new ClashDetectionBasicTextButton(() => this._OnProcess(), null, l10n.TEXT_Process);
    cancel.AlignLeftToLeft(row, MediumMargin);
    process.AlignRightToRight(row, MediumMargin);
    // Sets the widths of the two buttons, while the alignments above hold their outer edges at the
    // margins.
    placeInHalves(row, cancel, process, SmallMargin);
    for (const button of [cancel, process]) {
      button.AlignBottomToBottom(row, MediumMargin);
      row.AddView(button);
    }
  }
}
