/*
 * Builds one reusable legend row and fills it from a DisplayItem. The constructor lays out the
 * fixed parts: a mark at the left edge, the undo button at the right edge, and the label stretched
 * between them, so the label has to be added last. ShowItem then writes what depends on the item
 * and can run again and again on the same view. The row attaches no press handlers itself;
 * undoButton is public so that the list can do it.
 */
import type { PackedColor } from '../../../pyxclientfx/core/colors';
import { HorizontalAlignment, VerticalAlignment } from '../../../pyxclientfx/core/enums';
import type { IconView } from '../../../pyxclientfx/images/IconView';
import { ResourcePath } from '../../../pyxclientfx/images/paths/ResourcePath';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import type { View } from '../../../pyxclientfx/views/View';
import { CreateResourceIconView } from '../../../yarrowui/helpers/views';
import { SelectableButton } from '../../kit/pages/SelectableButton';
import { LayoutScheme } from '../../kit/theme/LayoutScheme';
import { Theme } from '../../kit/theme/Theme';
import { legendStrings } from '../strings';
import { type DisplayItem, HiddenObjects, LegendMode } from './DisplayItem';

const MARGIN = 8;
const ICON_SIZE = 24;
const CHIP_SIZE = 36;
const TEXT_SIZE = 14;
/**
 * Colours are packed with red in the top byte, then green, then blue; textColorOn ignores the
 * lowest byte.
 */
const WHITE = 0xffffffff;
const BLACK = 0x000000ff;
const ELEMENT_ICON = 'element.png';
const ICONS = new Map<DisplayItem['type'], string>([
  [HiddenObjects.Category, 'levels_models.png'],
  [HiddenObjects.Model, 'model.png'],
]);

/** A row of the legend: an icon or a colour chip, the text and an undo button. */
export class ItemContainerView extends ContainerView {
  readonly icon?: IconView;
  private readonly chip?: TextView;
  readonly label = new TextView();
  readonly undoButton: SelectableButton;
  /** What the row shows now. The list reuses its rows. */
  item: DisplayItem | null = null;
  /**
   * Stays -1 until ShowItem has run for the first time.
   */
  position = -1;

  constructor(list: LegendMode) {
    super();
    // Exactly one of chip and icon gets set, which is why ShowItem has to allow for either being
    // absent.
    const mark = list === LegendMode.Appearance ? createChip() : createIcon();
    if (mark instanceof TextView) this.chip = mark;
    else this.icon = mark;
    mark.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint(), MARGIN);
    this.AddView(mark);
    this.undoButton = this._AddUndoButton();
    this._AddLabel(mark);
  }

  /**
   * Has to overwrite whatever the previous item left behind. It does not touch the highlight, so
   * the caller sets that separately through SetHighlighted.
   */
  ShowItem(item: DisplayItem, position: number): void {
    this.item = item;
    this.position = position;
    this.SetPlatformTargetId(`ListItem_${item.name}`);
    this.label.SetText(item.name);
    this.undoButton.SetTooltip(`${legendStrings.Texts.TOOLTIP_UndoItemDisplay}: ${item.name}`);
    const icon = ICONS.get(item.type) ?? ELEMENT_ICON;
    this.icon?.SetPath(new ResourcePath(icon));
    this.icon?.SetPlatformTargetId(icon);
    if (this.chip) showLook(this.chip, item);
  }

  SetHighlighted(isHighlighted: boolean): void {
    this.SetBackgroundColor(isHighlighted ? Theme.highlightBackgroundColor : Theme.listItemBackgroundColor);
  }

  private _AddUndoButton(): SelectableButton {
    const { tableRowHeight, buttonIconSize } = LayoutScheme;
    const button = new SelectableButton({
      ...SelectableButton.DefaultStyle,
      unselectedBackgroundColor: ColorScheme.Transparent,
      selectionIndicator: false,
    });
    button.SetDimensions(tableRowHeight, tableRowHeight);
    button.SetIcon(new ResourcePath('cancel.png'), Theme.foregroundColor, buttonIconSize);
    button.RightEdgeMidpoint().Align(this.RightEdgeMidpoint());
    this.AddView(button);
    return button;
  }

  private _AddLabel(mark: View): void {
    const { label } = this;
    const text = { size: TEXT_SIZE, color: Theme.listItemForegroundColor, verticalAlignment: VerticalAlignment.Middle };
    label.Configure({ id: 'Name', text });
    label.SetIsMultiline(false);
    label.SetDisablePointerEvents();
    label.AlignLeftToRight(mark, MARGIN);
    label.AlignRightToLeft(this.undoButton);
    label.AlignTopToTop(this);
    label.AlignBottomToBottom(this);
    this.AddView(label);
  }
}

function createIcon(): IconView {
  const icon = CreateResourceIconView(null, ColorScheme.Current.ListRowForegroundColor, ICON_SIZE, ICON_SIZE);
  icon.SetDisablePointerEvents();
  return icon;
}

function createChip(): TextView {
  const chip = new TextView();
  chip.Configure({
    width: CHIP_SIZE,
    height: CHIP_SIZE,
    text: {
      size: TEXT_SIZE,
      alignment: HorizontalAlignment.Center,
      verticalAlignment: VerticalAlignment.Middle,
      padding: [0, 0, 0, 0],
    },
  });
  return chip;
}

/**
 * The background carries the colour and the text carries the transparency: a transparencyValue of
 * 0.5 reads "50%", and a set flag without a value reads "0%". The other branches reset the chip,
 * because it may still show the look of an earlier item.
 */
function showLook(chip: TextView, item: DisplayItem): void {
  const { colorSet, colorValue = BLACK, transparencySet, transparencyValue = 0 } = item;
  chip.SetBackgroundColor(colorSet ? colorValue : ColorScheme.Transparent);
  chip.SetTextColor(colorSet ? textColorOn(colorValue) : Theme.listItemForegroundColor);
  chip.SetText(transparencySet ? `${Math.round(transparencyValue * 100)}%` : '');
}

/**
 * Weighs the channels by how bright they appear. The weights add up to 1, so the sum runs from 0
 * to 255. Pure red gives 0.21 * 255 = 53.55 and gets white text, while yellow gives 0.93 * 255 =
 * 237.15 and gets black.
 */
function textColorOn(background: PackedColor): PackedColor {
  const [red, green, blue] = [24, 16, 8].map((shift) => (background >>> shift) & 0xff);
  return 0.21 * red + 0.72 * green + 0.07 * blue < 128 ? WHITE : BLACK;
}
