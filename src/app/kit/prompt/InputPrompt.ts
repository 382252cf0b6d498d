/*
 * Shows a modal text prompt that the host opens and closes by message, and sends back one answer,
 * Done or Cancel, with the key of the request. The view is built once, hidden, and reused: each
 * opening request replaces key, placeholder and text before the dialog appears. While the user
 * types, the trimmed text is written to the abstract UI state under the current key. Hiding and
 * answering are separate steps, so a prompt that the host hides sends no answer.
 */
import type { Message } from '../../../pyxclientfx/core/bridge/Message';
import { sendWithoutReply } from '../../../pyxclientfx/core/bridge/send';
import { HorizontalAlignment, VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { PyxClientFx } from '../../../pyxclientfx/core/facade/PyxClientFx';
import { LOGI, LOGW } from '../../../pyxclientfx/core/log';
import { TextInputView } from '../../../pyxclientfx/text/TextInputView';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { noteUnsavedInput } from '../../../pyxclientfx/views/helpers/unsavedInput';
import { screenContainer, uiContext } from '../../../yarrowui/core/uiContext';
import { DeviceIsPhone } from '../../../yarrowui/helpers/device';
import { TextToolButton } from '../buttons/TextToolButton';
import { ToolbarDialog } from '../dialogs/ToolbarDialog';
import { followScreenSize } from '../followScreenSize';
import {
  type PromptRequest,
  type YARROW_MESSAGE_PromptForString,
  YARROW_MESSAGE_PromptForStringCancel,
  YARROW_MESSAGE_PromptForStringDone,
} from '../messages';
import { dialogStrings } from '../strings';
import { Theme } from '../theme/Theme';

const BACKING_COLOR = 0x00000064;
const INPUT_BACKGROUND = 0xffffffff;
const INPUT_COLOR = 0x000000ff;
const PLACEHOLDER_COLOR = 0x9ba5aeff;
const TEXT_SIZE = 18;
const TEXT_PADDING = 4;
const INPUT_INSET = 8;
const TOP_INSET = 10;
const WIDTH = 500;
const HEIGHT = 200;
const MIN_HEIGHT = 100;
/** Below this screen height the prompt shrinks on Android, to leave room for the keyboard. */
const FULL_SIZE_SCREEN_HEIGHT = 410;

export type PromptMessage = Message<typeof YARROW_MESSAGE_PromptForString>;

const InputPromptUi = { l10n: dialogStrings.Texts };

/** Asks the user for a text on behalf of the host. The text is mirrored into the abstract UI state while it is typed. */
export class InputPrompt extends ContainerView {
  private readonly m_container = screenContainer();
  readonly m_prompt = new ContainerView();
  readonly m_promptInput = new TextInputView();
  readonly m_promptPlaceholder = new TextView();
  readonly m_promptCancelButton = new TextToolButton(() => this.OnPromptCancel(), InputPromptUi.l10n.Text_Cancel);
  readonly m_promptDoneButton = new TextToolButton(() => this.OnPromptDone(), InputPromptUi.l10n.Text_Done);
  readonly m_promptDialog: ToolbarDialog;
  /**
   * The key of the latest request. It outlives hiding, because both answers read it after the
   * prompt is hidden.
   */
  private m_abstractUiKey = '';
  /**
   * True while code, not the user, changes the input, which keeps `OnChange` from mirroring.
   */
  private m_isSettingText = false;

  /** Adds the prompt to the screen, hidden. `Dismiss` removes it together with its backing view. */
  constructor() {
    super();
    const backing = new ContainerView();
    backing.SetBackgroundColor(BACKING_COLOR);
    backing.Hide();
    backing.FitInView(this.m_container);
    this.m_modalPresentationBackingView = this.Lifetime.Own(backing);
    this._BuildContent();
    this.m_container.AddView(this);
    this.m_promptDialog = this._PresentHiddenDialog();
    // Visibility is checked too, since Cancel and a hide by the host leave the old text in the
    // hidden input.
    noteUnsavedInput(this, () => this.m_promptDialog.IsVisible() && this.m_promptInput.IsEdited());
    // The content is resized first, because the dialog then takes its size from it.
    followScreenSize(this, () => {
      this._FitToScreen();
      this.m_promptDialog.FitToContent();
    });
  }

  /**
   * Only a strict `true` opens the prompt. Null data, `false` and a missing `open` all end in
   * hiding it.
   */
  OnPromptForStringMessage(message: PromptMessage): void {
    const request = message.GetData();
    if (request?.open === true) this._Open(request);
    else this.HidePrompt();
  }

  private ShowPrompt(): void {
    LOGW('Show prompt!');
    // The prompt is reused, and other overlays may have been presented since it was last shown.
    this.m_modalPresentationBackingView?.BringToFront();
    // Must follow the backing view, which would otherwise cover the dialog.
    this.BringToFront();
    this.ShowModalBackingView();
    this.m_promptDialog.Show();
  }

  /**
   * Sends nothing and keeps the text and the key, so the callers decide whether the host gets an
   * answer.
   */
  private HidePrompt(): void {
    LOGW('Hide prompt!');
    this.m_promptInput.RequestKeyboardClose();
    this.HideModalBackingView();
    this.m_promptDialog.Hide();
  }

  /**
   * Runs for the user's typing and, through `_SetText`, for changes made by code. The placeholder
   * follows the trimmed text, so an input with only spaces still shows it.
   */
  OnChange(): boolean {
    if (!this.m_isSettingText) this._Mirror(this._GetText());
    if (this._GetText()) this.m_promptPlaceholder.Hide();
    else this.m_promptPlaceholder.Show();
    return false;
  }

  private OnPromptDone(): boolean {
    // Read before the input is emptied on the next line, since the text is needed for both the
    // state and the answer.
    const text = this._GetText();
    this._SetText('');
    // Writes the final text after the clearing, so that the state ends with the same text that the
    // host receives.
    this._Mirror(text);
    this.HidePrompt();
    sendWithoutReply(YARROW_MESSAGE_PromptForStringDone, { string: text, key: this.m_abstractUiKey });
    return true;
  }

  private OnPromptCancel(): void {
    // Only the state is emptied here. The input keeps its text until `_Open` sets the next one.
    this._Mirror('');
    this.HidePrompt();
    sendWithoutReply(YARROW_MESSAGE_PromptForStringCancel, { key: this.m_abstractUiKey });
  }

  private _Open({ placeholder, key, value }: PromptRequest): void {
    // A missing value, or one that is not a string, opens the prompt empty instead of with the
    // text of the last request.
    const text = typeof value === 'string' ? value : '';
    // Set before the user can type, so that no keystroke of this request is written under the
    // previous key.
    this.m_abstractUiKey = key ?? '';
    this.m_promptPlaceholder.SetText(placeholder);
    this._SetText(text);
    this.ShowPrompt();
    this.m_promptInput.SetFocus();
    // Equal indices select nothing and put the caret behind a preset text: a value of 6 characters
    // gives 6 and 6.
    this.m_promptInput.SetTextSelectionIndices(text.length, text.length);
  }

  private _GetText(): string {
    return this.m_promptInput.GetText().trim();
  }

  /** Sets the text without writing it to the abstract UI state, whether or not the host reports the change. */
  private _SetText(text: string): void {
    this.m_isSettingText = true;
    this.m_promptInput.SetText(text);
    // Called directly so that the placeholder is right even if the host reports no change. A
    // report that arrives during `SetText` is covered by the flag as well.
    this.OnChange();
    this.m_isSettingText = false;
  }

  private _Mirror(text: string): void {
    PyxClientFx.AbstractUiState.SetValue(this.m_abstractUiKey, text);
  }

  private _BuildContent(): void {
    const { m_prompt: content, m_promptInput: input, m_promptPlaceholder: placeholder } = this;
    content.SetBackgroundColor(Theme.bottomDrawerPaneBackgroundColor);
    // Only the content is sized here, as the dialog does not exist yet while the constructor
    // builds the content.
    this._FitToScreen();

    input.Configure({
      background: INPUT_BACKGROUND,
      text: { size: TEXT_SIZE, color: INPUT_COLOR, verticalAlignment: VerticalAlignment.Top },
    });
    input.SetIsMultiline(true);
    input.OnChange = () => this.OnChange();

    placeholder.Configure({
      text: {
        size: TEXT_SIZE,
        color: PLACEHOLDER_COLOR,
        alignment: HorizontalAlignment.Center,
        verticalAlignment: VerticalAlignment.Middle,
      },
    });
    placeholder.DisableTextSelection();
    // The placeholder lies over the input, so taps on it have to reach the input below.
    placeholder.SetDisablePointerEvents();
    placeholder.Hide();

    for (const view of [input, placeholder]) {
      view.SetTextPadding(TEXT_PADDING, TEXT_PADDING, TEXT_PADDING, TEXT_PADDING);
      view.FitInView(content, INPUT_INSET, INPUT_INSET, INPUT_INSET, INPUT_INSET);
    }
    // Reverses the order on this platform: the input then lies above the placeholder, which was
    // added after it.
    if (uiContext().IsUniversalWindowsPlatform()) input.BringToFront();
  }

  /**
   * Sets the size of the content only; a caller with a dialog must refit that afterwards. A phone
   * gets the full screen width and the minimum height.
   */
  private _FitToScreen(): void {
    const screenWidth = this.m_container.GetWidth();
    if (DeviceIsPhone()) {
      LOGI(`promptDialogWidth: ${screenWidth}`);
      this.m_prompt.SetDimensions(screenWidth, MIN_HEIGHT);
      return;
    }
    const shortfall = uiContext().IsAndroidPlatform() ? FULL_SIZE_SCREEN_HEIGHT - this.m_container.GetHeight() : 0;
    // A negative shortfall means a screen taller than needed and counts as 0, so the prompt never
    // exceeds 200. On Android, a screen 350 high lacks 60 and gets 140.
    const height = Math.max(MIN_HEIGHT, HEIGHT - Math.max(0, shortfall));
    this.m_prompt.SetDimensions(Math.min(WIDTH, screenWidth), height);
  }

  private _PresentHiddenDialog(): ToolbarDialog {
    const dialog = new ToolbarDialog('', this.m_prompt, [this.m_promptCancelButton], [this.m_promptDoneButton]);
    dialog.Hide();
    dialog.DisableTitleTextSelection();
    // The dialog is reused and the host waits for an answer, so Escape cancels instead of dismissing.
    dialog.ShouldDismissOnEscape = () => dialog.IsVisible();
    dialog.OnEscape = () => this.OnPromptCancel();
    const statusBarHeight = uiContext().IsIosPlatform() ? uiContext().GetApplicationStatusBarHeightIos() : 0;
    // On iOS the status bar is added to the inset: with a bar of 20, a tablet uses 30 and a phone
    // 20.
    const topInset = (DeviceIsPhone() ? 0 : TOP_INSET) + statusBarHeight;
    dialog.PresentCentered(this, topInset, true, ColorScheme.Transparent, false, true);
    return dialog;
  }
}
