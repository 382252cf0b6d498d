import type { RepositoryRecord } from '../../../src/larkspur/repositories/records';
import { ServiceFailure } from '../ServiceFailure';
import { DOCUMENT_SERVER, type ServerRepository, serverRepositories } from './contents';

/** The repositories of the server at an address. The local document server is the only one that this host reaches. */
export function offeredRepositories(serverUrl: string): RepositoryRecord[] {
  requireServer(serverUrl);
  return serverRepositories.map(describeOffer);
}

export function findOnServer({ ServerUrl, RemoteId }: RepositoryRecord): ServerRepository {
  requireServer(ServerUrl);
  const repository = serverRepositories.find(({ id }) => id === RemoteId);
  if (!repository) throw ServiceFailure.notFound('repository');
  return repository;
}

export function describeOffer({ id, label, description }: ServerRepository): RepositoryRecord {
  return {
    Label: label,
    Description: description,
    ServerUrl: `https://${DOCUMENT_SERVER}/ws`,
    RemoteId: id,
    RemoteLabel: label,
    RemoteDescription: description,
    DoValidateCertificate: true,
    IconType: 'Quiverdoc',
  };
}

function requireServer(url: string): void {
  if (URL.canParse(url) && new URL(url).hostname === DOCUMENT_SERVER) return;
  const message = `In the browser, the app reaches no servers on the network. Use the local one: ${DOCUMENT_SERVER}`;
  throw new ServiceFailure('Could Not Connect', message);
}
