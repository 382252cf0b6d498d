import { VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { SectionListView } from '../../../pyxclientfx/lists/SectionListView';
import type { TextView } from '../../../pyxclientfx/text/TextView';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { GridListSelectionType } from '../../../yarrowui/core/enums';
import { createWrappingLabel } from '../messageDialogs';
import { ChatMessage, MessageType } from './ChatMessage';

const DEFAULT_ROW_HEIGHT = 48;
/** The least height of a row, by the length of its text. Wide letters and narrow lists need more. */
const ESTIMATE = { charactersPerLine: 46, lineHeight: 21, extraHeight: 19 };
const BUBBLE = { textSize: 14, padding: 10, cornerRadius: 20, top: 4, bottom: 1 };
const ChatColors = {
  IncomingMessageColor: 0x80c5f0ff,
  OutgoingMessageColor: 0xd2d2d2ff,
  StatusMessageColor: 0xeef0f3ff,
};
const LOOKS = {
  [MessageType.Incoming]: { color: ChatColors.IncomingMessageColor, left: 3, right: 30 },
  [MessageType.Outgoing]: { color: ChatColors.OutgoingMessageColor, left: 30, right: 10 },
  [MessageType.Status]: { color: ChatColors.StatusMessageColor, left: 3, right: 3 },
};

function createBubble(): TextView {
  const bubble = createWrappingLabel('', BUBBLE.textSize);
  bubble.SetTextPadding(BUBBLE.padding, 0, BUBBLE.padding, 0);
  return bubble;
}

class ChatRow extends ContainerView {
  private readonly label = createBubble();

  constructor() {
    super();
    this.label.SetTextVerticalAlignment(VerticalAlignment.Middle);
    this.label.SetCornerRadius(BUBBLE.cornerRadius);
    this.label.FitInView(this, 0, BUBBLE.top, 0, BUBBLE.bottom);
  }

  ShowLine({ message, type }: ChatMessage): void {
    if (message === undefined) return;
    const { color, left, right } = LOOKS[type];
    this.label.SetText(message);
    this.label.SetBackgroundColor(color);
    this.label.AlignLeftToLeft(this, left);
    this.label.AlignRightToRight(this, right);
  }
}

/** The lines of the chat: the peer's to the left, the user's to the right, and status lines across. */
export class ChatList extends SectionListView {
  messages: ChatMessage[] = [];
  /** Never shown: it tells how high a text is in a bubble. */
  private readonly m_probe = this.Lifetime.Own(createBubble());
  private m_fittedWidth = 0;

  constructor() {
    super();
    this.Configure({ rowHeight: DEFAULT_ROW_HEIGHT, selectionType: GridListSelectionType.SingleSelection });
    this.SetSectionCount(1);
    this.RequestLayoutChangedCallback();
  }

  /** Keeps the newest line in sight, also when the on-screen keyboard leaves less room. */
  override OnLayoutChanged(_left: number, _top: number, width: number): void {
    if (width === 0) return;
    if (width !== this.m_fittedWidth) {
      this.m_fittedWidth = width;
      for (const position of this.messages.keys()) this._FitRow(position);
      this.Update();
    }
    this.ScrollToBottom();
  }

  AddNewMessage(text: string, type = MessageType.Status): ChatMessage {
    const line = new ChatMessage();
    line.setType(type);
    this._SetText(line, this.messages.push(line) - 1, text);
    this.UpdateMessageList();
    return line;
  }

  /** Changes the text of a status line, or adds a new one if that line is not in the list. Returns the line. */
  RewriteStatus(line: ChatMessage | null, text: string): ChatMessage {
    const position = line ? this.messages.lastIndexOf(line) : -1;
    if (!line || position < 0) return this.AddNewMessage(text);
    this._SetText(line, position, text);
    this.Update();
    return line;
  }

  SetMessages(lines: ChatMessage[]): void {
    this.messages = lines;
    this.ClearCustomRowHeights();
    for (const [position, line] of lines.entries()) this._SetText(line, position, line.message ?? '');
    this.UpdateMessageList();
  }

  /** Shows all lines, and scrolls to the newest. */
  UpdateMessageList(): void {
    this.SetItemCount(this.messages.length);
    this.FlashScrollIndicators();
    this.ScrollToBottom();
  }

  override CreateItemView(): ChatRow {
    return new ChatRow();
  }

  override ConfigureItemView(row: ChatRow, position: number): void {
    const line = this.messages[position];
    if (line) row.ShowLine(line);
  }

  /** The list reads a row's height before it configures the row, so the height is set together with the text. */
  private _SetText(line: ChatMessage, position: number, text: string): void {
    line.setMessage(text);
    this._FitRow(position);
  }

  private _FitRow(position: number): void {
    const { message = '', type } = this.messages[position];
    const height = Math.max(estimateTextHeight(message), this._MeasureText(message, type));
    this.SetCustomRowHeight(position, height + ESTIMATE.extraHeight);
  }

  /** Returns 0 before the first layout, and on hosts that can't measure. */
  private _MeasureText(text: string, type: MessageType): number {
    if (this.m_fittedWidth === 0) return 0;
    const { left, right } = LOOKS[type];
    this.m_probe.SetText(text);
    return Math.ceil(this.m_probe.Measure(this.m_fittedWidth - left - right, 0).height);
  }
}

function estimateTextHeight(text: string): number {
  // Pasted text can contain line breaks.
  const lineCount = text
    .split('\n')
    .reduce((count, paragraph) => count + Math.floor(paragraph.length / ESTIMATE.charactersPerLine) + 1, 0);
  return lineCount * ESTIMATE.lineHeight;
}
