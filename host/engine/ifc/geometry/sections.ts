/*
 * Turns the measures of a parametric profile into closed loops of corners, each with x, y and the
 * radius that rounds it. Most shapes are built from the right half of a bottom flange, which
 * mirroring then completes. With positive measures the loops run counter-clockwise, so a helper
 * that mirrors corners also has to reverse them. A length that the file lacks counts as 0, and a
 * radius that it lacks leaves the corner sharp.
 */
import type { SharpCorner } from './outlines';

/** The lengths of a section by their names in the file, and the slopes of its flanges in radians. */
export type Measures = Partial<Record<string, number>>;

/** For each type of section, its outline and its holes about the middle of the section. */
export const SECTIONS = new Map<string, (measures: Measures) => SharpCorner[][]>([
  ['IFCRECTANGLEPROFILEDEF', ({ XDim = 0, YDim = 0 }) => [rectangle(XDim, YDim)]],
  [
    'IFCROUNDEDRECTANGLEPROFILEDEF',
    ({ XDim = 0, YDim = 0, RoundingRadius }) => [rectangle(XDim, YDim, RoundingRadius)],
  ],
  [
    'IFCRECTANGLEHOLLOWPROFILEDEF',
    ({ XDim = 0, YDim = 0, WallThickness = 0, InnerFilletRadius, OuterFilletRadius }) => [
      rectangle(XDim, YDim, OuterFilletRadius),
      rectangle(XDim - 2 * WallThickness, YDim - 2 * WallThickness, InnerFilletRadius),
    ],
  ],
  ['IFCTRAPEZIUMPROFILEDEF', trapezium],
  ['IFCISHAPEPROFILEDEF', beam],
  ['IFCASYMMETRICISHAPEPROFILEDEF', asymmetricBeam],
  ['IFCLSHAPEPROFILEDEF', angle],
  ['IFCTSHAPEPROFILEDEF', tee],
  ['IFCUSHAPEPROFILEDEF', channel],
  ['IFCCSHAPEPROFILEDEF', lippedChannel],
  ['IFCZSHAPEPROFILEDEF', zed],
]);

/**
 * The hole of a hollow section comes from here too, so it runs the same way round as the outline.
 */
function rectangle(width: number, height: number, radius = 0): SharpCorner[] {
  const [x, y] = [width / 2, height / 2];
  return [
    [-x, -y, radius],
    [x, -y, radius],
    [x, y, radius],
    [-x, y, radius],
  ];
}

/**
 * The bottom side is centred on x = 0, and the offset counts from its left end. With 100 below, 60
 * above and an offset of 20, the top runs from -30 to 30.
 */
function trapezium({ BottomXDim = 0, TopXDim = 0, YDim = 0, TopXOffset = 0 }: Measures): SharpCorner[][] {
  const [left, y] = [-BottomXDim / 2, YDim / 2];
  return [
    [
      [left, -y],
      [-left, -y],
      [left + TopXOffset + TopXDim, y],
      [left + TopXOffset, y],
    ],
  ];
}

/** How a flange meets its web and ends. */
interface Flange {
  thickness: number;
  /** In radians. A sloped flange has its thickness halfway between the middle, or the back, of the web and its edge. */
  slope?: number;
  /**
   * Rounds the inner corner between flange and web.
   */
  fillet?: number;
  /**
   * Rounds the upper corner at the tip; the lower one stays sharp.
   */
  edge?: number;
}

/** The right side of a flange at the bottom of a section, from its edge to its web. */
function flange(bottom: number, edgeAt: number, webAt: number, halfway: number, flange: Flange): SharpCorner[] {
  const { thickness, slope = 0, fillet, edge } = flange;
  // The top falls towards the edge and passes through the given thickness at `halfway`. With an
  // edge at 100, `halfway` at 50, a thickness of 10 and a slope of 0.1, the flange is about 5
  // thick at its edge. Without a slope, `halfway` has no effect.
  const topAt = (x: number) => bottom + thickness + (halfway - x) * Math.tan(slope);
  return [
    [edgeAt, bottom],
    [edgeAt, topAt(edgeAt), edge],
    [webAt, topAt(webAt), fillet],
  ];
}

/** Adds the other side, which is the same seen in a mirror. */
function withLeft(right: SharpCorner[]): SharpCorner[] {
  // The right side has to run from bottom to top. Reversed, its mirror image goes on from the top
  // and ends beside the first corner, so the loop doesn't cross itself.
  return [...right, ...right.map(([x, y, radius]): SharpCorner => [-x, y, radius]).reverse()];
}

function withTop(bottom: SharpCorner[]): SharpCorner[] {
  return [...bottom, ...upsideDown(bottom)];
}

function upsideDown(corners: SharpCorner[]): SharpCorner[] {
  // A mirror turns the direction round, and reversing restores it.
  return corners.map(([x, y, radius]): SharpCorner => [x, -y, radius]).reverse();
}

function beam(measures: Measures): SharpCorner[][] {
  const { OverallWidth: width = 0, OverallDepth = 0, WebThickness = 0, FlangeThickness = 0 } = measures;
  const ends = { slope: measures.FlangeSlope, fillet: measures.FilletRadius, edge: measures.FlangeEdgeRadius };
  // A quarter of the width is halfway between the middle of the web and the edge.
  const bottom = flange(-OverallDepth / 2, width / 2, WebThickness / 2, width / 4, {
    thickness: FlangeThickness,
    ...ends,
  });
  return [withLeft(withTop(bottom))];
}

function asymmetricBeam(measures: Measures): SharpCorner[][] {
  // IFC 2x3 has other names for the bottom flange.
  const {
    BottomFlangeWidth: bottomWidth = measures.OverallWidth ?? 0,
    BottomFlangeThickness: thickness = measures.FlangeThickness ?? 0,
    BottomFlangeFilletRadius: fillet = measures.FilletRadius,
    TopFlangeWidth: topWidth = 0,
    OverallDepth = 0,
    WebThickness = 0,
  } = measures;
  const bottom = flange(-OverallDepth / 2, bottomWidth / 2, WebThickness / 2, bottomWidth / 4, {
    thickness,
    slope: measures.BottomFlangeSlope,
    fillet,
    edge: measures.BottomFlangeEdgeRadius,
  });
  // Built as if it lay at the bottom, since `flange` only makes bottom flanges, and turned over
  // below. Without a thickness of its own it takes that of the bottom flange.
  const top = flange(-OverallDepth / 2, topWidth / 2, WebThickness / 2, topWidth / 4, {
    thickness: measures.TopFlangeThickness ?? thickness,
    slope: measures.TopFlangeSlope,
    fillet: measures.TopFlangeFilletRadius,
    edge: measures.TopFlangeEdgeRadius,
  });
  return [withLeft([...bottom, ...upsideDown(top)])];
}

/**
 * A missing width means equal legs. The section is centred on its bounding box, so with a depth of
 * 100 and a thickness of 10 the inner face of the upright leg is at x = -40.
 */
function angle({ Depth = 0, Width = Depth, Thickness = 0, FilletRadius, EdgeRadius }: Measures): SharpCorner[][] {
  const [x, y] = [Width / 2, Depth / 2];
  return [
    [
      [-x, -y],
      ...flange(-y, x, Thickness - x, 0, { thickness: Thickness, fillet: FilletRadius, edge: EdgeRadius }),
      [Thickness - x, y, EdgeRadius],
      [-x, y],
    ],
  ];
}

function tee(measures: Measures): SharpCorner[][] {
  const { Depth = 0, FlangeWidth: width = 0, WebThickness = 0, FlangeThickness = 0, WebSlope = 0 } = measures;
  const ends = { slope: measures.FlangeSlope, fillet: measures.FilletRadius, edge: measures.FlangeEdgeRadius };
  // Half the thickness of the web at a height. The given thickness holds at mid-depth, and a
  // sloped web widens towards the flange: with a thickness of 10 and a slope of 0.02, it is 5 at y
  // = 0 and about 3 at y = -100.
  const webAt = (y: number) => WebThickness / 2 + y * Math.tan(WebSlope);
  const top = flange(-Depth / 2, width / 2, webAt(Depth / 2 - FlangeThickness), width / 4, {
    thickness: FlangeThickness,
    ...ends,
  });
  return [withLeft([[webAt(-Depth / 2), -Depth / 2, measures.WebEdgeRadius], ...upsideDown(top)])];
}

function channel(measures: Measures): SharpCorner[][] {
  const { Depth = 0, FlangeWidth: width = 0, WebThickness = 0, FlangeThickness = 0 } = measures;
  const ends = { slope: measures.FlangeSlope, fillet: measures.FilletRadius, edge: measures.EdgeRadius };
  // The back of the web is at -width / 2, so 0 is halfway between it and the edge.
  const bottom = flange(-Depth / 2, width / 2, WebThickness - width / 2, 0, { thickness: FlangeThickness, ...ends });
  return [withTop([[-width / 2, -Depth / 2], ...bottom])];
}

function lippedChannel(measures: Measures): SharpCorner[][] {
  const { Depth = 0, Width = 0, WallThickness: wall = 0, Girth = 0, InternalFilletRadius: inside = 0 } = measures;
  const [x, y] = [Width / 2, Depth / 2];
  // Adding the wall keeps it equally thick round the bend: 3 inside and a wall of 2 give 5
  // outside. Without a radius inside, the outside stays sharp too.
  const outside = inside && inside + wall;
  const bottom: SharpCorner[] = [
    [-x, -y, outside],
    [x, -y, outside],
    [x, Girth - y],
    [x - wall, Girth - y],
    [x - wall, wall - y, inside],
    [wall - x, wall - y, inside],
  ];
  return [withTop(bottom)];
}

function zed(measures: Measures): SharpCorner[][] {
  const { Depth = 0, FlangeWidth = 0, WebThickness: web = 0, FlangeThickness: thickness = 0 } = measures;
  // The width of a flange includes the web.
  const edgeAt = FlangeWidth - web / 2;
  const ends = { fillet: measures.FilletRadius, edge: measures.EdgeRadius };
  const bottom = [
    [-web / 2, -Depth / 2],
    ...flange(-Depth / 2, edgeAt, web / 2, 0, { thickness, ...ends }),
  ] satisfies SharpCorner[];
  // The top is the bottom after half a turn, not a mirror image. That keeps the direction of the
  // corners, so they must not be reversed here.
  return [[...bottom, ...bottom.map(([x, y, radius]): SharpCorner => [-x, -y, radius])]];
}
