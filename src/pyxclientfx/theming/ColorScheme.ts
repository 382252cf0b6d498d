import type { PackedColor } from '../core/colors';
import { PlatformColors } from './PlatformColors';
import { taskManagerColors } from './taskManagerColors';

/** Picks the colour of the variant that is being built. */
export type ChooseColor = (light: PackedColor, dark: PackedColor) => PackedColor;

/** The colours of all controls by role, with their states as suffixes. */
export type ColorVariant = ReturnType<typeof colors>;

const light = colors((color) => color);
const dark = colors((_, color) => color);

/** The colours by role in a light and a dark variant. Views read `Current`, which is always `Light`. */
export const ColorScheme = {
  Dark: dark,
  Light: light,
  Current: light,
  /** For clearing backgrounds and borders. */
  Transparent: PlatformColors.Text.Dark._0,
};

function colors(by: ChooseColor) {
  const { Background, Primary, Accent, Alert } = PlatformColors;
  const { Dark: Black, Light: White } = PlatformColors.Text;
  const always = (color: PackedColor) => color;

  return {
    ForegroundColor: by(Black._100, White._88),
    ActiveForegroundColor: by(Black._100, White._100),
    ForegroundColorInverted: by(White._100, Black._88),
    DisabledForegroundColor: by(Black._66, White._44),
    BackgroundColor: by(Background._1, Background._5),
    DefaultControlBorder: by(Background._5, Background._2),
    SectionSeparator: by(Background._4, 0x9ba5aeff),
    SplitterDefaultColor: always(Background._4),
    ActiveContentControlBorder: always(0xffc000ff),
    Black: always(0x000000ff),
    IndeterminateProgressBar: always(Primary.Base),
    ProgressBar_BackgroundGrey: by(Background._3, Background._4),
    ProgressBar_ProgressBar: always(Primary.Base),

    PropertyPaneBackground: by(Background._2, 0xeef0f3ff),
    PropertyPaneTitleBackground: by(Background._3, 0xdce0e3ff),
    PropertyPaneButtonBackground: by(Background._3, 0x2a2f34ff),
    PropertyPaneButtonBorder: by(Background._5, 0x85929dff),
    PropertyPaneButton_MouseOver: by(Primary.Tint, 0x3c434aff),
    PropertyPaneButton_Pressed: by(Primary.Base, 0x005a92ff),
    PropertyPaneForeground: by(Black._100, 0x212529ff),

    NotificationsPaneBackground: by(Background._1, 0x2c2c34cc),
    NotificationsPaneOpenBackground: by(Background._2, 0x2c2c34ff),

    PageButtonColor: by(Background._1, 0x2a2f34ff),
    PageButtonColor_MouseOver: by(Primary.Hover, 0x3c434aff),
    PageButtonColor_Active: by(Primary.Tint, 0x005a92ff),
    PageButtonHoverBackground: by(Primary.Hover, 0x3c434aff),
    PageButtonActiveBackground: by(Primary.Base, 0x005a92ff),
    PageButtonActiveForeground: by(Black._100, 0xffffffff),

    ListViewItem: by(Background._1, 0x4d575fff),
    ListViewItem_MouseOver: by(Background._2, 0x3c434aff),
    ListViewItem_Active: by(Primary.Tint, 0x005a92ff),

    ThumbnailTileInfoActiveForeground: by(White._100, 0xffffffff),
    ThumbnailTileInfoActiveBackground: by(Primary.Tone, 0x005a92ff),
    ThumbnailTileInfoInactiveForeground: by(Black._88, 0xffffffff),
    ThumbnailTileInfoInactiveBackground: by(Background._2, 0x2a2f34ff),
    ThumbnailTileInfoActiveMouseOverBackground: by(Primary.Shade, 0x0073baff),
    ThumbnailTileInfoActiveMouseOverForeground: by(White._100, 0xffffffff),
    ThumbnailTileInfoInactiveMouseOverBackground: by(Background._3, 0x3c434aff),
    ThumbnailTileInfoInactiveMouseOverForeground: by(Black._100, 0xffffffff),
    ThumbnailTileActiveBackground: by(Primary.Tint, 0x005a92ff),
    ThumbnailTileInactiveBackground: by(Background._1, 0x4d575fff),
    ThumbnailTileActiveMouseOverBackground: by(Primary.Hover, 0x0073baff),
    ThumbnailTileInactiveMouseOverBackground: by(Background._2, 0x3c434aff),
    ThumbnailTileFavoriteColor: by(Primary.Base, 0xffc000ff),
    ThumbnailTileNotFavoriteColor: by(Background._4, 0x9ba5aeff),
    ThumbnailTileActiveBorderColor: by(Primary.Base, 0x008be1ff),
    ThumbnailTileInactiveBorderColor: by(Background._3, 0x2a2f34ff),
    ThumbnailTileActiveMouseOverBorderColor: by(Primary.Tone, 0x6ab9ecff),
    ThumbnailTileInactiveMouseOverBorderColor: by(Background._4, 0x85929dff),
    ThumbnailTileButtonInactiveColor: by(Background._5, 0xdce0e3ff),
    ThumbnailTileButtonMouseOverColor: by(Primary.Base, 0x6ab9ecff),

    ContextMenuForeground: by(Black._100, 0x212529ff),
    ContextMenuBackground: by(Background._1, 0xffffffff),
    ContextMenuBorder: by(Background._5, 0x4d575fff),
    ContextMenuMouseOverForeground: by(Black._100, 0x212529ff),
    ContextMenuMouseOverBackground: by(Primary.Tint, 0xcdecffff),
    ContextMenuSeparator: by(Background._3, 0xdce0e3ff),

    ContextualToolbarBorder: by(Background._5, 0x2a2f34ff),
    ContextualToolbarSeparator: by(Background._4, 0x85929dff),

    HubContextMenuEntryIconColor: always(White._88),
    HubContextMenuEntryIconShadowColor: always(Black._88),
    HubLabelForegroundColor: always(White._88),
    HubLabelBackgroundColor: always(Background._5),
    HubLabelShadowColor: always(Black._88),

    AppBarBackground: by(Background._5, 0x2a2f34ff),
    AppBarForeground: by(White._88, 0xffffffff),
    AppBarButton: by(Background._5, 0x2a2f34ff),
    AppBarButton_Pressed: by(Primary.Base, 0x005a92ff),

    BasicTextButtonText: by(White._100, 0xffffffff),
    BasicTextButtonBackground: by(Primary.Base, 0x008be1ff),
    BasicTextButtonHover: by(Primary.Tone, 0x0073baff),
    BasicTextButtonPressed: by(Primary.Shade, 0x005a92ff),

    DialogButtonText: always(White._100),
    DialogButtonDisabledText: by(White._88, White._100),
    DialogButtonBackground: always(Primary.Base),
    DialogButtonHover: always(Primary.Tone),
    DialogButtonPressed: always(Primary.Shade),
    DialogButtonDisabled: by(Background._4, Black._66),

    StatusBarBackground: by(Background._5, 0xffffffff),
    StatusBarButtonForegroundColor: by(White._100, 0x212529ff),
    StatusBarButtonBackgroundColor_Normal: by(Background._5, 0xffffffff),
    StatusBarButtonBackgroundColor_Pressed: by(Primary.Base, 0xcdecffff),
    StatusBarButtonBackgroundColor_Active: by(Primary.Tint, 0x7fceffff),
    StatusBarButtonIconColor_MouseOver: by(Primary.Tint, Primary.Base),
    StatusBarButtonIconColor_Active: by(Accent.Tint, Accent.Tone),

    LargeOptionButtonBorder: by(Background._5, Background._2),
    LargeOptionButtonTextColor: by(Black._100, White._88),

    TableBorderColor: by(Background._5, Background._2),
    TableHeaderBackgroundColor: by(Background._3, Background._4),
    TableHeaderForegroundColor: by(Black._88, White._88),
    TableRowBackgroundColor: by(Background._1, Background._5),
    TableRowForegroundColor: by(Black._100, White._88),
    TableRowDisabledForegroundColor: by(Black._44, White._66),
    TableRowSelectedBackgroundColor: by(Primary.Tint, Primary.Base),
    TableRowSelectedForegroundColor: by(Black._100, White._100),
    TableRowAlternateBackgroundColor: by(Background._2, Background._4),
    TableResizeDynamicsColor: by(Black._44, White._44),
    TableRowLockedCellColor: by(Black._88, White._66),
    TableFilterColumnActive: always(Accent.Tone),
    TableFilterColumnInactive: by(Black._88, White._88),

    ListRowBackgroundColor: by(Background._1, Background._5),
    ListRowForegroundColor: by(Black._100, White._88),
    ListRowDisabledForegroundColor: by(Black._44, White._66),
    ListRowSelectedBackgroundColor: by(Primary.Tint, Primary.Base),
    ListRowSelectedForegroundColor: by(Black._100, White._100),

    TreeBackgroundColor: by(Background._1, Background._5),
    TreeHighlightBackgroundColor: by(Primary.Tint, Primary.Base),
    TreeForegroundColor: by(Black._100, White._88),
    TreeDisabledForegroundColor: by(Black._44, White._66),
    TreeBorderColor: by(Background._5, Background._2),
    TreeHeaderBackgroundColor: by(Background._3, Background._4),
    TreeHeaderForegroundColor: by(Black._88, White._88),
    TreeHighlightForegroundColor: by(Black._100, White._100),
    TreeResizeDynamicsColor: by(Black._44, White._44),

    PropertyEditorForegroundColor: by(Black._100, White._88),
    PropertyEditorBackgroundColor: by(Background._1, Background._5),
    PropertyEditorBorderColor: by(Background._5, Background._4),

    AccordionBorderColor: by(Background._5, Background._1),
    AccordionHeaderBackgroundColor: by(Background._3, Background._4),
    AccordionHeaderForegroundColor: by(Black._88, White._88),

    PropertyGridRowBackgroundColor: by(Background._1, Background._5),
    PropertyGridRowForegroundColor: by(Black._100, White._88),
    PropertyGridRowDisabledForegroundColor: by(Black._44, White._44),
    PropertyGridRowSelectedBackgroundColor: by(Primary.Tint, Primary.Base),
    PropertyGridRowSelectedForegroundColor: by(Black._100, White._88),

    ToolbarForegroundColor: by(Black._100, 0xffffffff),
    ToolbarBackgroundColor: by(Background._2, 0x2a2f34ff),
    ToolbarSearchBackgroundColor: by(Background._1, 0x4d575fff),

    ToolSettingsBackground: by(Background._1, 0xffffffe6),
    ToolSettingsForeground: by(Black._100, 0x212529ff),
    ToolSettingsBorder: by(Background._5, 0x000000ff),
    ToolSettingsTitleBarBackground: by(Background._5, 0x4d575fff),
    ToolSettingsTitleBarButtonHoverBackground: by(Background._4, 0x85929dff),
    ToolSettingsTitleBarIcon: by(White._100, 0x000000ff),

    WidgetBorder: always(Background._5),
    WidgetBorderText: always(White._100),
    WidgetBackground: always(Background._2),
    WidgetForeground: always(Black._88),

    ActionButtonNormalStateIconColor: by(Black._100, 0x191919e6),
    ActionButtonActiveStateIconColor: by(Primary.Base, 0x6ab9ece6),
    ActionButtonMouseOverStateIconColor: by(Primary.Tint, 0x6ab9ece6),
    ActionButtonLockedSnapsBackground: by(Primary.Tint, 0x66ffcce6),

    WidgetTabStrokeColor: always(Background._5),
    WidgetTabInactiveBackgroundColor: always(Background._3),
    WidgetTabActiveBackgroundColor: always(Background._2),
    WidgetTabMinimizedBackgroundColor: always(Background._2),
    WidgetTabActiveIconColor: always(Primary.Base),
    WidgetTabHoverIconColor: always(Primary.Tone),
    WidgetTabInactiveIconColor: always(Black._88),
    WidgetTabIconShadowColor: always(White._100),

    InWidgetNavHeaderBorder: always(Background._4),
    InWidgetNavHeaderForeground: always(Black._88),
    InWidgetNavHeaderHoverColor: always(Primary.Tone),

    // White icons on a dark corner. The pin buttons reuse both colours as shadows for dark and for white text.
    ZoneSettingsIconColor: always(White._100),
    ZoneSettingsIconShadow: always(Black._88),
    ZoneSettingsHoverIconColor: always(Primary.Tint),
    ZoneSettingsPressIconColor: always(White._100),

    ZonePinButtonBorder: always(Background._5),
    ZonePinButtonForeground: always(Black._88),
    ZonePinButtonHoverForeground: always(White._100),
    ZonePinButtonActiveForeground: always(White._100),
    ZonePinButtonDisabledForeground: always(Black._44),
    ZonePinButtonBackground: always(Background._1),
    ZonePinButtonHoverBackground: always(Background._5),
    ZonePinButtonActiveBackground: always(Primary.Tone),
    ZonePinButtonDisabledBackground: always(Background._3),

    ZoneMergeControlBorder: always(Background._5),
    ZoneMergeControlBackground: always(Background._2),
    ZoneMergeForeground: always(Background._5),
    ZoneMergeHoverForeground: always(Primary.Tone),
    ZoneMergeBackground: always(Background._1),
    ZoneMergeActiveForeground: always(White._100),
    ZoneMergeActiveBackground: always(Primary.Base),
    ZoneMergeDisabledBackground: always(Background._3),

    ZoneSplitHoverBackground: always(Alert.Base),
    ZoneSplitPressBackground: always(Alert.Shade),
    ZoneSplitActiveForeground: always(White._100),
    ZoneSplitHoverForeground: always(White._100),

    LayoutPickerForeground: always(White._100),
    LayoutPickerPreviewBackground: always(Background._5),
    LayoutPickerPreviewHoverBackground: always(Background._4),
    LayoutPickerPreviewActiveBackground: always(Background._6),

    CheckBoxIconForegroundColor: by(Black._100, White._100),
    CheckBoxLabelForegroundColor: by(Black._100, White._100),
    CheckBoxDisabledForegroundColor: by(Black._44, White._66),

    DropDownPointerDownBackgroundColor: by(Background._2, Background._4),
    DropDownBackgroundColor: by(Background._1, Background._5),
    DropDownBorderColor: by(Background._5, Background._2),
    DropDownPlaceholderTextColor: by(Black._66, White._66),

    DialogBackgroundColor: by(Background._1, Background._5),
    DialogPresentationBackingColor: always(Black._22),

    VirtualMouseBackground: always(Background._6),
    VirtualMouseBorder: by(White._88, 0xffffffee),
    VirtualMouseForeground: always(White._100),
    VirtualMouseHandle: always(Background._6),
    VirtualMouseHandle_Pressed: by(Black._88, 0x070809ff),
    RegularVirtualMouseButton: always(Primary.Base),
    RegularVirtualMouseButton_Pressed: by(Primary.Shade, 0x0073baff),
    RegularBVirtualMouseButton: always(Background._6),
    RegularBVirtualMouseButton_Pressed: by(Black._88, 0x070809ff),
    RegularBVirtualMouseButton_MouseOver: by(Black._88, 0x070809ff),
    RegularBVirtualMouseButton_Active: always(Primary.Base),
    VirtualMouseTextViewBackground: by(Background._1, 0xffffffff),
    VirtualMouseTextViewForeground: always(Black._100),
    VirtualMouseTextViewHint: by(Background._3, 0xccccccff),
    VirtualMouseSnappedBackground: always(Accent.Base),

    PageIndicatorInactiveColor: by(Background._4, 0x9ba5aeff),
    PageIndicatorActiveColor: by(Primary.Base, 0xffffffff),

    BackstageForegroundColor: by(Black._100, 0x212529ff),
    BackstageForegroundColorInverted: by(White._100, 0xffffffff),
    BackstageBackground: by(Background._6, 0x2a2f34ff),
    BackstageTabButton: by(Black._0, 0x00000000),
    BackstageTabButton_MouseOver: by(Background._5, 0x4d595fff),
    BackstageTabButton_Pressed: by(Background._5, 0x4d595fff),
    BackstageTabButton_Active: by(Background._5, 0x4d595fff),
    BackstageTabButtonDecoration: by(Primary.Tint, 0x00000000),
    BackstageTabButtonDecoration_Active: by(Primary.Base, 0x008be1ff),
    BackstageMajorSeparator: by(Black._88, 0x070809ff),
    BackstageMinorSeparator: by(Black._66, 0x3c434aff),

    TaskManager: taskManagerColors(by),

    TitleBarBackground: by(Background._5, 0x2a2f34ff),
    TitleBarForeground: by(White._100, 0xffffffff),
    TitleBarDisabledForeground: by(White._66, 0xffffff70),
    TitleButtonColor: by(Black._0, 0x00000000),
    TitleButtonColor_MouseOver: by(Background._4, 0x4d575fff),
    TitleButtonColor_Pressed: by(Primary.Base, 0x005a92ff),

    PickerActiveBackground: by(Primary.Base, 0xffffffff),
    PickerActiveForeground: by(White._100, 0x2a2f34ff),
    PickerInactiveBackground: by(Background._1, 0x2a2f34ff),
    PickerInactiveForeground: by(Black._88, 0xffffffff),
    PickerActiveMouseOverBackground: by(Primary.Shade, 0xcdecffff),
    PickerActiveMouseOverForeground: by(White._100, 0x2a2f34ff),
    PickerInactiveMouseOverBackground: by(Background._3, 0x0073baff),
    PickerInactiveMouseOverForeground: by(Black._100, 0xffffffff),
    PickerPressed: by(Primary.Base, 0x005a92ff),

    // Getters, so that the string prompt picks up colours that are replaced later.
    get PromptForStringBackground(): PackedColor {
      return this.NotificationsPaneBackground;
    },
    get PromptForStringText(): PackedColor {
      return this.ForegroundColorInverted;
    },
    get PromptForStringButtonStroke(): PackedColor {
      return this.ForegroundColorInverted;
    },
    get PromptForStringButtonFill_Normal(): PackedColor {
      return by(PlatformColors.Background._4, 0x808080ff);
    },
    get PromptForStringButtonFill_Pressed(): PackedColor {
      return by(PlatformColors.Background._5, 0x404040ff);
    },
  };
}
