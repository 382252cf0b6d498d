/*
 * Creates the part of the shared state that holds themes: an empty list for each name in one
 * table, a theme manager and a default theme. The types are derived from that table, so a name
 * added there reaches both the created object and `SharedState`.
 */
import { Theme } from './Theme';
import { _ThemeManager } from './ThemeManager';

const THEME_LISTS = [
  's_viewThemes',
  's_containerViewThemes',
  's_virtualViewThemes',
  's_verticalScrollViewThemes',
  's_horizontalScrollViewThemes',
  's_textViewThemes',
  's_textInputViewThemes',
  's_listViewThemes',
  's_gridViewThemes',
  's_imageViewThemes',
  's_horizontalFlowGridLayoutViewThemes',
  's_verticalFlowGridLayoutViewThemes',
  's_rowLayoutViewThemes',
  's_columnLayoutViewThemes',
  's_controlThemes',
  's_buttonControlThemes',
  's_buttonThemes',
  's_datePickerControlThemes',
  's_pickerControlThemes',
  's_sliderControlThemes',
  's_switchControlThemes',
  's_sectionListViewThemes',
  's_webViewThemes',
  's_activityIndicatorThemes',
  's_ProgressBarThemes',
  's_pagedHorizontalScrollViewThemes',
  's_pageIndicatorThemes',
  's_textFieldThemes',
  's_passwordFieldThemes',
] as const;

/** The name of a widget class's list of themes. */
export type ThemeListName = (typeof THEME_LISTS)[number];

type ThemeLists = Record<ThemeListName, Theme[]>;

interface ThemeState extends ThemeLists {
  s_themeManager: _ThemeManager;
  s_defaultTheme: Theme | null;
}

declare module '../../core/shared' {
  interface SharedState extends ThemeState {}
}

export function createThemeState(): ThemeState {
  // The callback makes a new array per name; a single array used for all would mix the themes of
  // different classes. The cast restores the key names that `Object.fromEntries` loses.
  const lists = Object.fromEntries(THEME_LISTS.map((name): [string, Theme[]] => [name, []])) as ThemeLists;
  return { ...lists, s_themeManager: new _ThemeManager(), s_defaultTheme: new Theme() };
}
