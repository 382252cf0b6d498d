// Runs first in every local page of a web view. The page's sandbox hides its navigations from the host, so this script
// cancels them and reports them over the port that the host sends once the page has loaded.
(() => {
  const waiting = [];
  let report = (navigation) => waiting.push(navigation);

  addEventListener('message', function connect({ source, ports: [port] }) {
    if (source !== parent || !port) return;
    removeEventListener('message', connect);
    // Without a control, keys scroll the page. Firefox sends them here only once the window itself has the focus.
    port.onmessage = ({ data }) => (data.focus ? (findControls()[0] ?? window).focus() : run(data.script));
    report = (navigation) => port.postMessage(navigation);
    waiting.forEach(report);
  });

  // The app's scripts may navigate to talk to the app. That cannot be cancelled either, so they get a window of their own.
  const scriptWindow = new Proxy(window, {
    get: (_, name) => (typeof window[name] === 'function' ? window[name].bind(window) : window[name]),
    set(_, name, value) {
      if (name === 'location') report({ address: String(value) });
      else window[name] = value;
      return true;
    },
  });

  function run(script) {
    new Function('window', script).call(window, scriptWindow);
  }

  function findControls() {
    const elements = [...document.querySelectorAll('a[href], button, input, select, textarea, [tabindex]')];
    return elements.filter((element) => element.tabIndex >= 0 && !element.disabled && element.getClientRects().length);
  }

  // Keys in a frame don't reach the app, which needs Escape, and Tab once the focus is at an end of the page.
  addEventListener('keydown', (event) => {
    const { key, shiftKey: shift } = event;
    const end = findControls().at(shift ? 0 : -1);
    const isAtEnd = !end || end === document.activeElement || (shift && document.activeElement === document.body);
    if (event.defaultPrevented || event.repeat || !(key === 'Escape' || (key === 'Tab' && isAtEnd))) return;
    event.preventDefault();
    report({ key, shift });
  });

  addEventListener('click', (event) => {
    const address = event.target.closest?.('a[href]')?.getAttribute('href');
    if (address === undefined || event.defaultPrevented || /^javascript:/i.test(address)) return;
    event.preventDefault();
    if (address.startsWith('#')) document.getElementById(address.slice(1))?.scrollIntoView();
    else report({ address });
  });

  addEventListener('submit', (event) => {
    if (event.defaultPrevented) return;
    event.preventDefault();
    const form = [...new FormData(event.target, event.submitter)];
    report({ address: event.target.getAttribute('action') ?? '', form });
  });

  // Touches in a frame don't reach the app, whose pager may hold this page.
  const SWIPE_LENGTH = 50;
  let touchStart = null;
  addEventListener('touchstart', ({ touches }) => {
    touchStart = touches.length === 1 ? touches[0] : null;
  });
  addEventListener('touchend', ({ changedTouches: [end] }) => {
    if (!touchStart) return;
    const [x, y] = [end.clientX - touchStart.clientX, end.clientY - touchStart.clientY];
    if (Math.abs(x) > Math.max(SWIPE_LENGTH, 2 * Math.abs(y))) report({ swipe: x < 0 ? 'left' : 'right' });
  });

  // The app covers this page while files are dragged over it, to take them itself.
  addEventListener('dragenter', ({ dataTransfer }) => {
    if (dataTransfer.types.includes('Files')) report({ hasFilesOver: true });
  });

  window.open = (address) => {
    report({ address: String(address) });
    return null;
  };
})();
