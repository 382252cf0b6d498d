import { PortableUiWebView } from '../../../views/web/PortableUiWebView';
import { WebContentView } from '../../../views/web/WebContentView';
import { SandboxedPage } from '../../web/SandboxedPage';
import { painter } from '../painter';

const shown = new WeakMap<WebContentView, SandboxedPage>();

/** Each page gets a frame of its own, so that the browser's history doesn't record it. */
export default painter(WebContentView, {
  create: () => document.createElement('div'),
  paint(view, holder) {
    if (shown.get(view)?.page !== view.page) {
      shown.delete(view);
      holder.replaceChildren();
      if (view.page) shown.set(view, new SandboxedPage(view, view.page, holder));
    }
    holder.inert = !view.takesTouches;
    shown.get(view)?.showFocus();
    if (view instanceof PortableUiWebView) shown.get(view)?.run(view.pendingScripts.splice(0));
  },
});
