/*
 * Shows a prompt that comes from a pushed message, from the reply to a query, or from a direct
 * call of SetPromptText, which the other two routes also use. OnLoad creates the text view before
 * it subscribes and queries, since both lead to a write to that view. On a layout change the base
 * class picks the width and hands it to _SetTextWidth.
 */
import type { Message } from '../../core/bridge/Message';
import type { TextView } from '../../text/TextView';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { describeAs } from '../../views/helpers/describeAs';
import { type PromptFieldParams, PromptStatusField } from './PromptStatusField';

/**
 * Used until a layout change supplies the configured width.
 */
const INITIAL_WIDTH = 200;
const PADDING = 8;

/** Shows the text that the host or a script sets for its field id, typically the prompt of the active tool. */
export class TextStatusField extends PromptStatusField {
  private static readonly MESSAGE_SetTextStatusFieldString = 'ClientNotificationsManager.Messages.SetTextStatusField';
  private static readonly MESSAGE_QueryTextForStatusField =
    'ClientNotificationsManager.Messages.QueryTextForStatusField';

  private m_textStatusView: TextView;

  override GetName(): string {
    return 'TextStatusField';
  }

  override OnLoad(params?: PromptFieldParams | null): void {
    super.OnLoad(params);
    const text = this._CreateText('Prompt', params);
    text.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint());
    text.SetTextPadding(PADDING, 0, PADDING, 0);
    text.SetWidth(INITIAL_WIDTH);
    describeAs(text, { role: 'status' });
    this.m_textStatusView = text;
    this.AddView(text);
    this.Lifetime.OnWholeMessage(TextStatusField.MESSAGE_SetTextStatusFieldString, (message) =>
      this.HandleMessages(message),
    );
    this.LoadCurrentPrompt();
  }

  /** An empty prompt is shown without the prefix and the suffix. */
  public SetPromptText(prompt?: string | null): void {
    this.m_textStatusView.SetText(this._AddAffixes(prompt));
  }

  HandleMessages(message: Message): void {
    if (!message.IsOfType(TextStatusField.MESSAGE_SetTextStatusFieldString)) return;
    const data = message.GetData();
    // Messages for other fields are dropped by their id.
    if (data?.fieldId === this.m_fieldId) this.SetPromptText(data.prompt);
  }

  override LoadCurrentPrompt(): void {
    const query = this.Lifetime.Send(TextStatusField.MESSAGE_QueryTextForStatusField, { fieldId: this.m_fieldId });
    // A null reply is skipped by _ShowReply and leaves the text as it is, while a reply with an
    // empty prompt clears it.
    this._ShowReply(query, ({ prompt }) => this.SetPromptText(prompt));
  }

  protected override _SetTextWidth(width: number): void {
    // The field is two margins wider than its text: with a margin of 4, a text of 200 gives a
    // field of 208.
    this.SetWidth(width + 2 * LayoutScheme.Current.VerySmallMargin);
    this.m_textStatusView.SetWidth(width);
  }
}
