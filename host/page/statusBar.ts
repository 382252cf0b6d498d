import { language } from '../language/language';
import { element } from './modalDialog';
import './statusBar.css';

const MINUTE_MS = 60_000;

/** Shows the time over the top of the app, as an iOS device does. */
export function showStatusBar(height: number): void {
  const bar = element('div', { className: 'status-bar', ariaHidden: 'true' });
  bar.style.height = `${height}px`;
  document.body.append(bar);
  const showTime = () => {
    bar.textContent = new Date().toLocaleTimeString(language.locale, { hour: 'numeric', minute: '2-digit' });
    setTimeout(showTime, MINUTE_MS - (Date.now() % MINUTE_MS));
  };
  showTime();
}
