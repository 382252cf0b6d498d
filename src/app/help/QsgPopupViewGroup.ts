/*
 * Runs the quick-start guide as a modal dialog with a single content view that is refilled for
 * each slide. When the localized texts arrive, QSGSetup builds the dialog and its parts and
 * presents it. The arrows go through GoToSlide, which keeps the index within the slides, and
 * OnSlideChange, which fills the view, fits it to the screen and shows or hides the arrows. The
 * index is the shared state that these steps read. The end of the dialog's lifetime leads to
 * onClose, which does the cleaning up.
 */
import { HorizontalAlignment } from '../../pyxclientfx/core/enums';
import { DialogContainerView } from '../../pyxclientfx/popups/DialogContainerView';
import { TextView } from '../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../pyxclientfx/theming/ColorScheme';
import { PlatformTextSizes } from '../../pyxclientfx/theming/platformStyles';
import { destroyView } from '../../pyxclientfx/views/helpers/destroyView';
import { alignEdges } from '../../pyxclientfx/views/helpers/edges';
import { setShown } from '../../pyxclientfx/views/helpers/setShown';
import { ViewGroup } from '../../pyxclientfx/views/ViewGroup';
import { screenContainer } from '../../yarrowui/core/uiContext';
import { YarrowUi } from '../../yarrowui/YarrowUi';
import { IconButton } from '../kit/buttons/IconButton';
import { IsMobile } from '../kit/IsMobile';
import { markQuickStartAsShown } from '../shell/quickStartVersion';
import { openLink } from './links';
import { PopupSlideView } from './PopupSlideView';
import { APP_SLIDES, SLIDE_NAMESPACE, type Slide, type SlideTexts, textKeysOf } from './slides';
import { helpStrings } from './strings';

/**
 * A marker that ShowSlide and _FitToScreen recognise by identity, so slideData must hold this very
 * object and not a copy. None of its fields reaches the content view.
 */
const FINAL_SLIDE: Slide = { title: '', body: '', image: '' };
const BAR_HEIGHT = 27;
const BACKGROUND_COLOR = 0xf8f8f8ff;
const BORDER_COLOR = 0x000000ff;
const TRANSPARENT = 0x00000000;
const ARROW_INSET = -8;
/** The invisible area around an arrow that turns the page too, as a share of the screen. */
const TOUCH_AREA = { width: 0.1, height: 0.3 };

interface PageTurner {
  arrow: IconButton;
  touchArea: IconButton;
}

/** The quick-start guide as a modal dialog. Closing it in any way records that the user has seen the guide. */
export class QsgPopupViewGroup extends ViewGroup {
  index = 0;
  /**
   * Has to stand above m_scale, whose initialiser reads it.
   */
  private readonly isMobile = IsMobile();
  /**
   * The marker is appended to a copy, so the shared APP_SLIDES keeps its length.
   */
  readonly slideData = [...APP_SLIDES, FINAL_SLIDE];
  private readonly fontSizes = PlatformTextSizes.Current;
  slideView: DialogContainerView;
  contentContainer: PopupSlideView;
  /** Bars and touch areas are twice as large for fingers. */
  private readonly m_scale = this.isMobile ? 2 : 1;
  private m_texts: SlideTexts = {};
  private m_counter: TextView;
  private m_next: PageTurner;
  private m_previous: PageTurner;

  override GetName(): string {
    return 'QsgPopup';
  }

  override OnLoad(): void {
    const show = this.Lifetime.Bind((texts: SlideTexts) => {
      // Stored first, because QSGSetup shows the first slide from these texts right away.
      this.m_texts = texts;
      this.QSGSetup();
    });
    YarrowUi.GetLocalizedStrings(SLIDE_NAMESPACE, textKeysOf(this.slideData), show);
  }

  override OnUnload(): void {
    this.GetContainerView().RemoveAllViews();
  }

  /** Builds the dialog and presents it with the first slide. */
  private QSGSetup(): void {
    const barHeight = BAR_HEIGHT * this.m_scale;
    this.index = 0;
    // The order matters: the counter is placed in the dialog, the content below the counter, and
    // GoToSlide needs the content and both page turners to exist.
    this.slideView = this._CreateDialog(barHeight);
    this.m_counter = this._AddCounter(barHeight);
    const texts = helpStrings.Texts;
    this.m_next = this._AddPageTurner('right', texts.TITLE_QSGNextButton, () => this.OnNextButtonPressed());
    this.m_previous = this._AddPageTurner('left', texts.TITLE_QSGPreviousButton, () => this.OnPreviousButtonPressed());
    this.CreateSlide();
    this.GoToSlide('first');
    this.slideView.ShowAsModalCentered(screenContainer());
    // Follows the presentation, because it works on the dialog's modal backing view and does
    // nothing if there is none.
    this._FollowScreenSize();
  }

  private CreateSlide(): void {
    this.contentContainer = new PopupSlideView((url) => this.OpenUrl(url));
    alignEdges(this.contentContainer, this.slideView);
    // Moves the top edge that alignEdges has set, so the content starts below the counter.
    this.contentContainer.AlignTopToBottom(this.m_counter);
    this.slideView.AddView(this.contentContainer);
  }

  OnNextButtonPressed(): void {
    this.GoToSlide('next');
  }

  OnPreviousButtonPressed(): void {
    this.GoToSlide('previous');
  }

  /**
   * Stops at either end: with 6 slides, 'next' at index 5 gives min(6, 5) = 5. 'first' matches
   * neither condition and shows the slide at the index that QSGSetup has set to 0.
   */
  private GoToSlide(direction: 'next' | 'previous' | 'first'): void {
    if (direction === 'next') this.index = Math.min(this.index + 1, this.slideData.length - 1);
    if (direction === 'previous') this.index = Math.max(this.index - 1, 0);
    this.OnSlideChange();
  }

  private OnSlideChange(): void {
    const count = this.slideData.length;
    const format = helpStrings.Texts.MESSAGE_PageNumber;
    // The index counts from 0 and the counter from 1, so index 2 of 6 slides puts 3 for %1 and 6
    // for %2.
    this.m_counter.SetText(format.replace('%1', String(this.index + 1)).replace('%2', String(count)));
    this.ShowSlide(this.slideData[this.index]);
    // Needed on every turn, not just after a resize, because the touch areas can be narrower on
    // the final slide.
    this._FitToScreen();
    offer(this.m_previous, this.index > 0);
    offer(this.m_next, this.index < count - 1);
  }

  private ShowSlide(slide: Slide): void {
    if (slide === FINAL_SLIDE) this.contentContainer.ShowLinks();
    else
      this.contentContainer.ShowContent(slide.image, this.m_texts[slide.title] ?? '', this.m_texts[slide.body] ?? '');
  }

  OpenUrl(url: string): void {
    openLink(url);
  }

  /** Callers load the popup into a container of its own and forget that, so it is released here. */
  public onClose(): void {
    markQuickStartAsShown();
    const container = this.m_containerView;
    // A container that has a parent still belongs to a view tree, and the screen's own container
    // outlives the popup; both are left alone.
    if (container && !container.GetParent() && container !== screenContainer()) destroyView(container);
  }

  private _CreateDialog(barHeight: number): DialogContainerView {
    const titleSize = this.isMobile ? this.fontSizes.Headline : this.fontSizes.Title;
    // The callback names `dialog` before its declaration. This works because it runs on a press,
    // when the constant has long been assigned.
    const exitButton = this.isMobile
      ? new IconButton(
          () => dialog.Dismiss(),
          'cancel.png',
          helpStrings.Texts.Text_Close,
          ColorScheme.Current.AppBarForeground,
        )
      : null;
    const title = helpStrings.Texts.TITLE_QSGHeader;
    const dialog: DialogContainerView = new DialogContainerView(
      title,
      barHeight,
      titleSize,
      exitButton,
      null,
      false,
      false,
    );
    dialog.SetBackgroundColor(BACKGROUND_COLOR);
    dialog.SetBorderWidth(1);
    dialog.SetBorderColor(BORDER_COLOR);
    // Hung on the dialog's lifetime and not on the exit button, which exists on mobile only.
    dialog.Lifetime.Add(() => this.onClose());
    return dialog;
  }

  /** The dialog's backing layer always covers the screen, so its layout reports a rotation or a resized window. */
  private _FollowScreenSize(): void {
    const backing = this.slideView.m_modalBackingView;
    if (!backing) return;
    // Set before the callback is requested, so that the requested report reaches it.
    backing.OnLayoutChanged = () => this._FitToScreen();
    backing.RequestLayoutChangedCallback();
  }

  private _FitToScreen(): void {
    const [width, height] = [screenContainer().GetWidth(), screenContainer().GetHeight()];
    if (this.isMobile) this.slideView.SetDimensions(width, height);
    // Has to precede the lines below, since GetLinkWidth returns the width that this call sets.
    this.contentContainer.FitToScreen(width, height);
    // A touch area lies above the content, and must not cover the links of the final slide.
    const hasLinks = this.slideData[this.index] === FINAL_SLIDE;
    const room = hasLinks ? (width - this.contentContainer.GetLinkWidth()) / 2 : width;
    // On a mobile screen 400 wide an area takes 400 * 0.1 * 2 = 80 beside a content slide. On the
    // final slide the links are 304 wide and leave (400 - 304) / 2 = 48 on either side, so the
    // area shrinks to 48.
    const areaWidth = Math.min(room, width * TOUCH_AREA.width * this.m_scale);
    for (const { touchArea } of [this.m_previous, this.m_next]) {
      touchArea.SetDimensions(areaWidth, height * TOUCH_AREA.height * this.m_scale);
    }
  }

  private _AddCounter(barHeight: number): TextView {
    const counter = new TextView();
    counter.HorizontalAxisCenterline().Align(this.slideView.HorizontalAxisCenterline());
    // Starts one bar height down, which leaves room for the dialog's title bar of the same height.
    counter.AlignTopToTop(this.slideView, barHeight);
    counter.GetWidthFromPlatformTarget();
    counter.SetHeight(barHeight);
    counter.SetTextSize(this.fontSizes.Body);
    counter.SetTextAlignment(HorizontalAlignment.Center);
    this.slideView.AddView(counter);
    return counter;
  }

  private _AddPageTurner(side: 'left' | 'right', tooltip: string, turn: () => void): PageTurner {
    // The value is the name of a view method, so one body serves both sides and aligns like edges
    // with each other.
    const edge = side === 'left' ? 'LeftEdgeMidpoint' : 'RightEdgeMidpoint';
    const icon = `chevron_${side}.png`;
    const arrow = new IconButton(turn, icon, tooltip);
    arrow[edge]().Align(this.slideView[edge](), ARROW_INSET);
    // Takes the same callback as the arrow, so a press on either turns one page; the transparent
    // colour hides the icon.
    const touchArea = new IconButton(turn, icon, null, TRANSPARENT);
    // The area only enlarges the arrow, so keyboards and screen readers skip it.
    touchArea.SetFocusable(false);
    touchArea._Describe = () => ({});
    touchArea[edge]().Align(this.slideView[edge]());
    this.slideView.AddView(arrow);
    this.slideView.AddView(touchArea);
    return { arrow, touchArea };
  }
}

/**
 * Arrow and area come and go together, since an area left behind at the end of the guide would
 * still take presses.
 */
function offer({ arrow, touchArea }: PageTurner, isOffered: boolean): void {
  // The arrow ends up on top, where the mouse can reach its tooltip.
  for (const button of [touchArea, arrow]) {
    setShown(button, isOffered);
    button.BringToFront();
  }
}
