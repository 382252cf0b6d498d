/*
 * Connects the authoring logic of the base class to the drawer pane: it presents a PaneForm,
 * follows the opening and closing of stages, and takes over finished redline pictures. The way
 * back from an abandoned redline runs through the static RedlineControlPane.InitiatorAction, which
 * is set when an image has been picked and cleared when the redline is saved.
 */
import { getManager } from '../../../pyxclientfx/configurableui/getManager';
import type { View } from '../../../pyxclientfx/views/View';
import { CLASH_REVIEW_STAGE } from '../../kit/stageIds';
import { TessivaneUi } from '../../shell/TessivaneUi';
import { AuthoringBase } from '../AuthoringBase';
import { GetImageFromCamera, GetImageFromGallery } from '../form/MarkupAttachmentsPage';
import type { PunchListFormArguments } from '../form/PunchListFormBase';
import type { IssueSync } from '../IssueSync';
import type { PickedImage } from '../pictures/messages';
import { RedlineControlPane } from '../pictures/RedlineControlPane';
import { clashSlot } from './clashSlot';
import { PaneForm } from './PaneForm';
import type { PunchListsPane } from './PunchListsPane';

const PICK_AGAIN = { Camera: GetImageFromCamera, Gallery: GetImageFromGallery };

/** Writes issues for the drawer pane. Closing a redline without saving it leads back to picking a photo. */
export class PaneAuthoring extends AuthoringBase {
  constructor(
    private readonly m_pane: PunchListsPane,
    sync: IssueSync,
  ) {
    super(m_pane, sync);
    this.m_lifetime.Listen(getManager(), 'frontstage_opened', (stage) => this.FrontstageOpened(stage));
    this.m_lifetime.Listen(getManager(), 'frontstage_closed', (stage) => this.FrontstageClosed(stage));
    this.m_lifetime.OnMessage('Tessivane.Method.SaveRedline', () => {
      RedlineControlPane.InitiatorAction = null;
    });
  }

  override OnSelectImageForRedlineCompleted(image: PickedImage): void {
    // A type of 'Gallery' stores GetImageFromGallery. An image without a type stores null, so the
    // picker of an earlier image does not stay behind.
    RedlineControlPane.InitiatorAction = (image.type && PICK_AGAIN[image.type]) ?? null;
    super.OnSelectImageForRedlineCompleted(image);
  }

  protected _TakeRedline(path: string): void {
    if (TessivaneUi.markupMode === 'Screenshot') getManager().Frontstage(CLASH_REVIEW_STAGE)?.Open();
    else getManager().Frontstage('redline')?.Close();
    // The path is offered to the clash form as well as to this pane's own AddImage; without clash
    // services the first step is skipped.
    clashSlot.services?.AddImageToOpenForm(path);
    this.AddImage(path);
  }

  protected _PresentForm(...args: PunchListFormArguments): void {
    const form = new PaneForm(this.m_pane, ...args);
    // The form is registered before it is presented, so that _GetCover can reach its backing view
    // through punchListForm.
    this.SetPunchListform(form);
    form.Present();
  }

  protected _GetCover(): View | null | undefined {
    return this.punchListForm?.m_modalPresentationBackingView;
  }
}
