import type { Host } from '../../host/createHost';
import { initialGroups } from '../../host/engine/groups/initialGroups';
import { askerOf } from './askEngine';

/** Leaves the open test model without the groups that every model gets. */
export async function deleteFirstGroups(host: Host): Promise<void> {
  const ask = askerOf(host);
  const { children } = initialGroups(host.engine.requireModel(), '').root;
  for (const { id } of children) await ask('UDG.Query.DeleteCustomGroup', { id });
}
