/*
 * Shows an input, an add button and a list of comments, and keeps the comments in memory.
 * `commentsListItems` holds the data and `commentsListView` the rows, matched by index. Each
 * change goes to the data first and then through `RefreshComments`, which brings the rows into
 * line. The author's name arrives asynchronously, so comments may be added under a fallback name
 * that `_SetAuthor` later replaces.
 */
import { VANTREL_WEFTLINE_DISPLAYUSERNAME } from '../../larkspur/vocabulary/account';
import { LineBreakMode, VerticalAlignment } from '../../pyxclientfx/core/enums';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import { TextInputView } from '../../pyxclientfx/text/TextInputView';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { VerticalScrollView } from '../../pyxclientfx/views/scrolling/VerticalScrollView';
import { View } from '../../pyxclientfx/views/View';
import { ColorScheme } from '../core/ColorScheme';
import { LayoutScheme } from '../core/LayoutScheme';
import { DeviceIsPhone, GetDeviceScreenWidth } from '../helpers/device';
import { AddButton } from './AddButton';
import { CommentRow } from './CommentRow';
import { type IssueComment, isNew } from './records';
import { commentStrings } from './strings';

const INPUT_HEIGHT = 80;
const INPUT_TEXT_SIZE = 16;
/** The input's share of a phone's width. */
const PHONE_INPUT_SHARE = 0.67;

/** An issue's comments, newest first, below an input for new ones. It stores nothing: see `GetNewComments`. */
export class CommentsTab extends VerticalScrollView {
  static readonly AddButton = AddButton;

  /**
   * The array is changed in place, never replaced, so a reference to it stays current.
   */
  readonly commentsListItems: IssueComment[] = [];
  private readonly commentsListView: CommentRow[] = [];
  readonly newCommentTextbox = createInput();
  private readonly addCommentButton = new AddButton(() => this.OnAddCommentButtonTap());
  private readonly horizontalRule = new View();
  private readonly commentList = new VerticalScrollView();
  private commentAddedCallback?: (() => void) | null;
  /**
   * Stands in until the user's name arrives, and remains if the name is empty or can't be read.
   */
  private m_author = commentStrings.Texts.ISSUES_LABEL_UnknownWeftlineUser;

  constructor(afterInitialize?: (() => void) | null, onCommentAdded?: (() => void) | null) {
    super();
    this.horizontalRule.Configure({ height: 1, background: ColorScheme.current.ToolbarBackgroundColor });
    if (DeviceIsPhone()) this._LayOutForPhone();
    else this._LayOut();
    // A failed read becomes an empty name, which `_SetAuthor` ignores.
    const name = PyxClientFx.AbstractUiState.GetValue(VANTREL_WEFTLINE_DISPLAYUSERNAME, '').Catch(() => '');
    this.Lifetime.Guard(name).Then((author) => this._SetAuthor(author));
    // There is one slot for the callback, so a later call to `SetFormChangedCallback` replaces the
    // one given here.
    this.SetFormChangedCallback(onCommentAdded);
    afterInitialize?.();
  }

  /** Appends the comments to those that are shown. */
  SetComments(comments: readonly IssueComment[]): void {
    // Nothing filters duplicates, so passing the same comments twice shows them twice.
    this.commentsListItems.push(...comments);
    this.RefreshComments();
  }

  /** The callback runs each time the user adds a comment, before it is added. */
  public SetFormChangedCallback(callback?: (() => void) | null): void {
    this.commentAddedCallback = callback;
  }

  /** Returns the comments that the host does not have yet, newest first. */
  GetNewComments(): IssueComment[] {
    return this.commentsListItems.filter(isNew);
  }

  /**
   * Empty text is ignored, but text of spaces alone counts as a comment. The new record has no
   * `$QxInstanceId`, which is what makes `GetNewComments` return it.
   */
  OnAddCommentButtonTap(): void {
    const Text = this.newCommentTextbox.GetText();
    if (!Text) return;
    this.commentAddedCallback?.();
    // `unshift` puts the comment at the front, which keeps the newest first.
    this.commentsListItems.unshift({ Text, Author: this.m_author, DateModified: new Date().toISOString() });
    this.newCommentTextbox.SetText('');
    this.newCommentTextbox.RequestKeyboardClose();
    this.RefreshComments();
  }

  /**
   * Reuses rows by position and creates only those that are lacking. With comments B and A shown,
   * adding C makes row 0 show C and row 1 show B, and creates row 2 below row 1 for A.
   */
  public RefreshComments(): void {
    const rows = this.commentsListView;
    for (const [index, comment] of this.commentsListItems.entries()) {
      // Going upwards through the indexes ensures that the row above exists by the time a new row
      // is aligned to it. Odd indexes are shaded.
      rows[index] ??= new CommentRow(this.commentList, rows[index - 1], index % 2 === 1);
      rows[index].ShowComment(comment);
    }
  }

  /**
   * On a phone 400 wide the input gets 400 * 0.67 = 268. On other devices the width is left to the
   * layout.
   */
  override OnLayoutChanged(): void {
    if (DeviceIsPhone()) this.newCommentTextbox.SetWidth(GetDeviceScreenWidth() * PHONE_INPUT_SHARE);
  }

  /** Comments that were added before the name arrived get it too. */
  private _SetAuthor(name: string): void {
    if (!name) return;
    this.m_author = name;
    // Only comments without a host id are renamed, so stored ones keep their authors.
    for (const comment of this.GetNewComments()) comment.Author = name;
    this.RefreshComments();
  }

  private _LayOut(): void {
    const margin = LayoutScheme.current.SmallMargin;
    const { newCommentTextbox: input, addCommentButton: button, horizontalRule: rule } = this;
    input.SetHeight(INPUT_HEIGHT);
    this.FillV([input, margin, button, margin, rule, margin, this.commentList], margin, margin, margin, margin);
  }

  private _LayOutForPhone(): void {
    const margin = LayoutScheme.current.SmallMargin;
    const row = new ContainerView();
    row.SetHeight(AddButton.Height);
    row.FillH([this.newCommentTextbox, margin, this.addCommentButton]);
    this.FillV([row, margin, this.horizontalRule, margin, this.commentList], margin, margin, margin, 0);
    // Sets the input's first width directly, as the row was filled without one.
    this.OnLayoutChanged();
    this.RequestLayoutChangedCallback();
  }
}

function createInput(): TextInputView {
  const input = new TextInputView();
  input.SetIsMultiline(true);
  input.SetPlaceholderText(commentStrings.Texts.ISSUES_LABEL_Comment);
  input.SetTextLineBreakMode(LineBreakMode.WordWrap);
  input.Configure({
    background: 0xffffffff,
    text: { size: INPUT_TEXT_SIZE, verticalAlignment: VerticalAlignment.Top, padding: [2, 0, 3, 0] },
  });
  return input;
}
