import { late } from '../../../core/late';
import { STANDARD_CONFIGURATIONS } from '../loadThemeConfiguration';
import { Theme } from '../Theme';
import type { ClassTheme } from './CompositeConfigurableTheme';
import { ConfigurableTheme } from './ConfigurableTheme';
import { VaStdButtonTheme } from './VaStdButtonTheme';

const BUTTON_FILES = [
  'button/disabled-button.json',
  'button/default-button.json',
  'button/default-button-active-state.json',
  'button/default-button-hovered-state.json',
];

/** The themes of a standard look by view class. The looks differ in the file for plain views alone. */
export function standardClassThemes(viewsFile: string): ClassTheme[] {
  return [
    [late.View, new ConfigurableTheme(load(viewsFile))],
    [late.Button, new VaStdButtonTheme(BUTTON_FILES.map(load))],
    [late.SwitchControl, new ConfigurableTheme(load('switch/default-switch.json'))],
  ];
}

function load(name: string) {
  return Theme.LoadConfiguration(STANDARD_CONFIGURATIONS + name);
}
