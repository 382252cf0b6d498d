/*
 * Shows the host's messages in a resizable dialog with two tabs above a scrolling list. A sync
 * message serves only as a signal: it starts a new query, whose reply replaces the stored array
 * and rebuilds the list. Changing tabs rebuilds the list from the same array without asking the
 * host. The link to the host hangs on a child lifetime that ends on dismissal, which also tells
 * the owner that the dialog is closed. The tabs have to be built before the list is aligned below
 * them and before one of them is made active.
 */
import type { Message } from '../../core/bridge/Message';
import { defaultContainer } from '../../core/contexts/defaultContainer';
import { HorizontalAlignment, StatusType, VerticalAlignment } from '../../core/enums';
import { host } from '../../core/hostFunctions';
import { LOGE } from '../../core/log';
import { uiContext } from '../../core/shared';
import type { IconView } from '../../images/IconView';
import { GetStatusIcon } from '../../images/iconUtils';
import { AlertDialog } from '../../popups/AlertDialog';
import { DialogContainerView } from '../../popups/DialogContainerView';
import { ClickableTextView } from '../../text/ClickableTextView';
import { FormattedTextView } from '../../text/FormattedTextView';
import { measureWidest } from '../../text/measureWidest';
import { TextView } from '../../text/TextView';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { PlatformTextSizes } from '../../theming/platformStyles';
import { ContainerView } from '../../views/ContainerView';
import { keepInsideParent, moveInsideParent } from '../../views/helpers/keepInsideParent';
import { VerticalScrollView } from '../../views/scrolling/VerticalScrollView';
import { View } from '../../views/View';
import type { MessageEntry } from '../messages';
import { LINE_FACTOR } from '../StatusField';
import { MessageTypeButton, TAB_HEIGHT_FACTOR } from './MessageTypeButton';

/** The field that opens the dialog and holds its texts. The dialog may outlive it. */
export interface MessageCenterOwner {
  m_titleMessages: string;
  m_detailsLinkText: string;
  m_titleDetails: string;
  m_labelAll: string;
  m_labelProblems: string;
  m_msgNoMessagesAvailable: string;
  m_msgNoProblemsAvailable: string;
  SetIsDialogOpen(isOpen: boolean): void;
}

const SIZE = { width: 400, height: 300 };
const MINIMUM_SIZE = { width: 200, height: 100 };
const MAX_MESSAGES = 100;
const HALF = 50;

/**
 * Several priorities can share a status. Only 10 and 17 are errors and so appear under the
 * problems tab; 11 is a warning and is left out there. A priority that is not in the map gets no
 * icon and does not count as a problem.
 */
const STATUS_OF_PRIORITY = new Map<number, StatusType>([
  [10, StatusType.Error],
  [11, StatusType.Warning],
  [12, StatusType.Info],
  [13, StatusType.Info],
  [17, StatusType.Error],
]);

/** Lists the host's messages, the newest first, and keeps the list current. Two tabs show all or only the problems. */
export class MessageCenterDialog extends DialogContainerView {
  private static readonly MESSAGE_SyncNotificationMessages = 'ClientNotificationsManager.Messages.SyncMessages';
  private static readonly MESSAGE_QueryMessageDetails = 'ClientNotificationsManager.Messages.QueryMessageDetails';

  m_msgArray: MessageEntry[] = [];
  private m_showOnlyProblemMessages = false;
  private m_parentStatusField: MessageCenterOwner;
  private m_detailsLabel: string;
  private m_detailsDialogTitle: string;
  private m_dialogContentContainer = new ContainerView();
  private m_buttonContainer = new ContainerView();
  private m_allMsgButton: MessageTypeButton;
  private m_problemMsgButton: MessageTypeButton;
  m_msgContainer = new VerticalScrollView();
  /** Ends when the dialog is dismissed, or destroyed with its container. */
  private readonly m_whileOpen = this.Lifetime.CreateChild();

  constructor(parent: MessageCenterOwner) {
    super(parent.m_titleMessages);
    this.m_parentStatusField = parent;
    // Copied once, so these two texts stay as they were when the dialog opened, even if the
    // owner's fields change later. The texts for an empty list are read from the owner when they
    // are needed.
    this.m_detailsLabel = parent.m_detailsLinkText;
    this.m_detailsDialogTitle = parent.m_titleDetails;
    // Uses the child lifetime rather than the dialog's own, so that listening stops as soon as the
    // dialog is dismissed.
    this.m_whileOpen.OnWholeMessage(MessageCenterDialog.MESSAGE_SyncNotificationMessages, (message) =>
      this.HandleMessages(message),
    );
    // The owner opens no second dialog while it believes this one is open. Without this callback
    // its button would do nothing after the first dismissal.
    this.m_whileOpen.Add(() => parent.SetIsDialogOpen(false));
    this._AddTabBar();
    this._AddList();
    this.SetDimensions(Math.min(SIZE.width, getScreenRoom()), SIZE.height);
    this.SetMinimumWidth(MINIMUM_SIZE.width);
    this.SetMinimumHeight(MINIMUM_SIZE.height);
    this.Lifetime.Listen(uiContext(), 'CSC', () => this._StayOnScreen());
    this.SetBackgroundColor(ColorScheme.Current.BackgroundColor);
    this.SetContentView(this.m_dialogContentContainer);
    // Marks the active tab without building the list. No message has arrived yet, so a refresh
    // would show the text for an empty list until the reply comes.
    this.ShowOnlyProblems(false, false);
    this.QueryMessages();
  }

  public ShowOnlyProblems(showOnlyProblems: boolean, refresh: boolean): void {
    this.m_showOnlyProblemMessages = showOnlyProblems;
    this.m_problemMsgButton.SetActive(showOnlyProblems);
    this.m_allMsgButton.SetActive(!showOnlyProblems);
    if (refresh) this.LoadMessageList();
  }

  QueryMessages(): void {
    this.m_whileOpen.Send(MessageCenterDialog.MESSAGE_QueryMessageDetails, { maxMessages: MAX_MESSAGES }).Then(
      (entries) => {
        // A null reply leaves the list as it is, and so does a failed query, which is only logged.
        // An empty array does replace the list, and brings up the text for no messages.
        if (!entries) return;
        this.m_msgArray = entries;
        this.LoadMessageList();
      },
      () => LOGE('Error Querying Messages in MessageCenterDialog.QueryMessages '),
    );
  }

  HandleMessages(message: Message): void {
    if (message.IsOfType(MessageCenterDialog.MESSAGE_SyncNotificationMessages)) this.QueryMessages();
  }

  private IsProblemStatus(priority: number): boolean {
    return STATUS_OF_PRIORITY.get(priority) === StatusType.Error;
  }

  public GetStatusIcon(priority: number): IconView | null {
    const status = STATUS_OF_PRIORITY.get(priority);
    // Compared with undefined instead of tested for truth, so that a status whose value is 0 would
    // still get its icon.
    return status === undefined ? null : GetStatusIcon(status, LayoutScheme.Current.SmallIconSize);
  }

  override OnDismiss(): void {
    // Ends the sync messages and runs the callback added in the constructor, which lets the owner
    // open a dialog again.
    this.m_whileOpen.End();
  }

  /** The list lies over the grip. It must not take the finger that resizes the dialog. */
  override PrepareForResize(resizeControl: View): void {
    super.PrepareForResize(resizeControl);
    this.m_msgContainer.SetScrollingEnabled(false);
  }

  override CleanupAfterResize(): void {
    super.CleanupAfterResize();
    // Undoes the switch made in PrepareForResize. Without it the list could no longer be scrolled
    // after the first resize.
    this.m_msgContainer.SetScrollingEnabled(true);
  }

  // The list

  private LoadMessageList(): boolean {
    const { SmallMargin, VerySmallMargin, SmallIconSize } = LayoutScheme.Current;
    const list = this.m_msgContainer;
    // The room kept free for the details link, measured once for the whole list. Rows without a
    // link keep it free too, so all messages wrap at the same width.
    const detailOffset = measureWidest([this.m_detailsLabel], PlatformTextSizes.Current.Caption) * LINE_FACTOR;
    list.RemoveAllViews();
    let previous: View | null = null;
    // The filter returns a new array, so reversing it leaves m_msgArray in the host's order for
    // the next rebuild. Entries that arrive as 1, 2, 3 are listed as 3, 2, 1.
    for (const entry of this.m_msgArray.filter((candidate) => this._IsListed(candidate)).reverse()) {
      const row = this.CreateMessageContainer(list, entry, detailOffset, 2 * SmallMargin, 2 * SmallIconSize, !previous);
      row.AlignLeftToLeft(list);
      row.AlignRightToRight(list);
      // Each row hangs below the one before it, so a row that changes its height later moves those
      // that follow.
      if (previous) row.AlignTopToBottom(previous);
      else row.AlignTopToTop(list, VerySmallMargin);
      previous = list.AddView(row);
    }
    // Still null if no entry passed the filter, whether the array is empty or the problems tab
    // merely finds no errors in it.
    if (!previous) this._AddEmptyText();
    return true;
  }

  /**
   * Puts the icon at the left, the link at the right if there are details, and the message between
   * them. The offsets come from the caller, so they are the same for the whole list.
   */
  private CreateMessageContainer(
    _parent: ContainerView,
    entry: MessageEntry,
    detailOffset: number,
    lineOffset: number,
    iconOffset: number,
    isFirstEntry: boolean,
  ): ContainerView {
    const { SmallMargin } = LayoutScheme.Current;
    const row = new ContainerView();
    if (!isFirstEntry) addSeparator(row, lineOffset);
    const icon = this.GetStatusIcon(entry.priority);
    if (icon) {
      icon.LeftEdgeMidpoint().Align(row.LeftEdgeMidpoint(), SmallMargin);
      row.AddView(icon);
    }
    if (entry.detailedMsg) {
      const link = this.CreateDetailLink(entry);
      link.RightEdgeMidpoint().Align(row.RightEdgeMidpoint(), SmallMargin);
      row.AddView(link);
    }
    const message = createMessageView(entry.briefMsg ?? '');
    // The text starts at iconOffset even if the priority has no icon, so the messages stay in line
    // with each other.
    message.LeftTopCorner().Align(row.LeftTopCorner(), iconOffset, false, SmallMargin, false);
    message.AlignRightToRight(row, detailOffset);
    row.AddView(message);
    // The height cannot be fixed here, because it depends on how the message wraps at the current
    // width, which changes when the dialog is resized.
    followHeight(row, message, icon);
    return row;
  }

  CreateDetailLink({ detailedMsg = '' }: MessageEntry): ClickableTextView {
    const link = new ClickableTextView();
    link.GetWidthFromPlatformTarget();
    link.GetHeightFromPlatformTarget();
    link.SetTextSize(PlatformTextSizes.Current.Caption);
    link.SetTextAlignment(HorizontalAlignment.Right);
    link.SetTextVerticalAlignment(VerticalAlignment.Middle);
    link.SetText(this.m_detailsLabel);
    link.SetHyperlinkTextColor(ColorScheme.Current.ActiveForegroundColor);
    link.AddApplicationData({ messageData: { detailedMsg } });
    link.OnTextClicked = () => {
      // Made anew for each click and handed to the dialog's lifetime, which then owns it.
      const alert = this.Lifetime.Own(new AlertDialog(this.m_detailsDialogTitle, detailedMsg));
      keepInsideParent(alert);
      alert.ShowRight(null, link.RightEdgeMidpoint());
    };
    return link;
  }

  private _IsListed({ briefMsg, priority }: MessageEntry): boolean {
    // The loose comparison covers null and undefined: an entry without a brief text appears under
    // neither tab, while one with an empty text is still listed.
    return briefMsg != null && (!this.m_showOnlyProblemMessages || this.IsProblemStatus(priority));
  }

  private _AddEmptyText(): void {
    // Read at this moment, so a text that the owner has looked up since the dialog opened is used
    // the next time the list turns out empty.
    const { m_msgNoProblemsAvailable, m_msgNoMessagesAvailable } = this.m_parentStatusField;
    const text = new TextView();
    text.SetText(this.m_showOnlyProblemMessages ? m_msgNoProblemsAvailable : m_msgNoMessagesAvailable);
    text.SetTextSize(PlatformTextSizes.Current.Body);
    text.SetTextAlignment(HorizontalAlignment.Center);
    text.SetTextVerticalAlignment(VerticalAlignment.Middle);
    text.Midpoint().Align(this.m_msgContainer.Midpoint());
    this.m_msgContainer.AddView(text);
  }

  // The frame

  private _AddTabBar(): void {
    const content = this.m_dialogContentContainer;
    const bar = this.m_buttonContainer;
    bar.SetHeight(PlatformTextSizes.Current.Title * TAB_HEIGHT_FACTOR);
    bar.LeftTopCorner().Align(content.LeftTopCorner());
    bar.AlignRightToRight(content);
    content.AddView(bar);
    this.m_allMsgButton = this._AddTab(this.m_parentStatusField.m_labelAll, false);
    this.m_problemMsgButton = this._AddTab(this.m_parentStatusField.m_labelProblems, true);

    const line = new View();
    line.SetHeight(1);
    line.SetBackgroundColor(ColorScheme.Current.ActiveForegroundColor);
    line.LeftTopCorner().Align(bar.LeftBottomCorner());
    line.AlignRightToRight(bar);
    content.AddView(line);
  }

  /** The tab of all messages takes the left half of the bar. */
  private _AddTab(label: string, showsProblems: boolean): MessageTypeButton {
    const bar = this.m_buttonContainer;
    const tab = new MessageTypeButton(label);
    // The two tabs mirror each other: the one for all messages has offsets 0 and HALF, the one for
    // problems HALF and 0, so they meet in the middle of the bar.
    tab.AlignLeftToLeft(bar, showsProblems ? HALF : 0, true);
    tab.AlignRightToRight(bar, showsProblems ? 0 : HALF, true);
    tab.VerticalAxisCenterline().Align(bar.VerticalAxisCenterline());
    // Refreshes even if this tab is already active, which rebuilds the same list.
    tab.OnPressed(() => this.ShowOnlyProblems(showsProblems, true));
    bar.AddView(tab);
    return tab;
  }

  private _AddList(): void {
    this.m_msgContainer.LeftTopCorner().Align(this.m_buttonContainer.LeftBottomCorner());
    this.m_msgContainer.RightBottomCorner().Align(this.m_dialogContentContainer.RightBottomCorner());
    this.m_dialogContentContainer.AddView(this.m_msgContainer);
  }

  private _StayOnScreen(): void {
    // The width is reduced first, because the position that fits depends on it. It can only shrink
    // here: a dialog narrowed to 340 keeps that width when the screen becomes wider again.
    this.SetWidth(Math.min(this.GetWidth(), getScreenRoom()));
    moveInsideParent(this);
  }
}

/** On a phone the dialog is narrower, or its close button would lie off the screen. */
function getScreenRoom(): number {
  // A container 360 wide with a margin of 8 leaves 344. Without a container, or while its width is
  // still 0, the result is infinite, so the callers' Math.min keeps the width they had.
  return (defaultContainer()?.GetWidth() || Number.POSITIVE_INFINITY) - 2 * LayoutScheme.Current.SmallMargin;
}

function addSeparator(row: ContainerView, inset: number): void {
  const line = new View();
  line.SetHeight(1);
  line.SetBorderWidth(1);
  line.SetBorderColor(ColorScheme.Current.DefaultControlBorder);
  line.AlignTopToTop(row);
  line.AlignLeftToLeft(row, inset);
  line.AlignRightToRight(row, inset);
  row.AddView(line);
}

function createMessageView(text: string): View {
  // The characters that begin a closing tag decide. A text such as 'a < b' lacks them and goes to
  // the plain view, whose text can be selected.
  const view = text.includes('</') ? new FormattedTextView() : new TextView();
  if (view instanceof TextView) {
    view.SetIsMultiline(true);
    view.SetText(text);
    view.EnableTextSelection();
  } else {
    if (!host.PYXCLIENTFXJS_WPF_PLATFORM) view.SetIsMultiline(true);
    view.SetTaggedText(text);
  }
  view.SetTextSize(PlatformTextSizes.Current.Body);
  view.SetTextVerticalAlignment(VerticalAlignment.Middle);
  view.GetHeightFromPlatformTarget();
  return view;
}

function followHeight(row: View, message: View, icon: View | null): void {
  // The host rounds heights, so comparing with the row's own would never settle.
  let lastHeight = 0;
  row.OnLayoutChanged = () => {
    // The taller of the two sets the height, with a margin above and below: a message of 40, an
    // icon of 16 and a margin of 4 give 48. A missing icon counts as 0.
    const height = Math.max(message.GetHeight(), icon?.GetHeight() ?? 0) + 2 * LayoutScheme.Current.VerySmallMargin;
    if (height !== lastHeight) row.SetHeight(height);
    lastHeight = height;
  };
  row.RequestLayoutChangedCallback();
}
