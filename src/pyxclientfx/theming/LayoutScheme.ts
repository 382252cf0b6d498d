/*
 * Builds two complete tables of control sizes from a single list of entries, so that both variants
 * have the same keys and types. While the module loads, `sizes` runs once per variant with a
 * chooser and that variant's text sizes. It hands the chooser on to `taskManagerSizes` and
 * `toolbarSizes`, whereas `filterSizes` gets neither argument. `Current` starts as the same object
 * as `Mobile`, not a copy, so an entry replaced through one shows in the other until `Current` is
 * pointed elsewhere. Code that reads `Current` before that choice gets the mobile sizes.
 */
import { PropertyGridLayoutType } from '../core/enums';
import { filterSizes, taskManagerSizes, toolbarSizes } from './groupSizes';
import { PlatformTextSizes, type TextSizes } from './platformStyles';

/** Picks the size of the variant that is being built. */
export type ChooseSize = <Size>(mobile: Size, desktop: Size) => Size;

/**
 * The chooser returns its first argument, so `by(16, 6)` gives a `MediumMargin` of 16 here. The
 * call works above the declaration of `sizes` because function declarations are hoisted, but
 * `PlatformTextSizes` must already be loaded, since its values are read during the call.
 */
const mobile = sizes((size) => size, PlatformTextSizes.Mobile);
/**
 * Returns the second argument, so the same `by(16, 6)` gives 6. The choice goes by position and
 * not by magnitude: `PropertyGridRowSpacing: by(2, 4)` is larger on desktop, and
 * `TableBorderWidth: by(1, 0)` leaves desktop tables with a width of 0. Swapped arguments still
 * compile, so keep the mobile value first.
 */
const desktop = sizes((_, size) => size, PlatformTextSizes.Desktop);

/**
 * The sizes of all controls, in a variant for touch devices and a denser one for desktops. Views read `Current`, which
 * is chosen at start-up by device type. Entries may be replaced; that affects views created afterwards. Lists of four
 * are left, top, right and bottom.
 */
export const LayoutScheme = { Mobile: mobile, Desktop: desktop, Current: mobile };

/**
 * The return type is inferred from the literal, so an entry added here appears in both variants
 * and in the type of `LayoutScheme`. Write `by(mobile, desktop)` where the variants differ and a
 * plain value where they agree. `by` is generic, which lets one chooser serve numbers,
 * four-element lists and enum members; `PropertyGridLayoutType` spells out its type argument so
 * that the entry can hold either layout.
 */
function sizes(by: ChooseSize, text: TextSizes) {
  // Each call creates a new object with new lists, so changing `PropertyGridValuePadding` in one
  // variant leaves the other alone. Plain `text.` entries copy the number once, at load. Related
  // numbers are written out separately and have to be changed together: `HubContainerWidth` 299 is
  // twice `HubContainerRadius` 149.5, and nothing recalculates one from the other.
  return {
    VerySmallMargin: by(4, 2),
    SmallMargin: by(8, 4),
    MediumMargin: by(16, 6),
    LargeMargin: by(80, 32),
    SmallIconSize: by(24, 16),
    MediumIconSize: by(32, 24),
    SearchboxTextSize: text.Body,
    ShortcutTextSize: text.Body,
    HorizontalPickerHeight: 38,
    DecisionButtonHorizontalSpacing: 10,
    CornerRadius: 6,
    TouchMoveGestureTolerance: 10,
    IndeterminateProgressBar: { tickWidth: 16, height: 4 },

    PageButtonIconSize: 48,
    PageButtonHeight: 64,
    ListViewItemHeight: 48,

    AppBarHeight: 48,
    AppBarFontSize: text.Headline,
    AppBarDrawerWidth: 320,
    AppBarIconSize: 32,

    DialogTitleHeight: by(36, 26),
    DialogTitleFontSize: text.Title,
    DialogVerticalInset: 15,
    DialogHorizontalInset: 15,
    /** The `calculate` argument for the two insets above, which makes them percentages. */
    DialogInsetCalculated: true,
    DialogButtonCornerRadius: 3,

    ThumbnailTileIconWidth: 64,
    ThumbnailTileIconHeight: 64,
    ThumbnailTileInfoHeight: 68,
    ThumbnailTileTextSize: text.Body,
    ThumbnailTileExtraInfoTextSize: text.Caption,

    ButtonHeight: 45,
    ButtonFontSize: text.Body,
    BasicTextButtonHeight: 44,

    TemplateGridColumnWidth: 160,
    TemplateModePickerWidth: 320,
    ComponentListWidth: 320,

    PropertyPaneTextSize: text.Body,
    PropertyPaneTitleTextSize: text.Title,
    PropertyPaneRowHeight: by(40, 24),

    ContextMenuBorderWidth: 1,
    ContextMenuIconSize: by(24, 16),
    ContextMenuButtonTextSize: text.Body,
    ContextMenuItemHeight: by(40, 24),
    ContextMenuSeparatorHeight: by(7, 5),
    ContextMenuSeparatorInset: 8,

    BreadcrumbButtonWidth: 100,
    BreadcrumbButtonHeight: 30,

    TableMultilineText: false,
    TableHeaderHeight: by(40, 24),
    TableHeaderTextSize: text.Body,
    TableRowHeight: by(40, 24),
    TableRowTextSize: text.Body,
    TableBorderWidth: by(1, 0),
    TableRowStatusMarkerWidth: 4,
    TableCellIconViewDimension: by(24, 16),
    TablePopupListViewHeight: 350,
    TablePopupListViewWidth: 200,
    TablePopupListViewButtonWidth: 50,
    TablePopupListViewButtonHeight: 20,

    StatusBarIconSize: 24,
    StatusDialogTitleFontSize: text.Title,
    StatusDialogIconSize: by(24, 16),
    StatusDialogCornerRadius: 3,

    TreeNodeHeight: by(40, 24),
    TreeNodeBaseIndent: 0,
    TreeNodeIndent: by(40, 24),
    TreeLabelTextSize: text.Body,
    TreeLoadingViewDimension: by(44, 24),
    TreeActivityIndicatorViewDimension: 24,
    TreeExpandCollapseHitBoxDimension: by(40, 16),
    TreeExpandCollapseIconViewDimension: by(24, 16),
    TreeNodeIconViewDimension: by(24, 16),
    TreeCheckBoxIconViewDimension: by(24, 16),
    TreeBorderWidth: 0,
    TreeHeaderTextSize: text.Body,
    TreeHeaderHeight: by(40, 24),
    TreeMultilineText: false,
    TreeCellIconViewDimension: by(24, 16),

    PropertyEditorCornerRadius: 1,
    PropertyEditorBorderWidth: 1,
    PropertyEditorTextSize: text.Body,

    AccordionHeaderTextSize: text.Body,
    AccordionHeaderHeight: 34,
    AccordionCornerRadius: 3,
    AccordionBorderWidth: 1,
    AccordionChevronViewDimension: 24,
    AccordionChevronTopInset: 5,
    AccordionChevronLeftInset: 2,

    PropertyGridLayoutType: by<PropertyGridLayoutType>(
      PropertyGridLayoutType.Vertical,
      PropertyGridLayoutType.Horizontal,
    ),
    PropertyGridMultilineText: false,
    PropertyGridLabelHeight: by(20, 18),
    PropertyGridValueHeight: by(34, 24),
    PropertyGridTextSize: text.Body,
    PropertyGridRowSpacing: by(2, 4),
    PropertyGridGroupSpacing: 10,
    PropertyGridMargins: by([15, 10, 10, 10], [10, 10, 15, 10]),
    PropertyGridLabelPadding: by([5, 0, 0, 0], [0, 0, 10, 0]),
    PropertyGridValuePadding: [11, 0, 5, 0],

    WidgetCardWidth: 320,
    WidgetCardHeight: 260,
    WidgetAppDefaultWidth: 400,
    /** The size that a widget requests to fill all available space. */
    WidgetSizeFillAvailable: 9999,
    WidgetBorderSize: 1,
    WidgetCornerRadius: 3,

    WidgetTabHeight: 60,
    WidgetTabActiveWidth: 36,
    WidgetTabInactiveWidth: 32,
    WidgetTabMinimizedWidth: 32,
    WidgetTabSectionSpacing: 12,
    /** Neighbouring tabs share a border. */
    WidgetTabSpacing: -1,
    WidgetTabCornerRadius: 3,
    WidgetTabFreeformPadding: 4,
    WidgetTabActiveStripWidth: 2,
    WidgetTabActiveStripMargin: 2,
    WidgetTabActiveIconSize: 16,
    WidgetTabInactiveIconSize: 16,
    WidgetTabMinimizedIconSize: 16,
    WidgetTabIconShadowXOffset: -0.4,
    WidgetTabIconShadowYOffset: 0.9,

    ZoneMargin: 15,

    InWidgetNavHeaderHeight: 42,
    InWidgetNavHeaderXPadding: 8,
    InWidgetNavHeaderYPadding: 5,
    InWidgetNavHeaderBorderSize: 1,
    InWidgetNavBackButtonSize: 32,
    InWidgetNavBackIconSize: 24,
    InWidgetNavTitleFontSize: text.Title,

    ZoneSettingsMargin: 10,
    ZoneSettingsMinimumWidth: 320,
    ZoneSettingsFontSize: text.Body,
    ZoneSettingsButtonSize: by(48, 28),
    ZoneSettingsBorderWidth: 1,
    ZoneSettingsIconSize: by(16, 10),
    ZoneSettingsIconMargin: by(6, 3),
    ZoneSettingsIconShadowXOffset: -0.4,
    ZoneSettingsIconShadowYOffset: 0.9,

    ZonePinButtonIconSize: 16,
    ZonePinButtonWidth: 147,
    ZonePinButtonHeight: 32,
    ZonePinButtonBorderSize: 1,
    ZonePinButtonCornerRadius: 3,

    ZoneMergeControlWidth: 271,
    ZoneMergeControlHeight: 157,
    ZoneMergeControlMargin: 10,
    ZoneMergeControlPadding: 2,
    ZoneMergeControlBorderSize: 1,
    ZoneMergeControlCornerRadius: 3,
    ZoneMergeButtonCornerRadius: 2,
    ZoneMergeButtonIconSize: 24,
    ZoneMergeButtonArrowSize: 16,

    GalleryHeight: 260,
    GalleryWidth: 320,
    UiItemGalleryPickerHeight: 48,
    SmallUiItemGalleryPickerHeight: 32,
    UiItemGalleryPickerTextSize: text.Body,
    SmallUiItemGalleryPickerTextSize: text.Caption,

    ToolSettingsBarHeight: 24,
    ToolSettingsFontSize: text.Body,

    ActionButtonSize: by(38, 28),
    ActionButtonIconSize: by(32, 24),

    HubRadius: 145.5,
    HubContainerRadius: 149.5,
    HubContainerWidth: 299,
    HubContainerHeight: 303,
    HubButtonNormalSize: 42,
    HubButtonHoveredSize: 46,
    HubRingThickness: 42,
    HubRingWidth: 112,
    HubRingHeight: 48,
    HubCrosshairsSize: 24,
    HubLabelHeight: 32,
    HubLabelOpacity: 0.9,
    HubLabelCornerRadius: 16,
    HubLabelTextSize: text.Body,
    HubLabelTextPadding: 10,
    HubLabelBottomOffsetFromCenter: 48,
    /** In degrees: where the first of the eight sectors begins. */
    HubOctantZeroLeftEdgeAngle: 292.5,
    HubContextMenuShadowXOffset: 0,
    HubContextMenuShadowYOffset: 1,
    HubContextMenuIconSize: 16,
    HubContextMenuMargin: 10,
    HubContextMenuEntryIconRadius: by(49, 41),

    ContextualToolbarHeight: by(48, 40),
    ContextualToolbarIconButtonWidth: by(48, 40),
    ContextualToolbarButtonCornerRadius: 3,
    ContextualToolbarButtonNormalBorderWidth: 1,
    ContextualToolbarGapWidth: 10,
    ContextualToolbarEntryZoneRadius: 20,

    LayoutPickerBorderSize: 1,
    LayoutPickerMargin: 20,
    LayoutPickerRowSpacing: 8,
    LayoutPickerColumnSpacing: 15,
    LayoutPickerPreviewSize: 50,
    LayoutPickerPreviewPadding: 5,

    DropDownPlaceholderTextSize: text.Body,
    DropDownRowHeight: by(44, 24),

    BackstageWidth: 280,
    BackstageSmallItemHeight: 48,
    BackstageLargeItemHeight: 64,
    BackstageSmallItemIconSize: 24,
    BackstageLargeItemIconSize: 48,
    BackstageSeparatorMajorHeight: 8,
    BackstageSeparatorMinorHeight: 1,

    TaskManager: taskManagerSizes(by, text),
    Toolbar: toolbarSizes(by),

    SliderEditorButtonTextSize: text.Caption,

    ColorEditorWidth: 350,
    ColorEditorHeight: 200,
    ColorEditorBorderWidth: 1,
    ColorEditorControlHeight: 20,
    ColorEditorSliderWidth: 100,
    ColorEditorLetterWidth: 7,
    ColorEditorButtonWidth: 100,
    ColorEditorTextboxWidth: 50,
    ColorEditorDropdownWidth: 80,
    ColorEditorSwatchSide: 70,

    Filter: filterSizes(),

    /** A getter, so that it picks up a text size that is replaced later. */
    get PromptForStringTextSize(): number {
      // `text` is the table passed to `sizes`, kept by the closure and read again on every access.
      // If `Body` were 14 at load and set to 17 later, this would return 17 while `ButtonFontSize`
      // stayed at 14. Only changes made on that same table object are seen; putting a different
      // table into `PlatformTextSizes` has no effect here.
      return text.Body;
    },
    // With a getter and no setter, this entry can't be replaced by assignment as the plain ones
    // can: TypeScript treats it as read-only, and module code, being strict, throws a TypeError.
    // The value is the same in both variants.
    get PromptForStringButtonStrokeWidth(): number {
      return 1;
    },
    // Read-only in the same way. The 6 equals `CornerRadius` but isn't linked to it, so replacing
    // `CornerRadius` leaves this radius as it is.
    get PromptForStringButtonRadius(): number {
      return 6;
    },
  };
}
