/*
 * A button of fixed height with a localized title, whose background follows its state. The
 * constructor sets the look, registers the press handler and then has each style change passed to
 * `_ShowState`.
 */
import { Button, type PressedHandler } from '../../pyxclientfx/controls/buttons/Button';
import { ButtonState } from '../../pyxclientfx/core/enums';
import { ColorScheme } from '../../pyxclientfx/theming/ColorScheme';
import { commentStrings } from './strings';

/** The button that adds the typed comment. */
export class AddButton extends Button {
  /**
   * `CommentsTab` gives its phone row this same height, so the two stay equal when it changes.
   */
  static readonly Height = 44;

  constructor(onPressed: PressedHandler) {
    super();
    this.Configure({
      height: AddButton.Height,
      corner: { radius: 5 },
      background: ColorScheme.Current.BasicTextButtonBackground,
      title: { title: commentStrings.Texts.ISSUES_LABEL_Add, size: 16, color: 0xffffffff },
    });
    this.OnPressed(onPressed);
    this.OnApplyStyle((state) => this._ShowState(state));
  }

  /**
   * Reads the scheme afresh on each call instead of keeping the colours. A state other than these
   * four leaves the background as it was.
   */
  private _ShowState(state: ButtonState): undefined {
    const colors = ColorScheme.Current;
    if (state === ButtonState.MouseOver) this.SetBackgroundColor(colors.BasicTextButtonHover);
    else if (state === ButtonState.Pressed) this.SetBackgroundColor(colors.BasicTextButtonPressed);
    else if (state === ButtonState.Normal || state === ButtonState.Disabled)
      this.SetBackgroundColor(colors.BasicTextButtonBackground);
  }
}
