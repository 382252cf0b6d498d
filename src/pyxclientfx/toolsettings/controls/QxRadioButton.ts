/*
 * Adds a stripe along the left edge to an icon button, and reports whether a press or a long press
 * was made. Both gestures flip the state at once and then send it, with `allowMultiSelect` telling
 * them apart. The stripe is recoloured together with the icon and label.
 */
import type { ButtonState } from '../../core/enums';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { View } from '../../views/View';
import { type QxButtonArguments, QxIconButton } from './QxIconButton';

const BUTTON_TYPE = 'QxRadioButton';

/** One of a set of buttons. A press asks for single selection, a long press for multiple; the host decides. */
export class QxRadioButton extends QxIconButton {
  readonly m_activeButtonStripe = new View();
  private readonly m_showsStripe: boolean;

  constructor(...args: [...QxButtonArguments, showActiveButtonStripe?: boolean | null]) {
    super(...(args.slice(0, 10) as QxButtonArguments));
    // Omitted and null both show the stripe; it takes an explicit false to hide it.
    this.m_showsStripe = args[10] !== false;
    this._AddStripe();
    this.OnLongPressed(() => {
      this.SetActive(!this.IsActive());
      this._Report(BUTTON_TYPE, { allowMultiSelect: true });
    });
    // Comes last because the styling callback uses the stripe and `m_showsStripe`, which are not
    // set until `super` has returned.
    this._StartStyling();
  }

  protected override _ReportPress(): void {
    this._Report(BUTTON_TYPE, { allowMultiSelect: false });
  }

  protected override _ApplyColors(state: ButtonState): void {
    super._ApplyColors(state);
    const color = this._GetColor(state);
    // Null means that the former colours stay, so the stripe keeps its own too.
    if (color === null) return;
    this.m_activeButtonStripe.SetBackgroundColor(
      this.m_showsStripe && this.IsActive() ? color : ColorScheme.Transparent,
    );
  }

  private _AddStripe(): void {
    const { ActiveToolStripThickness, GroupPanelButtonCornerRadius } = LayoutScheme.Current.TaskManager;
    const stripe = this.m_activeButtonStripe;
    stripe.SetWidth(ActiveToolStripThickness);
    stripe.LeftTopCorner().Align(this.LeftTopCorner());
    stripe.AlignBottomToBottom(this, GroupPanelButtonCornerRadius);
    this.AddView(stripe);
  }
}
