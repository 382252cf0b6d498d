import { callObject, callScripts } from '../bridge/scripts';
import type { ViewHost } from '../views/ViewHost';
import type { PlatformMethods } from './ClassCalls';
import type { JavaScriptUiContext } from './JavaScriptUiContext';
import { platformTexts } from './strings';

export interface Choice {
  text: string;
  /** A second line, in smaller print. */
  detail: string;
}

export interface DialogButton {
  text: string;
  /** A button with a detail is a row of the dialog's list. */
  detail?: string;
  /** Marks the button that cancels the dialog. */
  isCancel?: boolean;
  pick(): void;
}

/** The options of a dialog with custom buttons. */
interface DialogOptions {
  title?: string;
  message?: string;
  buttons: { key: string; text: string; isCancel?: boolean }[];
}

/** A message box of the system, with the methods by which scripts fill and show it. */
export class AlertDialog {
  title = '';
  message = '';

  constructor(
    readonly dialogs: Dialogs,
    readonly buttons: DialogButton[],
  ) {}

  setTitle(title: string): void {
    this.title = title;
  }

  setMessage(message: string): void {
    this.message = message;
  }

  show(): void {
    this.dialogs.open(this);
  }

  /** Presses a button, by the text on it. */
  press(text: string): void {
    const button = this.buttons.find((candidate) => candidate.text === text);
    if (!button) throw new Error(`The dialog has no button "${text}"`);
    this.answer(button);
  }

  /** Leaves the dialog as Escape does: by its cancel button, or by its only button. Any other dialog stays. */
  cancel(): void {
    const button = this.buttons.find((candidate) => candidate.isCancel || this.buttons.length === 1);
    if (button) this.answer(button);
  }

  answer(button: DialogButton): void {
    if (this.dialogs.close(this)) button.pick();
  }
}

/** The dialogs on the screen; only the topmost takes input. */
export class Dialogs {
  readonly shown: AlertDialog[] = [];
  /** Set by the page, which shows them. */
  onChange: () => void = () => {};

  get topmost(): AlertDialog | undefined {
    return this.shown.at(-1);
  }

  open(dialog: AlertDialog): void {
    if (this.shown.includes(dialog)) return;
    this.shown.push(dialog);
    this.onChange();
  }

  /** Shows a message of the host's own. */
  notify(title: string, message: string): void {
    const dialog = new AlertDialog(this, [{ text: platformTexts.ok, pick: () => {} }]);
    this.open(Object.assign(dialog, { title, message }));
  }

  /** Asks a question of the host's own, unless it is open already, as after a double press. */
  confirm(title: string, message: string, onConfirmed: () => void): void {
    if (this.shown.some((dialog) => dialog.message === message)) return;
    const buttons = [
      { text: platformTexts.cancel, isCancel: true, pick: () => {} },
      { text: platformTexts.ok, pick: onConfirmed },
    ];
    this.open(Object.assign(new AlertDialog(this, buttons), { title, message }));
  }

  /** Shows a list of the host's own. Resolves with the position of the user's choice, or with -1 after "Cancel". */
  choose(title: string, message: string, choices: Choice[]): Promise<number> {
    return new Promise((resolve) => {
      const rows = choices.map((choice, position) => ({ ...choice, pick: () => resolve(position) }));
      const dialog = new AlertDialog(this, [
        ...rows,
        { text: platformTexts.cancel, isCancel: true, pick: () => resolve(-1) },
      ]);
      this.open(Object.assign(dialog, { title, message }));
    });
  }

  /** Messages stay until the user has read them. */
  cancelQuestions(): void {
    for (const dialog of [...this.shown].reverse()) if (dialog.buttons.length > 1) dialog.cancel();
  }

  /** False when the dialog was not open. */
  close(dialog: AlertDialog): boolean {
    const index = this.shown.indexOf(dialog);
    if (index < 0) return false;
    this.shown.splice(index, 1);
    this.onChange();
    return true;
  }
}

const CONFIRM = 1;
const DECLINE = 0;
const PLAIN_BUTTONS: Record<string, { text: string; answer: number; isCancel?: boolean }[]> = {
  DTA: [{ text: platformTexts.ok, answer: CONFIRM, isCancel: true }],
  DTC: [
    { text: platformTexts.cancel, answer: DECLINE, isCancel: true },
    { text: platformTexts.ok, answer: CONFIRM },
  ],
};

export function dialogServices(host: ViewHost): PlatformMethods {
  return {
    createDialog: (_context: JavaScriptUiContext, id: number, type: string) => {
      const tell = (answer: number) => callScripts('__onMessageForPyxClientFxJsUiContext', 0, answer, 0, 0, id);
      const buttons = PLAIN_BUTTONS[type] ?? PLAIN_BUTTONS.DTA;
      return new AlertDialog(
        host.dialogs,
        buttons.map(({ answer, ...button }) => ({ ...button, pick: () => tell(answer) })),
      );
    },
    createSpecialDialog: (_context: JavaScriptUiContext, id: number, json: string) => {
      const { title, message, buttons }: DialogOptions = JSON.parse(json);
      const tell = (key: string) => callObject(id, '_OnOptionPicked', 'Boolean', [key]);
      // "OK" only closes a message that also offers its details.
      const hasDetails = buttons.some(({ key }) => key === 'DETAILS');
      const dialog = new AlertDialog(
        host.dialogs,
        buttons.map(({ key, text, isCancel = hasDetails && key === 'OK' }) => ({
          text,
          isCancel,
          pick: () => tell(key),
        })),
      );
      dialog.title = title ?? '';
      dialog.message = message ?? '';
      return dialog;
    },
  };
}
