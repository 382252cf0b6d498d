import { callScripts } from '../../bridge/scripts';

/** Lets the browser ask before it closes or reloads the page, while the user has entered something and not saved it. */
export function askBeforeClosing(): void {
  window.addEventListener('beforeunload', (event) => {
    if (callScripts('__hasPyxClientFxJsUnsavedInput')) event.preventDefault();
  });
}
