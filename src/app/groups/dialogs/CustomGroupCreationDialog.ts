/*
 * Collects a name and one of two group types, and hands both to a callback on confirmation. The
 * chosen type is shared state: pressing a type button stores it and restyles both buttons, whose
 * style handlers compare their own type with it. Both the typed text and the chosen type feed the
 * state of the OK button, and confirming checks them once more. The buttons must exist before the
 * row that places them is built, as the row takes its height and gaps from their size.
 */
import { Button } from '../../../pyxclientfx/controls/buttons/Button';
import { HorizontalAlignment } from '../../../pyxclientfx/core/enums';
import { ResourcePath } from '../../../pyxclientfx/images/paths/ResourcePath';
import type { TextInputView } from '../../../pyxclientfx/text/TextInputView';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { LayoutScheme } from '../../../pyxclientfx/theming/LayoutScheme';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { BaseDialog } from '../components/BaseDialog';
import { bodySize } from '../components/parts';
import { GroupTypes } from '../constants';
import type { GroupType } from '../messages';
import { groupStrings } from '../strings';
import { createNameRow, onTextChange, stackRows } from './dialogParts';

const WIDTH = 300;
/** In multiples of a thumbnail's icon. */
const BUTTON_SIZE = 1.5;
/** As a share of the button. */
const ICON_SIZE = 0.6;
const BUTTON_CORNER_RADIUS = 10;

/** Asks for the name and the type of a new group. */
export class CustomGroupCreationDialog extends BaseDialog {
  readonly m_textInput: TextInputView;
  /**
   * Manual comes first, then generated; _CreateTypeRow relies on this order.
   */
  readonly m_typeButtons: Button[];
  /**
   * Null until a button is pressed, so no type is preselected and OK stays disabled even with a
   * name.
   */
  m_selectedType: GroupType | null = null;

  constructor(private readonly m_callback: (type: GroupType, name: string) => void) {
    super(groupStrings.Texts.DIALOG_TITLE_NewUDG);
    const { FSTAB_LABEL_NAME, LABEL_Manual, LABEL_Generated } = groupStrings.Texts;
    const { VerySmallMargin, SmallMargin, MediumMargin } = LayoutScheme.Current;
    const layout = {
      height: bodySize() + 2 * SmallMargin,
      top: VerySmallMargin,
      gap: MediumMargin,
      right: SmallMargin,
    };
    const { row, field } = createNameRow(`${FSTAB_LABEL_NAME}: `, layout);
    this.m_textInput = field;
    onTextChange(field, () => this._UpdateOkButton());
    this.m_typeButtons = [
      this.CreateTypeButton(LABEL_Manual, GroupTypes.Manual, 'userdefinedgroups/folder_light_24.png'),
      this.CreateTypeButton(LABEL_Generated, GroupTypes.Generated, 'userdefinedgroups/wizard.png'),
    ];
    const content = stackRows(row, this._CreateTypeRow());
    this._SetSize(WIDTH, content.GetHeight());
    this.SetContentView(content);
    this.SetResizable(false);
  }

  private CreateTypeButton(label: string, type: GroupType, iconPath: string): Button {
    const width = BUTTON_SIZE * LayoutScheme.Current.ThumbnailTileIconWidth;
    const height = BUTTON_SIZE * LayoutScheme.Current.ThumbnailTileIconHeight;
    const { ActionButtonNormalStateIconColor, WidgetForeground } = ColorScheme.Current;
    const button = new Button();
    // Puts the icon in the middle of the button and hangs the label from the icon's bottom edge,
    // so the label does not shift the icon.
    button._AlignContentAndLabel = (icon, text) => {
      icon.Midpoint().Align(button.Midpoint());
      text.SetTextAlignment(HorizontalAlignment.Center);
      text.TopEdgeMidpoint().Align(icon.BottomEdgeMidpoint());
    };
    button.SetDimensions(width, height);
    // The icon takes 0.6 of a button that is 1.5 thumbnails wide, which makes it 0.9 of a
    // thumbnail icon.
    button.SetIcon(new ResourcePath(iconPath), ActionButtonNormalStateIconColor, ICON_SIZE * width, ICON_SIZE * height);
    button.SetLabel(label);
    button.SetBorderWidth(1);
    button.SetBorderColor(WidgetForeground);
    button.SetCornerRadius(BUTTON_CORNER_RADIUS);
    button.OnApplyStyle(() => {
      // Read each time the style is applied, not when the button is created, so one handler serves
      // both the chosen and the plain look.
      const isChosen = type === this.m_selectedType;
      button.SetBackgroundColor(
        isChosen ? ColorScheme.Current.DialogButtonBackground : this.GetDefaultContentBackgroundColor(),
      );
      return false;
    });
    button.OnPressed(() => this._ChooseType(type));
    return button;
  }

  HandleOk(): boolean {
    const name = this.m_textInput.GetText();
    // Checked here as well as by the button state, so a direct call without a type or a name
    // returns false and leaves the callback alone.
    if (!this.m_selectedType || name === '') return false;
    this.m_callback(this.m_selectedType, name);
    return true;
  }

  private _CreateTypeRow(): ContainerView {
    const margin = LayoutScheme.Current.SmallMargin;
    const [manual, generated] = this.m_typeButtons;
    // Shares the free width equally among the left edge, the middle and the right edge. With
    // buttons 90 wide, (300 - 180) / 3 gives gaps of 40, and the buttons span 40 to 130 and 170 to
    // 260.
    const gap = (WIDTH - 2 * manual.GetWidth()) / 3;
    const row = new ContainerView();
    row.SetHeight(manual.GetHeight() + 2 * margin);
    manual.AlignLeftToLeft(row, gap);
    generated.AlignLeftToRight(manual, gap);
    for (const button of this.m_typeButtons) {
      button.AlignTopToTop(row, margin);
      row.AddView(button);
    }
    return row;
  }

  private _ChooseType(type: GroupType): void {
    this.m_selectedType = type;
    // Both are restyled, as the button chosen before has to lose its highlight too.
    for (const button of this.m_typeButtons) button.UpdateStyle();
    this._UpdateOkButton();
  }

  private _UpdateOkButton(): void {
    this.SetOkButtonEnabled(this.m_selectedType !== null && this.m_textInput.GetText() !== '');
  }
}
