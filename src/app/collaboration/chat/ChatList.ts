/*
 * Keeps the lines of a chat and draws each as a coloured bubble whose side and margins depend on
 * who wrote it. Every change to the lines goes on to the base list, which asks here for the row
 * heights before rows are configured. A height is the larger of an estimate from the text's length
 * and a real measurement, so rows are usable even before the first layout.
 */
import { VerticalAlignment } from '../../../pyxclientfx/core/enums';
import type { TextView } from '../../../pyxclientfx/text/TextView';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { GridListSelectionType } from '../../../yarrowui/core/enums';
import { LineList } from '../LineList';
import { createWrappingLabel } from '../messageDialogs';
import { ChatMessage, MessageType } from './ChatMessage';

const DEFAULT_ROW_HEIGHT = 48;
/** The least height of a row, by the length of its text. Wide letters and narrow lists need more. */
const ESTIMATE = { charactersPerLine: 46, lineHeight: 21, extraHeight: 19 };
const BUBBLE = { textSize: 14, padding: 5, cornerRadius: 20, top: 4, bottom: 1 };
const ChatColors = {
  IncomingMessageColor: 0x80c5f0ff,
  OutgoingMessageColor: 0xd2d2d2ff,
  StatusMessageColor: 0xeef0f3ff,
};
/**
 * The margins also narrow the width used for measuring: 3 + 30 = 33 for an incoming line, 30 + 10
 * = 40 for an outgoing one.
 */
const LOOKS = {
  [MessageType.Incoming]: { color: ChatColors.IncomingMessageColor, left: 3, right: 30 },
  [MessageType.Outgoing]: { color: ChatColors.OutgoingMessageColor, left: 30, right: 10 },
  [MessageType.Status]: { color: ChatColors.StatusMessageColor, left: 3, right: 3 },
};

/**
 * Rows and the measuring probe share this set-up, so that a text wraps alike in both.
 */
function createBubble(): TextView {
  const bubble = createWrappingLabel('', BUBBLE.textSize);
  bubble.SetTextPadding(BUBBLE.padding, 0, BUBBLE.padding, 0);
  return bubble;
}

class ChatRow extends ContainerView {
  private readonly m_label = createBubble();

  constructor() {
    super();
    this.m_label.SetTextVerticalAlignment(VerticalAlignment.Middle);
    this.m_label.SetCornerRadius(BUBBLE.cornerRadius);
    this.m_label.FitInView(this, 0, BUBBLE.top, 0, BUBBLE.bottom);
  }

  ShowLine({ message, type }: ChatMessage): void {
    if (message === undefined) return;
    const { color, left, right } = LOOKS[type];
    this.m_label.SetText(message);
    this.m_label.SetBackgroundColor(color);
    this.m_label.AlignLeftToLeft(this, left);
    this.m_label.AlignRightToRight(this, right);
  }
}

/** The lines of the chat: the peer's to the left, the user's to the right, and status lines across. */
export class ChatList extends LineList {
  messages: ChatMessage[] = [];

  constructor() {
    super(createBubble());
    this.Configure({ rowHeight: DEFAULT_ROW_HEIGHT, selectionType: GridListSelectionType.SingleSelection });
  }

  /**
   * The line must be in `messages` before the update, which measures the rows from the old item
   * count up to the new one.
   */
  AddNewMessage(text: string, type = MessageType.Status): ChatMessage {
    const line = new ChatMessage();
    line.setType(type);
    line.setMessage(text);
    this.messages.push(line);
    this.UpdateMessageList();
    return line;
  }

  /** Changes the text of a status line, or adds a new one if that line is not in the list. Returns the line. */
  RewriteStatus(line: ChatMessage | null, text: string): ChatMessage {
    // Lines are found by identity, so two lines with equal text are not confused.
    const position = line ? this.messages.lastIndexOf(line) : -1;
    if (!line || position < 0) return this.AddNewMessage(text);
    line.setMessage(text);
    this._FitRow(position);
    this.Update();
    return line;
  }

  /**
   * Takes over the given array without copying it; later lines are pushed onto that same array.
   */
  SetMessages(lines: ChatMessage[]): void {
    this.messages = lines;
    // With the count back at 0, the update measures all rows again instead of keeping heights of
    // the former lines.
    this.SetItemCount(0, 0, true);
    this.UpdateMessageList();
  }

  override CreateItemView(): ChatRow {
    return new ChatRow();
  }

  override ConfigureItemView(row: ChatRow, position: number): void {
    const line = this.messages[position];
    if (line) row.ShowLine(line);
  }

  protected override _CountLines(): number {
    return this.messages.length;
  }

  /**
   * A text of 100 characters is estimated at 3 lines, so 3 * 21 = 63. If the probe measures 84,
   * the row becomes 84 + 19 = 103 high.
   */
  protected override _ComputeRowHeight(position: number): number {
    const { message = '', type } = this.messages[position];
    const { left, right } = LOOKS[type];
    return Math.max(estimateTextHeight(message), this._MeasureText(message, left + right)) + ESTIMATE.extraHeight;
  }
}

/**
 * Each paragraph counts at least one line, even an empty one. Paragraphs of 10 and 50 characters
 * give 1 + 2 = 3 lines.
 */
function estimateTextHeight(text: string): number {
  // Pasted text can contain line breaks.
  const lineCount = text
    .split('\n')
    .reduce((count, paragraph) => count + Math.floor(paragraph.length / ESTIMATE.charactersPerLine) + 1, 0);
  return lineCount * ESTIMATE.lineHeight;
}
