/*
 * Gives views a `Configure` method that turns a plain settings object into calls of the view's
 * setters. `installConfigure` puts the functions below on the class prototypes, and their
 * `Configure` variants start with the shared keys in `configureView` before going on to their own.
 * Text keys pass through `configureText`, which both kinds of button also use for their titles. A
 * key that is undefined leaves the view as it was, except that buttons fill in defaults. Some
 * functions write into the argument object, so a caller that reuses one sees the changes.
 */
import { Button } from '../../pyxclientfx/controls/buttons/Button';
import { ButtonControl } from '../../pyxclientfx/controls/buttons/ButtonControl';
import type { PackedColor } from '../../pyxclientfx/core/colors';
import {
  type FontWeight,
  HorizontalAlignment,
  type LineBreakMode,
  VerticalAlignment,
} from '../../pyxclientfx/core/enums';
import { ResourcePath } from '../../pyxclientfx/images/paths/ResourcePath';
import { ExpandableListView } from '../../pyxclientfx/lists/ExpandableListView';
import { GridView } from '../../pyxclientfx/lists/GridView';
import { ListView } from '../../pyxclientfx/lists/ListView';
import { SectionListView } from '../../pyxclientfx/lists/SectionListView';
import { TextInputView } from '../../pyxclientfx/text/TextInputView';
import { TextView } from '../../pyxclientfx/text/TextView';
import type { TextStyle } from '../../pyxclientfx/theming/platformStyles';
import { View } from '../../pyxclientfx/views/View';
import type { GridListSelectionType } from '../core/enums';
import { uiContext } from '../core/uiContext';
import { extend } from './extend';

/**
 * The order matters, because `configureText` spreads the tuple into the four parameters of
 * `SetTextPadding`.
 */
type Sides = readonly [left: number, top: number, right: number, bottom: number];

/** What `Configure` of every view takes. Only the keys that are present are applied. */
export interface ViewConfiguration {
  /** The id of the native view. */
  id?: string;
  background?: PackedColor;
  width?: number;
  height?: number;
  /**
   * Width and colour are applied independently, so giving one leaves the other as it was.
   */
  border?: { width?: number; color?: PackedColor };
  corner?: { radius?: number };
  drawerIcon?: string;
  drawerTooltip?: string;
  drawerPriority?: number;
  /** The room that `FillV` and `FillH` keep free around the view. */
  margin?: Sides;
}

export interface TextConfiguration {
  /**
   * Null is passed on to `SetText`; only undefined means that the text stays.
   */
  text?: string | null;
  size?: number;
  color?: PackedColor;
  weight?: FontWeight;
  alignment?: HorizontalAlignment;
  verticalAlignment?: VerticalAlignment;
  padding?: Sides;
  /** Ignored by text inputs. */
  lineBreakMode?: LineBreakMode;
  /** Wins over `size` and `weight`. Ignored by text inputs. */
  style?: TextStyle;
}

export interface TextViewConfiguration extends ViewConfiguration {
  text?: TextConfiguration;
}

export interface ButtonConfiguration extends ViewConfiguration {
  /**
   * Colour, size and weight take effect only if the button has a label, either from this call or
   * from an earlier one.
   */
  title?: { title?: string; color?: PackedColor; size?: number; weight?: FontWeight };
  /** `Configure` writes the defaults (white, 24 by 24) into this object. */
  icon?: { icon?: string; color?: PackedColor | null; width?: number | null; height?: number | null };
}

interface ButtonControlConfiguration extends ViewConfiguration {
  title?: { title?: string; color?: PackedColor; size?: number };
  icon?: string;
  backgroundImage?: string;
}

interface ListConfiguration extends ViewConfiguration {
  rowHeight?: number;
  selectionType?: GridListSelectionType;
}

interface SectionListConfiguration extends ListConfiguration {
  sectionHeaderHeight?: number;
}

interface GridConfiguration extends ListConfiguration {
  columnWidth?: number;
  verticalSpacing?: number;
  minimumHorizontalSpacing?: number;
}

/**
 * These declarations exist for the compiler only. At run time the methods are there once
 * `installConfigure` has run.
 */
declare module '../../pyxclientfx/views/View' {
  interface View {
    /** The icon, tooltip and place (lower first) of the view's tab button when the view is a pane of a drawer. */
    m_drawerIcon?: string;
    m_drawerTooltip?: string;
    m_drawerPriority?: number;
    /** Applies the keys that are present to this view, or to the given one. */
    Configure(args: ViewConfiguration, view?: View): void;
  }
}
declare module '../../pyxclientfx/text/TextView' {
  interface TextView {
    Configure(args: TextViewConfiguration): void;
  }
}
declare module '../../pyxclientfx/controls/buttons/Button' {
  interface Button {
    Configure(args: ButtonConfiguration): void;
  }
}
declare module '../../pyxclientfx/controls/buttons/ButtonControl' {
  interface ButtonControl {
    Configure(args: ButtonControlConfiguration): void;
    /** The three presets for heads-up buttons write their keys into the argument object. */
    ConfigureHudButton(args: ButtonControlConfiguration): void;
    ConfigureSmallHudButton(args: ButtonControlConfiguration): void;
    ConfigureLargeHudButton(args: ButtonControlConfiguration): void;
  }
}
declare module '../../pyxclientfx/lists/ListView' {
  interface ListView {
    Configure(args: ListConfiguration): void;
  }
}
declare module '../../pyxclientfx/lists/SectionListView' {
  interface SectionListView {
    Configure(args: SectionListConfiguration): void;
  }
}
declare module '../../pyxclientfx/lists/ExpandableListView' {
  interface ExpandableListView {
    Configure(args: SectionListConfiguration): void;
  }
}
declare module '../../pyxclientfx/lists/GridView' {
  interface GridView {
    Configure(args: GridConfiguration): void;
  }
}

const BUTTON_TITLE_SIZE = 18;
const BUTTON_ICON_COLOR = 0xffffffff;
const BUTTON_ICON_SIZE = 24;
const WPF_BUTTON_CONTROL_TITLE_SIZE = 20;
const WPF_BUTTON_CONTROL_BACKGROUND = 0x2a2f34ff;
const SMALL_HUD_BUTTON_SIZE = 52;
const LARGE_HUD_BUTTON_SIZE = 74;

/**
 * Can run again without harm, since each `extend` call just defines the same properties anew.
 */
export function installConfigure(): void {
  extend(View, {
    // With a second argument, that other view gets the shared keys only, whatever its class. The
    // versions for the other classes take no such argument.
    Configure(args, view) {
      configureView(view ?? this, args);
    },
  });
  extend(TextView, { Configure: configureTextView });
  // Text inputs get their own function, because the one for `TextView` would also apply the line
  // break mode and the style.
  extend(TextInputView, { Configure: configureTextInput });
  extend(Button, { Configure: configureButton });
  extend(ListView, { Configure: configureList });
  extend(SectionListView, { Configure: configureSectionList });
  extend(ExpandableListView, { Configure: configureSectionList });
  extend(GridView, { Configure: configureGrid });
  extend(ButtonControl, {
    Configure: configureButtonControl,
    ConfigureHudButton(args) {
      // These values replace the caller's: a background of 0xff0000ff becomes 0x00000080. The copy
      // is shallow, so a given `border` or `corner` is replaced as a whole. As the background is
      // now set, `configureButtonControl` doesn't put its WPF default over it.
      const look = { background: 0x00000080, border: { width: 1, color: 0xc0c0c0ff }, corner: { radius: 8 } };
      this.Configure(Object.assign(args, look));
    },
    ConfigureSmallHudButton(args) {
      // Width and height given by the caller are overwritten with 52, then `ConfigureHudButton`
      // adds the look and calls `Configure`.
      this.ConfigureHudButton(Object.assign(args, { width: SMALL_HUD_BUTTON_SIZE, height: SMALL_HUD_BUTTON_SIZE }));
    },
    ConfigureLargeHudButton(args) {
      this.ConfigureHudButton(Object.assign(args, { width: LARGE_HUD_BUTTON_SIZE, height: LARGE_HUD_BUTTON_SIZE }));
    },
  });
}

/**
 * Compares with undefined instead of testing for truth, so that zero and the empty string still
 * count as values. A `background` of 0 or a `borderWidth` of 0 is therefore applied.
 */
function configureView(view: View, args: ViewConfiguration): void {
  if (args.id !== undefined) view.SetPlatformTargetId(args.id);
  if (args.background !== undefined) view.SetBackgroundColor(args.background);
  if (args.width !== undefined) view.SetWidth(args.width);
  if (args.height !== undefined) view.SetHeight(args.height);
  if (args.border?.width !== undefined) view.SetBorderWidth(args.border.width);
  if (args.border?.color !== undefined) view.SetBorderColor(args.border.color);
  if (args.corner?.radius !== undefined) view.SetCornerRadius(args.corner.radius);
  // The drawer keys are only stored on the view here; nothing is drawn or rebuilt by setting them.
  if (args.drawerIcon !== undefined) view.m_drawerIcon = args.drawerIcon;
  if (args.drawerTooltip !== undefined) view.m_drawerTooltip = args.drawerTooltip;
  if (args.drawerPriority !== undefined) view.m_drawerPriority = args.drawerPriority;
  // Stores a copy, so a later change to the caller's array doesn't move the view.
  if (args.margin) view.m_margin = [...args.margin];
}

/**
 * Does nothing without a view, which lets the buttons pass the result of `GetLabelView` or
 * `GetTextView` unchecked. It leaves out the line break mode and the style, as text inputs come
 * through here too.
 */
function configureText(view: TextView | null, text?: TextConfiguration): void {
  if (!view || !text) return;
  if (text.text !== undefined) view.SetText(text.text);
  if (text.size !== undefined) view.SetTextSize(text.size);
  if (text.color !== undefined) view.SetTextColor(text.color);
  if (text.weight !== undefined) view.SetTextWeight(text.weight);
  if (text.alignment !== undefined) view.SetTextAlignment(text.alignment);
  if (text.verticalAlignment !== undefined) view.SetTextVerticalAlignment(text.verticalAlignment);
  if (text.padding) view.SetTextPadding(...text.padding);
}

function configureTextInput(this: TextView, args: TextViewConfiguration): void {
  configureView(this, args);
  configureText(this, args.text);
}

function configureTextView(this: TextView, args: TextViewConfiguration): void {
  configureView(this, args);
  configureText(this, args.text);
  if (args.text?.lineBreakMode !== undefined) this.SetTextLineBreakMode(args.text.lineBreakMode);
  // Has to stay last, since the style must override the size and weight set by `configureText`.
  // With a size of 20 and the style `Mobile.Body` the text ends up at 14.
  if (args.text?.style) this.SetStyle(args.text.style);
}

/**
 * Builds the defaults for a button title. Callers apply it before the user's own keys, so that
 * those win.
 */
function centredText(size: number): TextConfiguration {
  return { alignment: HorizontalAlignment.Center, verticalAlignment: VerticalAlignment.Middle, size };
}

/**
 * Sets the label first, then the default look, then the caller's keys. A title with size 30 is
 * first set to 18 and then to 30.
 */
function configureButton(this: Button, args: ButtonConfiguration): void {
  configureView(this, args);
  const { title, icon } = args;
  // The defaults come back with each call that carries a title text. Changing only the text of a
  // label that had size 30 therefore returns it to 18, unless the size is given again.
  if (title?.title !== undefined) {
    this.SetLabel(title.title);
    configureText(this.GetLabelView(), centredText(BUTTON_TITLE_SIZE));
  }
  // `title` has no `text` key, so this touches the look of the label and not its wording. Without
  // a label it does nothing.
  configureText(this.GetLabelView(), title);
  // Colour and measures without an icon name are ignored, and the defaults are then not written
  // either.
  if (icon?.icon === undefined) return;
  // Null and undefined both take the default, while a colour or a measure of 0 is kept.
  icon.color ??= BUTTON_ICON_COLOR;
  icon.width ??= BUTTON_ICON_SIZE;
  icon.height ??= BUTTON_ICON_SIZE;
  this.SetIcon(new ResourcePath(icon.icon), icon.color, icon.width, icon.height);
}

function configureButtonControl(this: ButtonControl, args: ButtonControlConfiguration): void {
  configureView(this, args);
  const { title } = args;
  const isWpf = uiContext().IsWpfPlatform();
  if (title?.title !== undefined) {
    this.SetTitle(title.title);
    // Only WPF gets the centred title at size 20. On other platforms the title keeps the look it
    // has, apart from the keys given.
    if (isWpf) configureText(this.GetTextView(), centredText(WPF_BUTTON_CONTROL_TITLE_SIZE));
  }
  // Runs after the WPF defaults so that the caller's size wins. Keys that are undefined in this
  // new object are skipped by `configureText`.
  configureText(this.GetTextView(), { color: title?.color, size: title?.size });
  if (args.icon !== undefined) this.SetIconImages(args.icon);
  if (args.backgroundImage !== undefined) this.SetBackgroundImages(args.backgroundImage);
  // Runs on each call, even when the arguments are empty.
  this.RegisterPlatformTargetPressGestureListener();
  // Looks at this call's arguments and not at the current colour. On WPF a second `Configure`
  // without a background thus replaces a colour set earlier, whereas an explicit 0 is respected.
  if (isWpf && args.background === undefined) this.SetBackgroundColor(WPF_BUTTON_CONTROL_BACKGROUND);
}

/**
 * The setters that the list classes and the grid have in common, so that the two helpers below can
 * serve them all.
 */
interface ConfigurableList extends View {
  SetRowHeight(height: number): void;
  SetSelectionType(type: GridListSelectionType): void;
}

function configureRows(list: ConfigurableList, args: ListConfiguration): void {
  configureView(list, args);
  if (args.rowHeight !== undefined) list.SetRowHeight(args.rowHeight);
}

/**
 * Separate from `configureRows` so that section lists and grids can set their own measures in
 * between and the selection type last.
 */
function configureSelection(list: ConfigurableList, args: ListConfiguration): void {
  if (args.selectionType !== undefined) list.SetSelectionType(args.selectionType);
}

function configureList(this: ListView, args: ListConfiguration): void {
  configureRows(this, args);
  configureSelection(this, args);
}

/**
 * Shared by both sectioned lists, which have the same setters for this.
 */
function configureSectionList(this: SectionListView | ExpandableListView, args: SectionListConfiguration): void {
  configureRows(this, args);
  if (args.sectionHeaderHeight !== undefined) this.SetSectionHeaderHeight(args.sectionHeaderHeight);
  configureSelection(this, args);
}

/**
 * The horizontal spacing is a minimum, whereas the column width and the vertical spacing are
 * handed over as plain values.
 */
function configureGrid(this: GridView, args: GridConfiguration): void {
  configureRows(this, args);
  if (args.columnWidth !== undefined) this.SetColumnWidth(args.columnWidth);
  if (args.verticalSpacing !== undefined) this.SetVerticalSpacing(args.verticalSpacing);
  if (args.minimumHorizontalSpacing !== undefined) this.SetMinimumHorizontalSpacing(args.minimumHorizontalSpacing);
  configureSelection(this, args);
}
