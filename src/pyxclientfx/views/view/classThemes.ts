import { removeFirst } from '../../core/registrations';
import { shared } from '../../core/shared';
import type { Theme } from '../../theming/themes/Theme';
import type { ThemeListName } from '../../theming/themes/themeState';
import type { View } from '../View';

type ViewClass = typeof View;

const listsByClass = new WeakMap<ViewClass, readonly ThemeListName[]>();

/** The names of the theme lists that a class and its bases keep, base first. */
function themeListsOf(viewClass: ViewClass): readonly ThemeListName[] {
  const known = listsByClass.get(viewClass);
  if (known) return known;
  const base = Object.getPrototypeOf(viewClass) as ViewClass;
  const inherited = base.ThemeList ? themeListsOf(base) : [];
  const lists = Object.hasOwn(viewClass, 'ThemeList') ? [...inherited, viewClass.ThemeList] : inherited;
  listsByClass.set(viewClass, lists);
  return lists;
}

/** The framework's default theme, then the themes of each class from `View` down to the given one. */
export function defaultThemesOf(viewClass: ViewClass): (Theme | null)[] {
  const themes: (Theme | null)[] = [shared.s_defaultTheme];
  for (const name of themeListsOf(viewClass)) {
    const list = shared[name];
    if (list.length > 0) themes.push(...list);
  }
  return themes;
}

/** Returns the class that declares the theme list: the class itself or its nearest base with a list of its own. */
function ownerOfThemeList(viewClass: ViewClass): ViewClass {
  let owner = viewClass;
  while (!Object.hasOwn(owner, 'ThemeList')) owner = Object.getPrototypeOf(owner);
  return owner;
}

export function addClassTheme(viewClass: ViewClass, theme: Theme): void {
  const themes = shared[viewClass.ThemeList];
  if (themes.includes(theme)) return;
  themes.push(theme);
  shared.s_themeManager.ApplyThemesForStaticAddTheme(theme, ownerOfThemeList(viewClass));
}

export function removeClassTheme(viewClass: ViewClass, theme: Theme): void {
  const themes = shared[viewClass.ThemeList];
  if (!themes.includes(theme)) return;
  shared.s_themeManager.ApplyThemesForRemoveThemes([theme]);
  removeFirst(themes, theme);
}

export function clearClassThemes(viewClass: ViewClass): void {
  const themes = shared[viewClass.ThemeList];
  shared.s_themeManager.ApplyThemesForRemoveThemes(themes);
  themes.length = 0;
}
