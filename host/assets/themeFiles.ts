import defaultButton from './std-themes/button/default-button.json';
import activeButton from './std-themes/button/default-button-active-state.json';
import hoveredButton from './std-themes/button/default-button-hovered-state.json';
import disabledButton from './std-themes/button/disabled-button.json';
import darkView from './std-themes/std-dark/base-view.json';
import lightView from './std-themes/std-light/base-view.json';
import defaultSwitch from './std-themes/switch/default-switch.json';

/** The theme files of the package, by the path under which the scripts ask for them. */
export const themeFiles = {
  'std-themes/button/default-button-active-state.json': activeButton,
  'std-themes/button/default-button-hovered-state.json': hoveredButton,
  'std-themes/button/default-button.json': defaultButton,
  'std-themes/button/disabled-button.json': disabledButton,
  'std-themes/std-dark/base-view.json': darkView,
  'std-themes/std-light/base-view.json': lightView,
  'std-themes/switch/default-switch.json': defaultSwitch,
};
