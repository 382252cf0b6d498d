import { Direction } from '../../../core/enums';

const INVERSES = new Map<Direction, Direction>([
  [Direction.Up, Direction.Down],
  [Direction.Down, Direction.Up],
  [Direction.Left, Direction.Right],
  [Direction.Right, Direction.Left],
]);

/** Tests on a single direction. A combination of directions is neither vertical nor horizontal. */
export const DirectionHelper = {
  IsVertical: (direction: Direction): boolean => direction === Direction.Up || direction === Direction.Down,
  IsHorizontal: (direction: Direction): boolean => direction === Direction.Left || direction === Direction.Right,
  GetInverse: (direction: Direction): Direction => INVERSES.get(direction) ?? Direction.None,
};
