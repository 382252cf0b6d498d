import type { Host } from '../createHost';
import { type PortablePlatform, portablePlatforms } from '../portable/platforms';
import { loadAhead } from './loadAhead';
import { removeSplashWhenReady } from './splash';
import { startPage } from './startPage';

const wanted = new URLSearchParams(location.search).get('platform');
const platform = portablePlatforms.find((name) => name === wanted);

if (platform) startOn(platform);
else removeSplash(startPage());

/** The portable host is loaded only when the address asks for it. */
async function startOn(platform: PortablePlatform): Promise<void> {
  const { startPortablePage } = await import('./startPortablePage');
  removeSplash(startPortablePage(platform));
}

function removeSplash(host: Host): void {
  removeSplashWhenReady(() => {
    loadAhead(host);
    void addLicenceLanguages();
  });
}

/** Without them, the licence agreement shows in English. */
async function addLicenceLanguages(): Promise<void> {
  const languages = await import('../../src/yarrowui/licence/addLicenceLanguages').catch(() => null);
  languages?.addLicenceLanguages();
}
