import type { PortableUiWebView } from '../host/views/web/PortableUiWebView';

/** Runs the scripts that the app has put into a web view's page. They find the page's fields, and can navigate. */
export function runPageScripts(view: PortableUiWebView): void {
  const fields = [...(view.page?.html ?? '').matchAll(/name="(\w+)" value="([^"]*)"/g)];
  const document = {
    readyState: 'complete',
    execCommand() {},
    getElementsByName: (wanted: string) =>
      fields.filter(([, name]) => name === wanted).map(([, , value]) => ({ getAttribute: () => value })),
  };
  const window = {
    set location(address: string) {
      view.navigate(address);
    },
  };
  new Function('document', 'window', view.pendingScripts.splice(0).join('\n'))(document, window);
}
