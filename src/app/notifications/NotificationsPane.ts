/*
 * Takes a message from its arrival to its place on the screen. The text is wrapped and measured, a
 * countdown may start, and the state 'open' is requested; the card becomes visible only when a
 * report or a reply of the host reaches `_UpdateState`. The handle of the running countdown also
 * decides which icon shows and what a touch does, so it must be up to date before a state is
 * requested. Independently of this, the pane is aligned to the drawer or the screen, and
 * `screenRoom` may move it from there.
 */
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import type { IConfigurableCreateInfo } from '../../pyxclientfx/configurableui/items/IConfigurable';
import type { StateChange } from '../../pyxclientfx/configurableui/messages';
import { areaOf, moveTo, screenRoom } from '../../pyxclientfx/configurableui/room/ScreenRoom';
import type { Claim } from '../../pyxclientfx/configurableui/room/shareRoom';
import {
  ConfigurableUiWidgetControl,
  type WidgetOptions,
} from '../../pyxclientfx/configurableui/widgets/ConfigurableUiWidgetControl';
import { expectAnswer } from '../../pyxclientfx/core/bridge/hostMistakes';
import { Cursor, HorizontalAlignment, VerticalAlignment } from '../../pyxclientfx/core/enums';
import type { Release } from '../../pyxclientfx/core/lifetime/Lifetime';
import { LOGE } from '../../pyxclientfx/core/log';
import type { IconView } from '../../pyxclientfx/images/IconView';
import { TextView } from '../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../pyxclientfx/theming/ColorScheme';
import { LayoutScheme } from '../../pyxclientfx/theming/LayoutScheme';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import type { ViewDescription } from '../../pyxclientfx/views/ViewDescription';
import { screenContainer } from '../../yarrowui/core/uiContext';
import { BottomDrawer } from '../../yarrowui/drawers/activeDrawers';
import { onPress } from '../../yarrowui/helpers/pressByKeyboard';
import { CreateResourceIconView } from '../../yarrowui/helpers/views';
import { followScreenSize } from '../kit/followScreenSize';
import { LineSplitter } from './LineSplitter';
import type { NotificationsPaneState, NotificationsPaneStateReply } from './messages';

interface NotificationsPaneOptions extends WidgetOptions {
  /** The distance above the bottom of the screen, or above the bottom drawer. */
  bottomOffset?: number;
  /** The minimum width; -1 is 40 per cent of the screen. */
  width?: number;
}

const CONTROL_ID = 'NotificationsPane';
const DEFAULT_BOTTOM_OFFSET = 20;
const AUTOMATIC_WIDTH = -1;
const AUTOMATIC_WIDTH_SHARE = 0.4;
const REQUESTED_HEIGHT = 64;
const CHARACTERS_PER_LINE = 40;
const TEXT_SIZE = 14;
const TEXT_INSET = 8;
const LINE_HEIGHT = TEXT_SIZE + 12;
/** The room beside the longest line, for the insets and the icon. */
const EXTRA_WIDTH = 4 * TEXT_SIZE;
const ICON_SIZE = 16;
const ICON_INSET = 4;
const AUTO_HIDE_MS_PER_LINE = 2000;
const NO_AUTO_HIDE = -1;

/**
 * Shows short messages of the host as a card near the bottom of the screen. A message hides itself unless the user pins
 * it with a touch. The host owns the state: the pane asks for one, and shows or hides when the host reports it.
 */
export class NotificationsPane extends ConfigurableUiWidgetControl {
  readonly m_baseContainer = new ContainerView();
  private readonly m_textLines = new TextView(TextView.MultiTextViewType);
  readonly m_pin: IconView;
  readonly m_close: IconView;
  private readonly m_bottomInsetPixels: number;
  private readonly m_widthOption: number;
  /**
   * Kept after hiding, so that `OnRestore` can show it again. While it is empty, the pane claims
   * no room.
   */
  private m_lastNotification = '';
  /**
   * Set only while a countdown runs. Null while a message is open means that the message stays.
   */
  private m_cancelAutoHide: Release | null = null;
  /**
   * Set by the first `stateChanged`, not by the reply to `getState`, and never reset.
   */
  private m_hasHostReportedState = false;

  constructor(createInfo: IConfigurableCreateInfo, options: NotificationsPaneOptions) {
    super(createInfo, options);
    this.m_bottomInsetPixels = options.bottomOffset ?? DEFAULT_BOTTOM_OFFSET;
    this.m_widthOption = options.width ?? AUTOMATIC_WIDTH;
    this._AddCard();
    this.m_pin = this._AddIcon('pin.png');
    this.m_close = this._AddIcon('close.png');
    this.HorizontalAxisCenterline().Align(screenContainer().HorizontalAxisCenterline());
    this._ShowLines([]);
    this._QueryState();
    this.Lifetime.Listen(this, 'stateChanged', (state) => {
      this.m_hasHostReportedState = true;
      this._UpdateState(state);
    });
    this.Lifetime.Listen(this, 'notificationAdded', (text) => this._OnAddNotification(text));
    // The text already holds one line per row, so splitting it gives the lines without wrapping
    // again; only the size is worked out anew.
    followScreenSize(this, () => this._FitLines(this.m_textLines.GetText().split('\n')));
    screenRoom.Join(this, {
      role: 'message',
      GetClaims: () => this._GetClaims(),
      TakePlaces: ([place]) => moveTo(this, place),
      GoWithoutPlace: () => this._ShowOverOthers(),
    });
  }

  /** Shows a message in the pane of the active frontstage. The delay is in milliseconds; -1 keeps the message. */
  ShowMessage(message: string, autoHideDelay?: number | null): void {
    findActivePane()?._OnAddNotification(message, autoHideDelay);
  }

  /** Hides the pane of the active frontstage. */
  HideMessage(): void {
    findActivePane()?._SetState('hidden');
  }

  /** The card shows only if the host's state is "open". */
  override Show(): void {
    super.Show();
    this._QueryState();
  }

  public DoesMinimize(): boolean {
    return true;
  }

  public OnMinimize(): void {
    this._SetState('hidden');
  }

  public OnRestore(): void {
    // Starts a new countdown. If nothing has been shown yet, the empty text keeps the pane hidden.
    this._OnAddNotification(this.m_lastNotification);
  }

  override GetRequestedHeight(): number {
    return REQUESTED_HEIGHT;
  }

  override GetRequestedWidth(): number {
    return LayoutScheme.Current.WidgetCardWidth;
  }

  /** The pane ignores widget states. When its stage places it, it floats over the screen instead of joining a zone. */
  override OnChangeWidgetState({ Force }: StateChange): boolean {
    if (!Force) return false;
    this.ChangeParent(this.CurrentStage?.GetViewContext()?.GetContainerView());
    this.Show();
    return false;
  }

  override _Describe(): ViewDescription {
    // A screen reader can announce a change in a region of this role without moving the focus.
    return { ...super._Describe(), role: 'status' };
  }

  private _OnAddNotification(notification: string, autoHideDelay?: number | null): void {
    // Set before `_ShowLines`, which has the room shared out again, as `_GetClaims` makes no claim
    // for an empty text.
    this.m_lastNotification = notification;
    // Otherwise the countdown of the message before would hide this one early.
    this._CancelAutoHide();
    if (!notification) {
      this._SetState('hidden');
      return;
    }
    // Line breaks in the message are kept, and longer parts are wrapped at 40 characters. An empty
    // part yields no line, so 'One\n\nTwo' becomes two lines.
    const lines = notification.split('\n').flatMap((part) => new LineSplitter(part, CHARACTERS_PER_LINE).Lines());
    this._ShowLines(lines);
    this.BringToFront();
    // Three lines stay for 6000 ms. Null and undefined both select this default, while 0 is taken
    // as given.
    const delay = autoHideDelay ?? lines.length * AUTO_HIDE_MS_PER_LINE;
    if (delay !== NO_AUTO_HIDE) {
      this.m_cancelAutoHide = this.Lifetime.Delay(delay, () => {
        // Cleared first, as a countdown that has ended must not count as running.
        this.m_cancelAutoHide = null;
        this._SetState('hidden');
      });
    }
    // Comes after the countdown is set, since `_SetState` picks the icon by it.
    this._SetState('open');
  }

  private _SetState(state: NotificationsPaneState): void {
    // Not left to the host's report: a touch that pins asks for 'open' while the pane is open
    // already, and the icon must change even if no report follows.
    if (state === 'open') this._UpdateIconState();
    this.Request('setState', { state });
    // A host may leave out the report that a hidden pane stays hidden.
    if (state === 'open' && !this.m_hasHostReportedState) {
      // A destroyed pane counts as answered, since it has no more use for a report.
      const isAnswered = () => this.m_hasHostReportedState || this.__destroyed;
      expectAnswer(isAnswered, 'setState of the NotificationsPane with the notification "stateChanged"');
    }
  }

  private _UpdateState(state: string): void {
    if (state === 'hidden') {
      this.m_baseContainer.Hide();
    } else if (state === 'open') {
      this._UpdateIconState();
      this.m_baseContainer.Show();
    } else {
      LOGE('Unknown NotificationsPane state');
    }
  }

  /** The icon shows what a touch will do: pin the message, or close it. */
  private _UpdateIconState(): void {
    const [shown, hidden] = this.m_cancelAutoHide ? [this.m_pin, this.m_close] : [this.m_close, this.m_pin];
    shown.Show();
    hidden.Hide();
  }

  private _QueryState(): void {
    const apply = (reply: unknown) => this._UpdateState((reply as NotificationsPaneStateReply).state);
    this.Request('getState', null, this.Lifetime.Bind(apply));
  }

  private _OnCardPressed(): void {
    // Read before the countdown is cancelled. A touch during a countdown pins the message and the
    // next one hides it; a message without a countdown is hidden by the first touch.
    const wasCountingDown = this.m_cancelAutoHide !== null;
    this._CancelAutoHide();
    this._SetState(wasCountingDown ? 'open' : 'hidden');
  }

  private _CancelAutoHide(): void {
    this.m_cancelAutoHide?.();
    this.m_cancelAutoHide = null;
  }

  private _ShowLines(lines: string[]): void {
    const text = this.m_textLines;
    text.SetTextAlignment(lines.length === 1 ? HorizontalAlignment.Center : HorizontalAlignment.Left);
    text.SetText(lines.join('\n'));
    const drawer = BottomDrawer();
    if (drawer) this.AlignBottomToTop(drawer, this.m_bottomInsetPixels);
    else this.AlignBottomToBottom(screenContainer(), this.m_bottomInsetPixels);
    this._FitLines(lines);
  }

  private _FitLines(lines: string[]): void {
    const screen = screenContainer();
    const minWidth =
      this.m_widthOption === AUTOMATIC_WIDTH ? screen.GetWidth() * AUTOMATIC_WIDTH_SHARE : this.m_widthOption;
    // On a screen 1000 wide, a line of 380 gives max(400, 380 + 56) = 436. Without lines the
    // minimum remains, and the screen's width is the upper limit.
    const width = Math.max(
      minWidth,
      ...lines.map((line) => this.m_textLines.MeasureText(line, TEXT_SIZE) + EXTRA_WIDTH),
    );
    this.SetDimensions(Math.min(width, screen.GetWidth()), lines.length * LINE_HEIGHT);
    // The claim depends on the size, so the room is shared out again once the size is set.
    screenRoom.Rearrange();
  }

  /** Above the bottom drawer, or at the bottom of a screen that the open drawer fills. From there it moves out of the way. */
  private _GetClaims(): Claim[] {
    if (!this.m_lastNotification || !this.GetParent()?.IsVisible()) return [];
    const place = areaOf(this);
    const bottom = areaOf(screenContainer()).bottom - this.m_bottomInsetPixels;
    const atBottom = { ...place, top: bottom - this.GetHeight(), bottom };
    // With a drawer that fills a screen of 800, a pane of one line would lie from -46 to -20, so
    // only the place from 754 to 780 is offered.
    return [{ places: place.top < 0 ? [atBottom] : [place, atBottom], moves: ['top', 'right', 'left'] }];
  }

  private _ShowOverOthers(): void {
    this.BringToFront();
    moveTo(this, this._GetClaims()[0].places[0]);
  }

  private _AddCard(): void {
    const { ForegroundColor, BackgroundColor } = ColorScheme.Current;
    const card = this.m_baseContainer;
    onPress(card, () => this._OnCardPressed());
    card.SetCursor(Cursor.Pointer);
    card.Hide();
    card.FitInView(this);

    const text = this.m_textLines;
    text.Configure({
      background: BackgroundColor,
      border: { width: 1, color: ForegroundColor },
      corner: { radius: 8 },
      text: {
        color: ForegroundColor,
        size: TEXT_SIZE,
        padding: [TEXT_INSET, 0, TEXT_INSET, 0],
        verticalAlignment: VerticalAlignment.Middle,
      },
    });
    text.SetIsMultiline(true);
    // Lets a touch on the text reach the card, which handles the press.
    text.SetDisablePointerEvents();
    text.FitInView(card);
  }

  private _AddIcon(name: string): IconView {
    const icon = CreateResourceIconView(name, ColorScheme.Current.ForegroundColor, ICON_SIZE, ICON_SIZE);
    // Both icons take the same corner, as only one of them is shown at a time.
    icon.RightTopCorner().Align(this.RightTopCorner(), ICON_INSET, false, ICON_INSET, false);
    this.m_baseContainer.AddView(icon);
    return icon;
  }
}

function findActivePane(): NotificationsPane | null {
  const control = getManager().Frontstage()?.GetControl(CONTROL_ID);
  // Null if there is no frontstage or if another kind of control has this id; the callers then do
  // nothing.
  return control instanceof NotificationsPane ? control : null;
}
