/*
 * Builds a popup with a switch, a distance field and an Apply button, all working on the one
 * `FrontClip` that every popup shares. The constructor lays out the controls with defaults, then
 * three separate reads fill in the stored distance, state and unit as their answers arrive. User
 * input runs the other way: it is stored in `FrontClip` and sent to the host from there. Field and
 * button are usable only while the switch is on.
 */
import { Analytics } from '../../../larkspur/Analytics';
import { Corners, TextFieldKeyboardType, VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { parseDecimal } from '../../../pyxclientfx/core/locale';
import { Dialog } from '../../../pyxclientfx/popups/native/Dialog';
import { explainAmbiguity } from '../../../pyxclientfx/properties/inputs/explainAmbiguity';
import { StatusFieldDialog } from '../../../pyxclientfx/statusbar/StatusFieldDialog';
import { measureWidest } from '../../../pyxclientfx/text/measureWidest';
import { TextField } from '../../../pyxclientfx/text/TextField';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { LayoutScheme } from '../../../pyxclientfx/theming/LayoutScheme';
import { PlatformTextSizes } from '../../../pyxclientfx/theming/platformStyles';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { setAccessibleName } from '../../../pyxclientfx/views/helpers/setAccessibleName';
import type { View } from '../../../pyxclientfx/views/View';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { SwitchControl } from '../../../yarrowui/fields/SwitchControl';
import { DismissKeyboard } from '../../../yarrowui/helpers/device';
import { BasicTextButton } from '../../kit/buttons/BasicTextButton';
import { FieldUnit } from '../../kit/FieldUnit';
import { frontClipStrings } from '../strings';
import { FrontClip, NO_CLIP } from './FrontClip';

/**
 * The height is fixed, but the width is only a minimum that `measureWidth` may raise.
 */
const CONTENT = { width: 200, height: 180 };
/** Beside its label. */
const SWITCH_WIDTH = 60;
const PADDING = 10;
const ROW_HEIGHT = 30;
const DISTANCE_LABEL_HEIGHT = 24;
const TEXT_INSET = 2;
const APPLY_WIDTH = 120;
/** An empty text would bring back the switch's own. */
const NO_SWITCH_TEXT = '\t';

/**
 * Taken at import, before `installDisplay` loads the tables, so single texts are read from it only
 * when a popup is built.
 */
const texts = frontClipStrings.Texts;

/** The popup that turns the front clip on and off, and takes its distance. */
export class ClipFrontDialog extends StatusFieldDialog {
  readonly m_enableSwitch = new SwitchControl();
  readonly m_distanceField = new TextField();
  private readonly m_applyButton = new BasicTextButton(() => this.OnApplyClipDistance(), null, texts.Text_Apply);
  /** False while the switch is being set from the stored state. */
  private m_trackUsage = true;
  private readonly m_clip = FrontClip.Get();

  constructor() {
    super(texts.TITLE_ClipFront);
    const content = new ContainerView();
    content.Configure({ ...CONTENT, width: measureWidth(), background: ColorScheme.Current.DialogBackgroundColor });
    content.SetCornerRadius(LayoutScheme.Current.StatusDialogCornerRadius, Corners.Top);
    this.SetContentView(content);
    // The switch row comes first because the distance label hangs below the label it returns. The
    // Apply button in turn hangs below the field.
    this._AddDistance(content, this._AddSwitch(content));
    const unitView = content.AddView(new FieldUnit(this.m_distanceField));
    // Set after `_AddDistance` has written `NO_CLIP`, so that first text does not pass through
    // here.
    this.m_distanceField.OnChange = () => {
      unitView?.FollowText();
      return false;
    };
    this._AddApplyButton(content);
    this.Lifetime.Add(DismissKeyboard);
    // Asked for before the enabled state: turning the switch on sends the field's text, which is
    // `NO_CLIP` until this answer arrives.
    this.Lifetime.Guard(this.m_clip.ReadDistance()).Then((distance) => this._ShowDistance(distance));
    this.Lifetime.Guard(this.m_clip.ReadEnabled()).Then((isEnabled) => this._ShowStoredState(isEnabled));
    this.Lifetime.Guard(this.m_clip.ReadUnit()).Then((unit) => {
      if (unit) unitView?.ShowUnit(unit);
    });
  }

  /**
   * Sends without storing. Switching off depends on this: the host gets `NO_CLIP` while the stored
   * distance stays for the next popup to show.
   */
  SetClipFrontDistance(distance: string): void {
    this.m_clip.Send(distance);
  }

  private OnApplyClipDistance(): void {
    const distance = this.m_distanceField.GetText();
    // What follows the number, such as a unit, is for the host to read.
    if (Number.isNaN(parseDecimal(distance))) {
      // Bound to the popup's lifetime because the alert is answered later, when the field may be
      // gone.
      const reset = this.Lifetime.Bind(() => this.m_distanceField.SetText(NO_CLIP));
      const message = explainAmbiguity(distance) ?? texts.ALERT_InvalidClipDistanceEntered_Message;
      Dialog.Alert(message, reset, texts.ALERT_InvalidClipDistance_Title);
      return;
    }
    // The text is kept as typed, not as the parsed number, so a unit behind the number still
    // reaches the host.
    this.m_clip.StoreDistance(distance);
    this.SetClipFrontDistance(distance);
  }

  OnModelOpened(): void {
    this.m_clip.Reset();
  }

  public OnOpenSavedView(): void {
    this.m_clip.Reapply();
  }

  private EnableClipDistanceField(isEnabled: boolean): void {
    const field = this.m_distanceField;
    field.SetFocusable(isEnabled);
    field.SetEnabled(isEnabled);
    // On iOS the field's pointer events are switched along with its enabled state; the other
    // platforms leave here.
    if (!uiContext().IsIosPlatform()) return;
    if (isEnabled) field.UnsetDisablePointerEvents();
    else field.SetDisablePointerEvents();
  }

  private _OnSwitched(isOn: boolean): void {
    if (!isOn) DismissKeyboard();
    else if (this.m_trackUsage) Analytics.trackFeature('CLIP_FRONT');
    this._EnableControls(isOn);
    this.m_clip.StoreEnabled(isOn);
    // Off sends '0' whatever the field shows; on sends the field's current text.
    this.SetClipFrontDistance(isOn ? this.m_distanceField.GetText() : NO_CLIP);
  }

  private _ShowStoredState(isEnabled: boolean): void {
    this.m_trackUsage = false;
    this.m_enableSwitch.SetState(isEnabled);
    this.m_trackUsage = true;
    // Done here as well as in `_OnSwitched`, so the controls match the stored state even if
    // setting the switch calls no handler.
    this._EnableControls(isEnabled);
  }

  private _EnableControls(isEnabled: boolean): void {
    this.EnableClipDistanceField(isEnabled);
    this.m_applyButton.SetEnabled(isEnabled);
  }

  private _ShowDistance(distance: string): void {
    this.m_distanceField.SetText(distance);
    // Selects the whole text, so that typing replaces it: '12.5' is selected from 0 to 4.
    this.m_distanceField.SetTextSelectionIndices(0, distance.length);
  }

  // Construction

  /** Returns the switch's label. */
  private _AddSwitch(content: ContainerView): View {
    const label = addLabel(content, texts.Text_EnableClip, ROW_HEIGHT, VerticalAlignment.Middle);
    label.AlignTopToTop(content, PADDING);
    // Keyboard users would reach a switch that lies on its label last.
    label.AlignRightToRight(content, PADDING + SWITCH_WIDTH);
    const toggle = this.m_enableSwitch;
    setAccessibleName(toggle, texts.Text_EnableClip);
    toggle.SetOnStateText(NO_SWITCH_TEXT);
    toggle.SetOffStateText(NO_SWITCH_TEXT);
    // The negative offset moves the switch past the label's right edge into the strip kept free
    // for it. In a popup 200 wide the label ends at 130 and the switch at 190.
    toggle.RightEdgeMidpoint().Align(label.RightEdgeMidpoint(), -SWITCH_WIDTH);
    toggle.OnChecked = () => this._OnSwitched(true);
    toggle.OnUnchecked = () => this._OnSwitched(false);
    content.AddView(toggle);
    return label;
  }

  private _AddDistance(content: ContainerView, above: View): void {
    const label = addLabel(content, texts.Text_Distance, DISTANCE_LABEL_HEIGHT, VerticalAlignment.Bottom);
    label.AlignTopToBottom(above, PADDING);
    const field = this.m_distanceField;
    setAccessibleName(field, texts.Text_Distance);
    field.Configure({
      height: ROW_HEIGHT,
      background: ColorScheme.Current.TreeBackgroundColor,
      text: { size: PlatformTextSizes.Current.Body, padding: [TEXT_INSET, 0, TEXT_INSET, 0] },
    });
    field.SetKeyboardType(TextFieldKeyboardType.Decimal);
    field.AlignTopToBottom(label, PADDING / 2);
    field.AlignLeftToLeft(content, PADDING);
    field.AlignRightToRight(content, PADDING);
    // Return only closes the keyboard. The distance is taken by the Apply button.
    field.OnReturnKeyPress = () => {
      DismissKeyboard();
      return true;
    };
    field.OnPointerUp = () => {
      if (uiContext().IsAndroidPlatform() || uiContext().IsIosPlatform()) field.RequestKeyboardOpen();
      return true;
    };
    // Stands in the field until the stored distance has been read.
    this._ShowDistance(NO_CLIP);
    content.AddView(field);
  }

  private _AddApplyButton(content: ContainerView): void {
    const button = this.m_applyButton;
    button.SetDimensions(APPLY_WIDTH, ROW_HEIGHT);
    button.HorizontalAxisCenterline().Align(content.HorizontalAxisCenterline());
    button.AlignTopToBottom(this.m_distanceField, 2 * PADDING);
    content.AddView(button);
  }
}

/** The labels are longer in some languages. */
function measureWidth(): number {
  const { Body } = PlatformTextSizes.Current;
  const widest = Math.max(
    measureWidest([texts.Text_EnableClip], Body) + SWITCH_WIDTH,
    measureWidest([texts.Text_Distance], Body),
  );
  // A switch label 149.5 wide needs 209.5 with its switch, rounded up to 210, plus 20 of padding:
  // the popup becomes 230 wide. If the widest row needs 180 or less, it stays at 200.
  return Math.max(CONTENT.width, Math.ceil(widest) + 2 * PADDING);
}

/**
 * Sets only the horizontal position. The caller must align the top, and may set the right edge
 * anew as the switch row does.
 */
function addLabel(content: ContainerView, text: string, height: number, verticalAlignment: VerticalAlignment): View {
  const label = new TextView();
  label.Configure({ height, text: { text, size: PlatformTextSizes.Current.Body, verticalAlignment } });
  label.AlignLeftToLeft(content, PADDING);
  label.AlignRightToRight(content, PADDING);
  content.AddView(label);
  return label;
}
