/*
 * Builds a card of fixed size in the middle of the screen that lists the reviewed parts in the
 * order of `PARTS`, with the progress above them and a button to close below. The text is put
 * together once in `_Initialize` and isn't registered with `review.ShowIn`, so the card keeps what
 * it said when it was built.
 */
import { ConfigurableUiContentControl } from '../../src/pyxclientfx/configurableui/ConfigurableUiContentControl';
import { VerticalAlignment } from '../../src/pyxclientfx/core/enums';
import { ColorScheme } from '../../src/pyxclientfx/theming/ColorScheme';
import { card, fill, mainButton, text } from './looks';
import type { Part } from './plant';
import { review } from './review';

const WIDTH = 340;
const HEIGHT = 460;

/** What there is to tell about the review, over the stage from which it was opened. */
export class ReportScreen extends ConfigurableUiContentControl {
  override _Initialize(): void {
    super._Initialize();
    this.SetBackgroundColor(ColorScheme.Current.DialogPresentationBackingColor);
    const sheet = card();
    sheet.SetDimensions(WIDTH, HEIGHT);
    sheet.Midpoint().Align(this.Midpoint());
    this.AddView(sheet);

    // With nothing reviewed the joined text is empty, and `||` puts the hint in its place.
    const findings = text(review.reviewedParts.map(describe).join('\n') || 'Mark a part as reviewed to see it here.');
    findings.SetIsMultiline(true);
    findings.SetTextVerticalAlignment(VerticalAlignment.Top);
    const close = mainButton('Close', () => this.CurrentStage?.Close());
    const by = text(review.inspector ? `${review.progress} by ${review.inspector}` : review.progress, 'Body');
    fill(sheet, [text('Report', 'Headline'), by], findings, [close]);
  }

  override _OnActivated(): void {}
  override _OnDeactivated(): void {}
}

function describe(part: Part): string {
  const note = review.GetNote(part);
  return `${part.tag}  ${part.name}${note ? `: ${note}` : ''}`;
}
