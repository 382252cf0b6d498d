import { PyxClientFx } from '../../../pyxclientfx/core/bridge/PyxClientFx';
import { YARROW_MESSAGE_PromptForString } from '../messages';
import { InputPrompt, type PromptMessage } from './InputPrompt';

/** Holds the prompt that is in use. Only the listener writes it. */
export interface InputPromptSlot {
  InputPrompt: InputPrompt | null;
}

/** Serves the host's requests for a text. It builds the prompt on demand and destroys it on an explicit close. */
export class InputPromptListener {
  private readonly m_promptForStringMessageBind = (message: PromptMessage) => this.OnPromptForStringMessage(message);

  constructor(private readonly m_slot: InputPromptSlot) {
    this.AddEventListeners();
  }

  AddEventListeners(): void {
    PyxClientFx.Messages.AddHandlerFunction(YARROW_MESSAGE_PromptForString, this.m_promptForStringMessageBind);
  }

  RemoveEventListeners(): void {
    PyxClientFx.Messages.RemoveHandlerFunction(YARROW_MESSAGE_PromptForString, this.m_promptForStringMessageBind);
  }

  OnPromptForStringMessage(message: PromptMessage): void {
    const slot = this.m_slot;
    // Loading a screen into the app's container destroys whatever else that holds.
    if (!slot.InputPrompt || slot.InputPrompt.Lifetime.IsEnded) slot.InputPrompt = new InputPrompt();
    slot.InputPrompt.OnPromptForStringMessage(message);
    if (message.GetData()?.open !== false) return;
    slot.InputPrompt.Dismiss();
    slot.InputPrompt = null;
  }
}
