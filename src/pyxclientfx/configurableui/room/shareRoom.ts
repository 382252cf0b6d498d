/** A part of the screen, in the screen's coordinates. */
export interface Area {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

export type Side = keyof Area;

/** What a participant wants of the screen, and what it can do where there is no room for everybody. */
export interface Claim {
  /** Where it may lie, best first. The first is its place on a screen that has room for everybody. */
  places: readonly Area[];
  /** The directions in which it moves out of the way of others. */
  moves?: readonly Side[];
  /** The sides at which it can give up room, until it is only `to` long. */
  folds?: readonly Fold[];
  /** Later ones lie in it, and so don't have to avoid it. */
  holdsOthers?: boolean;
}

interface Fold {
  at: Side;
  to: number;
}

interface Placed {
  claim: Claim;
  area: Area;
}

const OPPOSITE: Record<Side, Side> = { left: 'right', right: 'left', top: 'bottom', bottom: 'top' };
/** The direction in which the coordinate of a side grows away from the view's middle. */
const OUTWARD: Record<Side, 1 | -1> = { left: -1, right: 1, top: -1, bottom: 1 };

/**
 * Shares a screen so that no claim covers another in part. Those of one group may overlap; earlier groups take precedence.
 * A claim gets the first free place, or else the one for which earlier ones have to fold the least. If there is none, it
 * folds itself. One that can't gets null, and has to hide. What gives way leaves a gap.
 */
export function shareRoom(screen: Area, groups: readonly Claim[][], gap: number): (Area | null)[][] {
  const placed: Placed[] = [];
  const results = groups.map((claims) => {
    const group = claims.map((claim) => {
      const area = findPlace(screen, claim, placed, gap);
      return area && { claim, area };
    });
    const solid = group.filter((entry) => entry !== null && !entry.claim.holdsOthers) as Placed[];
    for (const other of placed) {
      for (const { area } of solid) other.area = foldBeside(other, area, gap);
    }
    placed.push(...solid);
    return group;
  });
  return results.map((group) => group.map((entry) => entry?.area ?? null));
}

function findPlace(screen: Area, claim: Claim, placed: readonly Placed[], gap: number): Area | null {
  const current = placed.map(({ area }) => area);
  const [free] = findFreePlaces(screen, claim, current, gap);
  if (free) return free;
  const least = placed.map(foldCompletely);
  const lossFor = (place: Area) =>
    placed.reduce((loss, other) => loss + sizeOf(other.area) - sizeOf(foldBeside(other, place, gap)), 0);
  const [cheapest] = findFreePlaces(screen, claim, least, gap).sort((a, b) => lossFor(a) - lossFor(b));
  if (cheapest) return cheapest;
  const folded = least.reduce((area, obstacle) => foldBeside({ claim, area }, obstacle, gap), claim.places[0]);
  return least.some((obstacle) => doOverlap(obstacle, folded)) ? null : folded;
}

/** Walks around the obstacles, from each place in the directions in which the claim moves. */
function findFreePlaces(screen: Area, { places, moves = [] }: Claim, obstacles: Area[], gap: number): Area[] {
  const free: Area[] = [];
  const candidates = [...places];
  for (const place of candidates) {
    const obstacle = obstacles.find((area) => doOverlap(area, place));
    if (!obstacle) free.push(place);
    else
      candidates.push(
        ...moves.map((side) => moveBeyond(place, obstacle, side, gap)).filter((a) => contains(screen, a)),
      );
  }
  return free;
}

function moveBeyond(place: Area, obstacle: Area, side: Side, gap: number): Area {
  const distance = obstacle[side] + gap * OUTWARD[side] - place[OPPOSITE[side]];
  const isAcross = side === 'left' || side === 'right';
  const [x, y] = isAcross ? [distance, 0] : [0, distance];
  return { left: place.left + x, top: place.top + y, right: place.right + x, bottom: place.bottom + y };
}

/** Returns the largest part of an area that leaves another one free, as far as it can fold. */
function foldBeside({ claim: { folds = [] }, area }: Placed, other: Area, gap: number): Area {
  if (!doOverlap(area, other)) return area;
  const parts = folds.map(({ at, to }) => {
    const length = (other[OPPOSITE[at]] - area[OPPOSITE[at]]) * OUTWARD[at] - gap;
    return cutAt(area, at, Math.max(length, to));
  });
  const freeParts = parts.filter((part) => !doOverlap(part, other));
  return (freeParts.length > 0 ? freeParts : parts).sort((a, b) => sizeOf(b) - sizeOf(a))[0] ?? area;
}

function foldCompletely({ claim: { folds = [] }, area }: Placed): Area {
  return folds.reduce((folded, { at, to }) => cutAt(folded, at, to), area);
}

/** Shortens an area at one side, unless it is shorter anyway. */
function cutAt(area: Area, side: Side, length: number): Area {
  const start = area[OPPOSITE[side]];
  return { ...area, [side]: start + Math.min(length, Math.abs(area[side] - start)) * OUTWARD[side] };
}

function doOverlap(a: Area, b: Area): boolean {
  return a.left < b.right && b.left < a.right && a.top < b.bottom && b.top < a.bottom;
}

function contains(outer: Area, inner: Area): boolean {
  return (
    inner.left >= outer.left && inner.top >= outer.top && inner.right <= outer.right && inner.bottom <= outer.bottom
  );
}

function sizeOf({ left, top, right, bottom }: Area): number {
  return (right - left) * (bottom - top);
}
