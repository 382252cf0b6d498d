/**
 * The enumerations that all widgets and screens share. Many are passed to the host unchanged, so their values are
 * fixed. Bit flags have the type `number`, because they combine with `|`.
 */

type ValueOf<T> = T[keyof T];

/** Bit flags. */
export const Direction = { None: 0, Up: 1, Down: 2, Left: 4, Right: 8 } as const;
export type Direction = number;

export const HorizontalAlignment = { Left: 1, Center: 2, Right: 3, Justify: 4 } as const;
export type HorizontalAlignment = ValueOf<typeof HorizontalAlignment>;

export const VerticalAlignment = { Top: 1, Middle: 2, Bottom: 3 } as const;
export type VerticalAlignment = ValueOf<typeof VerticalAlignment>;

export const FontWeight = { Normal: 0, Light: 1, Bold: 2 } as const;
export type FontWeight = ValueOf<typeof FontWeight>;

export const FontStyle = { Normal: 0, Italic: 1 } as const;
export type FontStyle = ValueOf<typeof FontStyle>;

/** `NoAutoCapitalization` is for inputs such as e-mail addresses; it changes no text. */
export const TextTransform = { None: 0, Uppercase: 1, Lowercase: 2, Capitalize: 3, NoAutoCapitalization: 4 } as const;
export type TextTransform = ValueOf<typeof TextTransform>;

/** Bit flags. A button shows the first that is set of `Disabled`, `Pressed`, `Focused`, `MouseOver` and `Active`. */
export const ButtonState = { Normal: 0, Active: 1, Focused: 2, MouseOver: 4, Pressed: 8, Disabled: 16 } as const;
export type ButtonState = number;

export const Cursor = {
  Default: 0,
  Pointer: 1,
  Move: 2,
  Text: 3,
  Wait: 4,
  Help: 5,
  None: 6,
  SizeNS: 7,
  SizeWE: 8,
  SizeNWSE: 9,
} as const;
export type Cursor = ValueOf<typeof Cursor>;

/** Bit flags: the sides of a view that have a border. */
export const Borders = { None: 0, Left: 1, Top: 2, Right: 4, Bottom: 8, All: 15 } as const;
export type Borders = number;

/** Bit flags: the corners of a view that are rounded. */
export const Corners = {
  None: 0,
  TopLeft: 1,
  TopRight: 2,
  BottomLeft: 4,
  BottomRight: 8,
  Top: 3,
  Bottom: 12,
  Left: 5,
  Right: 10,
  All: 15,
} as const;
export type Corners = number;

export const LineBreakMode = {
  WordWrap: 0,
  CharWrap: 1,
  Clip: 2,
  TruncateHead: 3,
  TruncateTail: 4,
  TruncateMiddle: 5,
} as const;
export type LineBreakMode = ValueOf<typeof LineBreakMode>;

/** The direction from a gradient's first colour to its last, in clockwise steps of 45 degrees. */
export const LinearGradientOrientation = {
  Left_Right: 0,
  LeftTop_RightBottom: 1,
  Top_Bottom: 2,
  RightTop_LeftBottom: 3,
  Right_Left: 4,
  RightBottom_LeftTop: 5,
  Bottom_Top: 6,
  LeftBottom_RightTop: 7,
} as const;
export type LinearGradientOrientation = ValueOf<typeof LinearGradientOrientation>;

export const ImageStretchMode = { Stretch: 0, Fill: 1, Fit: 2 } as const;
export type ImageStretchMode = ValueOf<typeof ImageStretchMode>;

export const MapType = { MAP_TYPE_NORMAL: 1, MAP_TYPE_SATELLITE: 2, MAP_TYPE_HYBRID: 4 } as const;
export type MapType = ValueOf<typeof MapType>;

export const MapAnnotationColors = {
  MAP_ANNOTATION_RED: 0,
  MAP_ANNOTATION_GREEN: 1,
  MAP_ANNOTATION_PURPLE: 2,
} as const;
export type MapAnnotationColors = ValueOf<typeof MapAnnotationColors>;

export const MapOverlayTypes = { MAP_OVERLAY_POINT: 0, MAP_OVERLAY_LINE: 1, MAP_OVERLAY_POLYGON: 2 } as const;
export type MapOverlayTypes = ValueOf<typeof MapOverlayTypes>;

/** The label of the soft keyboard's return key. */
export const TextFieldReturnKeyType = { Default: 0, Go: 1, Search: 2, Send: 3, Next: 4, Done: 5 } as const;
export type TextFieldReturnKeyType = ValueOf<typeof TextFieldReturnKeyType>;

export const TextFieldKeyboardType = { Default: 0, Numbers: 1, Email: 2, Url: 3, Decimal: 4, Phone: 5 } as const;
export type TextFieldKeyboardType = ValueOf<typeof TextFieldKeyboardType>;

/** How the 3D viewport follows the device's orientation sensors. */
export const OrientationMode = { CompassHeading: 0, RelativeHeading: 1, IgnoreHeading: 2 } as const;
export type OrientationMode = ValueOf<typeof OrientationMode>;

/** The events on which themes are applied to a view. `OnDestroyed` is never raised. */
export const ThemeEvents = {
  OnCreated: 0,
  OnDestroyed: 1,
  OnSetParent: 2,
  OnViewAdded: 3,
  OnPointerDown: 4,
  OnPointerUp: 5,
  OnPointerCancel: 6,
  OnPointerEnter: 7,
  OnPointerLeave: 8,
  OnThemeReapply: 9,
} as const;
export type ThemeEvents = ValueOf<typeof ThemeEvents>;

/** `Desktop` selects the desktop sizes, everything else the mobile ones. */
export const DeviceIdiom = { Unknown: 0, Phone: 1, Tablet: 2, Desktop: 3 } as const;
export type DeviceIdiom = ValueOf<typeof DeviceIdiom>;

export const DateFormat = { None: 0, Short: 1, Medium: 2, Long: 3 } as const;
export type DateFormat = ValueOf<typeof DateFormat>;

export const TimeFormat = { None: 0, Short: 1, Long: 2 } as const;
export type TimeFormat = ValueOf<typeof TimeFormat>;

export const ActivityIndicatorViewStyle = { Small: 0, Normal: 1, Large: 2 } as const;
export type ActivityIndicatorViewStyle = ValueOf<typeof ActivityIndicatorViewStyle>;

export const CheckBoxState = { Off: 0, On: 1, Partial: 2 } as const;
export type CheckBoxState = ValueOf<typeof CheckBoxState>;

/** The outcome of a message, a validation or a tool. */
export const StatusType = { OK: 0, Rejected: 1, Error: 2, Warning: 3, Help: 4, Info: 5, Pending: 6 } as const;
export type StatusType = ValueOf<typeof StatusType>;

export const SelectionMode = { Single: 0, Multiple: 1, Extended: 2, UserSingle: 3 } as const;
export type SelectionMode = ValueOf<typeof SelectionMode>;

/** Whether a property's label is above its value or beside it. */
export const PropertyGridLayoutType = { Vertical: 0, Horizontal: 1 } as const;
export type PropertyGridLayoutType = ValueOf<typeof PropertyGridLayoutType>;

export const SortDirection = { Ascending: 0, Descending: 1 } as const;
export type SortDirection = ValueOf<typeof SortDirection>;

export const KeyboardNavigationMode = { Contained: 0, Continue: 1, Cycle: 2, Local: 3, None: 4, Once: 5 } as const;
export type KeyboardNavigationMode = ValueOf<typeof KeyboardNavigationMode>;

/** Where a context menu opens from its anchor point; `BottomRight` puts the menu's top left corner on the point. */
export const PresentForContextPosition = { Left: 0, Top: 1, Right: 2, Bottom: 3, BottomRight: 4 } as const;
export type PresentForContextPosition = ValueOf<typeof PresentForContextPosition>;

/** Which side of its icon a status bar field's label is on. */
export const IconLabelPosition = { Left: 0, Right: 1 } as const;
export type IconLabelPosition = ValueOf<typeof IconLabelPosition>;

export const LineWeightChoicesAlignment = { Left: 0, Right: 1 } as const;
export type LineWeightChoicesAlignment = ValueOf<typeof LineWeightChoicesAlignment>;

export const ColorModeChoices = { CMYK: 0, HLS: 1, HSV: 2, RGB: 3 } as const;
export type ColorModeChoices = ValueOf<typeof ColorModeChoices>;

export const WebViewError = { Unknown: 0, NoInternetConnection: 1 } as const;
export type WebViewError = ValueOf<typeof WebViewError>;

export const ViewShape = {
  Rectangle: 0,
  TopLeftTriangle: 1,
  TopRightTriangle: 2,
  BottomLeftTriangle: 3,
  BottomRightTriangle: 4,
} as const;
export type ViewShape = ValueOf<typeof ViewShape>;

/**
 * The colours that the host refers to by number: 1 to 30 are palette entries, the others are foreground colours of the
 * colour scheme.
 */
export const StandardUIColors = {
  None: 0,
  Primary_Base: 1,
  Primary_Shade: 2,
  Primary_Tone: 3,
  Primary_Tint: 4,
  Primary_Hover: 5,
  Accent_Base: 6,
  Accent_Shade: 7,
  Accent_Tone: 8,
  Accent_Tint: 9,
  Alert_Base: 10,
  Alert_Shade: 11,
  Alert_Tone: 12,
  Alert_Tint: 13,
  Text_Dark_100: 14,
  Text_Dark_88: 15,
  Text_Dark_66: 16,
  Text_Dark_44: 17,
  Text_Dark_22: 18,
  Text_Dark_0: 19,
  Text_Light_100: 20,
  Text_Light_88: 21,
  Text_Light_66: 22,
  Text_Light_44: 23,
  Text_Light_22: 24,
  Background_1: 25,
  Background_2: 26,
  Background_3: 27,
  Background_4: 28,
  Background_5: 29,
  Background_6: 30,
  ForegroundColor: 31,
  ActiveForegroundColor: 32,
  ForegroundColorInverted: 33,
  DisabledForegroundColor: 34,
  PropertyPaneForeground: 35,
  ThumbnailTileInfoActiveForeground: 36,
  ThumbnailTileInfoInactiveForeground: 37,
  ThumbnailTileInfoActiveMouseOverForeground: 38,
  ThumbnailTileInfoInactiveMouseOverForeground: 39,
  ContextMenuForeground: 40,
  ContextMenuMouseOverForeground: 41,
  AppBarForeground: 42,
  StatusBarButtonForegroundColor: 43,
  TableHeaderForegroundColor: 44,
  TableRowForegroundColor: 45,
  TableRowDisabledForegroundColor: 46,
  TableRowSelectedForegroundColor: 47,
  ListRowForegroundColor: 48,
  ListRowDisabledForegroundColor: 49,
  ListRowSelectedForegroundColor: 50,
  TreeForegroundColor: 51,
  TreeDisabledForegroundColor: 52,
  TreeHeaderForegroundColor: 53,
  TreeHighlightForegroundColor: 54,
  PropertyEditorForegroundColor: 55,
  AccordionHeaderForegroundColor: 56,
  PropertyGridRowForegroundColor: 57,
  PropertyGridRowDisabledForegroundColor: 58,
  PropertyGridRowSelectedForegroundColor: 59,
  ToolbarForegroundColor: 60,
  ToolSettingsForeground: 61,
  WidgetForeground: 62,
  HubLabelForegroundColor: 63,
  CheckBoxIconForegroundColor: 64,
  CheckBoxLabelForegroundColor: 65,
  CheckBoxDisabledForegroundColor: 66,
  VirtualMouseForeground: 67,
  VirtualMouseTextViewForeground: 68,
  BackstageForegroundColor: 69,
  BackstageForegroundColorInverted: 70,
  TaskManagerForeground: 71,
  PageButtonActiveForeground: 72,
  TitleBarForeground: 73,
  TitleBarDisabledForeground: 74,
} as const;
export type StandardUIColors = ValueOf<typeof StandardUIColors>;
