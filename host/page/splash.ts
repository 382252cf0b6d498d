/**
 * Removes the splash screen of `index.html` as soon as the app shows a text, a web page or a message box, and then calls
 * `onReady`.
 */
export function removeSplashWhenReady(onReady: () => void): void {
  const splash = document.getElementById('splash');
  const isReady = () =>
    // biome-ignore lint/performance/useDomNodeTextContent: only visible text counts
    document.querySelector<HTMLElement>('.view')?.innerText.trim() || document.querySelector('iframe, canvas, dialog');
  if (!isReady()) {
    requestAnimationFrame(() => removeSplashWhenReady(onReady));
    return;
  }
  splash?.remove();
  performance.mark('first screen');
  onReady();
}
