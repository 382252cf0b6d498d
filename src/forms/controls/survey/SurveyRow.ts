/*
 * Builds the list row through which a survey question is answered: a drop-down and a text input
 * that share one spot, with a comment button beside them. The constructor makes and aligns the
 * views once; after that Survey refills the row through ShowQuestion, ShowAnswer and
 * ShowCommentButton. ShowQuestion has to come first, because ShowAnswer reads the question that it
 * stores. User input leaves through the RowActions callbacks, and Survey keeps the answers, so a
 * row can be refilled without losing any.
 */
import { LineBreakMode, VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { IconView } from '../../../pyxclientfx/images/IconView';
import { ResourcePath } from '../../../pyxclientfx/images/paths/ResourcePath';
import { TextField } from '../../../pyxclientfx/text/TextField';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import type { SurveyChoice, SurveyQuestion } from '../../definitions';
import type { FormBuilderApi } from '../../FormBuilderApi';
import { actAsButton } from '../presses';
import { SelectList } from '../SelectList';

const NUMBER = { width: 25, left: 15, top: 10 };
const COMMENT_BUTTON = { size: 45, right: 10, background: 0x000000ff };
const COMMENT_ICON = { name: 'quick_strings_24.png', size: 24, color: 0xffffffff };
const ANSWER = { width: 150, height: 40, right: 5, background: 0xffffffff };
const QUESTION = { left: 5, right: 10, bottom: 10 };

interface RowActions {
  choose(index: number): void;
  type(): void;
  comment(): void;
}

/** One question of a survey with the means to answer it. The list reuses it for other questions. */
export class SurveyRow extends ContainerView {
  /**
   * Survey builds the key of an answer from the section and the position when an event arrives, so
   * both must match the question on display.
   */
  m_section = 0;
  m_position = 0;
  /**
   * Unset until the first ShowQuestion.
   */
  m_question: SurveyQuestion;

  private readonly m_numberLabel = new TextView();
  private readonly m_questionText = new TextView();
  readonly m_dropDown: SelectList;
  readonly m_textInput = new TextField();
  readonly m_commentButton = new ContainerView();
  /** The text that was last set or reported. Hosts also report a text that a script has set. */
  private m_knownText = '';

  constructor(builder: FormBuilderApi, actions: RowActions) {
    super();
    this.m_dropDown = new SelectList(builder);
    this.m_dropDown.OnChange = actions.choose;
    this.m_textInput.OnChange = () => {
      // The comparison must come before the new text is stored. If ShowAnswer has set "late", a
      // report of "late" stops here, while an edit to "later" is passed on.
      const isNew = this.m_textInput.GetText() !== this.m_knownText;
      this.m_knownText = this.m_textInput.GetText();
      if (isNew) actions.type();
      return false;
    };
    actAsButton(this.m_commentButton, actions.comment);
    this.m_commentButton.SetTooltip(builder.l10n.TEXT_CommentHeader);

    // The row is laid out from right to left: the answer views align to the comment button, and
    // the question text ends at the drop-down.
    this._PlaceCommentButton();
    this._PlaceAnswer();
    this._PlaceQuestion();
    const views = [this.m_numberLabel, this.m_questionText, this.m_dropDown, this.m_textInput, this.m_commentButton];
    for (const view of views) this.AddView(view);
  }

  ShowQuestion(section: number, position: number, question: SurveyQuestion): void {
    this.m_section = section;
    this.m_position = position;
    this.m_question = question;
    // Positions count from 0, so the first question of each section reads "1 -".
    this.m_numberLabel.SetText(`${position + 1} -`);
    this.m_questionText.SetText(question.Question.Name);
  }

  /** Shows a stored answer, in the text input or else in the drop-down, without reporting it. */
  ShowAnswer(choice: SurveyChoice | undefined, comment: string | undefined, isTyped: boolean): void {
    const dropDown = this.m_dropDown;
    // Survey ignores drop-down changes while they are frozen. Without this, refilling a reused row
    // could be recorded and sent as the user's choice.
    dropDown.FreezeChanges();
    dropDown.Clear();
    // The items keep the order of SurveyAnswers, since Survey looks up the chosen answer there by
    // the index that the drop-down reports.
    dropDown.SetListItems(this.m_question.SurveyAnswers.map(({ Answer }) => Answer.Name));
    if (choice) dropDown.SetSelection(choice.Answer.Name);
    dropDown.UnfreezeChanges();
    setShown(dropDown, !isTyped);

    // The input would take a line feed for the return key.
    this.m_knownText = choice && comment ? comment.replaceAll('\n', ' ') : '';
    // The known text is stored before this call, so even a report that arrives during SetText is
    // recognised as the row's own.
    this.m_textInput.SetText(this.m_knownText);
    setShown(this.m_textInput, isTyped);
  }

  ShowCommentButton(isShown: boolean): void {
    setShown(this.m_commentButton, isShown);
  }

  private _PlaceCommentButton(): void {
    const button = this.m_commentButton;
    button.SetBackgroundColor(COMMENT_BUTTON.background);
    button.SetDimensions(COMMENT_BUTTON.size, COMMENT_BUTTON.size);
    button.RightEdgeMidpoint().Align(this.RightEdgeMidpoint(), COMMENT_BUTTON.right);
    button.Hide();

    const icon = new IconView();
    icon.SetIconColor(COMMENT_ICON.color);
    icon.SetPath(new ResourcePath(COMMENT_ICON.name));
    icon.SetDimensions(COMMENT_ICON.size, COMMENT_ICON.size);
    icon.Midpoint().Align(button.Midpoint());
    button.AddView(icon);
  }

  private _PlaceAnswer(): void {
    for (const view of [this.m_dropDown, this.m_textInput]) {
      view.SetDimensions(ANSWER.width, ANSWER.height);
      // Both views take the same place, and ShowAnswer shows one of them at a time. With the
      // button they take up 10 + 45 + 5 + 150 = 210 at the right end of the row.
      view.RightEdgeMidpoint().Align(this.m_commentButton.LeftEdgeMidpoint(), ANSWER.right);
      view.SetBackgroundColor(ANSWER.background);
    }
    // The input copies the drop-down's border, so the answer field looks alike in either form.
    this.m_textInput.SetBorderColor(this.m_dropDown.GetBorderColor());
    this.m_textInput.SetBorderWidth(this.m_dropDown.GetBorderWidth());
    this.m_textInput.Hide();
  }

  private _PlaceQuestion(): void {
    const { m_numberLabel: number, m_questionText: text } = this;
    number.SetWidth(NUMBER.width);
    number.GetHeightFromPlatformTarget();
    number.LeftTopCorner().Align(this.LeftTopCorner(), NUMBER.left, false, NUMBER.top);

    text.SetIsMultiline(true);
    text.SetTextLineBreakMode(LineBreakMode.WordWrap);
    text.SetTextVerticalAlignment(VerticalAlignment.Top);
    text.LeftTopCorner().Align(number.RightTopCorner(), QUESTION.left);
    text.AlignRightToLeft(this.m_dropDown, QUESTION.right);
    text.AlignBottomToBottom(this, QUESTION.bottom);
  }
}
