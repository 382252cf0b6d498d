/*
 * Lists what a local document server offers and finds the repository that a record names. The
 * exported functions all go through `connect` first, which picks the server by its host name and
 * then checks the certificate, so an unknown host or a refused certificate fails before a
 * repository is looked up.
 */
import { sprintf } from 'sprintf-js';
import type { RepositoryRecord } from '../../../src/larkspur/repositories/records';
import { ServiceFailure } from '../ServiceFailure';
import { type DocumentServer, documentServers, type ServerRepository } from './contents';
import { repositoryTexts } from './strings';

type ServerAddress = Pick<RepositoryRecord, 'ServerUrl' | 'DoValidateCertificate'>;

/** The repositories of the server at an address. This host reaches only its local document servers. */
export function offeredRepositories(address: ServerAddress): RepositoryRecord[] {
  const { hostName, repositories } = connect(address);
  return repositories.map(({ id, label, description }) => ({
    Label: label,
    Description: description,
    ServerUrl: `https://${hostName}/ws`,
    RemoteId: id,
    RemoteLabel: label,
    RemoteDescription: description,
    DoValidateCertificate: address.DoValidateCertificate !== false,
    IconType: 'Quiverdoc',
  }));
}

/**
 * Only `RemoteId` decides; the label and description in the record play no part.
 */
export function findOnServer(record: RepositoryRecord): ServerRepository {
  return connect(record).repositories.find(({ id }) => id === record.RemoteId) ?? throwNotFound();
}

/** Returns the server's own description of the repository that a record names. */
export function describeOffer(record: RepositoryRecord): RepositoryRecord {
  return offeredRepositories(record).find(({ RemoteId }) => RemoteId === record.RemoteId) ?? throwNotFound();
}

/** The certificate is validated unless the request explicitly turns that off. */
function connect({ ServerUrl, DoValidateCertificate }: ServerAddress): DocumentServer {
  const wanted = URL.canParse(ServerUrl) ? new URL(ServerUrl).hostname : '';
  const server = documentServers.find(({ hostName }) => hostName === wanted);
  if (!server) {
    const names = documentServers.map(({ hostName }) => hostName).join(' or ');
    const message = sprintf(repositoryTexts.onlyLocalServers, names);
    throw new ServiceFailure(repositoryTexts.couldNotConnect, message);
  }
  // A missing flag counts as a wish to validate. `IsCertificateError` lets the receiver tell this
  // failure from an unknown server.
  if (!server.hasTrustedCertificate && DoValidateCertificate !== false) {
    const message = sprintf(repositoryTexts.untrustedCertificate, wanted);
    throw new ServiceFailure(repositoryTexts.certificateError, message, { IsCertificateError: true });
  }
  return server;
}

/**
 * The return type `never` keeps undefined out of the result type where this follows `??`.
 */
function throwNotFound(): never {
  throw ServiceFailure.notFound('noRepository');
}
