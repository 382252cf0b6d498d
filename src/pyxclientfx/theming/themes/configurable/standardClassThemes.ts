/*
 * Pairs each registered view class with a theme built from files in the folder of standard
 * configurations.
 */
import { STANDARD_CONFIGURATIONS } from '../loadThemeConfiguration';
import { Theme } from '../Theme';
import { themedViewClasses } from '../themedViewClasses';
import type { ClassTheme } from './CompositeConfigurableTheme';
import { ConfigurableTheme } from './ConfigurableTheme';
import { VaStdButtonTheme } from './VaStdButtonTheme';

/**
 * The button theme gets the loaded configurations without their names, so the order of this list
 * has to be kept.
 */
const BUTTON_FILES = [
  'button/disabled-button.json',
  'button/default-button.json',
  'button/default-button-active-state.json',
  'button/default-button-hovered-state.json',
];

/** Returns a standard theme's inner themes by view class. Light and dark differ only in the file for plain views. */
export function standardClassThemes(viewsFile: string): ClassTheme[] {
  // Read on each call, because a class is absent until its installer registers it; an absent class
  // gets no entry.
  const { View, Button, SwitchControl } = themedViewClasses;
  const themes: ClassTheme[] = [];
  if (View) themes.push([View, new ConfigurableTheme(load(viewsFile))]);
  if (Button) themes.push([Button, new VaStdButtonTheme(BUTTON_FILES.map(load))]);
  if (SwitchControl) themes.push([SwitchControl, new ConfigurableTheme(load('switch/default-switch.json'))]);
  return themes;
}

function load(name: string) {
  return Theme.LoadConfiguration(STANDARD_CONFIGURATIONS + name);
}
