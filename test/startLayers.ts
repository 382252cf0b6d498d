import { createHost, type Host, type HostOptions } from '../host/createHost';

/**
 * Runs installers over a host without a page, up to the moment when views can be added. Call it once per test file. A
 * test file pays for what it imports, so install no more than it needs.
 */
export function startLayers(installers: readonly (() => void)[], options?: HostOptions): Host {
  const host = createHost(options);
  for (const install of installers) install();
  host.run();
  return host;
}
