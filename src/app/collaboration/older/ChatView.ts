/*
 * Shows one conversation: a text field with its own placeholder above a list of lines. Sent and
 * received messages are turned into "name: text" strings in one array, and the list reads that
 * array again at each update. The user's own line is added at once and then sent to the host, with
 * no wait for an answer. Focus changes recolour the field and decide whether a press has to ask
 * for the keyboard.
 */
import { sendWithoutReply } from '../../../pyxclientfx/core/bridge/send';
import { TextTransform, VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { noteTypedText } from '../../../pyxclientfx/text/noteTypedText';
import { TextField } from '../../../pyxclientfx/text/TextField';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { setAccessibleName } from '../../../pyxclientfx/views/helpers/setAccessibleName';
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import { ColorScheme } from '../../../yarrowui/core/ColorScheme';
import { GridListSelectionType } from '../../../yarrowui/core/enums';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { YarrowUiSearchBox } from '../../../yarrowui/inputs/YarrowUiSearchBox';
import { TessivaneListItemView } from '../../kit/lists/TessivaneListItemView';
import { Theme } from '../../kit/theme/Theme';
import { LineList } from '../LineList';
import { createWrappingLabel, wrapText } from '../messageDialogs';
import type { CollaborationUser, ServiceMessage } from '../messages';
import { readMember } from '../records';
import { loggedIn, ROW_HEIGHT } from './shared';

const PLACEHOLDER = 'Type your message here';
const FIELD = { height: 40, top: 5, cornerRadius: 5, textSize: 16, leftPadding: 16, rightPadding: 36 };
/**
 * The field ends at 5 + 40 = 45, which leaves a gap of 5 above the list.
 */
const LIST_TOP = 50;
const LINE = { textSize: 14, inset: 2 };

/**
 * Takes a function instead of the array itself, because ClearMsgList replaces the array and a
 * stored reference would then go stale.
 */
class ChatLines extends LineList {
  constructor(private readonly m_getLines: () => string[]) {
    super(createWrappingLabel('', LINE.textSize));
  }

  override CreateItemView(): TessivaneListItemView {
    return createRow();
  }

  override ConfigureItemView(row: TessivaneListItemView, position: number): void {
    row.label.SetText(this.m_getLines()[position]);
  }

  protected override _CountLines(): number {
    return this.m_getLines().length;
  }

  /**
   * The 4 passed to _MeasureText matches the left and right insets of 2 that createRow sets, and
   * the same 4 is added again for the space above and below. A text 60 high thus asks for a row of
   * 64, unless ROW_HEIGHT is larger.
   */
  protected override _ComputeRowHeight(position: number): number {
    const textHeight = this._MeasureText(this.m_getLines()[position], 2 * LINE.inset);
    return Math.max(ROW_HEIGHT, textHeight + 2 * LINE.inset);
  }
}

/** A message field above the lines of the chat. */
export class ChatView extends ContainerView {
  /** Each begins with the name of its writer. */
  private m_messages: string[] = [];
  /** Incoming lines are shown only while it is set. */
  private m_remoteJID: string | null;
  /**
   * The scheme given to the search boxes wins, and the current scheme serves only when none was
   * given. The field takes its colours from the SearchBox entries.
   */
  private readonly m_colors = YarrowUiSearchBox.s_appParams.colorScheme ?? ColorScheme.current;
  private readonly m_field = new TextField();
  private readonly m_placeholder = new TextView();
  private readonly m_list = new ChatLines(() => this.m_messages);
  /**
   * Written only by _SetFocused, which the focus and blur handlers of the field call.
   */
  private m_isFocused = false;

  constructor(private readonly m_selectedUser: CollaborationUser) {
    super();
    this.m_remoteJID = m_selectedUser.jid;
    noteTypedText(this.m_field);
    this._AddField();
    this._AddList();
    // Comes last because it colours both the field and the placeholder, and _AddField sets no text
    // colours.
    this._SetFocused(false);
  }

  public SetRemoteJID(jid: string | null): void {
    this.m_remoteJID = jid;
  }

  public GetRemoteJID(): string | null {
    return this.m_remoteJID;
  }

  /** An empty line is sent too. */
  OnReturnKeyPress(): boolean {
    const message = this.m_field.GetText().trim();
    this.RequestKeyboardClose();
    // The text " hi " typed by Ann becomes "Ann: hi". Before the login name is known, the line
    // starts with the colon.
    this.m_messages.push(`${loggedIn.m_loggedInUser ?? ''}: ${message}`);
    this.m_field.SetText('');
    // The field has just been emptied, so the placeholder has to return. Showing it here does not
    // depend on SetText calling OnChange.
    this.m_placeholder.Show();
    // The receiver is the partner given to the constructor. SetRemoteJID affects incoming lines,
    // not this one.
    sendWithoutReply('Tessivane.Message.Collabration.SendMsg', { jid: this.m_selectedUser.jid, message });
    this.UpdateMessageList();
    return true;
  }

  DisplayMessage(received: ServiceMessage<'RecvdMsg'>): void {
    const text = received.GetData();
    const message = readMember(text, 'message');
    // Such a message is dropped, not kept for later. Only a missing text counts as null here, so
    // an empty message still gets a line.
    if (!this.m_remoteJID || message === null) return;
    // Without a "username" in the data, the line carries the partner's name.
    this.m_messages.push(`${readMember(text, 'username') ?? this.m_selectedUser.name}: ${message}`);
    this.UpdateMessageList();
  }

  public UpdateMessageList(): void {
    this.m_list.UpdateMessageList();
  }

  public ClearMsgList(): void {
    this.m_messages = [];
    this.UpdateMessageList();
  }

  /** Takes the arguments of a pointer-up event. A mouse opens no keyboard. */
  RequestKeyboardOpen(_x?: number, _y?: number, _pointerId?: number, isTouch = true): void {
    // A press in a field that already has the focus asks for nothing again.
    if (this.m_isFocused) return;
    this.SetFocus();
    if (isTouch) this.m_field.RequestKeyboardOpen();
  }

  RequestKeyboardClose(): void {
    this.m_field.RequestKeyboardClose();
  }

  /** Focuses the field on the desktop host only, where that opens no keyboard. */
  override SetFocus(): boolean {
    // On other platforms this returns false without touching the field, and the keyboard request
    // in RequestKeyboardOpen does the work there.
    return uiContext().IsWpfPlatform() && this.m_field.SetFocus();
  }

  private _AddField(): void {
    const { m_field: field, m_placeholder: placeholder, m_colors: colors } = this;
    // Both views get the same box, text size and padding, so the placeholder lies exactly where
    // the typed text will appear.
    for (const view of [field, placeholder]) {
      view.SetHeight(FIELD.height);
      view.SetTextSize(FIELD.textSize);
      view.SetTextPadding(FIELD.leftPadding, 0, FIELD.rightPadding, 0);
      view.SetTextVerticalAlignment(VerticalAlignment.Middle);
      this.FillH([view], 0, FIELD.top, 0, null);
    }
    placeholder.SetText(PLACEHOLDER);
    // The placeholder covers the field, so presses must pass through it to reach the field's own
    // handlers.
    placeholder.SetDisablePointerEvents();
    setAccessibleName(field, PLACEHOLDER);
    field.Configure({
      background: colors.SearchBoxBlurBackground,
      corner: { radius: FIELD.cornerRadius },
      border: { width: 1, color: colors.SearchBoxBorder },
    });
    field.DisableSystemViewAutoCorrection();
    field.SetTextTransform(TextTransform.NoAutoCapitalization);
    field.OnFocus = () => this._SetFocused(true);
    field.OnBlur = () => this._SetFocused(false);
    field.OnReturnKeyPress = () => this.OnReturnKeyPress();
    field.OnChange = () => {
      // The placeholder is a separate view and has to be switched by hand: it shows only while the
      // field is empty.
      setShown(placeholder, !field.GetText());
      return false;
    };
    field.OnPointerUp = (...release) => {
      this.RequestKeyboardOpen(...release);
      return false;
    };
  }

  private _AddList(): void {
    this.m_list.Configure({
      id: 'msgListView',
      background: Theme.bottomDrawerPaneBackgroundColor,
      rowHeight: ROW_HEIGHT,
      selectionType: GridListSelectionType.SingleSelection,
    });
    this.m_list.FitInView(this, 0, LIST_TOP, 0, 0);
  }

  private _SetFocused(isFocused: boolean): boolean {
    this.m_isFocused = isFocused;
    const state = isFocused ? 'Focus' : 'Blur';
    // The colour names are put together from the state, for example SearchBoxFocusText, so the
    // scheme needs a Focus and a Blur entry for each. On the desktop host the background stays as
    // _AddField set it, and only the text colours change.
    if (!uiContext().IsWpfPlatform()) this.m_field.SetBackgroundColor(this.m_colors[`SearchBox${state}Background`]);
    this.m_field.SetTextColor(this.m_colors[`SearchBox${state}Text`]);
    this.m_placeholder.SetTextColor(this.m_colors[`SearchBox${state}Placeholder`]);
    return false;
  }
}

/**
 * The label is tied to the left, right and top of the row but not to the bottom, so long text
 * wraps and grows downwards. The height the row needs for that comes from _ComputeRowHeight.
 */
function createRow(): TessivaneListItemView {
  const row = new TessivaneListItemView();
  wrapText(row.label, LINE.textSize);
  row.label.AlignLeftToLeft(row, LINE.inset);
  row.label.AlignRightToRight(row, LINE.inset);
  row.label.AlignTopToTop(row, LINE.inset);
  return row;
}
