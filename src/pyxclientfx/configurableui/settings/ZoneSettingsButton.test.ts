/*
 * Checks the triangular corner button on a simulated 400 by 300 screen: its hit area, state
 * images, layer order and how it lets presses through. Each test places a button with addButton,
 * which also runs the host so that frames are up to date before they are read.
 */
import { expect, it, test } from 'vitest';
import { rootView } from '../../../../test/screen';
import { startFramework } from '../../../../test/startFramework';
import { Corners } from '../../core/enums';
import { ContainerView } from '../../views/ContainerView';
import { ZoneSettingsButton } from './ZoneSettingsButton';

const DESKTOP = 3;
const host = startFramework({ width: 400, height: 300, idiom: DESKTOP });

const frameOf = (view: { GetId(): number }) => host.nativeOf(view).frame;

function addButton(corner: Corners): ZoneSettingsButton {
  const button = new ZoneSettingsButton(corner);
  button.AlignCornerToCorner(rootView());
  rootView().AddView(button);
  host.run();
  return button;
}

/** The hit area includes the corner and ends at the diagonal. */
test.each([
  { corner: Corners.TopLeft, inside: [5, 10], outside: [20, 10], rotation: 270, icon: [3, 3] },
  { corner: Corners.TopRight, inside: [20, 10], outside: [10, 20], rotation: 0, icon: [387, 3] },
  { corner: Corners.BottomLeft, inside: [10, 20], outside: [20, 10], rotation: 180, icon: [3, 287] },
  { corner: Corners.BottomRight, inside: [20, 10], outside: [5, 10], rotation: 90, icon: [387, 287] },
])('in corner $corner it fills that half of its square', ({ corner, inside, outside, rotation, icon }) => {
  const button = addButton(corner);
  // The side is 28. For the top left corner, (5, 10) is inside as 10 <= 28 - 5, while (20, 10) is
  // outside as 10 > 28 - 20.
  expect(button.IsPointerInButton(inside[0], inside[1])).toBe(true);
  expect(button.IsPointerInButton(outside[0], outside[1])).toBe(false);
  expect(host.views.get(button.m_background!.GetId())).toMatchObject({ rotation });
  // The icon is 10 wide with a margin of 3, so at the right it starts at 400 - 10 - 3 = 387 and at
  // the bottom at 300 - 10 - 3 = 287.
  expect(frameOf(button.GetIconView()!)).toEqual({ left: icon[0], top: icon[1], width: 10, height: 10 });
});

it('belongs to no half without a proper corner', () => {
  const button = addButton(Corners.Top);
  // The centre (14, 14) lies on the diagonal of all four triangles, so a proper corner would
  // accept it.
  expect([button.IsPointerInButton(14, 14), button.IsPointerInButton(0, 0)]).toEqual([false, false]);
});

it('shows its states by images for a mouse, and is not dimmed while it is disabled', () => {
  const button = addButton(Corners.TopRight);
  const background = () => button.m_background!.GetPathObject()?.GetPath();
  const restingImage = 'pyxclientfx__gadget__gadgetmouse_normal_28.png';
  expect([button.GetWidth(), background()]).toEqual([28, restingImage]);
  host.input.down({ x: 398, y: 2 });
  expect(background()).toBe('pyxclientfx__gadget__gadgetmouse_press_28.png');
  host.input.up();
  button.SetEnabled(false);
  expect([background(), button.m_opacity]).toEqual([restingImage, 1]);
});

it('keeps its icon above its background in every state', () => {
  const button = addButton(Corners.TopRight);
  host.input.tap({ x: 398, y: 2 });
  const order = host.nativeOf(button).children.map(({ id }) => id);
  const layers = [button.m_background, button.m_shadowIcon, button.GetIconView()].map((view) => view!.GetId());
  // Compares the complete list of children, so restyling must not leave an old icon or shadow
  // behind.
  expect(order).toEqual(layers);
});

it('passes presses outside its shape to the view beneath', () => {
  const beneath = new ContainerView();
  beneath.SetBackgroundColor(0xffffffff);
  beneath.FitInView(rootView());
  let presses = 0;
  beneath.OnPointerDown = () => {
    presses++;
    return true;
  };
  rootView().AddView(beneath);
  const button = addButton(Corners.TopRight);
  // Adds 10 where the view beneath adds 1, so the total tells who got the press.
  button.OnPressed(() => {
    presses += 10;
  });
  // The button starts at x = 372, so this is (3, 25) inside it, below the diagonal. The second tap
  // is at (23, 5), within the triangle, and must not reach the view beneath.
  host.input.tap({ x: 375, y: 25 });
  expect(presses).toBe(1);
  host.input.tap({ x: 395, y: 5 });
  expect(presses).toBe(11);
});
