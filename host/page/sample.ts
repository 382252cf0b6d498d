/*
 * Builds a screen with a title, a scrolling list of parts and a note that can be dragged, and
 * remembers which parts are marked. The rows hold the marks; the count in the title and the saved
 * list are both derived from them. A press changes its row, which then calls back so that the
 * count is renewed and the list saved. Marks saved earlier arrive later and are put into the rows
 * that already stand on the screen.
 */
import { PyxClientFx } from '../../src/pyxclientfx/core/bridge/PyxClientFx';
import { HorizontalAlignment, LinearGradientOrientation } from '../../src/pyxclientfx/core/enums';
import { TextView } from '../../src/pyxclientfx/text/TextView';
import { LinearGradient } from '../../src/pyxclientfx/theming/LinearGradient';
import { PlatformColors } from '../../src/pyxclientfx/theming/PlatformColors';
import { PlatformTextStyles, type TextStyle } from '../../src/pyxclientfx/theming/platformStyles';
import { ContainerView } from '../../src/pyxclientfx/views/ContainerView';
import { VerticalScrollView } from '../../src/pyxclientfx/views/scrolling/VerticalScrollView';

const { Accent, Background, Primary, Text } = PlatformColors;

const NAMESPACE = 'Vantrel.Tessivane.Sample';
const KEY = 'Reviewed';
/**
 * Each name is both the row's text and its key in the saved list, so a part that is renamed loses
 * its mark, and two equal names would share one.
 */
const PARTS = [
  'Pump P-101',
  'Heat exchanger E-204',
  'Column C-301',
  'Pipe rack, level 2',
  'Compressor K-110',
  'Cooling tower',
  'Flare stack',
  'Control room',
  'Tank T-17',
  'Loading arm',
  'Stair tower, north',
  'Substation',
];

const TITLE_HEIGHT = 56;
const ROW_HEIGHT = 52;
const NOTE_WIDTH = 260;
const GAP = 12;

/** A first screen, until the app brings its own: parts of a plant that a press marks as reviewed, and a loose note. */
export function showSample(place: ContainerView): void {
  const screen = new ContainerView();
  screen.SetBackgroundColor(Background._2);
  screen.FitInView(place);

  const title = addTitle(screen);
  const count = addCount(title);
  // The rows get onChange before the rest of the screen is built. It reads count and rows only
  // when a press calls it.
  const rows = PARTS.map((part) => new PartRow(part, onChange));
  addList(screen, title, rows);
  addNote(screen, title);
  // Shows a count of 0 at once, without waiting for the saved marks.
  showCount();
  // If the value can't be read, the empty handler leaves all rows unmarked and the screen works
  // on.
  PyxClientFx.LocalState.GetValue<{ value: string[] }>(NAMESPACE, KEY).Then(
    ({ value }) => {
      // Goes through all rows, so those that the saved list lacks are unmarked. SetReviewed
      // doesn't call onChange, so restoring the marks doesn't save them again.
      for (const row of rows) row.SetReviewed(value.includes(row.m_part));
      showCount();
    },
    () => {},
  );

  // Collects the marks from the rows each time, in the order of PARTS, so there is no second list
  // to keep in step.
  function reviewed(): string[] {
    return rows.filter((row) => row.m_isReviewed).map((row) => row.m_part);
  }

  function showCount(): void {
    count.SetText(`${reviewed().length} of ${rows.length} reviewed`);
  }

  function onChange(): void {
    showCount();
    // Saves the whole list in place of the last one, so that a mark taken away disappears from it
    // as well.
    PyxClientFx.LocalState.SaveValue(NAMESPACE, KEY, reviewed());
  }
}

/** One part; a press marks it as reviewed, another one takes the mark away. */
class PartRow extends ContainerView {
  m_part: string;
  m_isReviewed: boolean;
  /**
   * Called after a press has changed the row, but not when SetReviewed is called from outside.
   */
  m_onChange: () => void;

  constructor(part: string, onChange: () => void) {
    super();
    this.m_part = part;
    this.m_onChange = onChange;
    this.SetHeight(ROW_HEIGHT);
    this.SetCornerRadius(4);
    this.SetBorderWidth(1);
    // Gives m_isReviewed its first value together with the matching colours.
    this.SetReviewed(false);
    this.RegisterPlatformTargetPressGestureListener();
    addText(this, part, PlatformTextStyles.Current.Body1);
  }

  /**
   * The one place that changes the mark, so that the flag and the colours can't drift apart.
   */
  SetReviewed(isReviewed: boolean): void {
    this.m_isReviewed = isReviewed;
    this.SetBackgroundColor(isReviewed ? Accent.Tint : Background._1);
    this.SetBorderColor(isReviewed ? Accent.Base : Background._3);
  }

  override OnPressGesture(): void {
    // The row must change before the callback, which counts and saves what the rows hold by then.
    this.SetReviewed(!this.m_isReviewed);
    this.m_onChange();
  }
}

function addTitle(screen: ContainerView): ContainerView {
  const title = new ContainerView();
  title.SetHeight(TITLE_HEIGHT);
  title.AlignLeftToLeft(screen);
  title.AlignRightToRight(screen);
  title.AlignTopToTop(screen);
  title.SetBackgroundGradient(new LinearGradient(LinearGradientOrientation.Left_Right, [Primary.Shade, Primary.Tone]));
  screen.AddView(title);
  addText(title, 'Tessivane', PlatformTextStyles.Current.Headline).SetTextColor(Text.Light._100);
  return title;
}

/**
 * The count fills the same box as the name of the app. Aligning it to the right keeps the two
 * apart. Its text stays empty until showCount sets it.
 */
function addCount(title: ContainerView): TextView {
  const count = addText(title, '', PlatformTextStyles.Current.Body1);
  count.SetTextColor(Text.Light._88);
  count.SetTextAlignment(HorizontalAlignment.Right);
  return count;
}

function addList(screen: ContainerView, title: ContainerView, rows: PartRow[]): void {
  const list = new VerticalScrollView();
  list.AlignLeftToLeft(screen);
  list.AlignRightToRight(screen);
  list.AlignTopToBottom(title);
  list.AlignBottomToBottom(screen);
  screen.AddView(list);
  // Each row hangs below the one before it, so the order of the array is the order on the screen,
  // and a row inserted in between moves those after it.
  rows.forEach((row, index) => {
    row.AlignLeftToLeft(list, GAP);
    row.AlignRightToRight(list, GAP);
    if (index === 0) row.AlignTopToTop(list, GAP);
    else row.AlignTopToBottom(rows[index - 1], GAP);
    list.AddView(row);
  });
}

/** A note that the user drags out of the way. */
function addNote(screen: ContainerView, title: ContainerView): void {
  const note = new ContainerView();
  // Two rows high, 260 by 104, which gives the two lines of its text room.
  note.SetDimensions(NOTE_WIDTH, 2 * ROW_HEIGHT);
  note.AlignRightToRight(screen, 3 * GAP);
  note.AlignTopToBottom(title, 3 * GAP);
  note.SetBackgroundColor(Primary.Tint);
  note.SetCornerRadius(8);
  note.SetDragOnPointerEvent(true, true);
  screen.AddView(note);
  addText(
    note,
    'Press a part to mark it as reviewed.\nDrag this note wherever you like.',
    PlatformTextStyles.Current.Body1,
  ).SetIsMultiline(true);
}

/** A text that fills a container but for a margin. */
function addText(container: ContainerView, text: string, style: TextStyle): TextView {
  // The margin applies to the sides only; the text reaches the container's top and bottom. It
  // returns the view so that callers can add colour or alignment.
  const view = new TextView();
  view.SetStyle(style);
  view.SetText(text);
  view.AlignLeftToLeft(container, GAP);
  view.AlignRightToRight(container, GAP);
  view.AlignTopToTop(container);
  view.AlignBottomToBottom(container);
  container.AddView(view);
  return view;
}
