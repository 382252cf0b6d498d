/**
 * What a theme wants to set on a view: the names of setters with their values. A configuration may inherit from a
 * parent, which is its prototype.
 */
export type ThemeConfiguration = { readonly [setting: string]: unknown };

/** The configuration's own keys, then those that it inherits, nearest ancestor first. */
export function settingNames(configuration: ThemeConfiguration): string[] {
  const names: string[] = [];
  for (const name in configuration) names.push(name);
  return names;
}
