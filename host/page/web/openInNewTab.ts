import type { Host } from '../../createHost';
import { actForUser } from '../input/actForUser';
import { isReachable, UNREACHABLE } from './isReachable';

/**
 * Opens an address in a new tab, or tells the user that it cannot be reached. The browser cannot fetch a page of the
 * host's own sites, so it gets a copy.
 */
export async function openInNewTab({ sites, dialogs }: Host, address: string): Promise<void> {
  const url = URL.canParse(address, location.href) ? new URL(address, location.href) : null;
  const page = url && sites.find(url)?.({ url });
  if (!page && url?.protocol.startsWith('http') && !(await isReachable(url))) {
    dialogs.notify(UNREACHABLE.title, UNREACHABLE.message);
    return;
  }
  const target = page ? URL.createObjectURL(new Blob([page.html], { type: 'text/html;charset=utf-8' })) : address;
  actForUser(() => window.open(target, '_blank', 'noopener'));
}
