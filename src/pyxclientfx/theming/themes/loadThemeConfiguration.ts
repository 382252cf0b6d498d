import { host } from '../../core/hostFunctions';
import { LOGD, LOGE } from '../../core/log';
import { shared } from '../../core/shared';
import { evaluateExpression } from './evaluateExpression';
import type { ThemeConfiguration } from './themeConfiguration';

/** The folder of the configuration files that come with the framework. */
export const STANDARD_CONFIGURATIONS = 'std-themes/';

const EXPRESSION = 'eval:';

/**
 * Loads a theme's configuration file and the files that it inherits from. Each file is read once, and all callers share
 * one immutable configuration. Returns null if a file is missing or holds no configuration.
 */
export function loadThemeConfiguration(path: string): ThemeConfiguration | null {
  LOGD(`loading theme configuration object for: '${path}'`);
  return loadAlongChain(path, []);
}

/** `chain` lists the files being loaded, each inheriting from the next, so that cycles can be detected. */
function loadAlongChain(path: string, chain: readonly string[]): ThemeConfiguration | null {
  if (chain.includes(path)) {
    LOGE('cyclic theme configuration hierarchy is not allowed');
    return null;
  }
  const loaded = shared.s_loadedFiles.get(path) as ThemeConfiguration | undefined;
  if (loaded) {
    LOGD(`returning cached theme configuration object for: '${path}'`);
    return loaded;
  }
  const own = readConfiguration(path);
  if (!own) return null;
  const configuration = own['InheritsFrom'] == null ? own : inherit(path, own, chain);
  if (configuration) shared.s_loadedFiles.set(path, Object.freeze(configuration));
  return configuration;
}

function readConfiguration(path: string): ThemeConfiguration | null {
  LOGD(`getting theme configuration object from: '${path}'`);
  const content = host.getJsValueFromFile(path);
  if (content == null) return null;
  if (typeof content !== 'object') {
    LOGE('theme configuration must be an object');
    return null;
  }
  return evaluated(content) as ThemeConfiguration;
}

function inherit(path: string, own: ThemeConfiguration, chain: readonly string[]): ThemeConfiguration | null {
  const parentPath = String(own['InheritsFrom']);
  LOGD(`theme configuration object '${path}' inherits from: '${parentPath}'`);
  const parent = loadAlongChain(parentPath, [...chain, path]);
  return parent && Object.create(parent, Object.getOwnPropertyDescriptors(own));
}

function evaluated(value: unknown): unknown {
  return frozenCopy(value, (text) => {
    if (!text.startsWith(EXPRESSION)) return text;
    return frozenCopy(evaluateExpression(text.slice(EXPRESSION.length)), (result) => result);
  });
}

/** Copies before freezing, because an expression may refer to a table that other code modifies. */
function frozenCopy(value: unknown, convertText: (text: string) => unknown): unknown {
  if (typeof value === 'string') return convertText(value);
  if (typeof value !== 'object' || value === null) return value;
  if (Array.isArray(value)) return Object.freeze(value.map((element) => frozenCopy(element, convertText)));
  const members = Object.entries(value).map(([name, member]) => [name, frozenCopy(member, convertText)]);
  return Object.freeze(Object.fromEntries(members));
}
