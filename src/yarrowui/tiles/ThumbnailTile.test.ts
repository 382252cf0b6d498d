/*
 * Puts real tiles on a simulated host, sends them setter calls and touches, and reads back frames,
 * positions and visibility. Most groups get their tile from `addTile`, which places it directly in
 * the root view with change sets enabled; the deletion tests mostly use a tile inside a list,
 * because a touch elsewhere on that list matters there. Host, clock and root view are shared by
 * all tests, so the hooks tie `Date.now` to the host's clock and clear the views, the phone
 * setting and the mocks after each test. Work that the host has queued takes effect when a test
 * runs or advances it.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { frameOf, rootView } from '../../../test/screen';
import { startLibrary } from '../../../test/startLibrary';
import { FileView } from '../../pyxclientfx/images/FileView';
import { ListView } from '../../pyxclientfx/lists/ListView';
import { TextView } from '../../pyxclientfx/text/TextView';
import { ThumbnailTileMode } from '../core/enums';
import { libraryState } from '../core/libraryState';
import { ThumbnailTile } from './ThumbnailTile';

const host = startLibrary({ width: 1000, height: 800 });
// The file is 40 by 30, so a square result in the size tests must come from the tile and not from
// the file.
host.files.set('/plant.png', { url: 'data:,', width: 40, height: 30 });

/**
 * The host runs once before the tile is returned, so tests start from a tile that has been laid
 * out.
 */
function addTile(mode: ThumbnailTileMode = ThumbnailTileMode.Tile, height = 200): ThumbnailTile {
  const tile = new ThumbnailTile(false, mode, true);
  tile.SetDimensions(300, height);
  rootView().AddView(tile);
  host.run();
  return tile;
}

/** The names of the members that are views and are visible. */
function shownIn<Owner extends object>(owner: Owner, ...names: (keyof Owner)[]) {
  // The cast is unchecked: the name of a member that is not a view would compile and fail at run
  // time. The result keeps the order of `names`, so expected arrays must use that order too.
  return names.filter((name) => (owner[name] as { IsVisible(): boolean }).IsVisible());
}

/**
 * The length of the touch is measured on the host's clock. The tests below take 500 as a short
 * press and 700 as a long one.
 */
function hold(tile: ThumbnailTile, milliseconds: number): void {
  host.input.down(tile);
  host.advance(milliseconds);
  host.input.up();
}

// `void` matters: Vitest treats a function returned from `beforeEach` as a clean-up and would call
// the spy after the test.
beforeEach(() => void vi.spyOn(Date, 'now').mockImplementation(() => host.clock.now));
afterEach(() => {
  // Two tests set this to true; left in place, it would turn the tiles of later tests into phone
  // tiles.
  libraryState._DeviceIsPhoneValue = undefined;
  rootView().RemoveAllViews();
  vi.restoreAllMocks();
});

describe('image', () => {
  const shownImages = ({ m_images }: ThumbnailTile) => shownIn(m_images, 'm_thumbnail', 'm_icon', 'm_placeholderIcon');

  // The last two columns are `sizeOverride` and the expected side. The frame takes 2 off the side:
  // a card 300 wide gives 298, and a row 80 high gives 62 with a frame but 64 without one. A
  // positive override such as 48 is used as it stands.
  it.each([
    ['a card', ThumbnailTileMode.Tile, 200, 0, 298],
    ['a row', ThumbnailTileMode.List, 80, 0, 62],
    ['a row without a frame', ThumbnailTileMode.List, 80, -1, 64],
    ['a fixed size', ThumbnailTileMode.Tile, 200, 48, 48],
  ] as const)('is sized for %s', (_name, mode, height, sizeOverride, side) => {
    const tile = addTile(mode, height);
    tile.SetIconPath('/plant.png', false, sizeOverride);
    // A frame is left, top, width and height, so the slice keeps the size.
    expect(frameOf(tile.m_images.m_thumbnail).slice(2)).toEqual([side, side]);
  });

  it('is not covered by the text of a low card', () => {
    // An icon of 128 in a card of 140 would leave just 12 for the text, so the two compete for the
    // height.
    const tile = addTile(ThumbnailTileMode.Tile, 140);
    const { m_thumbnail, m_placeholderIcon } = tile.m_images;
    tile.SetIconPath('documentkelvra_128.png', false, 128, true, true);
    tile.SetPlaceholderIconPath('documentkelvra_128.png', 128);
    const textTop = tile.GetInfoView().GetTopPosition();
    for (const icon of [m_thumbnail, m_placeholderIcon]) expect(icon.GetBottomPosition()).toBeLessThanOrEqual(textTop);
  });

  it.each([
    ['/plant.png', 'm_thumbnail'],
    ['/absent.png', 'm_placeholderIcon'],
  ])('keeps the placeholder until %s has loaded', (path, shownAtLast) => {
    const tile = addTile();
    tile.SetPlaceholderIconPath('documentkelvra_64.png', 64);
    tile.SetIconPath(path);
    // The host has not run since the path was set, so the file is still pending and both cases
    // must show the placeholder.
    expect(shownImages(tile)).toEqual(['m_placeholderIcon']);
    host.run();
    expect(shownImages(tile)).toEqual([shownAtLast]);
    // A file that cannot be found is an ordinary case for a tile, so it must not be logged as an
    // error either.
    expect(host.log.filter((line) => line.level === 'error')).toEqual([]);
  });

  it('ignores a file that arrives after the tile was recycled', () => {
    const tile = addTile();
    tile.SetIconPath('/plant.png');
    // Giving the tile a new placeholder while the file is loading is what a recycling list does.
    // The file then arrives during `run` and must not replace it.
    tile.SetPlaceholderIconPath('documentpdf_64.png', 64);
    host.run();
    expect(shownImages(tile)).toEqual(['m_placeholderIcon']);
  });

  it('shows a cached file at once', () => {
    FileView.CreateImageObjectCache('tiles');
    const tile = addTile();
    tile.SetImageCacheId('tiles');
    tile.SetIconPath('/plant.png');
    host.run();
    // The first load has filled the cache. Clearing the path and setting it again without running
    // the host leaves the cache as the one way for the image to show at once.
    tile.SetIconPath(null);
    tile.SetIconPath('/plant.png');
    expect(shownImages(tile)).toEqual(['m_thumbnail']);
  });
});

it('gives a small card’s whole line to a right text that is too long for its half', () => {
  const tile = addTile();
  const { m_extraInfoLabels: labels } = tile.GetInfoView();
  const shown = () => labels.filter((label) => label.IsVisible()).map((label) => label.GetText());
  tile.SetExtraText(0, '22/09/2025');
  tile.SetExtraText(1, 'Expires 26/01/2027');
  const whole = ['22/09/2025', 'Expires 26/01/2027'];
  expect(shown()).toEqual(whole);
  // At 300 both texts fit side by side. At 160 the right one needs more than its half, so the left
  // one gives way.
  tile.SetWidth(160);
  host.run();
  expect(shown()).toEqual(['Expires 26/01/2027']);
  // Index 2 is the width: more than 140 of the card's 160 means that the label has nearly the
  // whole line.
  expect(frameOf(labels[1])[2]).toBeGreaterThan(140);
  // An empty right text hands the line back. Its label stays visible, hence the empty string in
  // the result.
  tile.SetExtraText(1, '');
  expect(shown()).toEqual(['22/09/2025', '']);
  tile.SetWidth(300);
  tile.SetExtraText(1, 'Expires 26/01/2027');
  host.run();
  expect(shown()).toEqual(whole);
});

it('shows all texts in the low rows of a phone, and keeps them clear of the cover’s text', () => {
  // Set before `addTile`, so that the value already holds while the tile builds its labels.
  libraryState._DeviceIsPhoneValue = true;
  const tile = addTile(ThumbnailTileMode.List, 80);
  const [first, second, last] = tile.GetInfoView().m_extraInfoLabels;
  tile.SetExtraText(1, '1.91 MB');
  tile.SetExtraText(2, 'Expires 26/01/2027');
  host.run();
  // The last text must end inside the row of 80 and start to the right of what the second one
  // draws. That end is computed from the measured text, as a label's frame can be wider than its
  // text.
  const [left, top, , height] = frameOf(last);
  expect(top + height).toBeLessThanOrEqual(80);
  expect(left).toBeGreaterThan(frameOf(second)[0] + second.MeasureText('1.91 MB', 12));
  // `map` sets the two cover texts in turn: the first hides the first label, and the empty one
  // brings it back.
  const isFirstShown = ['Expired 27/11/2026', ''].map((text) => {
    tile.SetCoverText(text);
    return first.IsVisible();
  });
  expect(isFirstShown).toEqual([false, true]);
  tile.SetCoverText('Expired 27/11/2026');
  // A row of 700 has room for the first text beside the centred cover text. The inset of 400 moves
  // the tile, and its position must not count in that comparison.
  tile.SetWidth(700);
  tile.SetLeftInset(400);
  host.run();
  expect(first.IsVisible()).toBe(true);
});

it('keeps the texts of a phone below each other on a host that cannot measure them', () => {
  libraryState._DeviceIsPhoneValue = true;
  // With -1 for every width the tile cannot tell where the second text ends, so the last one has
  // to start exactly at its bottom edge.
  vi.spyOn(TextView.prototype, 'MeasureText').mockReturnValue(-1);
  const tile = addTile(ThumbnailTileMode.List, 80);
  for (const index of [1, 2]) tile.SetExtraText(index, 'Text');
  host.run();
  const [, second, last] = tile.GetInfoView().m_extraInfoLabels.map(frameOf);
  expect(last[1]).toBe(second[1] + second[3]);
});

describe('pressing and deleting', () => {
  function addDeletableTile() {
    const tile = new ThumbnailTile(false, ThumbnailTileMode.List);
    const [onPressed, onDelete] = [vi.fn(), vi.fn()];
    tile.OnPressed(onPressed);
    tile.OnDeletePressed = onDelete;
    tile.SetDeleteEnabled(true);
    const list = new ListView();
    // Returning the same tile for every call is enough because the list has one item. Its row is
    // 100 high, which leaves the list below it free for touches that miss the tile.
    list.CreateItemView = () => tile;
    list.SetRowHeight(100);
    list.FitInView(rootView());
    list.SetItemCount(1);
    host.run();
    return { tile, list, onPressed, onDelete };
  }

  it('presses on a short touch, but not on one that strays', () => {
    const { tile, onPressed } = addDeletableTile();
    hold(tile, 500);
    // This touch moves by 6 and must not add to the one press that `hold` produced.
    host.input.drag(tile, 6, 0);
    expect(onPressed).toHaveBeenCalledTimes(1);
  });

  it('reveals the delete button on a long press; a touch elsewhere on the list only cancels', () => {
    const { tile, onPressed, onDelete } = addDeletableTile();
    hold(tile, 700);
    // The point lies on the list but below its single row. Afterwards the root view must hold the
    // list alone, with nothing left over it from the cancelled deletion.
    host.input.tap({ x: 500, y: 500 });
    expect(rootView().GetViews()).toHaveLength(1);
    expect(onDelete).not.toHaveBeenCalled();

    // The second round shows that a cancelled tile can still reveal its button, and that releasing
    // a long press does not count as a press.
    hold(tile, 700);
    host.input.tap(tile.m_deleteButton!);
    expect(onDelete).toHaveBeenCalledTimes(1);
    expect(onPressed).not.toHaveBeenCalled();
    expect(rootView().GetViews()).toHaveLength(1);
  });

  it('ends the texts of a row at the delete button while that would cover the name', () => {
    const { tile } = addDeletableTile();
    const textEnd = () => tile.GetInfoView().GetRightPosition();
    const fullEnd = textEnd();
    tile.SetName('Plant');
    // `Plant` ends left of the button, so the texts keep their full width. The long name of 180
    // characters reaches under it, and `SetName` must refit while the button is showing.
    tile.ShowDeleteUI(true);
    expect(textEnd()).toBe(fullEnd);
    tile.SetName('A very long name. '.repeat(10));
    expect(textEnd()).toBe(tile.m_deleteButton!.GetLeftPosition());
    tile.HideDeleteUI();
    expect(textEnd()).toBe(fullEnd);
  });

  it('leaves no cancel layer when deleting destroys the tile', () => {
    const { tile, list } = addDeletableTile();
    // The hook removes the list, and the tile with it, while the tile is still handling the tap on
    // its button.
    tile.OnDeletePressed = () => rootView().RemoveView(list);
    tile.ShowDeleteUI();
    host.input.tap(tile.m_deleteButton!);
    expect(rootView().GetViews()).toHaveLength(0);
  });

  it('shows the button in edit mode only while deletion is offered, until "hideDelete"', () => {
    const tile = addTile();
    expect(tile.ShowDeleteUI(true)).toBe(false);
    tile.SetDeleteEnabled(true);
    // The second call returns false because the button is already showing.
    expect([tile.ShowDeleteUI(true), tile.ShowDeleteUI(true)]).toEqual([true, false]);
    // The tile listens for this event from its first successful `ShowDeleteUI` on.
    host.send('hideDelete', {});
    host.run();
    expect(tile.m_deleteButton?.IsVisible()).toBe(false);
  });
});

describe('change sets', () => {
  const corner = ({ m_changeSets }: ThumbnailTile) =>
    shownIn(
      m_changeSets!,
      'm_changeSetsSpinnerBox',
      'm_changeSetsButton',
      'm_changeSetsError',
      'm_changeSetsShowError',
    );

  it('shows one control at a time, and keeps the delete button clear of it', () => {
    const tile = addTile();
    tile.StartChangeSetsSpinner();
    tile.SetDeleteEnabled(true);
    // Each step starts from the control that the one before left in the corner. The delete
    // button's top is 48 plus two margins of 8, so 64, while the corner is in use, and 8 once it
    // is empty. The string `'0'` must work like the number.
    const steps: [() => void, string[], number][] = [
      [() => tile.SetChangeSetsCount(5), ['m_changeSetsButton'], 64],
      [() => tile.SetChangeSetsError(null), ['m_changeSetsError'], 64],
      [() => tile.StartChangeSetsSpinner(), ['m_changeSetsSpinnerBox'], 64],
      [() => tile.SetChangeSetsCount('0'), [], 8],
    ];
    for (const [step, shown, deleteButtonTop] of steps) {
      step();
      expect([corner(tile), tile.m_deleteButton?.GetTopPosition()]).toEqual([shown, deleteButtonTop]);
    }
  });

  it('offers to sign in for a sign-on error and shows any other in an alert', async () => {
    const tile = addTile();
    const button = tile.m_changeSets!.m_changeSetsShowError;
    const error = { Status: 1, MessageTitle: 'Error', Message: 'No connection' };
    const signIn = vi.fn();
    tile.SetChangeSetsError(error, true, signIn);
    host.input.tap(button);
    expect([signIn.mock.calls.length, host.dialogs.topmost]).toEqual([1, undefined]);
    // The same button is reused, so the new error has to replace the sign-in handler as well as
    // the label.
    tile.SetChangeSetsError(error, false);
    host.input.tap(button);
    await host.settle();
    expect(host.dialogs.topmost).toBeDefined();
  });

  it('hides the message three seconds after the last request, unless another download starts', () => {
    const tile = addTile();
    const box = tile.m_changeSets!.m_changeSetsMessageBox;
    tile.StartChangeSetsOperation();
    tile.UpdateChangeSetsStatus(null, 'Done');
    expect([box.GetHeight(), box.cancelButton.IsVisible()]).toEqual([32, false]);
    tile.HideChangeSetsMessage();
    // This comes before the three seconds are over. Without the release in `Present`, the next
    // advance would hide the box of the new download.
    tile.StartChangeSetsOperation();
    host.advance(3000);
    expect(box.IsVisible()).toBe(true);
    tile.HideChangeSetsMessage();
    host.advance(3000);
    expect(box.IsVisible()).toBe(false);
  });
});
