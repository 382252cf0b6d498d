import { Theme as AppTheme } from '../../app/kit/theme/Theme';
import { UiTheme } from '../../app/kit/theme/UiTheme';

/** The clash kit's own copy of the app's light colours, as 0xRRGGBBAA. */
export const Theme = Object.assign(new UiTheme(), AppTheme);
