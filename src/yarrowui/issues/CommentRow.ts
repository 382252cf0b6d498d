/*
 * Builds the four views of a comment and puts them straight into the list, without a container of
 * their own. The constructor fixes sizes and alignments once, and `ShowComment` fills in the
 * contents, which may happen again with another comment. Rows form a chain, since each one hangs
 * below the comment text of the row above.
 */
import { DateFormat, HorizontalAlignment, TimeFormat, VerticalAlignment } from '../../pyxclientfx/core/enums';
import { TextView } from '../../pyxclientfx/text/TextView';
import type { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { View } from '../../pyxclientfx/views/View';
import { uiContext } from '../core/uiContext';
import { DeviceIsPhone } from '../helpers/device';
import type { IssueComment } from './records';

const GAP = 5;
const TEXT_SIZE = 16;
const DATE_WIDTH = 155;
const HEADER_HEIGHT = { phone: 30, other: 40 };
const SHADE = 0xb0b0b0b0;

/** The views that show one comment: its author and date, with its text below them. */
export class CommentRow {
  readonly background = new View();
  readonly nameLabel = new TextView();
  private readonly m_dateLabel = new TextView();
  private readonly m_commentLabel = new TextView();

  /**
   * `rowAbove` is undefined for the first row only, which then aligns to the top of the list.
   * Shading is settled here and stays with the position, whichever comment the row shows later.
   */
  constructor(list: ContainerView, rowAbove: CommentRow | undefined, isShaded: boolean) {
    const { background, nameLabel, m_dateLabel: dateLabel, m_commentLabel: commentLabel } = this;
    const height = DeviceIsPhone() ? HEADER_HEIGHT.phone : HEADER_HEIGHT.other;
    nameLabel.Configure({ height, text: { size: TEXT_SIZE, padding: [GAP, 0, 0, 0] } });
    dateLabel.Configure({
      height,
      width: DATE_WIDTH,
      text: { size: TEXT_SIZE, padding: [0, 0, GAP, 0], alignment: HorizontalAlignment.Right },
    });
    commentLabel.SetIsMultiline(true);
    commentLabel.Configure({
      text: { size: TEXT_SIZE, padding: [GAP, GAP, GAP, GAP], verticalAlignment: VerticalAlignment.Top },
    });
    if (isShaded) background.SetBackgroundColor(SHADE);
    this._Place(list, rowAbove);
    for (const view of [background, nameLabel, dateLabel, commentLabel]) list.AddView(view);
  }

  /**
   * A missing or empty `DateModified` skips the formatting and is passed on to the label as it is.
   */
  ShowComment({ Author, DateModified, Text }: IssueComment): void {
    const date = DateModified && uiContext().FormatLocalizedDate(DateModified, DateFormat.Short, TimeFormat.None);
    this.nameLabel.SetText(Author);
    this.m_dateLabel.SetText(date);
    this.m_commentLabel.SetText(Text);
    // Comes after `SetText` so that it works on the new text. The returned height is not used
    // here.
    this.m_commentLabel.GetHeightFromPlatformTarget();
  }

  private _Place(list: ContainerView, rowAbove: CommentRow | undefined): void {
    const { background, nameLabel, m_dateLabel: dateLabel, m_commentLabel: commentLabel } = this;
    for (const label of [nameLabel, dateLabel]) {
      if (rowAbove) label.AlignTopToBottom(rowAbove.m_commentLabel, GAP);
      else label.AlignTopToTop(list, GAP);
    }
    nameLabel.AlignLeftToLeft(list);
    // The name has no width of its own: it fills what the date's fixed width leaves free.
    nameLabel.AlignRightToLeft(dateLabel);
    dateLabel.AlignRightToRight(list);
    commentLabel.AlignTopToBottom(nameLabel);
    commentLabel.AlignLeftToLeft(list, GAP);
    commentLabel.AlignRightToRight(list, GAP);
    // The shade is tied to the name's top and the comment's bottom, so it follows the height of
    // the text without a height of its own.
    background.AlignTopToTop(nameLabel);
    background.AlignBottomToBottom(commentLabel, -GAP);
    background.AlignLeftToLeft(list);
    background.AlignRightToRight(list);
  }
}
