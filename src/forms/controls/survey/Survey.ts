import { Borders } from '../../../pyxclientfx/core/enums';
import { looselyEquals } from '../../../pyxclientfx/core/looselyEquals';
import { ExpandableListView } from '../../../pyxclientfx/lists/ExpandableListView';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { pressByKeyboard } from '../../../yarrowui/helpers/pressByKeyboard';
import type {
  ElementDefinition,
  Style,
  SurveyAnswer,
  SurveyChoice,
  SurveyDefinition,
  SurveyInstance,
  SurveyQuestion,
} from '../../definitions';
import type { FormBuilderApi } from '../../FormBuilderApi';
import { isSet, readNumber } from '../../values';
import { formControlClass } from '../controlClasses';
import { CommentPopUp } from './CommentPopUp';
import { SurveyRow } from './SurveyRow';

const BINDING = 'FM_SURVEY_Instance';
const HEADER = { height: 50, inset: 10 };
const ROW_HEIGHT = 90;
/** The index by which a list scrolls to the header of a section. */
const HEADER_INDEX = -1;
const SIDES = Borders.Left | Borders.Right;

type SectionHeader = ContainerView & { label: TextView };

/** The answers by the key of their question, in the order in which the questions were first answered. */
type AnswerMap = Map<string, SurveyAnswer>;

/** A questionnaire in sections that expand and collapse. Every change sends all answers, also in a read-only form. */
export class Survey extends formControlClass(ExpandableListView, 'Survey') {
  private static readonly HeaderStyle: Style = {
    BackgroundColor: 0x696969ff,
    FontColor: 0x000000ff,
    FontSize: 20,
    IsBold: true,
  };
  private static readonly OddRowStyle: Style = { BackgroundColor: 0xffffffff, BorderWidth: 0 };
  private static readonly EvenRowStyle: Style = { BackgroundColor: 0xdcdcdcff, BorderWidth: 0 };

  private readonly m_definition: ElementDefinition;
  /** Undefined until the form data has arrived. */
  private m_survey?: SurveyDefinition;
  private m_surveyInstance?: SurveyInstance;
  private m_surveyResults: AnswerMap = new Map();
  m_commentPopUp: CommentPopUp | null = null;
  /** Stored answers to choices that the questionnaire lacks. They are sent back as they came. */
  private m_unmatchedAnswers: SurveyAnswer[] = [];

  constructor(builder: FormBuilderApi, definition: ElementDefinition) {
    super();
    this.m_builder = builder;
    this.m_definition = definition;
    definition.AllowComment = definition.IsSingleLine;
    this.SetSectionHeaderHeight(HEADER.height);
    this.SetRowHeight(ROW_HEIGHT);
    this.SelectItemsOnViewPressGesture(false);
  }

  /** Shows a questionnaire with its stored answers. Without an instance, the answers are sent without an instance id. */
  SetSurveyAndInstance(survey: SurveyDefinition, instance?: SurveyInstance | null): void {
    this.m_survey = survey;
    this.m_surveyInstance = instance ?? undefined;
    this.m_surveyResults = this.CreateAnswerObject(instance);
    this.m_unmatchedAnswers = instance?.Answers?.filter((answer) => !this._FindKey(answer)) ?? [];

    this.SetSectionCount(survey.Sections.length, true);
    for (const [section, { SurveyQuestions }] of survey.Sections.entries()) {
      this.SetItemCount(SurveyQuestions.length, section, true);
      if (section === 0) this.ExpandSection(section, true);
      else this.CollapseSection(section, true);
    }
    this.Update();
  }

  /** The questions of a section that the user expands may lie below the survey's lower edge, and are scrolled up. */
  override ToggleSection(section: number, suppressPlatformTargetUpdate?: boolean): void {
    super.ToggleSection(section, suppressPlatformTargetUpdate);
    // The host adds the rows after the current work.
    this.Lifetime.Delay(0, () => {
      if (!this.IsSectionExpanded(section)) return;
      for (const index of [this.GetItemCount(section) - 1, HEADER_INDEX]) this.ScrollItemIntoView(index, section);
    });
  }

  ShowQuestion(section: number, position: number): void {
    this.ExpandSection(section);
    // The host adds the rows after the current work.
    this.Lifetime.Delay(0, () => this.ScrollItemIntoView(position, section));
  }

  /** Of two stored answers to one question, the later one takes the place of the first. */
  private CreateAnswerObject(instance?: SurveyInstance | null): AnswerMap {
    const answers: AnswerMap = new Map();
    for (const answer of instance?.Answers ?? []) {
      const key = this._FindKey(answer);
      if (key) answers.set(key, answer);
    }
    return answers;
  }

  private CreateAnswerArray(answers: AnswerMap): SurveyAnswer[] {
    return [...answers.values()];
  }

  // The list's hooks

  override CreateSectionHeaderView(): SectionHeader {
    const header = new ContainerView();
    const label = new TextView();
    for (const view of [header, label]) this.m_builder?.ApplyStyle(view, null, Survey.HeaderStyle);
    label.GetHeightFromPlatformTarget();
    label.LeftEdgeMidpoint().Align(header.LeftEdgeMidpoint(), HEADER.inset);
    label.SetDisablePointerEvents();
    header.AddView(label);
    pressByKeyboard(header, () => header.OnPressGesture());
    return Object.assign(header, { label });
  }

  override ConfigureSectionHeaderView(header: SectionHeader, section: number): void {
    header.label.SetText(this.m_survey?.Sections[section]?.Name ?? '');
    header._Describe = () => ({ role: 'button', isExpanded: this.IsSectionExpanded(section) });
  }

  override CreateItemView(): SurveyRow {
    const row: SurveyRow = new SurveyRow(this.m_builder!, {
      choose: (index) => this.OnDropdownChange(row, index),
      type: () => this.OnTextInputChange(row),
      comment: () => this.OnCommentButtonTapped(row),
    });
    return row;
  }

  override ConfigureItemView(row: SurveyRow, position: number, section: number): void {
    const question = this.m_survey?.Sections[section]?.SurveyQuestions[position];
    if (!question) return;
    const answer = this.m_surveyResults.get(keyOf(section, position));
    const choice = answer && findChoice(question, answer);
    const [first, second] = question.SurveyAnswers;
    const offersComment = this._OffersComment(question, choice);
    const isTyped = !offersComment && !second && isSet(first?.Answer.RequireComment);

    row.ShowQuestion(section, position, question);
    row.ShowAnswer(choice, answer?.Comment, isTyped);
    row.ShowCommentButton(offersComment);
    this.m_builder?.ApplyStyle(row, null, this._GetRowStyle(position));
  }

  // Answers

  private OnDropdownChange(row: SurveyRow, index: number): void {
    row.m_dropDown.ResetScroll();
    if (row.m_dropDown.m_changesFrozen) return;
    const choice = row.m_question.SurveyAnswers[index];
    this._Record(row, choice);
    row.ShowCommentButton(this._OffersComment(row.m_question, choice));
    this._SendAnswers();
  }

  /** Called when the user edits the answer of a question whose only choice asks for a text. */
  private OnTextInputChange(row: SurveyRow): void {
    this._Record(row, row.m_question.SurveyAnswers[0]).Comment = row.m_textInput.GetText();
    this._SendAnswers();
  }

  private OnCommentButtonTapped(row: SurveyRow): void {
    if (!this.m_builder || this.m_commentPopUp) return;
    this.m_builder.BlurInputs();
    // The keyboard may resize the list, which then reuses the row for another question.
    const key = keyOf(row.m_section, row.m_position);
    this.m_commentPopUp = new CommentPopUp(this, this.m_builder.l10n, this.m_surveyResults.get(key)?.Comment ?? '', {
      submit: (comment) => this.OnCommentSubmitted(key, comment),
      cancel: () => this.OnCommentCanceled(),
    });
  }

  private OnCommentSubmitted(key: string, comment: string): void {
    this.OnCommentCanceled();
    if (comment === (this.m_surveyResults.get(key)?.Comment ?? '')) return;
    this._ObtainAnswer(key).Comment = comment;
    this._SendAnswers();
  }

  private OnCommentCanceled(): void {
    uiContext().ForceCloseSoftKeyboard();
    this.m_commentPopUp?.Close();
    this.m_commentPopUp = null;
  }

  private _ObtainAnswer(key: string): SurveyAnswer {
    const answer = this.m_surveyResults.get(key) ?? {};
    this.m_surveyResults.set(key, answer);
    return answer;
  }

  private _Record(row: SurveyRow, choice: SurveyChoice): SurveyAnswer {
    const answer = this._ObtainAnswer(keyOf(row.m_section, row.m_position));
    return Object.assign(answer, { SurveyInstanceId: this.m_surveyInstance?.Id, SurveyAnswerId: choice.Id });
  }

  private _SendAnswers(): void {
    const answers = [...this.CreateAnswerArray(this.m_surveyResults), ...this.m_unmatchedAnswers];
    this.m_builder?.SendChangeRequest(BINDING, JSON.stringify(answers), undefined, true);
  }

  /** Returns the key of the first question that has the answer's choice. */
  private _FindKey(answer: SurveyAnswer): string | undefined {
    for (const [section, { SurveyQuestions }] of (this.m_survey?.Sections ?? []).entries()) {
      const position = SurveyQuestions.findIndex((question) => findChoice(question, answer));
      if (position >= 0) return keyOf(section, position);
    }
    return undefined;
  }

  private _OffersComment(question: SurveyQuestion, choice: SurveyChoice | undefined): boolean {
    if (isSet(this.m_definition.AllowComment)) return true;
    return question.SurveyAnswers.length > 1 && isSet(choice?.Answer.RequireComment);
  }

  /** Rows cover the survey's border, so they repeat it. */
  private _GetRowStyle(position: number): Style {
    const style = { ...(position % 2 === 0 ? Survey.OddRowStyle : Survey.EvenRowStyle) };
    const { BorderWidth, BorderColor, BorderSide } = this.Style ?? {};
    if (readNumber(BorderWidth)) style.BorderWidth = BorderWidth;
    if (BorderColor !== undefined) style.BorderColor = BorderColor;
    if ((readNumber(BorderSide) ?? 0) & SIDES) style.BorderSide = SIDES;
    return style;
  }
}

function keyOf(section: number, position: number): string {
  return `${section},${position}`;
}

function findChoice(question: SurveyQuestion, answer: SurveyAnswer): SurveyChoice | undefined {
  return question.SurveyAnswers.find((choice) => looselyEquals(choice.Id, answer.SurveyAnswerId));
}
