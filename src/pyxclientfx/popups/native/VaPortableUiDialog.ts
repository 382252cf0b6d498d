import { type PortableUiAdapter, portableUiAdapters } from '../../core/portableUi';
import { View } from '../../views/View';

/** What the binding to a host with portable UI objects offers for dialogs. */
interface DialogAdapter extends PortableUiAdapter {
  Show(view: View): void;
  SetTitle(view: View, title: string): void;
  GetTitle(view: View): string;
  SetMessage(view: View, message: string): void;
  GetMessage(view: View): string;
  /** Returns the button's id. */
  AddButton(view: View, text: string): number;
}

interface DialogOptions {
  title: string;
  message: string;
  buttons: { text: string; key: unknown }[];
}

/** A message box on a host that offers portable UI objects directly. */
export class VaPortableUiDialog extends View {
  static override readonly PortableUiAdapter: string = 'Dialog';

  private m_callback: ((key: unknown) => void) | null;
  /** What the callback gets for each button, by the button's id. */
  private m_buttonToUserKeyDictionary: Map<number, unknown>;

  override _InitFields(): void {
    super._InitFields();
    this.m_callback = null;
    this.m_buttonToUserKeyDictionary = new Map();
  }

  /** The host closed the dialog by the button with this id. */
  _OnClosed(buttonIndex: number): void {
    const keys = this.m_buttonToUserKeyDictionary;
    try {
      if (keys.has(buttonIndex)) this.m_callback?.(keys.get(buttonIndex));
    } finally {
      this._OnDestroy();
    }
  }

  /** The callback gets true for this button. */
  AddOkButton(): void {
    this._AddButtonWithKey('Ok', true);
  }

  /** The callback gets true for OK, and false for Cancel. */
  AddOkCancelButtons(): void {
    this._AddButtonWithKey('Ok', true);
    this._AddButtonWithKey('Cancel', false);
  }

  /** Takes title, message and buttons from the options that `Dialog.CustomDialog` takes too. */
  SetUpFromJson(jsonText: string): void {
    const { title, message, buttons }: DialogOptions = JSON.parse(jsonText);
    this.SetMessage(message);
    this.SetTitle(title);
    for (const { text, key } of buttons) this._AddButtonWithKey(text, key);
  }

  SetTitle(title: string): void {
    adapter()?.SetTitle(this, title);
  }
  GetTitle(): string | undefined {
    return adapter()?.GetTitle(this);
  }
  SetMessage(message: string): void {
    adapter()?.SetMessage(this, message);
  }
  GetMessage(): string | undefined {
    return adapter()?.GetMessage(this);
  }

  /** Adds a button that only closes the dialog; returns its id. */
  AddButton(text: string): number | undefined {
    return adapter()?.AddButton(this, text);
  }

  SetCallback(callback?: ((key: unknown) => void) | null): void {
    this.m_callback = callback ?? null;
  }

  override Show(): void {
    adapter()?.Show(this);
  }

  private _AddButtonWithKey(text: string, key: unknown): void {
    const id = this.AddButton(text);
    if (id !== undefined) this.m_buttonToUserKeyDictionary.set(id, key);
  }
}

function adapter(): DialogAdapter | undefined {
  return portableUiAdapters.get('Dialog') as DialogAdapter | undefined;
}
