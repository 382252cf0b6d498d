/*
 * Joins the button row, the coordinate fields, the rotation buttons and the keypad into one panel
 * and links them to the host. Presses and edits go out as calls on the virtual mouse; the answers
 * come in as messages, which the message table hands to the update methods. A stack decides which
 * sub-panel shows, and the button row appears with the coordinates and disappears behind the
 * keypad and the rotations. Values written on the host's behalf pass under the updateFields flag,
 * which stops them from going out again as edits.
 */
import { Button } from '../../../controls/buttons/Button';
import type { Message } from '../../../core/bridge/Message';
import { ButtonState, Cursor } from '../../../core/enums';
import { PyxClientFx } from '../../../core/facade/PyxClientFx';
import { VaAssert } from '../../../core/log';
import { ColorScheme } from '../../../theming/ColorScheme';
import { ContainerView } from '../../../views/ContainerView';
import type { View } from '../../../views/View';
import { CompassMode } from '../enums';
import { PANEL_SIZE } from '../geometry';
import { MessageTable } from '../MessageTable';
import type { CompassEvents, FieldLock, FieldValue, Point, StorageUnitsInfo, ViewInfo } from '../messages';
import { Icons, nameButton, resourcePath } from '../resources';
import type { VirtualMouseControl } from '../VirtualMouseControl';
import { BUTTON_SIZE, CORNER_RADIUS, RegularBVirtualMouseButton } from './buttons';
import { CoordinateFields, FIELD_KEYS, type FieldKey, fieldOf, keyOf } from './CoordinateFields';
import { PanelStack, type SubPanel } from './PanelStack';
import { RotationButtons } from './RotationButtons';
import { VirtualMouseNumericEntryPanel } from './VirtualMouseNumericEntryPanel';
import type { VirtualMouseNumericEntryTextView } from './VirtualMouseNumericEntryTextView';

const PANEL_CORNER_RADIUS = 10;
const BUTTONS_ROW = { left: 32, top: 22, right: 32, gap: 20 };
/**
 * The top counts from the bottom of the button row, so the coordinates start 22 + 42 + 24 = 88
 * below the panel's top edge.
 */
const COORDINATES = { top: 24, right: 24, height: 116 };
const MODAL_PANEL = { left: 42, top: 24 };
const BACK_BUTTON = { left: 4, top: 24, width: 34, height: 42, iconWidth: 19, iconHeight: 33 };

/**
 * The front end of the host's precision-drawing aid. It turns presses into requests and shows what the host reports:
 * no lock, mode or value changes its look before the host has confirmed it.
 */
export class VirtualMousePlumbsetPanel extends ContainerView {
  private m_virtualMouse: VirtualMouseControl | null;
  readonly buttonsPanel = new ContainerView();
  private readonly rectModeCoordinatesPanel: ContainerView & SubPanel = new ContainerView();
  private readonly polarModeCoordinatesPanel: ContainerView & SubPanel = new ContainerView();
  /**
   * Both modes share this one row: it is attached to the rectangular and to the polar panel.
   */
  private readonly zCoordinatePanel = new ContainerView();
  private readonly rotationSelectionPanel = new ContainerView();
  /**
   * The keypad's constructor only stores this reference. It must not call back into the panel,
   * because later fields such as panelsStack do not exist yet at this point.
   */
  readonly numericEntryPanel = new VirtualMouseNumericEntryPanel(this);
  readonly closePanelButton = createBackButton();
  readonly keyholdButton = createRowButton('Keyhold', Icons.PlumbsetKeyhold);
  /** Its mode is the one that the host reported last. */
  readonly compassModeButton = Object.assign(createRowButton('CompassMode', Icons.PlumbsetPolar), {
    mode: CompassMode.Rectangular as CompassMode,
  });
  readonly originButton = createRowButton('Origin', Icons.PlumbsetOrigin);
  readonly orientationButton = createRowButton('Orientation', Icons.PlumbsetRotate);
  readonly coordinatesPanel = new CoordinateFields(this);
  readonly rotationPanel: RotationButtons;

  /**
   * The stack receives the back button, so the button has to be created above. CloseSubPanel reads
   * the button's visibility as the sign that the keypad or the rotations are open.
   */
  private readonly panelsStack = new PanelStack(this.closePanelButton);
  /** False while the panel writes into its own fields, so that these changes are not sent back to the host. */
  private updateFields = true;
  private readonly m_messages = new MessageTable<keyof CompassEvents>({
    'PyxClientFx.Message.VirtualMouse.FieldValueChanged': (data) => this.updateFieldValue(data),
    'PyxClientFx.Message.VirtualMouse.FieldValuesChanged': (data) => this.updateFieldValues(data),
    'PyxClientFx.Message.VirtualMouse.FieldLockChanged': (data) => this.updateFieldLock(data),
    'PyxClientFx.Message.VirtualMouse.CompassModeChanged': (data) => this.updateCompassMode(data),
    'PyxClientFx.Message.VirtualMouse.RotationModeChanged': () => {},
    'PyxClientFx.Message.VirtualMouse.KeyholdStatusChanged': (data) => this.updateKeyholdStatus(data),
    'PyxClientFx.Message.VirtualMouse.CompassLocationChanged': (data) => this.m_onCompassLocationChanged(data),
  });

  constructor(virtualMouse: VirtualMouseControl) {
    super();
    this.m_virtualMouse = virtualMouse;
    // This cannot be a field initializer like the others, because it needs the constructor's
    // parameter.
    this.rotationPanel = new RotationButtons(this.rotationSelectionPanel, virtualMouse);
    this._AddButtonsRow();
    this._AddCoordinatesPanels();
    this._AddModalPanels();
    // The first panel has to match the initial state of the compass mode button, which is
    // rectangular. It is shown only after the construction steps above, so that its attached z row
    // and its show action are already in place.
    this.panelsStack.showPanel(this.rectModeCoordinatesPanel, false);
    this._ConnectButtons(virtualMouse);
    this._ApplyLook();
    // Registering comes last, so that a message finds the sub-panels built and the buttons
    // connected. The lifetime takes the handler out again.
    PyxClientFx.Messages.AddHandler(this);
    this.Lifetime.Add(() => PyxClientFx.Messages.RemoveHandler(this));
  }

  GetVirtualMouse(): VirtualMouseControl | null {
    return this.m_virtualMouse;
  }

  ShowNumericEntryPanel(field: VirtualMouseNumericEntryTextView): void {
    this.numericEntryPanel.SetActiveTextView(field);
    this.panelsStack.showPanel(this.numericEntryPanel, true);
  }

  /** Does nothing unless the keypad is on top: an evaluation can end after another sub-panel has replaced it. */
  CloseNumericEntryPanel(): void {
    const isOnTop = this.panelsStack.Top === this.numericEntryPanel;
    VaAssert(isOnTop, 'Expected numeric entry panel to be visible');
    if (isOnTop) this.panelsStack.hideTopmostPanel();
  }

  /** Returns from the keypad or the rotations to the coordinates. Returns false if those show already. */
  CloseSubPanel(): boolean {
    const isOpen = this.closePanelButton.IsVisible();
    if (isOpen) this.panelsStack.hideTopmostPanel();
    return isOpen;
  }

  /** Empties and unlocks all fields and returns to the coordinates, without telling the host. */
  Clear(): void {
    // This goes through the same methods as the host's reports. They keep updateFields false
    // during each SetText, so the emptied fields do not send empty values.
    for (const field of FIELD_KEYS.map(fieldOf)) {
      this.updateFieldLock({ field, locked: false });
      this.updateFieldValue({ field, value: '' });
    }
    this.panelsStack.hideTopmostPanel();
  }

  SetStorageUnitsInfo(info: StorageUnitsInfo): void {
    this.coordinatesPanel.ShowUnits(info);
  }

  SetViewInfo({ is3d }: ViewInfo): void {
    this.coordinatesPanel.ShowRow('z', is3d);
    this.rotationPanel.SetIs3d(is3d);
  }

  override OnDestroy(): void {
    // From here on the optional calls on this member do nothing, and the keypad gets null from
    // GetVirtualMouse and so requests no evaluation.
    this.m_virtualMouse = null;
    super.OnDestroy();
  }

  // What the host reports

  _GetMessageTypes(): (keyof CompassEvents)[] {
    return this.m_messages.GetTypes();
  }

  _HandleMessage(message: Message<keyof CompassEvents>): void {
    this.m_messages.Dispatch(message);
  }

  private updateFieldValue({ field, value }: FieldValue): void {
    const key = keyOf(field);
    // A field for which there is no key is ignored.
    if (!key) return;
    // SetText calls OnChange before it returns, so the flag only has to be down for the length of
    // this call. The finally block raises it even if SetText throws; otherwise later edits by the
    // user would silently stay in the panel.
    this.updateFields = false;
    try {
      this.coordinatesPanel.input[key].SetText(value);
    } finally {
      this.updateFields = true;
    }
  }

  private updateFieldValues(values: FieldValue[]): void {
    for (const value of values) this.updateFieldValue(value);
  }

  private updateFieldLock({ field, locked }: FieldLock): void {
    const key = keyOf(field);
    // The active state of the button is where the panel keeps the lock: onFieldLockChanged reads
    // it back to decide what a press asks for.
    if (key) this.coordinatesPanel.button[key].SetActive(locked);
  }

  /** The button's icon shows the mode that a press asks for. */
  private updateCompassMode({ compassMode: mode }: { compassMode: CompassMode }): void {
    // The mode is stored even if it is neither of the two below. Icon and coordinates then stay as
    // they are, and the next press asks for the rectangular mode.
    this.compassModeButton.mode = mode;
    if (mode === CompassMode.Rectangular) {
      this.compassModeButton.SetIcon(resourcePath(Icons.PlumbsetPolar));
      this.panelsStack.showPanel(this.rectModeCoordinatesPanel, false);
    } else if (mode === CompassMode.Polar) {
      this.compassModeButton.SetIcon(resourcePath(Icons.PlumbsetRectangular));
      this.panelsStack.showPanel(this.polarModeCoordinatesPanel, false);
    }
  }

  private updateKeyholdStatus({ status }: { status: boolean }): void {
    this.keyholdButton.SetActive(status);
  }

  /** A compass that lies at the cursor can be neither moved nor turned to it. */
  private m_onCompassLocationChanged({ compass }: { compass?: Point }): void {
    // Without a position the two buttons keep their state.
    if (!compass) return;
    const cursor = this.m_virtualMouse?.GetCursorLocation();
    // The comparison is exact: with the compass at (3, 4), a cursor at (3, 4) disables both
    // buttons and one at (3, 5) enables them. Without a cursor location the left sides are
    // undefined, which equals no coordinate, so the buttons are enabled.
    const isAtCompass = cursor?.x === compass.x && cursor?.y === compass.y;
    this.rotationPanel.button.quick.SetEnabled(!isAtCompass);
    this.originButton.SetEnabled(!isAtCompass);
  }

  // What the user does

  private _ConnectButtons(mouse: VirtualMouseControl): void {
    // The active state is the status that the host reported last. A press asks for the opposite,
    // and two presses before the host's report ask for the same status twice.
    this.keyholdButton.OnPressed((button) => mouse.SetKeyholdEnabled(!button.IsActive()));
    this.compassModeButton.OnPressed(() => {
      const isRectangular = this.compassModeButton.mode === CompassMode.Rectangular;
      mouse.SetCompassMode(isRectangular ? CompassMode.Polar : CompassMode.Rectangular);
    });
    this.originButton.OnPressed(() => mouse.MoveCompassToOrigin());
    this.orientationButton.OnPressed(() => this.panelsStack.showPanel(this.rotationSelectionPanel, true));
    this.closePanelButton.OnPressed(() => this.panelsStack.hideTopmostPanel());
    for (const key of FIELD_KEYS) {
      this.coordinatesPanel.button[key].OnPressed(() => this.onFieldLockChanged(key));
      // The assignment replaces the field's empty OnChange method on this one instance, so a
      // second assignment would end the reporting of edits to the host.
      this.coordinatesPanel.input[key].OnChange = () => this.onItemFieldValueChanged(key);
    }
  }

  private onItemFieldValueChanged(key: FieldKey): void {
    if (!this.updateFields) return;
    this.m_virtualMouse?.SetItemFieldValue(fieldOf(key), this.coordinatesPanel.input[key].GetText());
  }

  /** Giving a field a value is what locks it. */
  private onFieldLockChanged(key: FieldKey): void {
    // An active button asks the host to unlock. An inactive one sends the field's present text
    // again: with "5" in the x field, the request is to set x to "5", and the lock follows from
    // that. In both cases the button itself changes only when the host's FieldLockChanged message
    // arrives.
    if (this.coordinatesPanel.button[key].IsActive()) this.m_virtualMouse?.SetFieldLock(fieldOf(key), false);
    else this.onItemFieldValueChanged(key);
    this.panelsStack.hideTopmostPanel();
  }

  // Construction

  private _AddButtonsRow(): void {
    const row = this.buttonsPanel;
    row.SetHeight(BUTTON_SIZE);
    row.LeftTopCorner().Align(this.LeftTopCorner(), BUTTONS_ROW.left, false, BUTTONS_ROW.top, false);
    row.AlignRightToRight(this, BUTTONS_ROW.right);
    const buttons = [this.keyholdButton, this.compassModeButton, this.originButton, this.orientationButton];
    for (const [index, button] of buttons.entries()) {
      // The step is 42 + 20 = 62, which puts the buttons at 0, 62, 124 and 186.
      button.LeftTopCorner().Align(row.LeftTopCorner(), index * (BUTTON_SIZE + BUTTONS_ROW.gap));
      row.AddView(button);
    }
    this.AddView(row);
  }

  private _AddCoordinatesPanels(): void {
    this.coordinatesPanel.AddRows(this.rectModeCoordinatesPanel, 'x', 'y');
    this.coordinatesPanel.AddRows(this.polarModeCoordinatesPanel, 'angle', 'distance');
    this.coordinatesPanel.AddRows(this.zCoordinatePanel, 'z');
    for (const panel of [this.rectModeCoordinatesPanel, this.polarModeCoordinatesPanel]) {
      panel.SetHeight(COORDINATES.height);
      panel.LeftTopCorner().Align(this.buttonsPanel.LeftBottomCorner(), 0, false, COORDINATES.top, false);
      panel.AlignRightToRight(this, COORDINATES.right);
      panel.attachedPanels = [this.zCoordinatePanel];
      // This undoes the hiding in _AddModalPanels. Both actions have to be set before the
      // constructor shows the first panel.
      whenShown(panel, () => this.buttonsPanel.Show());
      this._AddHidden(panel);
    }
    this.zCoordinatePanel.SetHeight(BUTTON_SIZE);
    this._AddHidden(this.zCoordinatePanel);
  }

  private _AddModalPanels(): void {
    for (const panel of [this.rotationSelectionPanel, this.numericEntryPanel]) {
      panel.LeftTopCorner().Align(this.LeftTopCorner(), MODAL_PANEL.left, false, MODAL_PANEL.top, false);
      panel.RightBottomCorner().Align(this.RightBottomCorner());
      // The row has to make way, because it reaches from 22 to 64 below the top edge while these
      // panels already start at 24.
      whenShown(panel, () => this.buttonsPanel.Hide());
      this._AddHidden(panel);
    }
    // The button ends at 4 + 34 = 38, which leaves 4 free before the keypad and the rotations
    // begin at 42.
    this.closePanelButton.LeftTopCorner().Align(this.LeftTopCorner(), BACK_BUTTON.left, false, BACK_BUTTON.top, false);
    this._AddHidden(this.closePanelButton);
  }

  private _AddHidden(view: View): void {
    // Hiding before adding keeps the view from being on the screen between the two calls.
    view.Hide();
    this.AddView(view);
  }

  private _ApplyLook(): void {
    this.SetDimensions(PANEL_SIZE.width, PANEL_SIZE.height);
    this.SetCornerRadius(PANEL_CORNER_RADIUS);
    this.SetBorderWidth(1);
    this.SetBorderColor(ColorScheme.Current.VirtualMouseBorder);
    this.SetBackgroundColor(ColorScheme.Current.VirtualMouseBackground);
    this.SetCursor(Cursor.None);
  }
}

/** Runs the action whenever the view appears on the screen, which it does not while an ancestor is hidden. */
function whenShown(view: View, action: () => void): void {
  // The assignment takes the place of an _OnShow that the view already has. A second call for the
  // same view would therefore drop the first action instead of adding to it.
  view._OnShow = () => {
    if (view.IsVisible()) action();
  };
}

function createRowButton(name: string, icon: string): RegularBVirtualMouseButton {
  const button = new RegularBVirtualMouseButton();
  button.SetIcon(resourcePath(icon));
  nameButton(button, name);
  return button;
}

function createBackButton(): Button {
  const colors = ColorScheme.Current;
  const backgrounds = new Map<ButtonState, number>([
    [ButtonState.Normal, colors.RegularBVirtualMouseButton],
    [ButtonState.Disabled, colors.RegularBVirtualMouseButton],
    [ButtonState.MouseOver, colors.RegularBVirtualMouseButton_MouseOver],
    [ButtonState.Pressed, colors.RegularBVirtualMouseButton_Pressed],
  ]);
  const button = new Button();
  button.SetDimensions(BACK_BUTTON.width, BACK_BUTTON.height);
  button.SetIcon(
    resourcePath(Icons.Back),
    colors.VirtualMouseForeground,
    BACK_BUTTON.iconWidth,
    BACK_BUTTON.iconHeight,
  );
  button.SetCornerRadius(CORNER_RADIUS);
  button.SetCursor(Cursor.None);
  button.OnApplyStyle((state) => {
    // A state without an entry in the map, such as Active, keeps the present background.
    button.SetBackgroundColor(backgrounds.get(state) ?? button.GetBackgroundColor());
    return false;
  });
  nameButton(button, 'Back');
  return button;
}
