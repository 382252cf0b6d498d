/*
 * Holds two screens that lead back by closing their own stage. The first narrows a list of parts
 * while the user types and hands its result over through the shared `review`, not through a return
 * value. The second puts its text together once, when it is built, and afterwards adapts just the
 * height of its card to the window.
 */
import { ConfigurableUiContentControl } from '../../src/pyxclientfx/configurableui/ConfigurableUiContentControl';
import { VerticalAlignment } from '../../src/pyxclientfx/core/enums';
import { TextField } from '../../src/pyxclientfx/text/TextField';
import { ColorScheme } from '../../src/pyxclientfx/theming/ColorScheme';
import { PlatformColors } from '../../src/pyxclientfx/theming/PlatformColors';
import type { ContainerView } from '../../src/pyxclientfx/views/ContainerView';
import { card, field, fill, MARGIN, mainButton, text } from './looks';
import { PartList } from './PartList';
import { PARTS, type Part } from './plant';
import { review } from './review';

const CARD = { width: 358, height: 460 };

/** The temporary stage: finds a part by its tag or name, and leads back with it. */
export class FindScreen extends ConfigurableUiContentControl {
  override _Initialize(): void {
    super._Initialize();
    this.SetBackgroundColor(PlatformColors.Background._2);
    const goBack = () => this.CurrentStage?.Close();
    const list = new PartList(false);
    list.SetParts(PARTS);
    list.OnPartPressed = (part) => {
      // The choice is made before the stage closes, so the stage behind already has the new part
      // when it returns.
      review.Choose(part);
      goBack();
    };
    const entry = field(new TextField(), 'Tag or name');
    entry.OnChange = () => {
      const wanted = entry.GetText().trim().toLowerCase();
      // Tag and name are searched as one text, in lower case: ' P-1 ' becomes 'p-1' and finds
      // 'p-101 feed pump', and '01 co' finds C-301, the column. An empty entry is contained in any
      // text and so brings back the whole list, in the order of `PARTS`.
      list.SetParts(PARTS.filter(({ tag, name }) => `${tag} ${name}`.toLowerCase().includes(wanted)));
      return false;
    };
    const sheet = card();
    sheet.SetWidth(CARD.width);
    fill(sheet, [text('Find a part', 'Headline'), entry], list, [mainButton('Back', goBack)], MARGIN, 1);
    // Pins the card at the top and bottom only; its width is the one set above.
    this.FillV([sheet], null, MARGIN, null, MARGIN);
  }

  override _OnActivated(): void {}
  override _OnDeactivated(): void {}
}

/** The modal stage: what there is to tell about the review, over the stage from which it was opened. */
export class ReportScreen extends ConfigurableUiContentControl {
  private m_sheet: ContainerView;

  override _Initialize(): void {
    super._Initialize();
    this.SetBackgroundColor(ColorScheme.Current.DialogPresentationBackingColor);
    const { inspector } = review.findings;
    const by = text(inspector ? `${review.progress} by ${inspector}` : review.progress, 'Body');
    const findings = text(review.reviewedParts.map(describe).join('\n') || 'Mark a part as reviewed to see it here.');
    findings.SetIsMultiline(true);
    findings.SetTextVerticalAlignment(VerticalAlignment.Top);
    const close = mainButton('Close', () => this.CurrentStage?.Close());

    this.m_sheet = card();
    this.m_sheet.SetDimensions(CARD.width, CARD.height);
    this.m_sheet.Midpoint().Align(this.Midpoint());
    // The findings stand in the middle, so they give way when the card gets lower, while the
    // heading and the button keep their heights.
    fill(this.m_sheet, [text('Report', 'Headline'), by], findings, [close]);
    this.AddView(this.m_sheet);
    // `m_sheet` has to be set by now, as `OnLayoutChanged` uses it.
    this.RequestLayoutChangedCallback();
  }

  override OnLayoutChanged(_left: number, _top: number, _width: number, height: number): void {
    // In a window 420 high the card shrinks to 420 - 32 = 388. From 492 upwards it keeps its full
    // 460.
    this.m_sheet.SetHeight(Math.min(CARD.height, height - 2 * MARGIN));
  }

  override _OnActivated(): void {}
  override _OnDeactivated(): void {}
}

function describe({ tag, name }: Part): string {
  // A missing note and an emptied one are treated alike: the line then ends after the name,
  // without a colon.
  const note = review.findings.notes[tag];
  return `${tag}  ${name}${note ? `: ${note}` : ''}`;
}
