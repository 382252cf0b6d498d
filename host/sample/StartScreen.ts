import { ConfigurableUiContentControl } from '../../src/pyxclientfx/configurableui/ConfigurableUiContentControl';
import { PlatformColors } from '../../src/pyxclientfx/theming/PlatformColors';
import type { ContainerView } from '../../src/pyxclientfx/views/ContainerView';
import type { View } from '../../src/pyxclientfx/views/View';
import { Drawing } from './Drawing';
import { addTitleBar, card, fill, MARGIN, mainButton, place, text } from './looks';
import { openStage } from './openStage';
import { PartList } from './PartList';
import { AREAS, PARTS } from './plant';
import { ReviewProgress } from './ReviewProgress';
import { review } from './review';

const WIDEST = 1640;
const LIST_WIDTH = 380;
/** Of a window with room for two cards side by side. */
const LEAST_WIDTH_FOR_TWO = 800;
const PLANT_HEIGHT_ON_PHONES = 424;

/** What the user sees first: the plant, how far its review has come, and what is left to do. */
export class StartScreen extends ConfigurableUiContentControl {
  private m_titleBar: View;
  private m_plant: ContainerView;
  private m_todo: ContainerView;

  override _Initialize(): void {
    super._Initialize();
    this.SetBackgroundColor(PlatformColors.Background._2);
    this.m_titleBar = addTitleBar(this, 'Tessivane');
    this.m_plant = createPlantCard();
    this.m_todo = createTodoCard();
    this.AddView(this.m_plant);
    this.AddView(this.m_todo);
    this.RequestLayoutChangedCallback();
  }

  /** Puts the cards side by side, or one below the other where the window is narrow. */
  override OnLayoutChanged(_left: number, _top: number, width: number, height: number): void {
    const isWide = width >= LEAST_WIDTH_FOR_TWO;
    const room = Math.min(width, WIDEST) - 2 * MARGIN;
    const left = (width - room) / 2;
    const top = this.m_titleBar.GetHeight() + MARGIN;
    const bottom = height - MARGIN;
    if (isWide) {
      place(this.m_plant, this, left, top, room - LIST_WIDTH - MARGIN, bottom - top);
      place(this.m_todo, this, left + room - LIST_WIDTH, top, LIST_WIDTH, bottom - top);
    } else {
      const middle = top + PLANT_HEIGHT_ON_PHONES;
      place(this.m_plant, this, left, top, room, middle - top);
      place(this.m_todo, this, left, middle + MARGIN, room, bottom - middle - MARGIN);
    }
  }

  override _OnActivated(): void {}
  override _OnDeactivated(): void {}
}

function createPlantCard(): ContainerView {
  const plant = card();
  const size = text(`${PARTS.length} parts in ${AREAS.length} areas`, 'Body');
  const open = mainButton('Open the plant', () => openStage('Plant'));
  const title = text('North site', 'Headline');
  fill(plant, [title, size], new Drawing('plan'), [new ReviewProgress(), open]);
  return plant;
}

function createTodoCard(): ContainerView {
  const todo = card();
  const list = new PartList(false);
  list.OnPartPressed = (part) => {
    review.Choose(part);
    openStage('Plant');
  };
  const title = text('', 'Title');
  review.ShowIn(list, () => {
    title.SetText(review.openParts.length > 0 ? 'Still to review' : 'All parts are reviewed');
    list.SetParts(review.openParts);
  });
  fill(todo, [title], list, [], MARGIN, 1);
  return todo;
}
