import type { LocalSites } from '../views/web/LocalSites';

/** Opens an address in a new tab. The browser cannot fetch a page of the host's own sites, so it gets a copy. */
export function openInNewTab(sites: LocalSites, address: string): void {
  const url = URL.canParse(address) ? new URL(address) : null;
  const page = url && sites.find(url)?.({ url });
  const target = page ? URL.createObjectURL(new Blob([page.html], { type: 'text/html;charset=utf-8' })) : address;
  window.open(target, '_blank', 'noopener');
}
