import { VerticalAlignment } from '../../pyxclientfx/core/enums';
import { readTypedLength } from '../../pyxclientfx/core/typed/readTypedLength';
import { readTypedNumber } from '../../pyxclientfx/core/typed/readTypedNumber';
import { measureWidest } from '../../pyxclientfx/text/measureWidest';
import type { TextField } from '../../pyxclientfx/text/TextField';
import { TextView } from '../../pyxclientfx/text/TextView';

/** The border of a field, and some room. */
const INSET = 2;
const MARGIN = 4;
/** Those of areas and volumes. */
const EXPONENTS = [/[²2]$/, /[³3]$/];

/** Shows the unit of a number inside its field, at the right end. Add it to the parent after the field. */
export class FieldUnit extends TextView {
  constructor(private readonly m_field: TextField) {
    super();
    this.AlignTopToTop(m_field, INSET);
    this.AlignBottomToBottom(m_field, INSET);
    this.AlignRightToRight(m_field, INSET);
    // A long number ends beside the unit.
    this.SetBackgroundColor(m_field.GetBackgroundColor());
    this.Configure({
      text: {
        size: m_field.GetTextSize(),
        padding: [MARGIN, 0, MARGIN, 0],
        verticalAlignment: VerticalAlignment.Middle,
      },
    });
    this.SetDisablePointerEvents();
    this.Hide();
  }

  ShowUnit(unit: string): void {
    this.SetText(unit);
    this.SetWidth(Math.ceil(measureWidest([unit], this.GetTextSize())) + 2 * MARGIN);
    this.FollowText();
  }

  /** Call this when the field's text changes: a typed text that has a unit, such as `20' 6"` or "30 m2", needs no other. */
  FollowText(): void {
    const unit = this.GetText();
    if (!unit || hasUnitLike(unit, this.m_field.GetText().trim())) this.Hide();
    else this.Show();
  }
}

/** Whether a typed text has a unit of length, or one of area or volume if the given unit is such a one. */
function hasUnitLike(unit: string, text: string): boolean {
  if (!Number.isNaN(readTypedNumber(text))) return false;
  const exponent = EXPONENTS.find((end) => end.test(unit));
  const length = exponent ? text.replace(exponent, '') : text;
  return (!exponent || length !== text) && !Number.isNaN(readTypedLength(length, ''));
}
