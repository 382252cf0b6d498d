/*
 * Lays out a name field and three type buttons, and turns a press on one of them into a new
 * section. _Arrange chooses sizes and positions for the screen and runs again when its size
 * changes. The type buttons meet in OnSelect, which settles the name, hands the section to the
 * tools, closes the form and opens the frontstage. The last proposed name is remembered, both as a
 * fallback for an empty field and to tell whether the user has edited it.
 */
import { Button } from '../../pyxclientfx/controls/buttons/Button';
import { sendWithoutReply } from '../../pyxclientfx/core/bridge/send';
import { VerticalAlignment } from '../../pyxclientfx/core/enums';
import type { KeyEvent } from '../../pyxclientfx/core/input/KeyEvent';
import { ResourcePath } from '../../pyxclientfx/images/paths/ResourcePath';
import { noteTypedText } from '../../pyxclientfx/text/noteTypedText';
import { TextField } from '../../pyxclientfx/text/TextField';
import { TextView } from '../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../pyxclientfx/theming/ColorScheme';
import { PlatformTextStyles } from '../../pyxclientfx/theming/platformStyles';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { freeEdges } from '../../pyxclientfx/views/helpers/edges';
import { keepPointers } from '../../pyxclientfx/views/helpers/keepPointers';
import { View } from '../../pyxclientfx/views/View';
import { ApplyTaskIconButtonStyle } from '../../yarrowui/buttons/toolButtonStyle';
import { uiContext } from '../../yarrowui/core/uiContext';
import { DismissKeyboard, fillsScreen, GetDeviceScreenWidth } from '../../yarrowui/helpers/device';
import { ReplaceFileNameReservedCharsWithSpaces } from '../../yarrowui/helpers/files';
import { Toolbar } from '../kit/bars/Toolbar';
import { TextToolButton } from '../kit/buttons/TextToolButton';
import { followScreenSize } from '../kit/followScreenSize';
import type { NewSection, SectionType } from './messages';
import { labelOfType, SECTION_KINDS, SectionsUi } from './SectionsUi';
import { openSectionFrontstage, setToolSection } from './sectionTools';

/**
 * In one row the buttons, gaps and margins take 3 * 80 + 3 * 10 + 2 * 14 = 298, which leaves the
 * name field 122 on a screen 420 wide.
 */
const PHONE = { height: 160, margin: 14, buttonSize: 80, iconSize: 70, cornerRadius: 8 };
/** Leaves the name field room for a default name. */
const NARROW_PHONE = { ...PHONE, buttonSize: 64, iconSize: 54 };
const NARROW_PHONE_WIDTH = 420;
const NARROWEST_PHONE = { ...PHONE, buttonSize: 48, iconSize: 40 };
const NARROWEST_PHONE_WIDTH = 360;
const OTHER = { height: 288, margin: 20, buttonSize: 150, iconSize: 150, cornerRadius: 12 };
/**
 * In two rows the buttons fill this width exactly: three of 150 and four margins of 20 make 530.
 * Change these numbers together.
 */
const WIDTH = 530;
const GAP = 10;
const LABEL_HEIGHT = 30;
const FIELD = { height: 32, cornerRadius: 4 };

/** Asks for the name and the type of a new section, and opens the frontstage of that type. The caller presents it. */
export class SectionCreateForm extends ContainerView {
  private m_sizes = sizesForScreen();
  private readonly m_cancelButton = new TextToolButton(() => this.Dismiss(), SectionsUi.l10n.Text_Cancel);
  private readonly m_toolbar = new Toolbar(SectionsUi.l10n.LABEL_CreateSection, null, [this.m_cancelButton]);
  private readonly m_nameLabel: TextView;
  readonly m_inputName: TextField;
  private readonly m_horizontalSectionButton: Button;
  private readonly m_verticalSectionButton: Button;
  private readonly m_cubeSectionButton: Button;

  constructor(private m_defaultName: string) {
    super();
    this.SetBackgroundColor(ColorScheme.Current.WidgetBackground);
    keepPointers(this);
    this.m_toolbar.EnableDragHandlers();
    this.m_toolbar.Attach(this);
    this.m_nameLabel = this._AddNameLabel();
    this.m_inputName = this._AddNameField();
    this.m_horizontalSectionButton = this._AddTypeButton(0, () => this.OnSelectHorizontal());
    this.m_verticalSectionButton = this._AddTypeButton(1, () => this.OnSelectVertical());
    this.m_cubeSectionButton = this._AddTypeButton(2, () => this.OnSelectCube());
    // Needs the toolbar, the label, the field and the buttons to exist, because it aligns them to
    // one another.
    this._Arrange();
    followScreenSize(this, () => this._Arrange());
    this._AddFrame();
  }

  /** Replaces the proposed name, unless the user has changed it. */
  ProposeName(name: string): void {
    // Text equal to the last proposal counts as untouched. With "Section 1" proposed and still in
    // the field, "Section 2" takes its place; if the user has typed "Roof", both the field and the
    // remembered proposal stay as they are.
    if (this.m_inputName.GetText() !== this.m_defaultName || name === this.m_defaultName) return;
    this.m_defaultName = name;
    this.m_inputName.SetText(name);
    this.m_inputName.SetTextSelectionIndices(name.length, name.length);
  }

  override Dismiss(): void {
    super.Dismiss();
    if (uiContext().IsAndroidPlatform()) DismissKeyboard();
  }

  /** Key presses go no further than the form. */
  override OnKeyDown(event: KeyEvent): boolean {
    if (uiContext().IsWpfPlatform() && event.Code === uiContext().Keyboard.KeyCodes.Escape) this.Dismiss();
    return true;
  }

  private OnSelectHorizontal(): void {
    this.OnSelect(SectionsUi.TESSIVANE_SECTION_TYPE_HORIZONTAL);
  }
  private OnSelectVertical(): void {
    this.OnSelect(SectionsUi.TESSIVANE_SECTION_TYPE_VERTICAL);
  }
  private OnSelectCube(): void {
    this.OnSelect(SectionsUi.TESSIVANE_SECTION_TYPE_BOX);
  }

  public OnSelect(type: SectionType): void {
    // The fallback applies after the cleaning, so a field that is empty by then yields the
    // proposed name.
    const name = ReplaceFileNameReservedCharsWithSpaces(this.m_inputName.GetText()) || this.m_defaultName;
    const section: NewSection = { name, description: labelOfType(type), type };
    // The tools get the section before the frontstage opens. The host gets the same object once
    // the opening has succeeded; if openSectionFrontstage returns nothing, no message is sent.
    setToolSection(section);
    this.Dismiss();
    // A native host may drop the section while the frontstages change.
    openSectionFrontstage(type)?.Then(() => sendWithoutReply('Tessivane.Method.SetSection', section));
  }

  /** The form lies over the panel of the sections, which has the same colour. The frame moves none of its controls. */
  private _AddFrame(): void {
    const frame = new View();
    frame.Configure({ border: { color: ColorScheme.Current.WidgetBorder, width: 1 } });
    // The frame covers the whole form, so presses have to pass through it to reach the controls.
    frame.SetDisablePointerEvents();
    frame.FitInView(this);
  }

  private _AddNameLabel(): TextView {
    const label = new TextView();
    const text = `${SectionsUi.l10n.Text_Name}:`;
    const style = PlatformTextStyles.Current.Title;
    label.Configure({ height: LABEL_HEIGHT, text: { text, style, verticalAlignment: VerticalAlignment.Middle } });
    // The label is made as wide as the platform measures its text, and in two rows the name field
    // begins where it ends.
    label.GetWidthFromPlatformTarget();
    this.AddView(label);
    return label;
  }

  private _AddNameField(): TextField {
    const field = new TextField();
    noteTypedText(field);
    field.SetHeight(FIELD.height);
    field.SetCornerRadius(FIELD.cornerRadius);
    field.SetStyle(PlatformTextStyles.Current.Title);
    field.SetText(this.m_defaultName);
    // Puts the caret behind the default name, so that typing extends it.
    field.SetTextSelectionIndices(this.m_defaultName.length, this.m_defaultName.length);
    if (uiContext().IsIosPlatform()) field.DisableSystemViewAutoCorrection();
    this.AddView(field);
    return field;
  }

  private _AddTypeButton(type: SectionType, onPressed: () => void): Button {
    const button = new Button();
    button.SetTooltip(labelOfType(type));
    button.OnApplyStyle((state) => ApplyTaskIconButtonStyle(button, state));
    button.OnPressed(onPressed);
    this.AddView(button);
    return button;
  }

  private _GetTypeButtons(): Button[] {
    // The order is part of the meaning: _Arrange takes a button's index as its section type to
    // find the icon, matching the 0, 1 and 2 passed at creation. It also sets the buttons' places
    // in both layouts.
    return [this.m_horizontalSectionButton, this.m_verticalSectionButton, this.m_cubeSectionButton];
  }

  private _Arrange(): void {
    this.m_sizes = sizesForScreen();
    const { height, buttonSize, iconSize, cornerRadius, margin } = this.m_sizes;
    // The same question, whether a width of 530 fills the screen, decides the sizes, this width
    // and the choice of layout, so the three agree.
    this.SetDimensions(fillsScreen(WIDTH) ? GetDeviceScreenWidth() : WIDTH, height);
    for (const [type, button] of this._GetTypeButtons().entries()) {
      const icon = new ResourcePath(SECTION_KINDS[type as SectionType].icon);
      button.SetIcon(icon, ColorScheme.Current.ForegroundColor, iconSize);
      button.SetDimensions(buttonSize, buttonSize);
      button.SetCornerRadius(cornerRadius);
    }
    // The two layouts tie different edges. When the screen size changes, edges left over from the
    // other layout would conflict with the new ones, so they are released first.
    for (const view of [this.m_nameLabel, this.m_inputName, ...this._GetTypeButtons()]) freeEdges(view);
    this.m_nameLabel.AlignLeftToLeft(this, margin);
    if (fillsScreen(WIDTH)) this._ArrangeInOneRow();
    else this._ArrangeInTwoRows();
  }

  private _ArrangeInOneRow(): void {
    const { margin } = this.m_sizes;
    for (const [i, button] of this._GetTypeButtons().entries()) {
      button.AlignTopToBottom(this.m_toolbar, margin);
      // Counts from the right: with the largest phone sizes the offsets are 14, 104 and 194. The
      // horizontal button thus stands rightmost and the cube button leftmost, next to the name
      // field.
      button.AlignRightToRight(this, margin + i * (this.m_sizes.buttonSize + GAP));
    }
    this.m_inputName.AlignLeftToLeft(this, margin);
    this.m_inputName.AlignRightToLeft(this.m_cubeSectionButton, GAP);
    // The field lines up with the bottom of the buttons, and the label stands above it in the
    // space that remains.
    this.m_inputName.AlignBottomToBottom(this.m_cubeSectionButton);
    this.m_nameLabel.AlignBottomToTop(this.m_inputName, GAP);
  }

  private _ArrangeInTwoRows(): void {
    const { margin } = this.m_sizes;
    this.m_nameLabel.AlignTopToBottom(this.m_toolbar, margin);
    this.m_inputName.AlignTopToBottom(this.m_toolbar, margin);
    this.m_inputName.AlignLeftToRight(this.m_nameLabel, GAP);
    this.m_inputName.AlignRightToRight(this, margin);
    for (const [i, button] of this._GetTypeButtons().entries()) {
      button.AlignTopToBottom(this.m_nameLabel, margin);
      // Counts from the left: the offsets are 20, 190 and 360, so the last button ends at 510, one
      // margin before the edge.
      button.AlignLeftToLeft(this, margin + i * (this.m_sizes.buttonSize + margin));
    }
  }
}

function sizesForScreen(): typeof PHONE {
  if (!fillsScreen(WIDTH)) return OTHER;
  const width = GetDeviceScreenWidth();
  // The smaller limit has to be tested first, since such a width is also below the larger one. A
  // width of 359 gives the smallest buttons, 360 the middle size and 420 the full phone size.
  if (width < NARROWEST_PHONE_WIDTH) return NARROWEST_PHONE;
  return width < NARROW_PHONE_WIDTH ? NARROW_PHONE : PHONE;
}
