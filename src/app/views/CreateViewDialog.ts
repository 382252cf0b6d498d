/*
 * Asks for a name in a one-field dialog and hands it on once it is neither blank nor already
 * taken. The constructor builds the label, the field and the OK button, and Present puts the
 * dialog over the stage and keeps its width in step with the screen. The OK button and the return
 * key lead to the same check. A refused name leaves the dialog open behind an alert, while an
 * accepted one closes it before the caller's callback runs.
 */
import { Analytics } from '../../larkspur/Analytics';
import { ConfigurableUiEvent } from '../../pyxclientfx/configurableui/enums';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { TextFieldReturnKeyType, VerticalAlignment } from '../../pyxclientfx/core/enums';
import { startTool } from '../../pyxclientfx/core/facade/startTool';
import { Dialog as NativeDialog } from '../../pyxclientfx/popups/native/Dialog';
import { noteTypedText } from '../../pyxclientfx/text/noteTypedText';
import { TextField } from '../../pyxclientfx/text/TextField';
import { TextView } from '../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../pyxclientfx/theming/ColorScheme';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { setAccessibleName } from '../../pyxclientfx/views/helpers/setAccessibleName';
import { View } from '../../pyxclientfx/views/View';
import { uiContext } from '../../yarrowui/core/uiContext';
import { DeviceIsPhone, DismissKeyboard, GetDeviceScreenWidth } from '../../yarrowui/helpers/device';
import { StringIsEmptyOrAllWhitespace } from '../../yarrowui/helpers/whitespace';
import { BasicTextButton } from '../kit/buttons/BasicTextButton';
import { Dialog } from '../kit/dialogs/Dialog';
import { presentOverStage } from '../kit/dialogs/presentOverStage';
import { followScreenSize } from '../kit/followScreenSize';
import { APP_STRINGS_NAMESPACE } from '../kit/strings';
import { Theme } from '../kit/theme/Theme';
import { savedViewStrings } from './strings';
import { findFreeViewName, isNameTaken } from './viewNames';

interface CreateViewOptions {
  takenNames: readonly string[];
  styleText(text: TextView): void;
  /** Changes the typed name before it is checked. */
  cleanName?(name: string): string;
  /** Called with a valid name, after the dialog has closed. */
  onAccepted(name: string): void;
}

/**
 * The field has to fit below the inset: 12 + 32 = 44 of 48 on a phone, and 20 + 32 = 52 of 64
 * elsewhere. Change these together with FIELD.height.
 */
const PHONE = { height: 48, topInset: 12, top: 0 };
const OTHER = { height: 64, topInset: 20, top: 140 };
const WIDTH = 530;
const GAP = 10;
const LABEL_HEIGHT = 30;
const FIELD = { height: 32, cornerRadius: 4, textInset: 5 };

/** Asks for the name of a new view. It outlasts the panel that opened it, but not the frontstage. */
export class CreateViewDialog {
  private readonly m_sizes = DeviceIsPhone() ? PHONE : OTHER;
  /**
   * Created before the constructor body runs, because _CreateContent already needs both the field
   * and the sizes.
   */
  private readonly m_field = new TextField();
  private readonly m_dialog: Dialog;

  constructor(private readonly m_options: CreateViewOptions) {
    const { LABEL_CreateSavedView, Text_Cancel } = savedViewStrings.Texts;
    const okButton = new BasicTextButton(() => this._Accept(), APP_STRINGS_NAMESPACE, 'Text_OK');
    const content = this._CreateContent();
    this.m_dialog = new Dialog(LABEL_CreateSavedView, content, Text_Cancel, [okButton], false, closeAndroidKeyboard);
  }

  Present(): void {
    startTool('TessivaneTools', 'ClearSelection');
    startTool('PyxTools', 'Select');
    // With an iOS status bar of 44, a phone gets max(0, 44) = 44, so the dialog starts below the
    // bar. Other devices keep their 140.
    const top = Math.max(this.m_sizes.top, uiContext().GetApplicationStatusBarHeightIos());
    presentOverStage(this.m_dialog, top, null, false);
    // The content gets its new width first, because the dialog then fits itself to the content.
    followScreenSize(this.m_dialog, () => {
      this.m_dialog.contentView.SetWidth(contentWidth());
      this.m_dialog.FitToContent();
    });
    // On another page there is no view to save. A slow host may open one although the dialog covers the screen.
    this.m_dialog.Lifetime.Listen(getManager(), ConfigurableUiEvent.FrontstageClosed, () => this.m_dialog.Dismiss());
    View.SetFocusedView(this.m_field);
    Analytics.log('SAVEDVIEW_CREATE');
  }

  private _CreateContent(): ContainerView {
    const { height, topInset } = this.m_sizes;
    const content = new ContainerView();
    content.SetDimensions(contentWidth(), height);
    content.SetBackgroundColor(Theme.bottomDrawerPaneBackgroundColor);

    const label = new TextView();
    const text = `${savedViewStrings.Texts.Text_Name}:`;
    label.Configure({ height: LABEL_HEIGHT, text: { text, verticalAlignment: VerticalAlignment.Middle } });
    // The label's width comes from its text, so the text must be set before this. The field then
    // fills whatever is left between the label and the right margin.
    label.GetWidthFromPlatformTarget();
    label.AlignLeftToLeft(content, GAP);
    const field = this._SetUpField();
    field.AlignLeftToRight(label, GAP);
    field.AlignRightToRight(content, GAP);
    for (const view of [label, field]) {
      this.m_options.styleText(view);
      view.AlignTopToTop(content, topInset);
      content.AddView(view);
    }
    return content;
  }

  private _SetUpField(): TextField {
    const field = this.m_field;
    // The suggestion is worked out from the same list that _Accept checks, so the user can accept
    // it unchanged.
    const name = findFreeViewName(this.m_options.takenNames);
    noteTypedText(field);
    field.SetHeight(FIELD.height);
    field.SetCornerRadius(FIELD.cornerRadius);
    field.SetTextPadding(FIELD.textInset, 0, FIELD.textInset, 0);
    field.SetBackgroundColor(ColorScheme.Current.BackgroundColor);
    field.SetText(name);
    // Equal start and end indices select nothing and put the caret behind the last character. For
    // a name of 6 characters, both are 6.
    field.SetTextSelectionIndices(name.length, name.length);
    field.SetReturnKeyType(TextFieldReturnKeyType.Go);
    setAccessibleName(field, savedViewStrings.Texts.Text_Name);
    if (uiContext().IsIosPlatform()) field.DisableSystemViewAutoCorrection();
    field.OnReturnKeyPress = () => {
      this._Accept();
      return true;
    };
    return field;
  }

  /**
   * The checks look at the cleaned name, so a name that becomes blank or taken through cleaning is
   * refused as well.
   */
  private _Accept(): void {
    const { cleanName, takenNames, onAccepted } = this.m_options;
    const typed = this.m_field.GetText();
    // Without a cleanName function, the typed text is used as it is. An empty result of cleaning
    // is kept, because ?? replaces just null and undefined, and it is then refused as blank.
    const name = cleanName?.(typed) ?? typed;
    if (StringIsEmptyOrAllWhitespace(name)) {
      this._Refuse(savedViewStrings.Texts.LABEL_SavedViewBlankName);
    } else if (isNameTaken(name, takenNames)) {
      this._Refuse(savedViewStrings.Texts.LABEL_SavedViewNameExists);
    } else {
      this.m_dialog.Dismiss();
      closeAndroidKeyboard();
      onAccepted(name);
    }
  }

  private _Refuse(reason: string): void {
    // Puts the user back in the field once the alert is closed. It is bound to the field's
    // lifetime because the dialog can be dismissed while the alert is still open, for instance
    // when the frontstage closes.
    const refocus = this.m_field.Lifetime.Bind(() => View.SetFocusedView(this.m_field));
    NativeDialog.Alert(reason, refocus, savedViewStrings.Texts.Text_Error);
  }
}

/**
 * A screen of 1024 gives 530 and one of 500 gives 500, while a phone uses its full width.
 */
function contentWidth(): number {
  const screenWidth = GetDeviceScreenWidth();
  return DeviceIsPhone() ? screenWidth : Math.min(screenWidth, WIDTH);
}

function closeAndroidKeyboard(): void {
  if (uiContext().IsAndroidPlatform()) DismissKeyboard();
}
