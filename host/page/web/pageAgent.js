// Runs first in every local page of a web view. The page's sandbox hides its navigations from the host, so this script
// cancels them and reports them over the port that the host sends once the page has loaded.
(() => {
  const waiting = [];
  let report = (navigation) => waiting.push(navigation);

  addEventListener('message', function connect({ source, ports: [port] }) {
    if (source !== parent || !port) return;
    removeEventListener('message', connect);
    port.onmessage = ({ data: script }) => {
      const element = document.createElement('script');
      element.textContent = script;
      document.head.append(element);
    };
    report = (navigation) => port.postMessage(navigation);
    waiting.forEach(report);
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

  window.open = (address) => {
    report({ address: String(address) });
    return null;
  };
})();
