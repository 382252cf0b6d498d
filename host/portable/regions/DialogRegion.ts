import { AlertDialog } from '../../platform/dialogs';
import { platformTexts } from '../../platform/strings';
import { PortableUiView } from '../../views/PortableUiView';
import type { RegionHost } from '../RegionHost';
import { NativeRegion } from './NativeRegion';

/** The scripts name the plain buttons in English; the system has its own words for them. */
const SYSTEM_BUTTONS = new Map([
  ['Ok', platformTexts.ok],
  ['Cancel', platformTexts.cancel],
]);

/** A message box of the system. It lies over all views, not among them. */
export class DialogRegion extends NativeRegion {
  readonly #dialog = new AlertDialog(this.owner.host.dialogs, []);

  constructor(owner: RegionHost) {
    super(owner, PortableUiView);
  }

  SetTitle(title: string): void {
    this.#dialog.title = title;
  }
  GetTitle(): string {
    return this.#dialog.title;
  }

  SetMessage(message: string): void {
    this.#dialog.message = message;
  }
  GetMessage(): string {
    return this.#dialog.message;
  }

  /** Returns the button's index, which `OnClosed` reports when the user presses it. */
  AddButton(text: string): number {
    const { buttons } = this.#dialog;
    const index = buttons.length;
    const label = SYSTEM_BUTTONS.get(text) ?? text;
    buttons.push({ text: label, isCancel: label === platformTexts.cancel, pick: () => this.raise('OnClosed', index) });
    return index;
  }

  override Show(): void {
    this.#dialog.show();
  }

  override Dispose(): void {
    this.owner.host.dialogs.close(this.#dialog);
    super.Dispose();
  }
}
