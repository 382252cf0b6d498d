import { LayoutScheme as AppLayoutScheme } from '../../app/kit/theme/LayoutScheme';

/** The sizes of the clash kit: those of the app's kit, with slightly larger icons in its icon buttons. */
export const LayoutScheme = { ...AppLayoutScheme, iconButtonIconSize: 25 };
