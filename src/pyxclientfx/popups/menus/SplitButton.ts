/*
 * Divides its area three to one between a main button and a chevron button, and opens a popup when
 * the chevron is pressed. Such a press restores the default chevron, runs the caller's handler and
 * then opens either a menu, built anew from the stored items, or the one drop-down that is kept
 * between openings. Two flags, switched together, decide which. The button positions come from
 * alignments set once in the constructor, while the sizes along the split are recomputed whenever
 * the layout changes. Both buttons share one style handler, so that hovering either frames the
 * pair.
 */
import { Button, type PressedHandler } from '../../controls/buttons/Button';
import { DropDownControl } from '../../controls/dropdown/DropDownControl';
import type { PackedColor } from '../../core/colors';
import { defaultContainer } from '../../core/contexts/defaultContainer';
import { ButtonState, Direction, VerticalAlignment } from '../../core/enums';
import { PlatformResourcePath } from '../../images/paths/PlatformResourcePath';
import { TextView } from '../../text/TextView';
import { ALMOST_TRANSPARENT } from '../../theming/almostTransparent';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { ContainerView } from '../../views/ContainerView';
import { destroyView } from '../../views/helpers/destroyView';
import { ContextMenu, type ContextMenuItem } from './ContextMenu';

const PRIMARY_SHARE = 0.75;
const MOST_VISIBLE_ROWS = 10;
const CHEVRON_SIZE = 10;
const OPAQUE_BLACK: PackedColor = 0x000000ff;

const CHEVRONS = new Map<Direction, string>([
  [Direction.Down, 'chevron_down.png'],
  [Direction.Right, 'chevron_right.png'],
  [Direction.Up, 'chevron_up.png'],
  [Direction.Left, 'chevron_left.png'],
]);

/** A button with a narrower one beside or below it, which opens a menu or, optionally, a list of options. */
export class SplitButton extends ContainerView {
  /**
   * Fixed at construction, because the alignments that depend on it are set only there.
   */
  private m_isVertical: boolean;
  /**
   * Exactly one of this flag and the next is true at a time; the menu is the default.
   */
  private m_showMenu: boolean;
  private m_showDropdown: boolean;
  /** Only the drop-down's list is ever visible. */
  private m_dropDown: DropDownControl;
  private m_onPrimaryPressedHandler: PressedHandler | null;
  private m_onSecondaryPressedHandler: PressedHandler | null;
  private m_menuItems: readonly ContextMenuItem[] | null;
  private m_onMenuChoicePicked: ((index: number) => void) | null;
  private m_primaryButton: Button;
  private m_secondaryButton: Button;

  override _InitFields(): void {
    super._InitFields();
    this.m_showMenu = true;
    this.m_showDropdown = false;
    this.m_onPrimaryPressedHandler = null;
    this.m_onSecondaryPressedHandler = null;
    this.m_menuItems = null;
    this.m_onMenuChoicePicked = null;
  }

  constructor(isVertical = false) {
    super();
    this.m_isVertical = isVertical;
    // It has no parent until `CreateDropdown` replaces it.
    this.m_dropDown = this.Lifetime.Own(new DropDownControl());
    this.m_primaryButton = new Button();
    this.m_secondaryButton = new Button();
    this._PlaceButtons();
    this.SetChevronDirection(Direction.Down);
    for (const button of [this.m_primaryButton, this.m_secondaryButton]) {
      button.OnApplyStyle(() => this.ButtonStyleHandler(button));
    }
    this.m_primaryButton.OnPressed((button, isTouch) => this._OnPrimaryButtonPressed(button, isTouch));
    // The caller's handler runs before the choices open, so items that it sets with SetMenuItems
    // already appear in the menu of this same press.
    this.m_secondaryButton.OnPressed((button, isTouch) => {
      this._OnSecondaryButtonPressed(button, isTouch);
      this._ShowChoices();
    });
    this.AddView(this.m_primaryButton);
    this.AddView(this.m_secondaryButton);
    // SetDimensions updates the buttons itself. Other changes of size, such as SetWidth alone,
    // reach them through this callback.
    this.RequestLayoutChangedCallback();
  }

  /**
   * Anchors the primary button at the top left and the secondary at the bottom right, then ties
   * the edge where they meet, so the secondary starts where the primary ends. It reads the
   * orientation, which must be set before.
   */
  private _PlaceButtons(): void {
    const { m_primaryButton: primary, m_secondaryButton: secondary } = this;
    primary.AlignTopToTop(this);
    primary.AlignLeftToLeft(this);
    secondary.AlignRightToRight(this);
    secondary.AlignBottomToBottom(this);
    if (this.m_isVertical) {
      secondary.AlignTopToBottom(primary);
    } else {
      primary.AlignBottomToBottom(this);
      secondary.AlignLeftToRight(primary);
      secondary.AlignTopToTop(this);
    }
  }

  GetPrimaryButton(): Button {
    return this.m_primaryButton;
  }

  GetSecondaryButton(): Button {
    return this.m_secondaryButton;
  }

  // Callbacks

  /** Replaces the previous handler. */
  OnPrimaryButtonPressed(handler?: PressedHandler | null): void {
    this.m_onPrimaryPressedHandler = handler ?? null;
  }

  /** Replaces the previous handler. It is called before the choices open. */
  OnSecondaryButtonPressed(handler?: PressedHandler | null): void {
    this.m_onSecondaryPressedHandler = handler ?? null;
  }

  /** Replaces the previous handler. */
  OnMenuChoicePicked(handler?: ((index: number) => void) | null): void {
    this.m_onMenuChoicePicked = handler ?? null;
  }

  private _OnPrimaryButtonPressed(button: Button, isTouch: boolean): void {
    this.m_onPrimaryPressedHandler?.(button, isTouch);
  }

  private _OnSecondaryButtonPressed(button: Button, isTouch: boolean): void {
    // The omitted arguments fall back to their defaults, so a color or size set earlier is lost as
    // well. This comes before the handler, which can therefore still choose another chevron.
    this.SetChevronDirection(Direction.Down);
    this.m_onSecondaryPressedHandler?.(button, isTouch);
  }

  private _ShowChoices(): void {
    if (this.m_showMenu) this.ShowMenu();
    else if (this.m_showDropdown) this._OpenDropdown();
  }

  // The menu

  /** The secondary button then opens the menu, and no drop-down. */
  public UseMenu(): void {
    this.m_showMenu = true;
    this.m_showDropdown = false;
  }

  /** The items of the next menu. */
  SetMenuItems(items: readonly ContextMenuItem[] | null): void {
    // The array is kept, not copied, and is read when a menu opens. A menu that is already open
    // keeps its rows.
    this.m_menuItems = items;
  }

  /** Opens the menu below the chevron; without items there is none. */
  ShowMenu(): void {
    if (this.__destroyed || !this.m_menuItems?.length) return;
    // Dismissing a menu destroys it, so each opening builds another.
    const menu = new ContextMenu(this.m_menuItems);
    // The handler is looked up at the time of the pick, so one that is set while the menu is open
    // still gets it. The index counts separators: with a separator between two items, picking the
    // second reports 2.
    menu.SetChoicePickedFunction((index) => {
      this.m_onMenuChoicePicked?.(index);
      menu.Dismiss();
    });
    // This replaces the menu's own hook, which removes the arrow. That is acceptable here because
    // the arrow is never switched on for this menu.
    menu.OnDismiss = () => this._ResetButtons();
    menu.ShowBelow(defaultContainer(), this.m_secondaryButton.LeftBottomCorner(), true, ALMOST_TRANSPARENT);
  }

  /** The menu covered the buttons, so they did not see the pointer leave. */
  private _ResetButtons(): void {
    this.m_secondaryButton.SetBackgroundColor(ColorScheme.Current.PropertyPaneButtonBackground);
    this._SetBorders(0);
  }

  // The drop-down

  /** The secondary button then opens the drop-down, and no menu. */
  UseDropdown(): void {
    this.m_showMenu = false;
    this.m_showDropdown = true;
  }

  /** Creates the list of options, replacing the previous one. */
  CreateDropdown(items: readonly { Title?: string | null }[], onOptionSelected?: (index: number) => void): void {
    const { PropertyGridValueHeight } = LayoutScheme.Current;
    // On the first call this destroys the initial drop-down from the constructor, and later the
    // one from the previous call. GetDropdown therefore returns a different object after each
    // call, and a reference obtained earlier must not be used any more.
    destroyView(this.m_dropDown);
    const dropDown = new DropDownControl();
    dropDown.SetOptionCount(items.length);
    // Three options give three visible rows, twelve give ten.
    dropDown.SetVisibleOptionRowsCount(Math.min(items.length, MOST_VISIBLE_ROWS));
    dropDown.SetOptionHeight(PropertyGridValueHeight);
    dropDown.OnCreateOptionView = createOptionText;
    // Options without a title pass undefined on, which shows as an empty row.
    dropDown.OnConfigureOptionView = (view, position) => (view as TextView).SetText(items[position]?.Title);
    if (onOptionSelected) dropDown.OnOptionSelected = onOptionSelected;
    // Hides the control itself; its list of options opens separately, under the chevron.
    dropDown.Hide();
    this.m_dropDown = dropDown;
    this.AddView(dropDown);
  }

  GetDropdown(): DropDownControl {
    return this.m_dropDown;
  }

  private _OpenDropdown(): void {
    this.m_dropDown.OpenOptions();
    // The container is fetched only after opening, and is skipped if there is none. Its top left
    // corner goes to the bottom left corner of the chevron button.
    this.m_dropDown.GetOptionsContainer()?.LeftTopCorner().Align(this.m_secondaryButton.LeftBottomCorner());
  }

  // Appearance

  /** Any value other than the four directions removes the chevron. */
  SetChevronDirection(
    direction: Direction,
    color: PackedColor = OPAQUE_BLACK,
    width = CHEVRON_SIZE,
    height = CHEVRON_SIZE,
  ): void {
    // A direction missing from the map, such as None, gives a null icon, which clears the one
    // shown before.
    const chevron = CHEVRONS.get(direction);
    this.m_secondaryButton.SetIcon(chevron ? new PlatformResourcePath(chevron) : null, color, width, height);
  }

  /** Styles a button for its state. A state without a style of its own keeps the previous look. */
  public ButtonStyleHandler(button: Button): false {
    const { PageButtonHoverBackground, PageButtonActiveBackground, PropertyPaneButtonBackground } = ColorScheme.Current;
    switch (button.GetCurrentState()) {
      case ButtonState.MouseOver:
        button.SetBackgroundColor(PageButtonHoverBackground);
        this._SetBorders(1);
        break;
      // The borders stay as they are, so a button pressed while hovered keeps its frame.
      case ButtonState.Pressed:
        button.SetBackgroundColor(PageButtonActiveBackground);
        break;
      case ButtonState.Normal:
        button.SetBackgroundColor(PropertyPaneButtonBackground);
        this._SetBorders(0);
        break;
    }
    return false;
  }

  /**
   * Sets both buttons together, whichever of them changed state, so that they look like one
   * control.
   */
  private _SetBorders(width: number): void {
    for (const button of [this.m_primaryButton, this.m_secondaryButton]) {
      button.SetBorderWidth(width);
      button.SetBorderColor(ColorScheme.Current.PropertyEditorBorderColor);
    }
  }

  /**
   * Sizes the buttons at once, without waiting for the layout callback.
   */
  override SetDimensions(width: number, height: number): void {
    super.SetDimensions(width, height);
    this.OnLayoutChanged(this.GetLeftPosition(), this.GetTopPosition(), width, height);
  }

  /**
   * Sets only the size along the split: a width of 200 gives 150 and 50. The position is ignored,
   * since the buttons are aligned to this view.
   */
  override OnLayoutChanged(_left: number, _top: number, width: number, height: number): void {
    if (this.m_isVertical) {
      this.m_primaryButton.SetHeight(PRIMARY_SHARE * height);
      this.m_secondaryButton.SetHeight((1 - PRIMARY_SHARE) * height);
    } else {
      this.m_primaryButton.SetWidth(PRIMARY_SHARE * width);
      this.m_secondaryButton.SetWidth((1 - PRIMARY_SHARE) * width);
    }
  }
}

/**
 * Makes an empty row for the drop-down; its text is filled in later by OnConfigureOptionView,
 * which relies on every row being a TextView.
 */
function createOptionText(): TextView {
  const { PropertyEditorTextSize, SmallMargin } = LayoutScheme.Current;
  const text = new TextView();
  text.SetTextColor(ColorScheme.Current.PropertyEditorForegroundColor);
  text.SetTextSize(PropertyEditorTextSize);
  text.SetTextVerticalAlignment(VerticalAlignment.Middle);
  text.SetTextPadding(SmallMargin, 0, SmallMargin, 0);
  return text;
}
