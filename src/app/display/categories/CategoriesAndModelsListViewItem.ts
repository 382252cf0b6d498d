/*
 * Draws one entry of a check list: a check mark at the left and two lines of text that meet at the
 * row's horizontal middle line. The constructor lays out the views once, and ShowItem then fills
 * them, as often as the owner likes and with another entry each time. A press leaves through
 * OnToggle with the row itself, and the owner finds the entry by the row's position. The row never
 * changes an entry.
 */
import { Borders, FontWeight, VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { ResourcePath } from '../../../pyxclientfx/images/paths/ResourcePath';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { PlatformColors } from '../../../pyxclientfx/theming/PlatformColors';
import { PlatformTextSizes } from '../../../pyxclientfx/theming/platformStyles';
import type { ViewDescription } from '../../../pyxclientfx/views/ViewDescription';
import { pressByKeyboard } from '../../../yarrowui/helpers/pressByKeyboard';
import { CreateResourceIconView } from '../../../yarrowui/helpers/views';
import { rowColors } from '../../kit/lists/rowColors';
import { ToggleRow } from '../../kit/lists/ToggleRow';

export interface ListedItem {
  id: string;
  name: string;
  description?: string;
  isDisplayed: boolean;
}

const ICON_SIZE = 32;
const TEXT_HEIGHT = 22;
const MARGIN = 4;

/** A category or a model with its check mark. A tap anywhere on the row switches it. */
export class CategoriesAndModelsListViewItem extends ToggleRow {
  readonly icon = CreateResourceIconView(null, undefined, ICON_SIZE, ICON_SIZE);
  readonly nameLabel = new TextView();
  private readonly m_descriptionLabel = new TextView();
  /**
   * Stays -1 until the first ShowItem, so a lookup by it finds no entry while the row is still
   * empty.
   */
  position = -1;
  private m_isChecked = false;

  constructor() {
    super();
    this.SetBackgroundColor(ColorScheme.Current.ListRowBackgroundColor);
    this.SetBorderWidth(1, Borders.Bottom);
    this.SetBorderColor(PlatformColors.Background._3);
    this.icon.LeftTopCorner().Align(this.LeftTopCorner());
    // Like the labels, the icon ignores the pointer, so that a tap on it counts as a tap on the
    // row.
    this.icon.SetDisablePointerEvents();
    this.AddView(this.icon);
    this._AddLine(this.nameLabel, FontWeight.Bold);
    this._AddLine(this.m_descriptionLabel, FontWeight.Normal);
    this.nameLabel.BottomEdge().Align(this.VerticalAxisCenterline());
    this.m_descriptionLabel.TopEdge().Align(this.VerticalAxisCenterline());
    // OnToggle is looked up at the key press, not here, so a handler that the owner assigns after
    // construction is still called.
    pressByKeyboard(this, () => this.OnToggle(this));
  }

  ShowItem({ name, description, isDisplayed }: ListedItem, position: number): void {
    const { background, foreground } = rowColors(isDisplayed);
    const icon = isDisplayed ? 'checkbox_on.png' : 'checkbox_off.png';
    this.position = position;
    // Kept because _Describe gets no entry and has to report the state that was drawn last.
    this.m_isChecked = isDisplayed;
    this.SetPlatformTargetId(`ListItem_${name}`);
    this.SetBackgroundColor(background);
    this.nameLabel.Configure({ text: { text: name, color: foreground } });
    this.m_descriptionLabel.Configure({ text: { text: description ?? '', color: foreground } });
    this.icon.SetPath(new ResourcePath(icon));
    this.icon.SetIconColor(foreground);
    this.icon.SetPlatformTargetId(icon);
  }

  override _Describe(): ViewDescription {
    return { ...super._Describe(), role: 'checkbox', isChecked: this.m_isChecked };
  }

  private _AddLine(label: TextView, weight: FontWeight): void {
    const text = { size: PlatformTextSizes.Current.Body, weight, verticalAlignment: VerticalAlignment.Middle };
    label.Configure({ height: TEXT_HEIGHT, text });
    label.SetDisablePointerEvents();
    label.AlignLeftToRight(this.icon, MARGIN);
    label.AlignRightToRight(this, MARGIN);
    this.AddView(label);
  }
}
