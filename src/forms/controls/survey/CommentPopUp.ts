/*
 * Shows a text field in the middle of a screen-wide overlay, with a title bar above it and a bar
 * with two buttons below. Done, the Return key, the title and a press beside the pop-up share one
 * submit function, while Cancel and Escape share the other action. Both only call the given
 * actions: the pop-up stays open until `Close` is called or its owner is destroyed.
 */
import { TextFieldReturnKeyType, VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { TextField } from '../../../pyxclientfx/text/TextField';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { describeAs } from '../../../pyxclientfx/views/helpers/describeAs';
import { destroyView } from '../../../pyxclientfx/views/helpers/destroyView';
import { setAccessibleName } from '../../../pyxclientfx/views/helpers/setAccessibleName';
import type { View } from '../../../pyxclientfx/views/View';
import { LayoutScheme } from '../../../yarrowui/core/LayoutScheme';
import type { FormTexts } from '../../strings';
import { coverScreen, createTextButton, DIMMED } from '../presses';

const WIDTH = 300;
const BAR_HEIGHT = 50;
/**
 * Insets both the field's text and the title, so that they line up.
 */
const PADDING = 10;
const BACKGROUND = 0xffffffff;

interface CommentActions {
  /**
   * Gets the text as it stands, even if it is empty or unchanged.
   */
  submit(comment: string): void;
  cancel(): void;
}

/** The field in which a question's comment is typed, over the dimmed screen. Only Cancel and Escape drop the text. */
export class CommentPopUp {
  private readonly m_overlay: ContainerView;
  readonly m_field = new TextField();

  /** The pop-up opens at once, and closes with its owner at the latest. */
  constructor(owner: View, texts: FormTexts, comment: string, actions: CommentActions) {
    // Reads the field when called, not now, so it hands over what has been typed by then.
    const submit = () => actions.submit(this.m_field.GetText());
    // Without the third argument Escape would submit, since `coverScreen` falls back to the press
    // action. `cancel` is passed on as a bare function, so an implementation must not rely on
    // `this`.
    this.m_overlay = coverScreen(owner, submit, actions.cancel);
    this.m_overlay.SetBackgroundColor(DIMMED);
    // The field goes first, because both bars take their place and width from it.
    this._AddField(comment, submit);
    setAccessibleName(this.m_field, texts.TEXT_CommentHeader);
    this._AddHeader(texts.TEXT_CommentHeader, submit);
    this._AddFooter(createTextButton(texts.BUTTON_Cancel, actions.cancel), createTextButton(texts.BUTTON_Done, submit));
    this.m_field.RequestKeyboardOpen();
  }

  Close(): void {
    // The field and both bars are views inside the overlay, so they go with it.
    destroyView(this.m_overlay);
  }

  private _AddField(comment: string, submit: () => void): void {
    const field = this.m_field;
    field.SetWidth(WIDTH);
    field.GetHeightFromPlatformTarget();
    field.SetTextPadding(PADDING, PADDING, PADDING, PADDING);
    field.SetBackgroundColor(BACKGROUND);
    field.SetReturnKeyType(TextFieldReturnKeyType.Done);
    field.SetText(comment);
    // Equal start and end put the caret behind the text with nothing selected: "Late" gives 4 and
    // 4. This follows `SetText`, as the indexes refer to the new text.
    field.SetTextSelectionIndices(comment.length, comment.length);
    field.OnReturnKeyPress = () => {
      submit();
      return true;
    };
    field.Midpoint().Align(this.m_overlay.Midpoint());
    this.m_overlay.AddView(field);
  }

  private _AddHeader(text: string, submit: () => void): void {
    const bar = this._AddBar();
    bar.AlignBottomToTop(this.m_field);
    const title = new TextView();
    title.SetText(text);
    title.SetTextSize(LayoutScheme.current.ButtonFontSize);
    title.SetTextVerticalAlignment(VerticalAlignment.Middle);
    title.RegisterPlatformTargetPressGestureListener();
    title.OnPressGesture = submit;
    // It looks like a title, and the Done button does the same.
    describeAs(title, { role: undefined });
    title.FitInView(bar, PADDING, 0, PADDING, 0);
  }

  private _AddFooter(cancelButton: TextView, doneButton: TextView): void {
    const bar = this._AddBar();
    // Anchored to the field's lower edge, so the bar follows whatever height the field has.
    bar.AlignTopToBottom(this.m_field);
    cancelButton.LeftTopCorner().Align(bar.LeftTopCorner());
    doneButton.RightTopCorner().Align(bar.RightTopCorner());
    for (const button of [cancelButton, doneButton]) {
      // `createTextButton` sets a width of 100 but no height. Two buttons in a bar 300 wide leave
      // 100 free between them.
      button.SetHeight(BAR_HEIGHT);
      bar.AddView(button);
    }
  }

  /**
   * Sets everything but the vertical place, which the caller must add: above the field for the
   * header, below it for the footer.
   */
  private _AddBar(): ContainerView {
    const bar = new ContainerView();
    bar.SetBackgroundColor(BACKGROUND);
    bar.SetHeight(BAR_HEIGHT);
    bar.AlignLeftToLeft(this.m_field);
    bar.AlignRightToRight(this.m_field);
    this.m_overlay.AddView(bar);
    return bar;
  }
}
