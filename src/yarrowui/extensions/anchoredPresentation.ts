import type { PackedColor } from '../../pyxclientfx/core/colors';
import { View } from '../../pyxclientfx/views/View';
import { screenContainer } from '../core/uiContext';
import { CreateResourceIconView } from '../helpers/views';
import { extend } from './extend';
import { presentOn } from './presentation';

/** The side of its anchor on which a view is shown. The framework's enumeration of this name has other values. */
export const PresentForContextPosition = {
  Left: 0,
  Top: 1,
  Right: 2,
  Bottom: 3,
  TopLeft: 4,
  TopRight: 5,
  BottomLeft: 6,
  BottomRight: 7,
} as const;
export type PresentForContextPosition = (typeof PresentForContextPosition)[keyof typeof PresentForContextPosition];

/** Which part of a map popup is level with its arrow. */
const Alignment = { Top: 0, Bottom: 1, Center: 2 } as const;
type Alignment = (typeof Alignment)[keyof typeof Alignment];

const Position = PresentForContextPosition;
type Position = PresentForContextPosition;

const ARROW_LENGTH = 8;
const ARROW_BASE = 16;
/** How far a view in a corner position reaches beyond its arrow. */
const CORNER_OVERHANG = 10;
const TRANSPARENT = 0x00000000;

/** One side of an anchor. */
interface Side {
  arrowIcon: string;
  isBeside: boolean;
  /** Where the arrow's tip lies, from the arrow's top left corner. */
  tip: [x: number, y: number];
  /** Binds the edge of a view that faces the anchor. */
  attach: 'AlignRightToLeft' | 'AlignBottomToTop' | 'AlignLeftToRight' | 'AlignTopToBottom';
}

const MIDDLE = ARROW_BASE / 2;
const side = (pointing: string, isBeside: boolean, tip: Side['tip'], attach: Side['attach']): Side => ({
  arrowIcon: `context_menu_${pointing}_arrow.png`,
  isBeside,
  tip,
  attach,
});
const LEFT = side('right', true, [ARROW_LENGTH, MIDDLE], 'AlignRightToLeft');
const TOP = side('down', false, [MIDDLE, ARROW_LENGTH], 'AlignBottomToTop');
const RIGHT = side('left', true, [0, MIDDLE], 'AlignLeftToRight');
const BOTTOM = side('up', false, [MIDDLE, 0], 'AlignTopToBottom');

/** The side of each position, by its value. */
const SIDES = [LEFT, TOP, RIGHT, BOTTOM, TOP, TOP, BOTTOM, BOTTOM];

declare module '../../pyxclientfx/views/View' {
  interface View {
    /** Shows the view beside another one, with an arrow between them. A touch outside dismisses a modal view. */
    PresentForContext(
      contextView: View,
      position: Position,
      offset: number,
      arrowColor: PackedColor,
      modal?: boolean,
    ): void;
    /** Like `PresentForContext`, but only the arrow is placed: the caller aligns the view. */
    PresentForContextUncentered(
      contextView: View,
      position: Position,
      offset: number,
      arrowColor: PackedColor,
      modal?: boolean,
    ): void;
    /** Shows the view with the tip of its arrow at a point of the screen. Throws for the corner positions. */
    PresentForContextAtXY(x: number, y: number, position: Position, arrowColor: PackedColor, modal?: boolean): void;
    /** Shows the view modally at a point, on the side and at the height where it fits into the bounds. */
    PresentForMapContext(
      x: number,
      y: number,
      left: number,
      right: number,
      top: number,
      bottom: number,
      height: number,
      width: number,
      arrowColor: PackedColor,
    ): void;
    _CalculatePosition(x: number, left: number, right: number, width: number): Position;
    _CalculateAlignment(y: number, top: number, bottom: number, height: number): Alignment;
  }

  namespace View {
    let PresentForContextPosition: typeof Position;
    let _PresentForContextAlignment: typeof Alignment;
  }
}

export function installAnchoredPresentation(): void {
  View.PresentForContextPosition = Position;
  View._PresentForContextAlignment = Alignment;

  extend(View, {
    PresentForContext(contextView, position, offset, arrowColor, modal) {
      const arrow = presentWithArrow(this, SIDES[position], arrowColor, modal);
      centreOnSide(arrow, contextView, SIDES[position], offset);
      placeAtArrow(this, arrow, position);
    },

    PresentForContextUncentered(contextView, position, offset, arrowColor, modal) {
      const arrow = presentWithArrow(this, SIDES[position], arrowColor, modal);
      centreOnSide(arrow, contextView, SIDES[position], offset);
    },

    PresentForContextAtXY(x, y, position, arrowColor, modal) {
      if (position >= Position.TopLeft) throw new Error('Corner positions not supported in View.PresentForContextAtXY');
      const arrow = presentWithArrow(this, SIDES[position], arrowColor, modal);
      placeTipAt(arrow, SIDES[position], x, y);
      placeAtArrow(this, arrow, position);
    },

    PresentForMapContext(x, y, left, right, top, bottom, height, width, arrowColor) {
      const side = SIDES[this._CalculatePosition(x, left, right, width)];
      const alignment = this._CalculateAlignment(y, top, bottom, height);
      const arrow = presentWithArrow(this, side, arrowColor, true);
      placeTipAt(arrow, side, x, y);
      this[side.attach](arrow);
      if (alignment === Alignment.Top) this.AlignTopToTop(arrow);
      else if (alignment === Alignment.Bottom) this.AlignBottomToBottom(arrow);
      else this.VerticalAxisCenterline().Align(arrow.VerticalAxisCenterline());
    },

    _CalculatePosition(x, left, right, width) {
      if (width + left > x) return Position.Right;
      return x + width > right || x > (left + right) / 2 ? Position.Left : Position.Right;
    },

    _CalculateAlignment(y, top, bottom, height) {
      if (y + height < bottom) return Alignment.Top;
      const halfFitsBelow = y + height / 2 < bottom;
      if (halfFitsBelow && y - height / 2 > top) return Alignment.Center;
      if (y - height > top) return Alignment.Bottom;
      return halfFitsBelow ? Alignment.Center : Alignment.Bottom;
    },
  });
}

/** Adds the view and a new arrow to the screen; the caller places both. */
function presentWithArrow(view: View, side: Side, arrowColor: PackedColor, modal?: boolean): View {
  const screen = screenContainer();
  view._PrepareForPresentation(screen, modal, TRANSPARENT, true);
  const [width, height] = side.isBeside ? [ARROW_LENGTH, ARROW_BASE] : [ARROW_BASE, ARROW_LENGTH];
  const arrow = view.Lifetime.Own(CreateResourceIconView(side.arrowIcon, arrowColor, width, height));
  view.m_contextArrow = arrow;
  screen.AddView(arrow);
  presentOn(screen, view);
  return arrow;
}

function centreOnSide(view: View, anchor: View, side: Side, gap: number): void {
  view[side.attach](anchor, gap);
  const centerline = side.isBeside ? 'VerticalAxisCenterline' : 'HorizontalAxisCenterline';
  view[centerline]().Align(anchor[centerline]());
}

function placeTipAt(arrow: View, { tip }: Side, x: number, y: number): void {
  arrow.AlignLeftToLeft(screenContainer(), x - tip[0]);
  arrow.AlignTopToTop(screenContainer(), y - tip[1]);
}

function placeAtArrow(view: View, arrow: View, position: Position): void {
  if (position < Position.TopLeft) {
    centreOnSide(view, arrow, SIDES[position], 0);
    return;
  }
  view[SIDES[position].attach](arrow);
  const extendsLeft = position === Position.TopLeft || position === Position.BottomLeft;
  if (extendsLeft) view.AlignRightToRight(arrow, -CORNER_OVERHANG);
  else view.AlignLeftToLeft(arrow, -CORNER_OVERHANG);
}
