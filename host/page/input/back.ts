import type { Host } from '../../createHost';

/** The state of the history entry that the app adds above the one it was opened with. */
const GUARD = 'tessivane';

/**
 * Makes the browser's Back the app's back button. It first closes whatever is open. With nothing open the app gets
 * one ordinary press, which it always claims; the next Back with nothing open leaves the app, so nobody is trapped.
 */
export function feedBackButton(host: Host): void {
  let hasHadPress = false;

  // Browsers skip an entry that was added before the user touched the page.
  const onInput = () => {
    hasHadPress = false;
    if (history.state !== GUARD) history.pushState(GUARD, '');
  };
  for (const type of ['pointerup', 'keyup']) window.addEventListener(type, onInput, true);

  const press = (): boolean => {
    if (cancelPageDialog() || host.keyboard.closeTopmost()) return true;
    if (hasHadPress) return false;
    hasHadPress = true;
    return host.lifecycle('back') === 1;
  };
  window.addEventListener('popstate', ({ state }) => {
    if (state === GUARD) return;
    // Returning to the old entry, instead of adding one, keeps browsers from skipping it next time.
    if (press()) history.forward();
    else history.back();
  });
}

/** Does to the topmost dialog of the page what Escape does, and returns whether there is one. */
function cancelPageDialog(): boolean {
  const dialog = [...document.querySelectorAll('dialog[open]')].at(-1);
  dialog?.dispatchEvent(new Event('cancel'));
  return dialog !== undefined;
}
