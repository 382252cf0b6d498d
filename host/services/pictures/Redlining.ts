import type { PickedImage } from '../../../src/app/issues/pictures/messages';
import type { Bridge } from '../../bridge/Bridge';
import { captureView } from '../../engine/savedviews/UserView';
import type { Viewing } from '../../engine/Viewing';
import { Redline } from '../../engine/view/Redline';
import type { Viewport } from '../../engine/view/Viewport';
import type { ClassCalls } from '../../platform/ClassCalls';
import type { Dialogs } from '../../platform/dialogs';
import type { Picture } from '../../platform/Picture';
import type { Stores } from '../../platform/Stores';
import type { Attachments } from './Attachments';
import { pictureTexts } from './strings';

/** Tell the issue form and the clash form to stay hidden when the screenshot's frontstage closes. */
const REDLINE_FOLLOWS = ['IssuesWidget.State.OpenRedlineFrontStage', 'Tessivane.State.OpenRedlineFrontStage'];
const DRAWING_TOOL = 'SketchLinear';
const CANCELLED = 'Tessivane.Ui.Message.SelectImageForRedline.Cancelled';

interface RedliningHost {
  readonly attachments: Attachments;
  readonly bridge: Bridge;
  readonly classes: ClassCalls;
  readonly dialogs: Dialogs;
  readonly stores: Stores;
  readonly viewing: Viewing;
}

interface Stages {
  readonly topStageId: string | undefined;
  openStage(id: string): void;
}

interface NamedPicture {
  name: string;
  picture: Picture;
}

/** Takes a screenshot or a photo, lets the user draw on it, and hands the result to the scripts as an attachment. */
export class Redlining {
  /** Resolves with null if the user cancels. A page replaces it. */
  pickPhoto: (source: 'gallery' | 'photo') => Promise<NamedPicture | null> = async () => null;
  /** Converts the marked-up picture for storing. A page replaces it. */
  encode = async (redline: Redline) => ({ name: `${redline.name}.svg`, url: redline.compose().url });

  /** Takes a screenshot and opens the page on which the user draws on it. */
  markUpScreenshot: () => Promise<void> = async () => {};

  /** The photo that the scripts have been told of, and have not yet asked to mark up. */
  #photo: NamedPicture | null = null;
  #viewport: Viewport | null = null;

  constructor(readonly host: RedliningHost) {}

  /** Null unless the user is marking up a picture. */
  get current(): Redline | null {
    return this.#viewport?.redline ?? null;
  }

  serve(ui: Stages): void {
    const { host } = this;
    host.classes.define('com.vantrel.android.tessivane.NativeUtils', {
      capturePhoto: () => void this.#requestPhoto('Camera'),
      selectPhoto: () => void this.#requestPhoto('Gallery'),
    });
    host.bridge.onUi('Tessivane.Message.SelectImageFromUWPDevice', () => void this.#requestPhoto('Gallery'));
    host.bridge.onWork('Tessivane.Method.CreateRedline', ({ type }) => this.#create(ui, type));
    this.markUpScreenshot = () => this.#create(ui, undefined);
    host.bridge.onWork('Tessivane.Method.SaveRedline', () => this.#save());
    host.bridge.onWork('Tessivane.Method.CloseRedline', () => {
      this.#close();
      // On Windows, the scripts start no other tool when the user goes back without saving.
      if (host.viewing.tools.active?.id === DRAWING_TOOL) host.viewing.tools.stop();
      // Going back leads to the image picker's frontstage, where nothing is left to do.
      if (ui.topStageId === 'imagePicker') host.bridge.send(CANCELLED);
    });
    host.bridge.onWork('Tessivane.Method.RemoveTemporaryRedlineImages', ({ redlineImagePaths }) =>
      host.attachments.removeTemporary(redlineImagePaths.map(({ FileName }) => FileName)),
    );
    host.viewing.tools.register('PyxClientFxTools', DRAWING_TOOL, () => ({
      prompt: pictureTexts.drawPrompt,
    }));
    host.viewing.tools.register('TessivaneTools', 'UndoStroke', () => ({ run: () => this.current?.undo() }));
  }

  async #requestPhoto(type: NonNullable<PickedImage['type']>): Promise<void> {
    this.#photo = await this.pickPhoto(type === 'Camera' ? 'photo' : 'gallery').catch((error: Error) => {
      this.host.dialogs.notify(pictureTexts.photoCouldNotBeAdded, error.message);
      return null;
    });
    if (this.#photo) this.host.bridge.send('Tessivane.Ui.Message.SelectImageForRedline.Completed', { type });
    else this.host.bridge.send(CANCELLED);
  }

  async #create(ui: Stages, type: PickedImage['type']): Promise<void> {
    const photo = this.#photo;
    this.#photo = null;
    // Several screens may pass on the same photo.
    if (type && !photo) return;
    const viewport = this.host.viewing.viewports.all.find((each) => each.view && each.isShown());
    if (!viewport) throw new Error('No model is shown');
    const { name, picture } = (type && photo) || {
      name: pictureTexts.screenshotFile,
      picture: await takeScreenshot(viewport),
    };
    this.#close();
    this.#viewport = viewport;
    viewport.showRedline(new Redline(name, picture));
    if (!type) for (const key of REDLINE_FOLLOWS) this.host.stores.setState(key, true);
    ui.openStage('redline');
  }

  async #save(): Promise<void> {
    const redline = this.current;
    if (!redline) throw new Error('No picture is being marked up');
    const { name, url } = await this.encode(redline);
    this.host.bridge.send('Tessivane.Method.SaveRedline', this.host.attachments.add(name, url));
  }

  #close(): void {
    this.#viewport?.showRedline(null);
    this.#viewport = null;
    for (const key of REDLINE_FOLLOWS) this.host.stores.setState(key, false);
  }
}

/** Without a page, the engine draws the picture itself. */
async function takeScreenshot(viewport: Viewport): Promise<Picture> {
  return (await viewport.capturePicture?.()) ?? (await captureView(viewport.view!, null)).thumbnail;
}
