/*
 * Builds a full-page slide show from a definition and registers such pages under a name. OnLoad
 * lays out the pager, the navigation and the dots, then requests the localized texts; the page
 * count is set when they arrive, so slides are created with their texts at hand. Arrows, dots, the
 * caller's Next and Previous and OnPageBack turn pages through the pager. The pager's page change
 * then brings the dots and the button states in line, which makes its current page the one that
 * counts.
 */
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import { LOGE } from '../../pyxclientfx/core/log';
import { ResourcePath } from '../../pyxclientfx/images/paths/ResourcePath';
import { PagedHorizontalScrollView } from '../../pyxclientfx/lists/paging/PagedHorizontalScrollView';
import { PageIndicatorView } from '../../pyxclientfx/lists/paging/PageIndicatorView';
import { alignEdges } from '../../pyxclientfx/views/helpers/edges';
import type { View } from '../../pyxclientfx/views/View';
import { ViewGroup } from '../../pyxclientfx/views/ViewGroup';
import { screenContainer, uiContext } from '../../yarrowui/core/uiContext';
import { PageDotStrip } from './PageDotStrip';
import { QsgItemImageView } from './QsgItemImageView';
import { type Slide, type SlideTexts, slideHtml, textKeysOf } from './slides';

interface QuickStartDefinition {
  l10nNameSpace: string;
  viewGroupName?: string;
  slideData: Slide[];
  /** The page is shown modally, in a container of its own. */
  modalDisplay?: boolean;
}

/** Connects buttons of the caller to the page. The page replaces `Next` and `Previous` if they exist. */
export interface NavigatePageEvents {
  Next?: (() => void) | null;
  Previous?: (() => void) | null;
  ToggleNextButtonState?(isEnabled: boolean): void;
  TogglePreviousButtonState?(isEnabled: boolean): void;
}

type GuideArguments = [
  definition: QuickStartDefinition,
  toolbarConstructor?: (() => View) | null,
  navigatePageEvents?: NavigatePageEvents | null,
  onActivate?: ((this: PyxClientFxUiQuickStartGuide) => void) | null,
];

/** A host may define this to leave the app. */
declare const ExitAndroid: (() => void) | undefined;

const DEFAULT_NAME = 'PyxClientFxUiQuickStartGuide';
const BACKGROUND_COLOR = 0x7f7f7fff;
const BLACK = 0x000000ff;
const SCROLL_BAR_FLASH_DELAY_MS = 1500;

/** Registers a slide-show page under the definition's name, in place of any earlier view group of that name. */
export function PyxClientFxUiRegisterQuickStartGuide(...args: GuideArguments): void {
  // The registered class takes no constructor arguments, so it captures those of this call. Each
  // registration thus has a class and a definition of its own.
  class RegisteredGuide extends PyxClientFxUiQuickStartGuide {
    constructor() {
      super(...args);
    }
  }
  // Uses the same fallback as GetName, so the registered name and the reported one agree.
  ViewGroup.RegisterViewGroupConstructor(RegisteredGuide, args[0].viewGroupName || DEFAULT_NAME);
}

/** A full-page slide show with page dots and, optionally, a toolbar. */
export class PyxClientFxUiQuickStartGuide extends ViewGroup {
  slideShow: PagedHorizontalScrollView;
  pageIndicator: PageIndicatorView;
  /** By page position. The pager creates pages on demand, so there may be gaps. */
  private readonly slides = new Map<number, QsgItemImageView>();
  private readonly slidesData: Slide[];
  private readonly qsgNames: string[];
  /**
   * Empty until _LoadTexts has its answer; _CreateSlide reads it.
   */
  private responseData: SlideTexts = {};
  /** iOS shows its native dots without a strip. */
  private m_dotStrip?: PageDotStrip;
  /**
   * No layout has a size of -1, so the first report counts as a change in _OnResized.
   */
  private m_size = { width: -1, height: -1 };

  constructor(
    private readonly m_definition: GuideArguments[0],
    private readonly m_createToolbar?: GuideArguments[1],
    private readonly m_navigatePageEvents?: GuideArguments[2],
    private readonly m_onActivate?: GuideArguments[3],
  ) {
    super();
    this.slidesData = m_definition.slideData;
    this.qsgNames = textKeysOf(this.slidesData);
  }

  override GetName(): string {
    return this.m_definition.viewGroupName || DEFAULT_NAME;
  }

  override OnLoad(): void {
    // The slide show comes first because the dots are aligned to its edges and the focus goes to
    // it at the end.
    this._AddSlideShow(this.m_createToolbar?.());
    this._ConnectNavigation();
    this._AddPageIndicator();
    this._LoadTexts();
    this._FlashFirstSlideOnPhone();
    // With the focus on the slides, the arrow keys turn them.
    this.slideShow.SetFocus();
  }

  override OnActivate(): void {
    this.m_onActivate?.call(this);
  }

  override OnUnload(): void {
    this.GetContainerView().RemoveAllViews();
  }

  /**
   * Runs after a page change and after a slide is created. With 5 pages, page 0 offers only the
   * next page and page 4 only the previous one. With no pages yet, 0 < -1 is false, so neither is
   * offered.
   */
  private ToggleButtonStates(): void {
    const page = this.slideShow.GetCurrentPage();
    const hasNext = page < this.slideShow.GetPageCount() - 1;
    this.m_dotStrip?.EnableArrows(page > 0, hasNext);
    const events = this.m_navigatePageEvents;
    // The caller is told only if it supplies both callbacks; one alone is ignored.
    if (!events?.ToggleNextButtonState || !events.TogglePreviousButtonState) return;
    events.ToggleNextButtonState(hasNext);
    events.TogglePreviousButtonState(page > 0);
  }

  public HideText(): void {
    for (const slide of this.slides.values()) slide.HideText();
  }

  public ShowText(): void {
    for (const slide of this.slides.values()) slide.ShowText();
  }

  /**
   * Goes back one page, or leaves the app from the first page if the host offers that. The typeof
   * test is needed because naming an undeclared global directly would throw.
   */
  OnPageBack(): void {
    if (this.slideShow.GetCurrentPage() > 0) this._TurnBy(-1);
    else if (typeof ExitAndroid === 'function') ExitAndroid();
  }

  private _AddSlideShow(toolbar?: View): void {
    const container = this.GetContainerView();
    const slideShow = new PagedHorizontalScrollView();
    this.slideShow = slideShow;
    if (uiContext().IsWpfPlatform()) slideShow.EnableFastScrolling(true);
    slideShow.SetBackgroundColor(BACKGROUND_COLOR);
    // The handlers are set before _LoadTexts sets the page count, which is what gives the pager
    // pages to create.
    slideShow.CreatePageView = (position) => this._CreateSlide(position);
    slideShow.OnPageChanged = (index) => this._OnPageChanged(index);
    slideShow.OnLayoutChanged = (_left, _top, width, height) => this._OnResized(width, height);
    slideShow.RequestLayoutChangedCallback();
    // Without a toolbar the slides fill the screen. With one they fill the container, and their
    // top edge then moves to the lower edge of the toolbar.
    alignEdges(slideShow, toolbar ? container : screenContainer());
    if (toolbar) {
      toolbar.LeftTopCorner().Align(container.LeftTopCorner());
      toolbar.AlignRightToRight(container);
      container.AddView(toolbar);
      slideShow.AlignTopToBottom(toolbar);
    }
    container.AddView(slideShow);
  }

  private _ConnectNavigation(): void {
    const events = this.m_navigatePageEvents;
    if (!events) return;
    // The `in` test looks for the key, not its value: a caller passes `{ Next: null }` to have the
    // function filled in, and leaves the key out to go without it.
    if ('Next' in events) events.Next = () => this._TurnBy(1);
    if ('Previous' in events) events.Previous = () => this._TurnBy(-1);
  }

  /** The dots are light, so they lie on black. */
  private _AddPageIndicator(): void {
    const indicator = new PageIndicatorView();
    this.pageIndicator = indicator;
    indicator.SetBackgroundColor(BLACK);
    // Copies the indicator's page to the pager. Both events below use it, so whichever comes after
    // the dot has changed delivers the right page.
    const followDots = () => {
      this.slideShow.SetCurrentPage(indicator.GetCurrentPage());
      return true;
    };
    indicator.OnPointerUp = followDots;
    // A dot becomes current by its press gesture, which a host may report after the release.
    indicator.OnIndicatorPressGesture = followDots;
    // m_dotStrip stays undefined on this path, so ToggleButtonStates has no arrows to update.
    if (uiContext().IsIosPlatform()) {
      indicator.UseSystemViewDimensions();
      indicator.BottomEdgeMidpoint().Align(this.slideShow.BottomEdgeMidpoint());
      this.GetContainerView().AddView(indicator);
      return;
    }
    const strip = new PageDotStrip(indicator, (pages) => this._TurnBy(pages));
    this.m_dotStrip = strip;
    strip.SetBackgroundColor(BLACK);
    strip.LeftBottomCorner().Align(this.slideShow.LeftBottomCorner());
    strip.AlignRightToRight(this.slideShow);
    this.GetContainerView().AddView(strip);
  }

  private _LoadTexts(): void {
    const request = { nameSpace: this.m_definition.l10nNameSpace, fromFramework: false, names: this.qsgNames };
    this.Lifetime.Guard(PyxClientFx.GetLocalizedStrings(request)).Then(
      (texts) => {
        // Stored before the page count is set, because from then on the pager may create slides,
        // and these take their texts from here.
        this.responseData = texts;
        this.slideShow.SetPageCount(this.slidesData.length);
        this.pageIndicator.SetPageCount(this.slidesData.length);
        this.pageIndicator.SetCurrentPage(0);
      },
      () => LOGE('getLocalizedStrings.onError'),
    );
  }

  /** On a phone the text doesn't fit its box; the flash shows that it scrolls. */
  private _FlashFirstSlideOnPhone(): void {
    this.Lifetime.Guard(PyxClientFx.AbstractUiState.GetValue('VantrelIsPhone', false)).Then((isPhone) => {
      // The first slide is looked up when the delay is over, and is skipped if it does not exist
      // by then.
      if (isPhone)
        this.Lifetime.Delay(SCROLL_BAR_FLASH_DELAY_MS, () => this.slides.get(0)?.body.FlashScrollIndicators());
    });
  }

  private _CreateSlide(position: number): QsgItemImageView {
    const { title, body, image } = this.slidesData[position];
    // A modal page sizes the text box by its own container; null makes the slide use the screen.
    const slide = new QsgItemImageView(this.m_definition.modalDisplay ? this.GetContainerView() : null, position);
    slide.label.SetText(this.responseData[title]);
    slide.body.LoadHTMLString(slideHtml('font-family: Verdana, sans-serif;', this.responseData[body] ?? ''));
    slide.imageView.SetPath(new ResourcePath(image));
    this.slides.set(position, slide);
    // The first slide can appear without a page change, so the buttons get their state here as
    // well.
    this.ToggleButtonStates();
    return slide;
  }

  private _TurnBy(pages: number): void {
    const wanted = this.slideShow.GetCurrentPage() + pages;
    // Keeps the target within the pages. On page 4 of 5, turning by 1 wants 5 and gets 4. With no
    // pages the upper limit is -1, and the outer max turns it into 0.
    this.slideShow.SetCurrentPage(Math.max(0, Math.min(wanted, this.slideShow.GetPageCount() - 1)));
  }

  /** The iOS pager reports fractions, also slightly beyond either end. */
  private _OnPageChanged(index: number): void {
    // A report of 2.4 means page 2. Math.round(-0.2) is -0, which `|| 0` makes a plain 0, as it
    // does with NaN; -0.6 rounds to -1 and is dropped by the range check.
    const page = Math.round(index) || 0;
    if (page < 0 || page >= this.slideShow.GetPageCount()) return;
    this.pageIndicator.SetCurrentPage(page);
    this.slides.get(page)?.body.FlashScrollIndicators();
    this.ToggleButtonStates();
  }

  private _OnResized(width: number, height: number): void {
    // A layout report can repeat the known size, and then no slide needs a new fit.
    if (width === this.m_size.width && height === this.m_size.height) return;
    this.m_size = { width, height };
    for (const slide of this.slides.values()) slide.Resize();
  }
}
