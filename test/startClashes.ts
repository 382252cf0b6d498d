import { type AppHost, type AppOptions, startApp } from './startApp';

/** Installs the app and waits until the clash modules have started. No screen is open. */
export async function startClashes(options?: AppOptions): Promise<AppHost> {
  const host = startApp(options);
  await host.settle();
  return host;
}
