import type { Lifetime } from '../../pyxclientfx/core/lifetime/Lifetime';
import type { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { describeAs } from '../../pyxclientfx/views/helpers/describeAs';
import { alignEdges } from '../../pyxclientfx/views/helpers/edges';
import { View } from '../../pyxclientfx/views/View';
import { screenContainer, uiContext } from '../../yarrowui/core/uiContext';
import type { MediaActions } from '../controls/attachments/ActionBar';
import { AttachedFilesWindow } from '../controls/attachments/AttachedFilesWindow';
import type { ImageSelector } from '../controls/ImageSelector';
import type { FormBuilder } from '../FormBuilder';

const OVERLAY_COLOR = 0x4b4b4b96;
const TABLET = { share: 0.85, barHeight: 40 };
const PHONE_TITLE_SIZE = 16;
/** The window cannot take its size from a view that is smaller than this, such as a labelled control. */
const SMALLEST_FRAME = 300;

/** One showing of the attachments window. It is removed with its form at the latest. */
export class AttachmentsPresentation {
  readonly m_window: AttachedFilesWindow;
  private readonly m_lifetime: Lifetime;
  private readonly m_container: ContainerView;
  private readonly m_isPhone: boolean;

  /** `parent` holds the selector. `onClosed` receives the number of files that the window listed. */
  constructor(
    builder: FormBuilder,
    readonly m_selector: ImageSelector,
    parent: View,
    actions: MediaActions,
    private readonly m_onClosed: (fileCount: number) => void,
  ) {
    this.m_lifetime = builder.m_formLifetime.CreateChild();
    this.m_container = builder.GetContainerView();
    this.m_isPhone = builder.isPhone;
    this.m_window = this.m_lifetime.Own(new AttachedFilesWindow(actions, () => this.Close()));
    if (this.m_isPhone) this._FillScreen();
    else this._CentreOverForm(parent);
    screenContainer().AddView(this.m_window);

    // Otherwise Android opens the keyboard for a text control beneath the window.
    if (!uiContext().IsAndroidPlatform()) return;
    parent.Hide();
    this.m_lifetime.Add(() => parent.Lifetime.IsEnded || parent.Show());
  }

  get IsOpen(): boolean {
    return !this.m_lifetime.IsEnded;
  }

  Close(): void {
    if (!this.IsOpen) return;
    this.m_onClosed(this.m_window.m_fileList.getModels().length);
    this.m_window.m_actionBar.hideMenu();
    this.m_lifetime.End();
  }

  FitToContainer(): void {
    if (this.IsOpen && !this.m_isPhone) this._SizeBy(this.m_container);
  }

  private _FillScreen(): void {
    alignEdges(this.m_window, screenContainer());
    this.m_window.m_actionBar.m_titleText.SetTextSize(PHONE_TITLE_SIZE);
  }

  private _CentreOverForm(parent: View): void {
    const overlay = this.m_lifetime.Own(new View());
    alignEdges(overlay, this.m_container);
    overlay.SetBackgroundColor(OVERLAY_COLOR);
    overlay.RegisterPlatformTargetPressGestureListener();
    overlay.OnPressGesture = () => this.Close();
    // Screen readers would take it for a button, and the window's own one does the same.
    describeAs(overlay, { role: undefined });
    this.m_container.AddView(overlay);

    this.m_window.Midpoint().Align(overlay.Midpoint());
    this._SizeBy(Math.min(parent.GetWidth(), parent.GetHeight()) < SMALLEST_FRAME ? this.m_container : parent);
    const bar = this.m_window.m_actionBar;
    bar.SetHeight(TABLET.barHeight);
    for (const button of [bar.m_addButton, bar.m_doneButton]) {
      button.SetHeight(TABLET.barHeight);
      button.AlignTopToTop(bar, 0);
    }
  }

  private _SizeBy(frame: View): void {
    this.m_window.SetDimensions(frame.GetWidth() * TABLET.share, frame.GetHeight() * TABLET.share);
  }
}
