import type { Host } from '../../host/createHost';
import { accounts } from '../../host/services/identity/accounts';

/** Signs a local account in without the sign-in page. The first account needs no terms accepted. */
export async function signIn(host: Host, account = accounts[0]): Promise<void> {
  await host.cloud.session.restored;
  await host.cloud.session.begin(account);
}
