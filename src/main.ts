/*
 * Installs and starts the app, then adds the licence languages.
 */
import { load } from './load';
import { addLicenceLanguages } from './yarrowui/licence/addLicenceLanguages';

load();
addLicenceLanguages();
