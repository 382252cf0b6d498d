import { LayoutScheme as appLayout } from '../../kit/theme/LayoutScheme';
import { Theme as appTheme } from '../../kit/theme/Theme';
import { UiTheme } from '../../kit/theme/UiTheme';

/** The colours of the colour coding's screens: a copy of the app's light theme. */
export const Theme = Object.assign(new UiTheme(), appTheme);

export const LayoutScheme = { ...appLayout, iconButtonIconSize: 25 };
