/*
 * Builds a search screen: a title bar, and a card with an entry field above a list of parts. Each
 * change of the text filters all parts anew for the list, and a press on a row chooses that part
 * in the shared review state and closes the stage.
 */
import { ConfigurableUiContentControl } from '../../src/pyxclientfx/configurableui/ConfigurableUiContentControl';
import { TextField } from '../../src/pyxclientfx/text/TextField';
import { PlatformColors } from '../../src/pyxclientfx/theming/PlatformColors';
import type { ContainerView } from '../../src/pyxclientfx/views/ContainerView';
import { addTitleBar, card, field, fill, MARGIN } from './looks';
import { PartList } from './PartList';
import { PARTS } from './plant';
import { review } from './review';

const WIDEST = 640;

/** Finds a part by its tag or name, and leads back with it. */
export class FindScreen extends ConfigurableUiContentControl {
  private m_sheet: ContainerView;

  override _Initialize(): void {
    super._Initialize();
    this.SetBackgroundColor(PlatformColors.Background._2);
    const goBack = () => this.CurrentStage?.Close();
    const bar = addTitleBar(this, 'Find a part', goBack);

    const list = new PartList(false);
    list.SetParts(PARTS);
    // Replaces the list's own handler, so it has to choose the part itself before closing.
    list.OnPartPressed = (part) => {
      review.Choose(part);
      goBack();
    };
    const entry = field(new TextField(), 'Tag or name');
    entry.OnChange = () => {
      const wanted = entry.GetText().trim().toLowerCase();
      // Tag and name are matched as one text, so 'p1 pu' would find a part with the tag P1 and the
      // name Pump. An empty entry matches every part.
      list.SetParts(PARTS.filter(({ tag, name }) => `${tag} ${name}`.toLowerCase().includes(wanted)));
      return false;
    };
    const sheet = card();
    fill(sheet, [entry], list, [], MARGIN, 1);
    this.FillV([sheet], MARGIN, null, MARGIN, MARGIN);
    sheet.AlignTopToBottom(bar, MARGIN);
    this.m_sheet = sheet;
    this.RequestLayoutChangedCallback();
  }

  /** Keeps the rows short enough for the eye, in the middle of a wide window. */
  override OnLayoutChanged(_left: number, _top: number, width: number): void {
    // A width of 1000 gives (1000 - 640) / 2 = 180 on each side; below 640 the result is negative
    // and MARGIN holds.
    const side = Math.max(MARGIN, (width - WIDEST) / 2);
    this.m_sheet.SetLeftInset(side);
    this.m_sheet.SetRightInset(side);
  }

  override _OnActivated(): void {}
  override _OnDeactivated(): void {}
}
