import { VerticalAlignment } from '../../pyxclientfx/core/enums';
import { measureWidest } from '../../pyxclientfx/text/measureWidest';
import type { TextField } from '../../pyxclientfx/text/TextField';
import { TextView } from '../../pyxclientfx/text/TextView';

/** The border of a field, and some room. */
const INSET = 2;
const MARGIN = 4;

/** Shows the unit of a number inside its field, at the right end. Add it to the parent after the field. */
export class FieldUnit extends TextView {
  constructor(field: TextField) {
    super();
    this.AlignTopToTop(field, INSET);
    this.AlignBottomToBottom(field, INSET);
    this.AlignRightToRight(field, INSET);
    // A long number ends beside the unit.
    this.SetBackgroundColor(field.GetBackgroundColor());
    this.Configure({
      text: { size: field.GetTextSize(), padding: [MARGIN, 0, MARGIN, 0], verticalAlignment: VerticalAlignment.Middle },
    });
    this.SetDisablePointerEvents();
    this.Hide();
  }

  ShowUnit(unit: string): void {
    this.SetText(unit);
    this.SetWidth(Math.ceil(measureWidest([unit], this.GetTextSize())) + 2 * MARGIN);
    this.Show();
  }
}
