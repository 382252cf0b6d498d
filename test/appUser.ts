import { callScripts } from '../host/bridge/scripts';
import type { Host } from '../host/createHost';
import { type Account, DEMO_PASSWORD } from '../host/services/identity/accounts';
import type { NativeView } from '../host/views/NativeView';
import { PortableUiEditTextView } from '../host/views/text/PortableUiEditTextView';
import { PortableUiTextView } from '../host/views/text/PortableUiTextView';
import { PortableUiWebView } from '../host/views/web/PortableUiWebView';
import { WebContentView } from '../host/views/web/WebContentView';
import { runPageScripts } from './runPageScripts';
import { isInClosedDrawer } from './visibleTexts';

/** Long enough for an animation or a local download to finish. */
const PAUSE_MS = 2000;

/** Operates the whole app as a user does: by the texts and tooltips of what is on top. */
export function appUser(host: Host) {
  const visibleWithin = (view: NativeView): NativeView[] =>
    view.isVisible ? [view, ...view.children.flatMap(visibleWithin)] : [];
  const visibleViews = () => visibleWithin(host.defaultScreen!.container).filter((view) => !isInClosedDrawer(view));

  function isUncovered(view: NativeView): boolean {
    const { x, y } = view.windowPosition;
    const { width, height } = view.frame;
    const top = host.input.findViewAt(x + width / 2, y + height / 2);
    return width > 0 && top !== null && (top.isWithin(view) || view.isWithin(isCover(top) ? top : top.parent!));
  }

  /** The named views that a finger can reach, the topmost last. */
  function controls(): { name: string; view: NativeView }[] {
    return visibleViews()
      .map((view) => ({ name: nameOf(view), view }))
      .filter(({ name, view }) => name !== '' && isUncovered(view));
  }

  const names = () => controls().map(({ name }) => name);

  /** Returns the topmost control of this name. */
  function find(name: string): NativeView {
    const control = controls()
      .filter((candidate) => candidate.name === name)
      .at(-1);
    if (!control) throw new Error(`"${name}" is not among: ${names().join(' | ')}`);
    return control.view;
  }

  return {
    controls,
    visibleViews,
    names,
    find,
    /** The visible text fields, the topmost last. */
    fields: () => visibleViews().filter((view) => view instanceof PortableUiEditTextView),
    /** Whether a finger can reach a control of this name. */
    offers: (name: string) => names().includes(name),
    /** Presses one control after the other, and waits after each. */
    async press(...names: string[]): Promise<void> {
      for (const name of names) {
        if (host.dialogs.topmost) host.dialogs.topmost.press(name);
        else host.input.tap(find(name));
        await host.settle(PAUSE_MS);
      }
    },
    async signIn({ email }: Account): Promise<void> {
      const page = visibleViews().find((view) => view instanceof WebContentView);
      page!.navigate('', { email, password: DEMO_PASSWORD });
      await host.settle(PAUSE_MS);
      if (!(page instanceof PortableUiWebView)) return;
      // On Windows, the app looks for the token in the page.
      runPageScripts(page);
      await host.settle(PAUSE_MS);
    },
  };
}

/** A smaller view that takes pointers is the press area of the views beside it. */
function isCover({ frame, host }: NativeView): boolean {
  return frame.width * frame.height > (host.screen.width * host.screen.height) / 4;
}

function nameOf(view: NativeView): string {
  if (view instanceof PortableUiTextView && view.text !== '') return view.text;
  const description = callScripts('__describePyxClientFxJsView', view.id);
  return description?.tooltip || description?.name || '';
}
