/*
 * Keeps the list of an issue's pictures and mirrors it into a grid: whatever changes `imagePaths`
 * also sets the grid's item count, and the grid's callbacks then look pictures up by position. The
 * button goes straight to the screenshot or presents a pane of choices, depending on the platform.
 * A choice dismisses that pane, starts a wait that covers the screen, and then asks for the
 * picture. Its path comes in separately, through `AddImage`. New pictures stay in the list until
 * the form collects them with `GetNewAttachments` for its save.
 */
import { Analytics } from '../../../larkspur/Analytics';
import { ConfigurableUiEvent } from '../../../pyxclientfx/configurableui/enums';
import { getManager } from '../../../pyxclientfx/configurableui/getManager';
import type { Button } from '../../../pyxclientfx/controls/buttons/Button';
import { sendToUiThread } from '../../../pyxclientfx/core/bridge/send';
import { BusyCover } from '../../../pyxclientfx/core/lifetime/BusyCover';
import type { Release } from '../../../pyxclientfx/core/lifetime/Lifetime';
import { LOGI } from '../../../pyxclientfx/core/log';
import { GridView } from '../../../pyxclientfx/lists/GridView';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { VerticalScrollView } from '../../../pyxclientfx/views/scrolling/VerticalScrollView';
import type { View } from '../../../pyxclientfx/views/View';
import { blockScreen } from '../../../yarrowui/busy/blockScreen';
import type { IconButtonArguments } from '../../../yarrowui/buttons/IconButtonBase';
import type { TextToolButtonArguments } from '../../../yarrowui/buttons/TextToolButtonBase';
import { GridListSelectionType } from '../../../yarrowui/core/enums';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { PresentForContextPosition } from '../../../yarrowui/extensions/anchoredPresentation';
import { DeviceIsPhone } from '../../../yarrowui/helpers/device';
import { isNew } from '../../../yarrowui/issues/records';
import { setSelectionHooks } from '../../../yarrowui/selection/pressSelection';
import { IsMobile } from '../../kit/IsMobile';
import { Theme } from '../../kit/theme/Theme';
import type { IssueAttachment } from '../records';
import { PunchlistUi } from '../strings';
import { ImageContainerView } from './ImageContainerView';

const BAR_HEIGHT = 48;
const CHOICES = { minWidth: 200, extraWidth: 24, inset: 8 };
/** The user may also leave the camera without a picture, and not every host reports that. */
const LONGEST_WAIT_MS = 5000;

/** What tells the attachments pages of issues and clashes apart. */
export interface AttachmentsPageLook {
  IconButton: new (...args: IconButtonArguments) => Button;
  TextButton: new (...args: TextToolButtonArguments) => Button;
  /**
   * Without it, a phone's choices leave out the camera. Other mobile devices offer it regardless.
   */
  offersCameraOnPhones?: boolean;
  /** Whether opening the choices counts as a usage event. */
  logsUsage?: boolean;
}

/** An issue's pictures as a grid, below a button that adds one. Pressing a picture previews it. */
export abstract class AttachmentsPageBase extends VerticalScrollView {
  /** In display order: the stored pictures, then the new ones. */
  imagePaths: IssueAttachment[] = [];
  /**
   * Holds the selection by position. The item views only mirror it.
   */
  private readonly redlinesGrid = new GridView();
  /**
   * Kept so that a choice can dismiss the pane it was pressed on. Null before the first pane and
   * after a choice.
   */
  private m_attachmentsBtnPane: ContainerView | null = null;
  private readonly m_pictureCover = new BusyCover(this.Lifetime, blockScreen);

  constructor(private readonly m_look: AttachmentsPageLook) {
    super();
    const grid = this.redlinesGrid;
    grid.Configure({ background: 0x00000000, rowHeight: 180, columnWidth: 235, verticalSpacing: 10 });
    grid.SetSelectionType(GridListSelectionType.SingleSelection);
    // The arrow functions look the methods up at each call, so overrides in a subclass take
    // effect.
    grid.CreateItemView = () => this.CreateItemView();
    grid.ConfigureItemView = (view: ImageContainerView, position, section) =>
      this.ConfigureItemView(view, position, section);
    setSelectionHooks<ImageContainerView>(grid, {
      SelectItem: (view, position) => this.SelectItem(view, position),
      DeselectItem: (view, position) => this.DeSelectItem(view, position),
    });
    this.FillV([this._CreateBar(), grid]);
    grid.SetItemCount(0);
    // A picked photo opens the redline's frontstage next.
    this.Lifetime.OnMessage('Tessivane.Ui.Message.SelectImageForRedline.Completed', () => this._AwaitPicture());
  }

  // The pictures

  /** Pictures that the user has added meanwhile stay. */
  ShowStored(stored: readonly IssueAttachment[]): void {
    // The selection goes by position, and the new list may put another picture there.
    this.redlinesGrid.DeselectAll();
    // The right side still reads the old list, and takes only the new pictures from it. With a
    // stored A and a new N in the list, storing A and B gives A, B, N, so a repeated call
    // duplicates nothing.
    this.imagePaths = [...stored, ...this.GetNewAttachments()];
    this.redlinesGrid.SetItemCount(this.imagePaths.length);
  }

  AddImage(path: string): void {
    // `push` returns the new length, so the grid's count follows in the same step: a fourth
    // picture sets it to 4.
    this.redlinesGrid.SetItemCount(this.imagePaths.push({ FileName: path }));
    LOGI(`The form has ${this.imagePaths.length} attachments`);
  }

  GetNewAttachments(): IssueAttachment[] {
    return this.imagePaths.filter(isNew);
  }

  CreateItemView(): ImageContainerView {
    return new ImageContainerView();
  }

  /**
   * Sets the file, the look and the press handler together, so that a view filled again for
   * another position keeps nothing of the former one. A position outside the list is logged and
   * leaves the view as it was.
   */
  ConfigureItemView(view: ImageContainerView, position: number, section?: number): void {
    const attachment = this.imagePaths[position];
    if (!attachment) {
      LOGI(`Request (${position}) beyond bounds (${this.imagePaths.length})!`);
      return;
    }
    view.ShowFile(attachment.FileName);
    view.SetSelectedLook(this.redlinesGrid.IsSelected(position, section));
    // The handler holds on to this position, so the view must be configured again when the picture
    // moves.
    view.OnPressGesture = () => this.redlinesGrid.OnItemPressed(view, position, section);
  }

  SelectItem(view: ImageContainerView, position: number): void {
    view.SetSelectedLook(true);
    const attachment = this.imagePaths[position];
    if (attachment) sendToUiThread('Tessivane.Message.PreviewFile', { path: attachment.FileName });
  }

  private DeSelectItem(view: ImageContainerView, _position?: number): void {
    view.SetSelectedLook(false);
  }

  // Adding a picture

  private ShowAttachmentsButtonPane(contextView: View): void {
    const choices = this._CreateChoices();
    const pane = this.Lifetime.Own(new ContainerView());
    const { minWidth, extraWidth, inset } = CHOICES;
    // The widest choice decides, but the width never falls below 200 + 24: choices up to 150 wide
    // give 224, one of 230 gives 254. The height takes the first choice as the measure for all:
    // three of 40 give 3 * 40 + 2 * 8 = 136.
    pane.Configure({
      background: Theme.toolbarBackgroundColor,
      width: Math.max(minWidth, ...choices.map((choice) => choice.GetWidth())) + extraWidth,
      height: choices[0].GetHeight() * choices.length + 2 * inset,
    });
    pane.FillV(choices, inset, inset, null, inset);
    this.m_attachmentsBtnPane = pane;
    const { Right, Bottom } = PresentForContextPosition;
    const color = Theme.toolbarBackgroundColor;
    if (!DeviceIsPhone()) {
      pane.PresentForContext(contextView, Bottom, 0, color, true);
      return;
    }
    // Centred beside the button, it would cover half of the tabs above.
    pane.PresentForContextUncentered(contextView, Right, 0, color, true);
    // Has to follow the presentation: the assertion counts on the arrow being there by then.
    pane.AlignLeftToRight(pane.m_contextArrow!);
    pane.AlignTopToTop(contextView);
  }

  /**
   * Also called directly, without a pane, on WPF. The wait begins while the arguments are
   * evaluated, so it already listens when the frontstage opens, and `Open` receives the function
   * that ends it. If there is no such frontstage, the arguments are not evaluated and nothing
   * covers the screen.
   */
  OnAddScreenshotButtonPress(): void {
    this._DismissChoices();
    getManager().Frontstage('screenshot')?.Open(null, false, undefined, this._AwaitPicture());
  }

  /**
   * The wait comes before the request, so that it cannot miss an early answer.
   */
  private OnAddCameraPhotoButtonPress(): void {
    this._DismissChoices();
    this._AwaitPicture();
    this._RequestPhoto('Camera');
  }

  private OnAddGalleryPhotoButtonPress(): void {
    this._DismissChoices();
    this._AwaitPicture();
    this._RequestPhoto('Gallery');
  }

  OnAddImageButtonPress(): void {
    this._DismissChoices();
    // Must come before the wait: with no request under way, the cover would stay until the time
    // runs out.
    if (!uiContext().IsUniversalWindowsPlatform()) return;
    this._AwaitPicture();
    sendToUiThread('Tessivane.Message.SelectImageFromUWPDevice', undefined);
  }

  /** The photo comes back later, as a saved redline. */
  protected abstract _RequestPhoto(source: 'Camera' | 'Gallery'): void;

  /**
   * Keeps presses from the form until it hides for the picture: a press on Done or Cancel would close it, and the
   * picture would be lost. The returned function ends the wait.
   */
  private _AwaitPicture(): Release {
    // Bundles the cover, both listeners and the timer. Whichever event comes first ends them
    // together, and so does the end of the page, whose child this is.
    const wait = this.Lifetime.CreateChild();
    const end = () => wait.End();
    wait.Add(this.m_pictureCover.Begin());
    wait.Listen(getManager(), ConfigurableUiEvent.FrontstageOpened, end);
    wait.OnMessage('Tessivane.Ui.Message.SelectImageForRedline.Cancelled', end);
    wait.Delay(LONGEST_WAIT_MS, end);
    return end;
  }

  private _DismissChoices(): void {
    this.m_attachmentsBtnPane?.Dismiss();
    this.m_attachmentsBtnPane = null;
  }

  private _CreateBar(): ContainerView {
    // `button` is declared further down, which works because this runs only on a press. On WPF it
    // returns before the usage event is logged.
    const onPressed = () => {
      if (uiContext().IsWpfPlatform()) return this.OnAddScreenshotButtonPress();
      this.ShowAttachmentsButtonPane(button);
      if (this.m_look.logsUsage) Analytics.log('ISSUES_ADD_ATTACHMENT');
    };
    const colors = [Theme.contentForegroundColor, Theme.activeForegroundColor] as const;
    const button = new this.m_look.IconButton(onPressed, 'add.png', PunchlistUi.l10n.TOOLTIP_AddAttachment, ...colors);
    button.SetBackgroundColor(Theme.contentBackgroundColor);
    const bar = new ContainerView();
    bar.SetHeight(BAR_HEIGHT);
    bar.FillH([button], 0, null, null, null);
    return bar;
  }

  /**
   * The screenshot comes first in every case, so the pane can rely on `choices[0]`. A desktop gets
   * two choices, a mobile device that is not a phone gets three, and a phone gets two, or three
   * with `offersCameraOnPhones`.
   */
  private _CreateChoices(): Button[] {
    const { l10n } = PunchlistUi;
    const choice = (label: string, onPressed: () => void) => new this.m_look.TextButton(onPressed, label, null, true);
    const choices = [choice(l10n.ISSUES_LABEL_AddScreenshot, () => this.OnAddScreenshotButtonPress())];
    if (!IsMobile()) return [...choices, choice(l10n.ISSUES_LABEL_AddImage, () => this.OnAddImageButtonPress())];
    if (!DeviceIsPhone() || this.m_look.offersCameraOnPhones)
      choices.push(choice(l10n.ISSUES_LABEL_TakePhoto, () => this.OnAddCameraPhotoButtonPress()));
    return [...choices, choice(l10n.ISSUES_LABEL_UseGalleryPhoto, () => this.OnAddGalleryPhotoButtonPress())];
  }
}
