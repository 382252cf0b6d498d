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
  /** The area that it doesn't leave when it moves; by default, the screen. */
  within?: Area;
  /** The sides at which it can give up room, until it is only `to` long. */
  folds?: readonly { at: Side; to: number }[];
  /** It hides for others that have no other place, whether they come earlier or later. Some do so only for needed ones. */
  hides?: boolean | 'forNeeded';
  /** The user works with it. It has no such claim on others while something covers what it spares. */
  isNeeded?: boolean;
  /** Areas that it leaves free if it can: all of the first list, or else all of the next one. */
  spares?: readonly (readonly Area[])[];
  /** Later ones lie in it, and so don't have to avoid it. */
  holdsOthers?: boolean;
  /** It is a small tab. What holds tabs doesn't give up a whole side for it. */
  isTab?: boolean;
  holdsTabs?: boolean;
}

/** What a claim has got so far. */
interface Share {
  claim: Claim;
  area: Area | null;
}

const OPPOSITE: Record<Side, Side> = { left: 'right', right: 'left', top: 'bottom', bottom: 'top' };
/** The direction in which the coordinate of a side grows away from the middle. */
const OUTWARD: Record<Side, 1 | -1> = { left: -1, right: 1, top: -1, bottom: 1 };
const MOST_PLACES = 100;
const BORDER = 1;

/**
 * Shares a screen so that no claim covers another in part. Those of one group may overlap; earlier groups take precedence.
 * A claim gets the first free place, or else the one for which earlier ones have to fold the least. If there is none, it
 * folds itself, or earlier ones hide for it. One that can't be placed gets null, and has to hide. What gives way leaves a gap.
 */
export function shareRoom(screen: Area, groups: readonly Claim[][], gap: number): (Area | null)[][] {
  const shares: Share[] = [];
  const results = groups.map((claims) => {
    const group = claims.map((claim) => {
      const obstacles = claim.holdsTabs ? shares.filter((share) => !share.claim.isTab) : shares;
      return { claim, area: findPlace(screen, claim, obstacles, gap) };
    });
    const solid = group.filter(({ claim }) => !claim.holdsOthers);
    for (const share of shares) for (const { area } of solid) share.area = giveWay(share, area, gap);
    shares.push(...solid);
    return group;
  });
  return results.map((group) => group.map(({ area }) => area));
}

function findPlace(screen: Area, claim: Claim, shares: readonly Share[], gap: number): Area | null {
  for (const spared of [...(claim.spares ?? []), []]) {
    const place = findPlaceBeside(spared, screen, claim, shares, gap);
    if (place) return place;
  }
  return null;
}

function findPlaceBeside(
  spared: readonly Area[],
  screen: Area,
  claim: Claim,
  shares: readonly Share[],
  gap: number,
): Area | null {
  const find = (obstacles: (Area | null)[]) =>
    findFreePlaces(screen, claim, [...spared, ...obstacles.filter(isArea)], gap);
  const lossFor = (place: Area) =>
    shares.reduce((loss, share) => loss + sizeOf(share.area) - sizeOf(giveWay(share, place, gap)), 0);
  const cheapestOf = (places: Area[]) => places.sort((a, b) => lossFor(a) - lossFor(b))[0];
  const folded = shares.map(foldCompletely);
  const solid = folded.filter((_, index) => !shares[index].claim.hides);
  const isInUse =
    claim.isNeeded && !solid.some((area) => claim.spares?.flat().some((part) => area && doOverlap(area, part)));
  return (
    find(shares.map(({ area }) => area))[0] ??
    cheapestOf(find(folded)) ??
    foldItself(claim, [...spared, ...folded.filter(isArea)], gap) ??
    (claim.hides === true ? null : cheapestOf(find(folded.filter((_, index) => shares[index].claim.hides !== true)))) ??
    (isInUse ? cheapestOf(find(solid)) : null) ??
    null
  );
}

/** Walks around the obstacles, from each place in the directions in which the claim moves. */
function findFreePlaces(
  screen: Area,
  { places, moves = [], within = screen }: Claim,
  obstacles: Area[],
  gap: number,
): Area[] {
  const free: Area[] = [];
  const candidates = [...places];
  for (const place of candidates) {
    const obstacle = obstacles.find((area) => doOverlap(area, place));
    if (!obstacle) free.push(place);
    else if (candidates.length < MOST_PLACES)
      candidates.push(
        ...moves.map((side) => moveBeyond(place, obstacle, side, gap)).filter((area) => contains(within, area)),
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

function foldItself(claim: Claim, obstacles: Area[], gap: number): Area | null {
  const area = obstacles.reduce((part, obstacle) => foldBeside(claim, part, obstacle, gap), claim.places[0]);
  return obstacles.some((obstacle) => doOverlap(obstacle, area)) ? null : area;
}

/** Returns what an earlier claim keeps once another one has its place. */
function giveWay({ claim, area }: Share, place: Area | null, gap: number): Area | null {
  if (!area || !place) return area;
  const rest = foldBeside(claim, area, place, gap);
  return claim.hides && doOverlap(rest, place) ? null : rest;
}

/** Returns the largest part of an area that leaves another one free, as far as the claim can fold. */
function foldBeside({ folds = [] }: Claim, area: Area, other: Area, gap: number): Area {
  if (!doOverlap(area, other)) return area;
  const parts = folds.map(({ at, to }) => {
    const length = (other[OPPOSITE[at]] - area[OPPOSITE[at]]) * OUTWARD[at] - gap;
    return cutAt(area, at, Math.max(length, to));
  });
  const freeParts = parts.filter((part) => !doOverlap(part, other));
  return (freeParts.length > 0 ? freeParts : parts).sort((a, b) => sizeOf(b) - sizeOf(a))[0] ?? area;
}

function foldCompletely({ claim: { folds = [] }, area }: Share): Area | null {
  return area && folds.reduce((rest, { at, to }) => cutAt(rest, at, to), area);
}

/** Shortens an area at one side, unless it is shorter anyway. */
function cutAt(area: Area, side: Side, length: number): Area {
  const start = area[OPPOSITE[side]];
  return { ...area, [side]: start + Math.min(length, Math.abs(area[side] - start)) * OUTWARD[side] };
}

export function isArea(area: Area | null): area is Area {
  return area !== null;
}

/** Neighbours may share a border. */
export function doOverlap(a: Area, b: Area): boolean {
  const width = Math.min(a.right, b.right) - Math.max(a.left, b.left);
  const height = Math.min(a.bottom, b.bottom) - Math.max(a.top, b.top);
  return Math.min(width, height) > BORDER;
}

function contains(outer: Area, inner: Area): boolean {
  return (
    inner.left >= outer.left && inner.top >= outer.top && inner.right <= outer.right && inner.bottom <= outer.bottom
  );
}

function sizeOf(area: Area | null): number {
  return area ? (area.right - area.left) * (area.bottom - area.top) : 0;
}
