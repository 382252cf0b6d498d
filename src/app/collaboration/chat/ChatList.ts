import { VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { SectionListView } from '../../../pyxclientfx/lists/SectionListView';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { GridListSelectionType } from '../../../yarrowui/core/enums';
import { createWrappingLabel } from '../messageDialogs';
import { ChatMessage, MessageType } from './ChatMessage';

const DEFAULT_ROW_HEIGHT = 48;
/** Heights are estimated from the length of the text, so that no text has to be measured. */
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

class ChatRow extends ContainerView {
  readonly label = createWrappingLabel('', BUBBLE.textSize);

  constructor() {
    super();
    this.label.SetTextPadding(BUBBLE.padding, 0, BUBBLE.padding, 0);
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

  constructor() {
    super();
    this.Configure({ rowHeight: DEFAULT_ROW_HEIGHT, selectionType: GridListSelectionType.SingleSelection });
    this.SetSectionCount(1);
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
    // Pasted text can contain line breaks.
    const lineCount = text
      .split('\n')
      .reduce((count, paragraph) => count + Math.floor(paragraph.length / ESTIMATE.charactersPerLine) + 1, 0);
    this.SetCustomRowHeight(position, lineCount * ESTIMATE.lineHeight + ESTIMATE.extraHeight);
  }
}
