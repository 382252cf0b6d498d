/*
 * Assembles the GLSL programs for the model's faces and edges, its depth, the ground and the sky
 * from shared blocks of text. Constants of the engine are written into the text, so both sides
 * agree on the layout of textures and state bits. ELEMENT_VERTEX looks up an element's state,
 * works out its colour and opacity, and hands them to the face, edge or depth program. Elements
 * that a pass leaves out get all their vertices at one point outside the view, so none of their
 * pixels are shaded. Both stages of a program need the same defines, because these decide which
 * varyings exist and whether they are flat.
 */
import { CLIP_MARGIN, MOST_CLIP_PLANES } from '../../engine/view/clipping';
import { RenderMode } from '../../engine/view/displayStyle';
import { FAINT_LEVEL, STATES_PER_ROW, State } from './ElementStates';
import { BOXES_PER_ROW, THICKNESS_STEPS } from './MergedGeometry';

// Colours are sRGB throughout. The lighting is made to be read easily, not to be physically right.

const SHADOW = /* glsl */ `
  uniform vec3 sun;
  #ifdef SHADOWS
    uniform highp sampler2DShadow shadowMap;
    uniform mat4 shadowMatrix;
    uniform float shadowTexel;

    float sunlightAt(vec3 point, vec3 normal) {
      vec3 at = (shadowMatrix * vec4(point + normal * shadowTexel * 2.0, 1.0)).xyz * 0.5 + 0.5;
      if (max(abs(at.x - 0.5), abs(at.y - 0.5)) > 0.5) return 1.0;
      at.z = min(at.z, 1.0);
      return (textureOffset(shadowMap, at, ivec2(-1, 0)) + textureOffset(shadowMap, at, ivec2(1, 0))
        + textureOffset(shadowMap, at, ivec2(0, -1)) + textureOffset(shadowMap, at, ivec2(0, 1))) / 4.0;
    }
  #else
    float sunlightAt(vec3 point, vec3 normal) { return 1.0; }
  #endif
`;

/**
 * The third row of the view matrix is the direction towards the viewer in world coordinates, so
 * the normal and the sun have to be unit vectors in world coordinates too. A wall seen head on
 * without sun gets 0.58 + 0.25 = 0.83 of its colour, and one seen edge-on keeps 0.58, so nothing
 * turns black. The gloss is added to the three channels alike and stays white on any colour. The
 * block doesn't declare the sun itself: what includes it has to do so before, as SHADOW does for
 * pixels and ELEMENT_VERTEX for vertices.
 */
const LIGHT = /* glsl */ `
  vec3 shade(vec3 color, vec3 normal, float sunlight) {
    vec3 backward = vec3(viewMatrix[0].z, viewMatrix[1].z, viewMatrix[2].z);
    // Ceilings get no sun and are seen at a flat angle, so the floor reflects some light up to them.
    float ambient = 0.58 + 0.04 * max(normal.z, 0.0) + 0.24 * max(-normal.z, 0.0);
    float light = ambient + 0.25 * max(dot(normal, backward), 0.0) + 0.31 * sunlight * max(dot(normal, sun), 0.0);
    float gloss = 0.1 * sunlight * pow(max(dot(normal, normalize(sun + backward)), 0.0), 32.0);
    return color * light + gloss;
  }
`;

/** How the light of a face gets from its corners to its pixels. Edges fade along their length. */
const DEFINE_OF_FACE = /* glsl */ `
  #if defined(FLAT_FACES) && !defined(EDGES)
    #define of_face flat varying
  #else
    #define of_face varying
  #endif
`;

/**
 * The common head of the face, edge and depth programs. A point stays only if it is on the kept
 * side of all planes, so several planes together leave a convex volume. The array has its full
 * length in the program, but the loop reads only the first CLIP_PLANES entries, so the planes in
 * use have to come first. Without planes the test compiles to a plain false. The point and the
 * normal come from ELEMENT_VERTEX only where vertices aren't lit, which is why FACE_FRAGMENT
 * leaves this block out otherwise.
 */
const ELEMENT_FRAGMENT = /* glsl */ `
  ${DEFINE_OF_FACE}
  uniform vec4 clipPlanes[${MOST_CLIP_PLANES}];
  varying vec3 vPoint;
  of_face vec3 vNormal;
  of_face vec4 vColor;

  // Positive where the plane keeps the point. The margin keeps a surface that lies in the plane from flickering.
  float heightAbove(vec4 plane) { return dot(plane, vec4(vPoint, 1.0)) + ${CLIP_MARGIN}; }

  bool isCutOff() {
    #if CLIP_PLANES > 0
      for (int i = 0; i < CLIP_PLANES; i++) if (heightAbove(clipPlanes[i]) < 0.0) return true;
    #endif
    return false;
  }
`;

/** In the ordinary style, a sketch is lit at its vertices, which is quicker. */
const DEFINE_LIT_VERTICES = /* glsl */ `
  #if defined(SKETCH) && !defined(SHADOWS) && CLIP_PLANES == 0 && RENDER_MODE == ${RenderMode.SmoothShade}
    #define LIT_VERTICES
  #endif
`;

/** Which elements a pass draws: the background is those that are greyed out. */
export const Share = { All: 0, Background: 1, Foreground: 2 };

/**
 * Where elements are faded, translucent faces are drawn twice: first all of them, and then the nearest ones once more, on
 * top. So the nearest elements stand out, and those behind them still show. Each time they are more translucent, and a single
 * face before an opaque one looks as if it were drawn once: 1 - (1 - a(1 + a) / 2)(1 - a / (2 + a)) = a. Glass comes after
 * the faded elements, with all its faces from the farthest to the nearest, and so keeps its tint.
 */
export const Layer = { Only: 0, Lower: 1, Nearest: 2, NearestGlass: 3 };

/** Reads the element's state, and moves the vertex out of sight unless the pass draws such opacities. */
export const ELEMENT_VERTEX = /* glsl */ `
  ${DEFINE_LIT_VERTICES}
  ${DEFINE_OF_FACE}
  const vec3 HIGHLIGHT = vec3(1.0, 0.16, 0.72);
  // Rooms and glass are so translucent that their highlight would hardly show.
  const float LEAST_SELECTED_OPACITY = 0.4;
  uniform highp usampler2D states;
  uniform vec2 opacityRange;
  uniform int share;
  uniform int layer;
  uniform float viewHeight;
  #ifdef BOXES
    uniform highp sampler2D boxes;
  #else
    attribute vec4 surface;
    attribute vec4 tint;
    attribute float element;
  #endif
  of_face vec4 vColor;
  #ifdef ROUNDED_CORNERS
    uniform vec2 cornerSteps;
  #endif
  #ifdef LIT_VERTICES
    #if defined(DOUBLE_SIDED) && !defined(BOXES)
      of_face vec4 vBackColor;
    #endif
    uniform vec3 sun;
    ${LIGHT}
  #else
    varying vec3 vPoint;
    of_face vec3 vNormal;
  #endif
  #ifdef HAS_PLACES
    #ifdef BOXES
      #define place float(gl_VertexID / 12)
    #else
      attribute float place;
    #endif
    flat varying float vPlace;
  #endif
  #ifdef EDGES
    // Where it covers a pixel in part, a line's depth is extrapolated beyond its end. A line that points at the eye would
    // come out in front of the roof that hides it, as a dark speck. Centroids stay within the line.
    centroid varying vec2 vDepth;
  #endif

  #ifdef BOXES
    vec3 point;
    vec4 surface;
    vec4 tint;
    float element;

    // Twelve vertices for each box: the corners of the three sides that are turned to the eye, or of the others.
    void readBox() {
      int box = gl_VertexID / 12;
      int corner = gl_VertexID % 12;
      ivec2 at = ivec2(box % ${BOXES_PER_ROW} * 4, box / ${BOXES_PER_ROW});
      vec4 middle = texelFetch(boxes, at, 0);
      vec4 x = texelFetch(boxes, at + ivec2(1, 0), 0);
      vec4 y = texelFetch(boxes, at + ivec2(2, 0), 0);
      vec4 z = texelFetch(boxes, at + ivec2(3, 0), 0);
      vec3 outwards = isOrthographic ? vec3(viewMatrix[0].z, viewMatrix[1].z, viewMatrix[2].z) : cameraPosition - middle.xyz;
      #ifdef FAR_SIDES
        outwards = -outwards;
      #endif
      mat3 axes = mat3(
        dot(x.xyz, outwards) < 0.0 ? -x.xyz : x.xyz,
        dot(y.xyz, outwards) < 0.0 ? -y.xyz : y.xyz,
        dot(z.xyz, outwards) < 0.0 ? -z.xyz : z.xyz
      );
      int side = corner / 4;
      vec3 u = axes[(side + 1) % 3];
      vec3 v = axes[(side + 2) % 3];
      vec3 normal = cross(u, v);
      // The corners have to run counter-clockwise as seen from outside.
      if (dot(normal, outwards) < 0.0) {
        normal = -normal;
        vec3 first = u;
        u = v;
        v = first;
      }
      point = middle.xyz + axes[side] + ((corner & 1) == 0 ? u : -u) + ((corner & 2) == 0 ? v : -v);
      surface = vec4(normal, 0.0);
      element = middle.w;
      int color = int(x.w);
      tint = vec4(ivec4(color >> 16, color >> 8, color, 255) & 255) / 255.0;
    }
  #endif

  void main() {
    #ifdef BOXES
      readBox();
    #else
      vec3 point = position;
    #endif
    int index = int(element);
    uint state = texelFetch(states, ivec2(index % ${STATES_PER_ROW}, index / ${STATES_PER_ROW}), 0).r;
    uint level = state & ${State.LevelMask}u;
    vec3 color = (state & ${State.HasColor}u) == 0u ? tint.rgb : vec3(uvec3(state >> 24, state >> 16, state >> 8) & 255u) / 255.0;
    float opacity = level == ${State.OwnOpacity}u ? tint.a : float(level) / ${State.Opaque}.0;
    if ((state & ${State.IsLimit}u) != 0u) opacity = min(opacity, tint.a);
    bool isFaint = (state & ${State.HasColor | State.IsLimit}u) == ${State.HasColor}u && level <= ${FAINT_LEVEL}u;
    bool isGlass = isFaint || opacity == tint.a;
    #if !defined(EDGES) && RENDER_MODE == ${RenderMode.HiddenLine}
      color = vec3(0.98);
    #endif
    if ((state & ${State.IsSelected}u) != 0u && level != 0u) {
      color = mix(color, HIGHLIGHT, 0.85);
      opacity = max(opacity, LEAST_SELECTED_OPACITY);
    }
    int ownShare = (state & ${State.IsBackground}u) != 0u ? ${Share.Background} : ${Share.Foreground};
    bool isDrawn = opacity >= opacityRange.x && opacity <= opacityRange.y && (share == ${Share.All} || share == ownShare);
    #ifndef EDGES
      if (layer >= ${Layer.Nearest} && isGlass != (layer == ${Layer.NearestGlass})) isDrawn = false;
    #endif
    if (layer == ${Layer.Lower}) opacity /= 2.0 + opacity;
    if (layer >= ${Layer.Nearest}) opacity *= (1.0 + opacity) / 2.0;
    #ifdef LIT_VERTICES
      vec3 normal = normalize(surface.xyz);
      #ifdef FAR_SIDES
        normal = -normal;
      #endif
      #if defined(DOUBLE_SIDED) && !defined(BOXES)
        vBackColor = vec4(shade(color, -normal, 1.0), opacity);
      #endif
      color = shade(color, normal, 1.0);
    #else
      vPoint = point;
      vNormal = surface.xyz;
    #endif
    vColor = vec4(color, opacity);
    #ifdef HAS_PLACES
      vPlace = place;
    #endif
    gl_Position = projectionMatrix * (viewMatrix * vec4(point, 1.0));
    #ifdef ROUNDED_CORNERS
      if (gl_Position.w > 0.0)
        gl_Position.xy = round(gl_Position.xy / gl_Position.w * cornerSteps) / cornerSteps * gl_Position.w;
    #endif
    #ifdef EDGES
      vDepth = gl_Position.zw;
      // The edges of what appears tiny would blacken it.
      float pixels = exp2(surface.w / ${THICKNESS_STEPS}.0) * projectionMatrix[1][1] * viewHeight / 2.0 / max(gl_Position.w, 0.001);
      #if RENDER_MODE >= ${RenderMode.SolidFill}
        vColor.a *= mix(0.15, 0.75, smoothstep(1.0, 10.0, pixels));
      #endif
    #endif
    if (!isDrawn) gl_Position = vec4(2.0, 2.0, 2.0, 1.0);
  }
`;

/**
 * Lights a face per pixel and makes cut solids look filled. The slope of the depth is taken before
 * any discard, after which derivatives are undefined. For a cut-off point, the planes give an
 * interval on the line to the eye: heights of -2 and 5 with slopes of 1 and -1 mean entry at 2 and
 * exit at 5, which counts if the eye is farther than 5 and the exit lies in the same part. A
 * positive lift brings a pixel nearer. Behind the volume the outside is lifted and the inside
 * lowered, so the outside wins where they meet.
 */
const SHADED_FACE = /* glsl */ `
  ${ELEMENT_FRAGMENT}
  ${SHADOW}
  ${LIGHT}
  uniform bool fillsCuts;
  uniform float strength;

  // 1 on the outline of a round surface. Without shading, nothing else would show a pipe.
  float outline(vec3 backward) {
    float facing = dot(normalize(vNormal), isOrthographic ? backward : normalize(cameraPosition - vPoint));
    float pixelsAway = facing * facing / max(fwidth(facing * facing), 1e-6);
    return 1.0 - smoothstep(0.5, 1.5, pixelsAway);
  }

  #ifdef HAS_PLACES
    uniform highp sampler2D boxes;
    flat varying float vPlace;

    bool isWithinPart(vec3 point) {
      ivec2 at = ivec2(int(vPlace) % ${BOXES_PER_ROW} * 4, int(vPlace) / ${BOXES_PER_ROW});
      vec3 fromMiddle = point - texelFetch(boxes, at, 0).xyz;
      for (int i = 1; i < 4; i++) {
        vec3 axis = texelFetch(boxes, at + ivec2(i, 0), 0).xyz;
        if (abs(dot(fromMiddle, axis)) >= dot(axis, axis)) return false;
      }
      return true;
    }
  #endif

  // Whether the line from this cut-off point to the eye enters the clip volume, and leaves it again within the same part.
  // Only the opaque pass asks, since translucent solids don't look filled.
  bool isBehindClipVolume(vec3 backward) {
    #if CLIP_PLANES > 1 && defined(OPAQUE_PASS)
      vec3 toEye = isOrthographic ? backward : normalize(cameraPosition - vPoint);
      float entry = 0.0;
      float exit = 1e30;
      for (int i = 0; i < CLIP_PLANES; i++) {
        float height = heightAbove(clipPlanes[i]);
        float slope = dot(clipPlanes[i].xyz, toEye);
        if (slope > 0.0) entry = max(entry, -height / slope);
        else exit = min(exit, height / max(-slope, 1e-9));
      }
      bool leaves = entry < exit && exit < (isOrthographic ? 1e30 : distance(cameraPosition, vPoint));
      return leaves && isWithinPart(vPoint + toEye * exit);
    #else
      return false;
    #endif
  }

  // Whether a plane has cut away the near side of the solid whose far side is at this point. Opaque solids hide their far
  // sides by themselves. For others, it counts whether the line to the eye leaves the clip volume within the part's box.
  bool isCutOpen(vec3 backward) {
    #if CLIP_PLANES > 0 && defined(HAS_PLACES) && !defined(OPAQUE_PASS)
      vec3 toEye = isOrthographic ? backward : normalize(cameraPosition - vPoint);
      float eye = isOrthographic ? 1e30 : distance(cameraPosition, vPoint);
      float exit = eye;
      for (int i = 0; i < CLIP_PLANES; i++) {
        float slope = dot(clipPlanes[i].xyz, toEye);
        if (slope < 0.0) exit = min(exit, heightAbove(clipPlanes[i]) / -slope);
      }
      return exit < eye && isWithinPart(vPoint + toEye * exit);
    #else
      return true;
    #endif
  }

  void main() {
    vec3 backward = vec3(viewMatrix[0].z, viewMatrix[1].z, viewMatrix[2].z);
    float depthSlope = fwidth(gl_FragCoord.z);
    // A solid that passes right through a box has its far wall behind the box, and needs that wall to look filled.
    bool isGone = isCutOff();
    if (isGone && !(fillsCuts && isBehindClipVolume(backward))) discard;
    vec3 color = vColor.rgb;
    float opacity = vColor.a * strength;
    #if RENDER_MODE == ${RenderMode.SmoothShade}
      vec3 normal = normalize(gl_FrontFacing ? vNormal : -vNormal);
      color = shade(color, normal, sunlightAt(vPoint, normal));
    #else
      float onOutline = outline(backward);
      color *= 1.0 - 0.6 * onOutline;
      #if RENDER_MODE == ${RenderMode.Wireframe}
        opacity *= onOutline;
      #endif
    #endif
    #if CLIP_PLANES > 0
      // A cut exposes the solid's inside. Drawn without shading, and over the floor that it touches, it looks filled.
      bool isInside = fillsCuts && !gl_FrontFacing && isCutOpen(backward);
      if (isInside) color = vColor.rgb * 0.45;
      // More lift than this would show the underside of a thin floor in place of its top.
      const float FLOOR_LIFT = 2e-7;
      // Behind the box the outside has to win along a solid's outline, or the outline would show.
      float lift = isGone ? (isInside ? -1.0 : 1.0) * (depthSlope + FLOOR_LIFT) : (isInside ? FLOOR_LIFT : 0.0);
      gl_FragDepth = gl_FragCoord.z - lift;
    #endif
    // The outside of a solid behind the box hides that solid's inside, and leaves the pixel to the background.
    gl_FragColor = isGone && gl_FrontFacing ? vec4(0.0) : vec4(color, opacity);
  }
`;

/**
 * Takes the short way where the vertices are already lit: there are no planes or shadows to test
 * then, so a pixel only picks the colour of the side that it shows. Boxes and single-sided faces
 * have one colour, and vBackColor is just another name for it. The conditions for LIT_VERTICES and
 * for vBackColor are the same as in ELEMENT_VERTEX and have to change together with them, or the
 * stages would no longer link. The varyings of the other branch come with SHADED_FACE.
 */
export const FACE_FRAGMENT = /* glsl */ `
  ${DEFINE_LIT_VERTICES}
  #ifdef LIT_VERTICES
    ${DEFINE_OF_FACE}
    uniform float strength;
    of_face vec4 vColor;
    #if defined(DOUBLE_SIDED) && !defined(BOXES)
      of_face vec4 vBackColor;
    #else
      #define vBackColor vColor
    #endif

    void main() {
      gl_FragColor = gl_FrontFacing ? vColor : vBackColor;
    }
  #else
    ${SHADED_FACE}
  #endif
`;

/**
 * Writes the depth itself, from the clip coordinates that ELEMENT_VERTEX passes on when EDGES is
 * defined. Their quotient runs from -1 to 1, and the depth buffer from 0 to 1: z = 0.5 and w = 2
 * give 0.25, and so a depth of 0.625. The division has to wait until here, since z and w can be
 * interpolated along the line but their quotient can't in the same way. Edges take the element's
 * colour, darkened less in wireframe. Their opacity already includes the fading of tiny elements.
 */
export const EDGE_FRAGMENT = /* glsl */ `
  ${ELEMENT_FRAGMENT}
  uniform float strength;
  centroid varying vec2 vDepth;

  void main() {
    if (isCutOff()) discard;
    gl_FragDepth = 0.5 + 0.5 * vDepth.x / vDepth.y;
    gl_FragColor = vec4(vColor.rgb * (RENDER_MODE == ${RenderMode.Wireframe} ? 0.7 : 0.3), vColor.a * strength);
  }
`;

/**
 * The colour is the same for all pixels, so only the depth and the covered area tell anything.
 * Points that a plane cuts off are discarded and leave no depth behind. Opacity needs no test
 * here, because ELEMENT_VERTEX has already moved the elements outside opacityRange out of sight.
 */
export const DEPTH_FRAGMENT = /* glsl */ `
  ${ELEMENT_FRAGMENT}

  void main() {
    if (isCutOff()) discard;
    gl_FragColor = vec4(1.0);
  }
`;

/**
 * The point is in world coordinates, so the grid and the shadow stay in place when the disc is
 * moved or scaled. The distance from the centre is taken before the model matrix instead:
 * GROUND_FRAGMENT fades the disc out completely at a distance of 1, whatever its size in the
 * world.
 */
export const GROUND_VERTEX = /* glsl */ `
  varying vec3 vPoint;
  varying vec2 vFromCentre;

  void main() {
    vPoint = (modelMatrix * vec4(position, 1.0)).xyz;
    vFromCentre = position.xy;
    gl_Position = projectionMatrix * viewMatrix * vec4(vPoint, 1.0);
  }
`;

/** A disc that fades towards its rim, with the grid and the model's shadow on it. */
export const GROUND_FRAGMENT = /* glsl */ `
  ${SHADOW}
  uniform bool hasGround;
  uniform float gridStep;
  varying vec3 vPoint;
  varying vec2 vFromCentre;

  float gridLines(float size) {
    vec2 cell = vPoint.xy / size;
    vec2 perPixel = fwidth(cell);
    vec2 away = abs(fract(cell - 0.5) - 0.5) / perPixel;
    return (1.0 - min(min(away.x, away.y), 1.0)) * (1.0 - smoothstep(0.1, 0.4, max(perPixel.x, perPixel.y)));
  }

  void main() {
    float opacity = 0.25 * (1.0 - sunlightAt(vPoint, vec3(0.0, 0.0, 1.0)));
    if (hasGround) opacity += 0.2;
    #ifdef GRID
      opacity += 0.15 * gridLines(gridStep) + 0.25 * gridLines(gridStep * 10.0);
    #endif
    gl_FragColor = vec4(0.22, 0.28, 0.34, 1.0) * opacity * (1.0 - smoothstep(0.15, 1.0, length(vFromCentre)));
  }
`;

/**
 * The positions are used as screen coordinates directly, so the camera's place has no influence.
 * Dividing by the projection's scales gives the ray through a corner in camera space: with a scale
 * of 1, the middle of the upper border becomes (0, 1, -1), which is 45 degrees upwards.
 * Multiplying by the matrix from the left applies its transpose, which for a rotation is the
 * inverse, and so turns the ray into world space. It isn't normalized here, since only the raw ray
 * can be interpolated linearly across the screen.
 */
export const SKY_VERTEX = /* glsl */ `
  varying vec3 vDirection;

  void main() {
    vDirection = vec3(position.x / projectionMatrix[0][0], position.y / projectionMatrix[1][1], -1.0) * mat3(viewMatrix);
    gl_Position = vec4(position.xy, 0.0, 1.0);
  }
`;

/**
 * The height is the sine of the angle above the horizon, which holds only after normalizing, as
 * interpolated rays differ in length. The root makes the colour change fastest near the horizon:
 * at 30 degrees the height is 0.5, and the mix is already 71% of the way to the far colour. At a
 * height of 0 both far colours have no weight, so sky and ground meet without a seam.
 */
export const SKY_FRAGMENT = /* glsl */ `
  varying vec3 vDirection;

  void main() {
    float height = normalize(vDirection).z;
    vec3 horizon = vec3(0.89, 0.94, 0.98);
    vec3 farEnd = height > 0.0 ? vec3(0.33, 0.58, 0.88) : vec3(0.66, 0.68, 0.66);
    gl_FragColor = vec4(mix(horizon, farEnd, sqrt(abs(height))), 1.0);
  }
`;
