/*
 * Checks the view extensions together on a simulated host with a screen of 1000 by 800. The tests
 * present, configure and drag real views, feed input through `host`, and compare frames given as
 * left, top, width and height. They share one host and one root view, so the root is emptied after
 * each test and the counts of its views start from zero.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { frameOf, rootView } from '../../../test/screen';
import { pretendPlatform, startLibrary } from '../../../test/startLibrary';
import { Button } from '../../pyxclientfx/controls/buttons/Button';
import { ButtonControl } from '../../pyxclientfx/controls/buttons/ButtonControl';
import { DropDownControl } from '../../pyxclientfx/controls/dropdown/DropDownControl';
import { ListView } from '../../pyxclientfx/lists/ListView';
import { DialogContainerView } from '../../pyxclientfx/popups/DialogContainerView';
import { TextField } from '../../pyxclientfx/text/TextField';
import { TextView } from '../../pyxclientfx/text/TextView';
import { PlatformTextStyles } from '../../pyxclientfx/theming/platformStyles';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { View } from '../../pyxclientfx/views/View';
import { DraggableContainerView } from '../dragging/DraggableContainerView';
import { PresentForContextPosition as Position } from './anchoredPresentation';
import { installExtensions } from './install';

/**
 * Runs before the tests. The expected frames depend on this size.
 */
const host = startLibrary({ width: 1000, height: 800 });
const WHITE = 0xffffffff;

/**
 * The default size of 100 by 60 is part of the sums behind most expected positions.
 */
function box(width = 100, height = 60): View {
  const view = new View();
  view.Configure({ width, height, background: WHITE });
  return view;
}

afterEach(() => {
  rootView().RemoveAllViews();
  vi.restoreAllMocks();
});

describe('presentation', () => {
  it('dismisses on a touch outside, with one hook before the removal and one after', () => {
    const dialog = box();
    const viewCounts: number[] = [];
    // One function serves as both hooks and notes how many views the root holds at that moment.
    dialog.WillDismiss = dialog.DidDismiss = () => viewCounts.push(rootView().GetViews().length);
    dialog.PresentCentered(null, null, true, null, true);
    // Centred: (1000 - 100) / 2 = 450 and (800 - 60) / 2 = 370.
    expect(frameOf(dialog)).toEqual([450, 370, 100, 60]);
    // A touch on the dialog itself doesn't reach the layer, so neither hook may run.
    host.input.tap(dialog);
    expect(viewCounts).toEqual([]);
    host.input.tap({ x: 5, y: 5 });
    // Before the removal the root holds the dialog and its layer; afterwards it holds neither.
    expect(viewCounts).toEqual([2, 0]);
  });

  it('cascades over the dialog below, and covers only that dialog', () => {
    const below = new ContainerView();
    below.SetDimensions(400, 300);
    // With a width of 400 and a top inset of 0, this dialog starts at 300, 0.
    below.PresentCentered(null, 0);
    const above = box();
    above.PresentCascaded(below);
    // The default inset of 40 is added to that corner: 300 + 40 and 0 + 40.
    expect(frameOf(above)).toEqual([340, 40, 100, 60]);
    // The upper dialog is a child of the screen, though it is placed and made modal relative to
    // the lower one.
    expect(above.GetParent()).toBe(rootView());
    expect(frameOf(above.m_modalPresentationBackingView!)).toEqual(frameOf(below));
  });

  it.each([
    ['Left', 340, 370],
    ['Right', 560, 370],
    ['Top', 450, 300],
    ['Bottom', 450, 440],
    ['TopLeft', 418, 300],
    ['TopRight', 482, 300],
    ['BottomLeft', 418, 440],
    ['BottomRight', 482, 440],
  ] as const)('anchors a view at %s', (position, left, top) => {
    // The anchor sits at 450, 370. The popup keeps 10 away from it: on the left 450 - 10 - 100 =
    // 340, on the right 550 + 10 = 560. The corner positions shift it sideways by 32 from the
    // centred place.
    const anchor = box();
    anchor.PresentCentered();
    const popup = box();
    popup.PresentForContext(anchor, Position[position], 2, WHITE);
    expect(frameOf(popup)).toEqual([left, top, 100, 60]);
  });

  // The first popup starts 8 to the right of its point. The other two end 8 to the left of theirs,
  // as in 900 - 8 - 100 = 792.
  it.each([
    [100, 200, 108, 192],
    [900, 790, 792, 738],
    [600, 760, 492, 730],
  ])('fits a map popup for the point %d, %d into its bounds', (x, y, left, top) => {
    const popup = box();
    popup.PresentForMapContext(x, y, 0, 1000, 0, 800, 60, 100, WHITE);
    expect(frameOf(popup)).toEqual([left, top, 100, 60]);
  });

  it('leaves no layer or arrow behind after misuse, a second presentation or another kind of removal', () => {
    const popup = box();
    // The call must fail before it leaves a layer on the screen, although it asks for a modal one.
    expect(() => popup.PresentForContextAtXY(1, 1, Position.TopLeft, WHITE, true)).toThrow('Corner positions');
    expect(rootView().GetViews()).toHaveLength(0);
    popup.PresentForContextAtXY(1, 1, Position.Top, WHITE, true);
    popup.PresentForContextAtXY(100, 200, Position.Right, WHITE, true);
    // The arrow starts at the point's x and is centred on its y: 200 - 16 / 2 = 192.
    expect(frameOf(popup.m_contextArrow!)).toEqual([100, 192, 8, 16]);
    // Popup, layer and arrow of the second presentation. More than three would mean that the first
    // one left something behind.
    expect(rootView().GetViews()).toHaveLength(3);
    // Bypasses `Dismiss`, so the layer and the arrow have to go by another route. The count at the
    // end of the test covers this removal as well.
    rootView().RemoveView(popup);

    const frameworkDialog = new DialogContainerView('Title');
    frameworkDialog.PresentCentered(null, null, true);
    frameworkDialog.Dismiss();
    expect(rootView().GetViews()).toHaveLength(0);
  });
});

describe('Configure', () => {
  it('lets a style win over a size, except in text inputs', () => {
    const text = { size: 20, style: PlatformTextStyles.Mobile.Body };
    const views = [new TextView(), new TextField()];
    for (const view of views) view.Configure({ text });
    // The same object gives 14 from the style in the text view and 20 from the size in the text
    // field.
    expect(views.map((view) => view.GetTextSize())).toEqual([14, 20]);
  });

  it('gives buttons their defaults and presets', () => {
    const button = new Button();
    button.Configure({ title: { color: WHITE } });
    // A colour alone must not create a label.
    expect(button.GetLabelView()).toBeNull();
    const icon = { icon: 'close.png', width: null };
    button.Configure({ title: { title: 'Go' }, icon });
    expect(button.GetLabelView()?.GetTextSize()).toBe(18);
    // The defaults show up in the caller's own object, and the null width counts as missing.
    expect(icon).toEqual({ icon: 'close.png', color: WHITE, width: 24, height: 24 });

    const hudButton = new ButtonControl();
    hudButton.ConfigureSmallHudButton({ background: 0xff0000ff });
    // The preset wins over the red background passed in.
    expect([hudButton.GetBackgroundColor(), hudButton.GetWidth()]).toEqual([0x00000080, 52]);
  });

  it('stores margins that stacks keep free', () => {
    const [first, second] = [box(), box()];
    first.Configure({ margin: [12, 0, 0, 30] });
    // Margins and gaps don't add up; the larger one counts. The first view starts at 12 and not at
    // 4, and the second at 60 + 30 = 90, as the margin of 30 exceeds the gap of 20.
    ContainerView.FillV([first, 20, second], 4, 0, null, null)?.FitInView(rootView());
    expect([frameOf(first), frameOf(second)]).toEqual([
      [12, 0, 100, 60],
      [4, 90, 100, 60],
    ]);
    expect(ContainerView.FillV([], 0, null, 0, null)).toBeUndefined();
  });
});

it('keeps one bound listener per view and message, until it is removed or the view is destroyed', () => {
  const views = [box(), box(), box()];
  const receivers: View[] = [];
  for (const view of views) {
    // This listener is replaced by the next one. If it survived, the root's id would turn up among
    // the receivers.
    view.AddBoundEventListener('hideDelete', () => receivers.push(rootView()));
    // Needs to be a `function`, because an arrow function would ignore the receiver that the
    // binding supplies.
    view.AddBoundEventListener('hideDelete', function () {
      receivers.push(this);
    });
  }
  views[0].RemoveAllBoundEventListeners();
  views[1]._OnDestroy();
  host.send('hideDelete', {});
  host.run();
  // The first view removed its listeners and the second was destroyed, which leaves the third.
  expect(receivers.map((view) => view.GetId())).toEqual([views[2].GetId()]);
});

describe('scroll flashing', () => {
  it('flashes the options of a drop-down once more after opening, also when installed twice', () => {
    // The extensions are already in place here, so this is a second installation. It must keep the
    // first saved `OpenOptions`, or the wrapper would end up calling itself.
    installExtensions();
    const dropDown = new DropDownControl();
    rootView().AddView(dropDown);
    const flash = vi.spyOn(dropDown.m_optionsListView!, 'FlashScrollIndicators');
    dropDown.OpenOptions();
    // Lets the flash that the wrapper delays by 0 take place before the calls are counted.
    host.run();
    expect(flash).toHaveBeenCalledTimes(2);
  });

  it('logs an error when the iOS host cannot flash', () => {
    const list = new ListView();
    // The platform check passes from here on, but the simulated native view lacks the method, so
    // the call throws and the error is logged.
    pretendPlatform('Ios');
    list.FlashScrollIndicators();
    expect(host.log.at(-1)).toMatchObject({ level: 'error', message: expect.stringContaining('not compiled') });
  });
});

it('drags a draggable container by its strip and returns it inside the screen', () => {
  const panel = new DraggableContainerView();
  rootView().AddView(panel);
  host.input.drag({ x: 100, y: 10 }, 50, 20);
  expect(frameOf(panel)).toEqual([50, 20, 415, 360]);
  // Starts at 150, 30 because the strip has moved with the panel. The raw target is 50 - 80 = -30
  // and 20 + 700 = 720, which is brought back to 0 and 800 - 360 = 440.
  host.input.drag({ x: 150, y: 30 }, -80, 700, 'mouse');
  expect(frameOf(panel)).toEqual([0, 440, 415, 360]);
});
