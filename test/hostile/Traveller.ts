import { expect, vi } from 'vitest';
import { callScripts } from '../../host/bridge/scripts';
import type { Host } from '../../host/createHost';
import type { Account } from '../../host/services/identity/accounts';
import type { PortableUiEditTextView } from '../../host/views/text/PortableUiEditTextView';
import { WebContentView } from '../../host/views/web/WebContentView';
import { appUser } from '../appUser';
import { FRONT_OF } from '../features/openViewport';
import { visibleTexts } from '../visibleTexts';

const OUTSIDE = { x: 640, y: 300 };
const BACK = 'Back to the previous screen';
const WAYS_OUT = ['Demo', 'Open the menu', 'Open the backstage', BACK];
/** Long enough for what an action starts. */
const PAUSE_MS = 1000;
/** More than the dialogs that can lie over one another. */
const MOST_LAYERS = 12;

/** Uses the app as a user would. While `isLost` is set, steps whose controls are missing are skipped. */
export class Traveller {
  isLost = false;
  /** What was thrown outside the calls by which the host delivers bad data. */
  readonly uncaught: unknown[] = [];
  readonly #user: ReturnType<typeof appUser>;

  constructor(readonly host: Host) {
    this.#user = appUser(host);
    const settle = host.settle.bind(host);
    // A host goes on after a task that has thrown.
    host.settle = (milliseconds) =>
      settle(milliseconds).catch((error) => {
        this.uncaught.push(error);
        return host.settle(milliseconds);
      });
  }

  readonly press = async (...names: string[]): Promise<void> => {
    for (const name of names) {
      if (this.isLost && !this.sees(name)) this.host.dialogs.topmost?.cancel();
      if (!this.isLost || this.sees(name)) await this.#act(() => this.#user.press(name));
    }
  };

  /** Presses the button unless the control that it brings up is there already. */
  readonly open = async (button: string, content: string): Promise<void> => {
    if (!this.sees(content)) await this.press(button);
  };

  /** Replaces the text of a field, which is found by its name or its text. By default, it is the topmost. */
  readonly type = (text: string, wanted?: string): Promise<void> =>
    this.#act(() => {
      const isMeant = (field: PortableUiEditTextView) =>
        [undefined, field.text, callScripts('__describePyxClientFxJsView', field.id)?.name].includes(wanted);
      const fields = this.#user.fields();
      const field = fields.filter(isMeant).at(-1);
      if (!field && !this.isLost) throw new Error(`No field ${wanted ?? ''} is shown`);
      field?.edit('', 0);
      field?.type(text);
    });

  readonly signIn = async (account: Account): Promise<void> => {
    const isOffered = this.#user.visibleViews().some((view) => view instanceof WebContentView);
    if (isOffered || !this.isLost) await this.#act(() => this.#user.signIn(account));
  };

  readonly select = (...elements: number[]): Promise<void> =>
    this.#act(() => this.host.viewing.scene?.selection.change('replace', elements));

  readonly tapModel = async (...cubes: (keyof typeof FRONT_OF)[]): Promise<void> => {
    for (const cube of cubes) {
      await this.#act(() => {
        const point = this.host.viewing.viewports.activeView?.project(FRONT_OF[cube]);
        if (point) this.host.input.tap(point);
      });
    }
  };

  /** Calls up the toolbar over the model. */
  readonly holdModel = (): Promise<void> => this.#act(() => this.host.input.longPress(OUTSIDE));

  readonly tapOutside = (): Promise<void> => this.#act(() => this.host.input.tap(OUTSIDE));

  /** Closes what is on top, as Escape and the Back button do. */
  readonly closeTopmost = (): Promise<void> => this.#act(() => this.host.keyboard.closeTopmost());

  /** Expects a text that begins like this. */
  readonly see = async (text: string): Promise<void> => {
    if (this.isLost) return;
    // Some work, such as compressing a thumbnail, is done outside the host's clock.
    await vi.waitFor(async () => {
      await this.host.settle();
      expect(visibleTexts(this.host)).toContainEqual(expect.stringMatching(`^${text}`));
    });
  };

  readonly sees = (name: string): boolean => {
    const { topmost } = this.host.dialogs;
    if (topmost) return topmost.buttons.some(({ text }) => text === name);
    return this.#user.offers(name);
  };

  /** Closes the dialogs and returns whether the page beneath them can be left. */
  async findsWayOut(): Promise<boolean> {
    const isOut = () => WAYS_OUT.some((name) => this.sees(name));
    for (let layer = 0; layer < MOST_LAYERS && (!isOut() || this.sees(BACK)); layer++) {
      // In a form, it would ask for what is missing.
      if (this.host.dialogs.topmost && this.sees('OK')) await this.press('OK');
      // A form may wait behind the page that was opened from it.
      else if (this.sees(BACK)) await this.press(BACK);
      else await this.closeTopmost();
    }
    return isOut();
  }

  async #act(action: () => unknown): Promise<void> {
    try {
      await action();
    } catch (error) {
      if (!this.isLost) throw error;
      this.uncaught.push(error);
    }
    await this.host.settle(PAUSE_MS);
  }
}
