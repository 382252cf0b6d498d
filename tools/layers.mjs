// The layer rules, as a function over one file's text. `checkLayers.mjs` applies it to the project.
import { posix } from 'node:path';

const framework = (...folders) => folders.map((folder) => `src/pyxclientfx/${folder}/`);
const configurableUi = (...names) => names.map((name) => `src/pyxclientfx/configurableui/${name}`);
const app = (...names) => names.map((name) => `src/app/${name}`);
const clashDetection = (...names) => names.map((name) => `src/clashdetection/${name}`);
const engine = (...names) => names.map((name) => `host/engine/${name}`);

/** The features of the app that have no place of their own in the order. They don't import each other. */
const FEATURES = 'src/app/';

/** From the lowest to the highest. A file may import from its own layer and from those before it. */
const LAYERS = [
  ...framework('core', 'theming', 'views'),
  ...framework('images', 'text', 'lists', 'controls', 'popups'),
  ...framework('properties', 'tables', 'trees', 'presentation'),
  ...configurableUi('enums', 'strings', 'messages', 'configuredIcon', 'room/', 'grid/', 'items/', 'contentlayouts/'),
  ...configurableUi(
    'widgets/',
    'zones/',
    'hub/',
    'stages/',
    'manager/',
    'getManager',
    'leaveTemporaryStage',
    'settings/',
    'componentmgr/',
  ),
  ...configurableUi('listenerCodes', 'install'),
  ...framework('toolbars', 'viewport', 'toolsettings', 'backstage', 'taskmanager', 'statusbar'),
  ...framework('portableui'),
  'src/pyxclientfx/install',
  'src/pyxclientfx/main',
  'src/larkspur/',
  'src/yarrowui/',
  'src/forms/',
  ...app('kit/', 'shell/', 'selection/', 'settings/', 'views/', 'search/', 'properties/', 'opening/'),
  FEATURES,
  ...clashDetection('core/', 'kit/', 'issues/', 'jobs/', 'rules/', 'runtime/', 'editing/', 'results/', 'review/'),
  ...clashDetection('UiManager', 'install'),
  'src/load',
  'src/main',
  ...engine('Signal', 'model/', 'Engine', 'evaluation/', 'picking/', 'scene/', 'view/'),
  ...engine('units/', 'thumbnails/', 'samples/', 'ifc/', 'packaging/', 'cache/'),
  ...engine('tools/', 'plumbset/', 'Viewing', 'status/', 'settings/'),
  ...engine('display/', 'properties/', 'presentation/', 'serveSettingChanges'),
  ...engine('sections/', 'savedviews/', 'measure/', 'comparison/'),
  ...engine('search/', 'groups/', 'colorcoding/', 'clash/', 'components'),
];

/** Where every folder has to have its place in that order. */
const LAYERED = /^(src|host\/engine)\//;

/** The files of the host that start the scripts, and so import more than their types. */
const STARTS_SCRIPTS = /^host\/page\/(start|startPage|startPortablePage)\.ts/;

/** The scripts that the clash engine runs in a context of their own. The host reads them as text. */
const ENGINE_SCRIPTS = /^src\/clashdetection\/runtime\/\w+\.js\?raw$/;

/** The folders that `createHost.ts` is built from. They take a small interface, such as `ViewHost`, instead of it. */
const HOST_PARTS = /^host\/(bridge|layout|input|platform|views|engine|services|storage)\//;

/** Imports, re-exports and module augmentations of project files. Group 1 is set when only types are imported. */
const REFERENCE =
  /^(?:(?:import|export)( type)? [^;']*?from |import |(declare) module )'(\.[^']*)'|(typeof |: )?\bimport\('(\.[^']*)'\)/gm;

const folderOf = (path) => path.split('/', 3).join('/');

const layerOf = (path) => LAYERS.findIndex((prefix) => path.startsWith(prefix));

/** Returns one message for each import of the file that breaks a rule. Tests may import anything. */
export function findViolations(path, text) {
  if (path.endsWith('.test.ts')) return [];
  if (LAYERED.test(path) && layerOf(path) < 0) return [`${path}: its folder is not listed in tools/layers.mjs`];
  const violations = [];
  for (const match of text.matchAll(REFERENCE)) {
    const [, typeOnly, augments, staticPath, typePosition, dynamicPath] = match;
    const target = posix.join(posix.dirname(path), staticPath ?? dynamicPath);
    const reason = reasonAgainst(path, target, Boolean(typeOnly || augments || typePosition));
    if (reason) violations.push(`${path}:${text.slice(0, match.index).split('\n').length}: ${reason} (${target})`);
  }
  return violations;
}

function reasonAgainst(path, target, isTypeOnly) {
  if (LAYERED.test(path) && layerOf(target) > layerOf(path)) {
    return 'imports must point down, types too; declare a slot instead';
  }
  if (LAYERS[layerOf(target)] === FEATURES && folderOf(path) !== folderOf(target) && path.startsWith(FEATURES)) {
    return 'a feature that others import needs a place of its own in tools/layers.mjs';
  }
  if (path.startsWith('host/')) {
    if (target === 'host/createHost' && HOST_PARTS.test(path)) return 'a part of the host must not import the whole';
    const isAllowed =
      isTypeOnly || !target.startsWith('src/') || STARTS_SCRIPTS.test(path) || ENGINE_SCRIPTS.test(target);
    return isAllowed ? null : 'the host may import only types from src/';
  }
  return target.startsWith('src/') ? null : 'scripts may import only from src/';
}
