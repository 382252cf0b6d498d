/*
 * Lays out a title bar and two cards, one with the plan and the progress, the other with the parts
 * still to be reviewed. `_Initialize` builds the cards without a place or size, and
 * `OnLayoutChanged` gives them both to suit the window. The cards don't know each other: they meet
 * in the shared `review`, which the list follows and into which a pressed part goes before the
 * plant is opened.
 */
import { ConfigurableUiContentControl } from '../../src/pyxclientfx/configurableui/ConfigurableUiContentControl';
import { LinearGradientOrientation } from '../../src/pyxclientfx/core/enums';
import { LinearGradient } from '../../src/pyxclientfx/theming/LinearGradient';
import { PlatformColors } from '../../src/pyxclientfx/theming/PlatformColors';
import { ContainerView } from '../../src/pyxclientfx/views/ContainerView';
import { Drawing } from './Drawing';
import { card, fill, MARGIN, mainButton, place, text } from './looks';
import { openPlant } from './openStage';
import { PartList } from './PartList';
import { ReviewProgress } from './ProgressPanel';
import { AREAS, PARTS } from './plant';
import { review } from './review';

const TITLE_HEIGHT = 56;
const LIST_WIDTH = 380;
/** Of a window with room for two cards side by side. */
const LEAST_WIDTH_FOR_TWO = 800;
const PLANT_HEIGHT_ON_PHONES = 424;

/** What the user sees first: the plant, how far its review has come, and what is left to do. */
export class StartScreen extends ConfigurableUiContentControl {
  private m_plant: ContainerView;
  private m_todo: ContainerView;

  override _Initialize(): void {
    super._Initialize();
    this.SetBackgroundColor(PlatformColors.Background._2);
    // Pinned at the left, top and right only; the null leaves the bottom free, so that the bar
    // keeps its own height.
    this.FillV([createTitleBar()], 0, 0, 0, null);
    this.m_plant = createPlantCard();
    this.m_todo = createTodoCard();
    this.AddView(this.m_plant);
    this.AddView(this.m_todo);
    // Comes last, since `OnLayoutChanged` works on both cards.
    this.RequestLayoutChangedCallback();
  }

  /** Puts the cards side by side, or one below the other where the window is narrow. */
  override OnLayoutChanged(_left: number, _top: number, width: number, height: number): void {
    const room = width - 2 * MARGIN;
    const top = TITLE_HEIGHT + MARGIN;
    const bottom = height - MARGIN;
    if (width >= LEAST_WIDTH_FOR_TWO) {
      // In a window 1000 wide, `room` is 968 and the plant gets 968 - 380 - 16 = 572. It ends at
      // 588, and the list starts at 1000 - 16 - 380 = 604, one margin further.
      place(this.m_plant, this, MARGIN, top, room - LIST_WIDTH - MARGIN, bottom - top);
      place(this.m_todo, this, width - MARGIN - LIST_WIDTH, top, LIST_WIDTH, bottom - top);
    } else {
      // With `top` at 56 + 16 = 72, the plant ends at 496 and the list starts at 512. The list
      // takes what is left, which is 272 in a window 800 high.
      const middle = top + PLANT_HEIGHT_ON_PHONES;
      place(this.m_plant, this, MARGIN, top, room, middle - top);
      place(this.m_todo, this, MARGIN, middle + MARGIN, room, bottom - middle - MARGIN);
    }
  }

  override _OnActivated(): void {}
  override _OnDeactivated(): void {}
}

function createTitleBar(): ContainerView {
  const { Primary, Text } = PlatformColors;
  const bar = new ContainerView();
  bar.SetHeight(TITLE_HEIGHT);
  bar.SetBackgroundGradient(new LinearGradient(LinearGradientOrientation.Left_Right, [Primary.Shade, Primary.Tone]));
  const title = text('Tessivane', 'Headline');
  title.SetTextColor(Text.Light._100);
  bar.FillH([title], MARGIN, null, MARGIN, null);
  return bar;
}

function createPlantCard(): ContainerView {
  const plant = card();
  const size = text(`${PARTS.length} parts in ${AREAS.length} areas`, 'Body');
  const open = mainButton('Open the plant', openPlant);
  const title = text('North site', 'Headline');
  fill(plant, [title, size], new Drawing('plan'), [new ReviewProgress(), open]);
  return plant;
}

function createTodoCard(): ContainerView {
  const todo = card();
  const list = new PartList(false);
  list.OnPartPressed = (part) => {
    review.Choose(part);
    openPlant();
  };
  const title = text('', 'Title');
  // Runs at once and after each change, so a part leaves this list as soon as it is marked as
  // reviewed.
  review.ShowIn(list, () => {
    const openParts = PARTS.filter((part) => !review.IsReviewed(part));
    title.SetText(openParts.length > 0 ? 'Still to review' : 'All parts are reviewed');
    list.SetParts(openParts);
  });
  // A side of 1 lets the list reach almost to the edges but keeps it off the card's border, which
  // is 1 wide.
  fill(todo, [title], list, [], MARGIN, 1);
  return todo;
}
