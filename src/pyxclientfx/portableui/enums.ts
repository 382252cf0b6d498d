// The enumerations that the binding shares with the host. They are the framework's, so values cross unchanged.
import { Cursor } from '../core/enums';

export {
  Borders as CompatBorders,
  Corners as CompatCorners,
  DateFormat as CompatDateFormat,
  DeviceIdiom as CompatDeviceIdiom,
  FontStyle as CompatFontStyle,
  FontWeight as CompatFontWeight,
  HorizontalAlignment as CompatHorizontalAlignment,
  KeyboardNavigationMode as CompatKeyboardNavigationMode,
  LinearGradientOrientation as CompatLinearGradientOrientation,
  LineBreakMode as CompatLineBreakMode,
  TextTransform as CompatTextTransform,
  TimeFormat as CompatTimeFormat,
  VerticalAlignment as CompatVerticalAlignment,
  ViewShape as CompatRegionShape,
} from '../core/enums';

/** The host has no name for the diagonal cursor, but receives its value all the same. */
const { SizeNWSE: _, ...CompatCursor } = Cursor;

export { CompatCursor };

/** These differ from the row types that a section list reports to a native list. */
export const CompatSectionListViewItemType = { Header: 0, Item: 1, Footer: 2 } as const;
