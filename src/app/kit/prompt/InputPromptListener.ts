import { PyxClientFx } from '../../../pyxclientfx/core/facade/PyxClientFx';
import { YARROW_MESSAGE_PromptForString } from '../messages';
import { InputPrompt, type PromptMessage } from './InputPrompt';

/** Holds the prompt that is in use. Only the listener writes it; the hub shows it as `TessivaneUi.InputPrompt`. */
export const promptSlot: { prompt: InputPrompt | null } = { prompt: null };

/** Serves the host's requests for a text. It builds the prompt on demand and destroys it on an explicit close. */
export class InputPromptListener {
  private readonly m_promptForStringMessageBind = (message: PromptMessage) => this.OnPromptForStringMessage(message);

  constructor() {
    this.AddEventListeners();
  }

  public AddEventListeners(): void {
    PyxClientFx.Messages.AddHandlerFunction(YARROW_MESSAGE_PromptForString, this.m_promptForStringMessageBind);
  }

  public RemoveEventListeners(): void {
    PyxClientFx.Messages.RemoveHandlerFunction(YARROW_MESSAGE_PromptForString, this.m_promptForStringMessageBind);
  }

  public OnPromptForStringMessage(message: PromptMessage): void {
    // Loading a screen into the app's container destroys whatever else that holds.
    if (!promptSlot.prompt || promptSlot.prompt.Lifetime.IsEnded) promptSlot.prompt = new InputPrompt();
    promptSlot.prompt.OnPromptForStringMessage(message);
    if (message.GetData()?.open !== false) return;
    promptSlot.prompt.Dismiss();
    promptSlot.prompt = null;
  }
}
