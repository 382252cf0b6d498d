/*
 * Builds plain objects of sizes for three parts of the layout: the task manager, the toolbar and a
 * table's filter dialog. The first two receive `by` from the caller and hand it a pair of
 * alternatives wherever a size varies, with the larger number first. Sizes written as plain
 * numbers don't vary. Each call returns a new object, so two layouts built from the same function
 * share no group.
 */
import type { ChooseSize } from './LayoutScheme';
import type { TextSizes } from './platformStyles';

// The nested groups of sizes in the layout scheme.

export function taskManagerSizes(by: ChooseSize, text: TextSizes) {
  // `text` is read while the object is built, so the font sizes are copied numbers. With the
  // mobile text sizes the panel's label gets 16 and its buttons 14, and a later change to those
  // sizes doesn't reach this group.
  return {
    ButtonSize: by(48, 40),
    ButtonIconSize: by(24, 16),
    ButtonBorderWidth: 1,
    ButtonCornerRadius: 3,
    ButtonsMargin: 8,
    ButtonIconShadowHorizontalOffset: 0,
    ButtonIconShadowVerticalOffset: 1,
    AppButtonSize: by(96, 80),
    AppButtonIconSize: by(56, 48),
    AppButtonBorderWidth: 2,
    AppButtonCornerRadius: 3,
    GroupPanelCornerRadius: 3,
    GroupPanelLabelFontSize: text.Title,
    GroupPanelWidth: 320,
    GroupPanelButtonFontSize: text.Body,
    GroupPanelButtonCornerRadius: 3,
    GroupPanelButtonIconSize: by(24, 16),
    ActiveToolStripThickness: 2,
    ActiveToolStripTopMargin: 4,
  };
}

export function toolbarSizes(by: ChooseSize) {
  // A pair with 0, as for the touch callout, leaves that part without any extent when the second
  // value is chosen.
  return {
    ButtonSize: by(48, 40),
    IconSize: by(24, 16),
    IconShadowHorizontalOffset: 0,
    IconShadowVerticalOffset: 1,
    CornerRadius: 3,
    BorderWidth: 1,
    DividerThickness: 1,
    ActiveStripThickness: 2,
    ActiveStripMargin: 4,
    ExpandArrowSize: 6,
    ExpandArrowMargin: 4,
    GroupPanelMargin: 8,
    GroupPanelScreenMargin: 10,
    GroupPanelTitleViewGridMargin: 9,
    GroupPanelTitleSideMargin: 48,
    GroupPanelTitleHeight: 32,
    GroupPanelHistoryButtonSize: by(40, 32),
    GroupPanelButtonHeight: by(40, 32),
    GroupPanelButtonMinWidth: by(160, 128),
    GroupPanelButtonIconMargin: by(12, 8),
    GroupPanelButtonLabelRightMargin: 16,
    GroupPanelActiveStripLeftMargin: 3,
    GroupPanelExpandChevronWidth: by(8, 6),
    GroupPanelExpandChevronHeight: by(14, 12),
    GroupPanelExpandChevronMargin: 8,
    GroupPanelBackButtonSize: 24,
    GroupPanelViewGridHorizontalSpacing: by(16, 8),
    GroupPanelViewGridVerticalSpacing: 9,
    /** A panel with more items shows them in two columns. */
    GroupPanelMaxItemForSingleColumnDisplay: 4,
    HistoryTrayTouchCalloutWidth: by(52, 0),
    HistoryTrayTouchCalloutHeight: by(64, 0),
    HistoryTrayTabWidth: 16,
    HistoryTrayTabHeight: by(48, 40),
  };
}

/** The dialog that filters a table's column. */
export function filterSizes() {
  // There is no `by` here, so these numbers hold for whichever layout the caller builds.
  return {
    CaseButtonSize: 24,
    ConfirmButtonWidth: 100,
    ConfirmButtonHeight: 24,
    SectionContainerWidth: 200,
    SectionContainerHeight: 220,
    DefaultDialogHeight: 530,
    DefaultControlWidth: 230,
    FieldControlHeight: 25,
    FieldControlWidth: 180,
    ControlBorderWidth: 1,
  };
}
