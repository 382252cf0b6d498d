/*
 * Defines the texts of the repository services, which `hostTexts` registers under one name.
 */
import { hostTexts } from '../../language/texts';

/**
 * Texts with `%s` are templates for `sprintf`: `onlyLocalServers` takes the joined host names,
 * `untrustedCertificate` a single one. A reworded text has to keep its placeholder, or the name is
 * lost.
 */
export const repositoryTexts = hostTexts('Host.Repositories', {
  notAvailable: 'Not Available',
  cannotCopyToFolder: 'In the browser, a file cannot be copied to a folder.',
  general: 'General',
  size: 'Size',
  properties: 'Properties',
  files: 'Files',
  accessDenied: 'Access Denied',
  wrongCredentials: 'The server did not accept the user name or password.',
  notAllowed: 'Not Allowed',
  cloudSharesAreFixed: 'A share of the cloud cannot be changed or deleted.',
  onlyLocalServers: 'In the browser, the app reaches no servers on the network. Use a local one: %s',
  couldNotConnect: 'Could Not Connect',
  untrustedCertificate: 'The certificate of %s is not signed by a trusted authority.',
  certificateError: 'Certificate Error',
  projectShare: 'Project Share',
  filesOfProject: 'Files of %s',
  personalShare: 'Personal Share',
  yourOwnFiles: 'Your own files',
});
