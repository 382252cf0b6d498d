import {
  type BufferAttribute,
  type BufferGeometry,
  type Camera,
  FrontSide,
  LineSegments,
  Mesh,
  PlaneGeometry,
  Scene,
  ShaderMaterial,
  type ShaderMaterialParameters,
  type WebGLRenderer,
} from 'three';
import { add, dot } from '../../engine/model/geometry/vectors';
import type { ViewCamera } from '../../engine/model/types';
import { centreOf, diagonalOf } from '../../engine/view/camera';
import { MOST_CLIP_PLANES } from '../../engine/view/clipping';
import { RenderMode } from '../../engine/view/displayStyle';
import { GROUND_RADIUS, gridStepOf } from '../../engine/view/grid';
import type { ModelView } from '../../engine/view/ModelView';
import { ClusterPasses } from './ClusterPasses';
import type { CornerGrid } from './CornerGrid';
import { ElementStates } from './ElementStates';
import { GhostPasses } from './GhostPasses';
import { MergedGeometry } from './MergedGeometry';
import {
  createAttributes,
  createBoxes,
  createGeometry,
  createIndices,
  createStateTexture,
  type Pass,
  replaceIndex,
} from './passes';
import {
  BACKGROUND,
  BEHIND_EDGES,
  BLENDED,
  COVERED,
  COVERED_STRENGTH,
  FOREGROUND_STRENGTH,
  NEAREST,
  OPAQUE,
  TRANSLUCENT,
  UNFILLED_STRENGTH,
  VISIBLE,
} from './passLooks';
import { Sketch } from './Sketch';
import { Sunlight } from './Sunlight';
import * as shaders from './shaders';
import { Layer, Share } from './shaders';
import { TranslucentPasses } from './TranslucentPasses';

/** How far from the eye a corner of the near plane can be, in diagonals of the model, for an eye within the model. */
const NEAR_PLANE_REACH = 1 / 1200;

/** The three.js objects that draw one view: a fixed number of passes over the merged geometry. */
export class ModelScene {
  readonly root = new Scene();
  readonly #merged: MergedGeometry;
  readonly #states: ElementStates;
  readonly #sunlight: Sunlight;
  readonly #attributes;
  readonly #indices;
  readonly #boxes;
  readonly #uniforms;
  /** The outsides of the solids, for a camera that cannot see their insides. */
  readonly #solids: ClusterPasses;
  readonly #passes;
  readonly #sketch: Sketch;
  /** For opaque parts that the user or the view has made translucent. */
  readonly #translucentSketch: Sketch;
  readonly #translucentPasses: TranslucentPasses;
  readonly #unsubscribe: () => void;
  #ghosts: GhostPasses | null = null;
  /** What the passes over chosen elements have in their geometries. */
  readonly #drawnElements = new Map<Pass, ReadonlySet<number>>();
  /** The kinds of pictures whose shaders fit the present style. */
  readonly #compiled = new Set<'sketch' | 'whole'>();
  /** The clip planes with which the shadows were drawn, or null if they are out of date. */
  #shadowedPlanes: string | null = null;

  constructor(
    readonly view: ModelView,
    private readonly cornerGrid: CornerGrid | null = null,
  ) {
    const { geometry, extent } = view.scene.model;
    this.#merged = MergedGeometry.of(geometry);
    this.#states = new ElementStates(view);
    this.#sunlight = new Sunlight(extent);
    this.#attributes = createAttributes(this.#merged);
    this.#indices = createIndices(this.#merged);
    this.#boxes = createBoxes(this.#merged);
    this.#uniforms = this.#createUniforms();
    this.#solids = this.#createSolids();
    this.#passes = this.#createPasses();
    const attributes = { ...this.#attributes };
    this.#translucentPasses = new TranslucentPasses(this.#merged, this.#states, this.#passes, attributes);
    this.#sketch = this.#createSketch(this.#passes.opaque, { defines: { OPAQUE_PASS: true } }, OPAQUE);
    this.#translucentSketch = this.#createSketch(
      this.#passes.translucent,
      { ...BLENDED, polygonOffset: false },
      TRANSLUCENT,
    );
    this.#unsubscribe = view.elementsChanged.subscribe((elements) => {
      this.#states.update(elements);
      this.#translucentPasses.updateElements();
      this.#uniforms.states.value.needsUpdate = true;
      this.#updateGhosts();
      this.invalidateShadows();
    });
    this.#updateGhosts();
  }

  /** Whether `refine` may change the picture. */
  get isRough(): boolean {
    return this.#translucentPasses.isRough;
  }

  /** Prepares what the first picture of a small model does without. */
  refine(): void {
    this.#translucentPasses.refine();
  }

  /**
   * Brings the passes up to date with the view. A sketch is quicker to draw: it lacks edges, unless the style shows
   * nothing else, and parts that appear thinner than `sketchPixels` are boxes.
   */
  update(camera: ViewCamera, sketchPixels: number | null = null): void {
    const { style } = this.view.state;
    const isSketch = sketchPixels !== null;
    const hasFaces = style.renderMode !== RenderMode.Wireframe;
    const isOpaque = hasFaces && style.fill;
    const { sky, ground, opaque, translucent, edges, coveredEdges, foreground, coveredSelection } = this.#passes;
    sky.visible = style.sky && camera.isPerspective;
    ground.visible = style.ground || style.grid || style.shadows;
    opaque.visible = isOpaque;
    // In a wireframe, the translucent pass draws the outlines of all round surfaces. Without fill, all faces.
    translucent.material.uniforms.opacityRange.value = isOpaque ? TRANSLUCENT : VISIBLE;
    translucent.material.uniforms.strength.value = hasFaces && !style.fill ? UNFILLED_STRENGTH : 1;
    edges.visible = (style.visEdges && !isSketch) || style.renderMode < RenderMode.SolidFill;
    coveredEdges.visible = hasFaces && style.hidEdges && !isSketch;
    foreground.visible = isOpaque && this.view.scene.paints.forced.size > 0;
    coveredSelection.visible = hasFaces && this.view.scene.selection.highlighted.size > 0;

    const uniforms = this.#uniforms;
    uniforms.fillsCuts.value = style.fill;
    uniforms.hasGround.value = style.ground;
    uniforms.viewHeight.value = this.view.size.height;
    const planes = this.view.clipPlanes(camera);
    // A section leaves pixels to the background that have a depth. Otherwise the test only saves work.
    ground.material.depthTest = planes.length === 0;
    uniforms.clipPlanes.value.fill(0).set(planes.flatMap(({ point, normal }) => [...normal, -dot(normal, point)]));
    const sketchPasses = this.#sketches.flatMap(({ passes }) => passes);
    this.#define([ground], { GRID: style.grid });
    this.#define([this.#solids, ...sketchPasses, ...Object.values(this.#passes)], {
      CLIP_PLANES: planes.length,
      SHADOWS: style.shadows && style.renderMode === RenderMode.SmoothShade,
      RENDER_MODE: style.renderMode,
      ROUNDED_CORNERS: this.cornerGrid !== null,
      FLAT_FACES: this.#merged.hasFlatFaces,
    });
    this.#provideBoxes(planes.length > 1);
    // Leaving out the insides of solids, where none can be seen, halves the work.
    const showsInsides = planes.length > 0 || this.#isWithinElement(camera);
    const hasBoxes = sketchPixels !== null && isOpaque && !edges.visible;
    for (const sketch of this.#sketches) sketch.root.visible = false;
    if (hasBoxes) {
      const { size } = this.view;
      const cut = { camera, size, insidesWithin: Infinity, hasFarSides: true };
      const intact = { camera, size, insidesWithin: showsInsides ? this.#nearPlaneReach : -1, hasFarSides: false };
      this.#sketch.show(sketchPixels, planes.length > 0 ? cut : intact);
      if (this.#translucentPasses.needsSketch) this.#translucentSketch.show(sketchPixels, cut);
    }
    this.#arrangeTranslucent(camera, isOpaque, hasBoxes);
    const hasSolids = isOpaque && !hasBoxes && !showsInsides;
    this.#solids.root.visible = hasSolids;
    if (hasSolids) this.#solids.show(({ start, end }) => [start, end]);
    const { solidIndexCount, opaqueIndexCount } = this.#merged;
    this.#updateRanges(hasBoxes ? opaqueIndexCount : hasSolids ? solidIndexCount : 0);
    this.#ghosts?.follow();
  }

  /**
   * Compiles the shaders if the style needs others, by drawing nothing with each of them. The first use of a shader waits
   * for whatever is being drawn, so the page would stand still for each pass of a large model. Call after `update`.
   */
  compile(renderer: WebGLRenderer, camera: Camera, isSketch: boolean): void {
    const kind = isSketch ? 'sketch' : 'whole';
    if (this.#compiled.has(kind)) return;
    this.#compiled.add(kind);
    const geometries: BufferGeometry[] = [];
    this.root.traverseVisible((object) => 'geometry' in object && geometries.push((object as Pass).geometry));
    const ranges = geometries.map(({ drawRange }) => ({ ...drawRange }));
    for (const geometry of geometries) geometry.setDrawRange(0, 0);
    renderer.render(this.root, camera);
    for (const [i, { start, count }] of ranges.entries()) geometries[i].setDrawRange(start, count);
  }

  /** Call after `update`. */
  drawShadows(renderer: WebGLRenderer): void {
    const planes = this.#uniforms.clipPlanes.value.join();
    if (!this.view.state.style.shadows || planes === this.#shadowedPlanes) return;
    this.#shadowedPlanes = planes;
    this.#sunlight.castShadows(renderer, this.#passes.shadow);
  }

  invalidateShadows(): void {
    this.#shadowedPlanes = null;
  }

  dispose(): void {
    this.#unsubscribe();
    // Some of them may belong to no other geometry any more, and would stay on the graphics card.
    this.#passes.opaque.geometry.attributes = this.#translucentPasses.attributes;
    for (const { geometry, material } of Object.values(this.#passes)) {
      geometry.dispose();
      material.dispose();
    }
    this.#translucentPasses.dispose();
    this.#uniforms.states.value.dispose();
    this.#solids.dispose();
    for (const sketch of this.#sketches) sketch.dispose();
    this.#boxes.texture.dispose();
    this.#sunlight.dispose();
    this.#ghosts?.dispose();
  }

  get #sketches(): Sketch[] {
    return [this.#sketch, this.#translucentSketch];
  }

  #updateGhosts(): void {
    const { ghosts } = this.view.scene.paints;
    if (ghosts?.geometry !== this.#ghosts?.geometry) {
      const { opaque, edges, translucent, nearest, nearestGlass, nearestEdges } = this.#passes;
      const followed = [opaque, edges, translucent, nearest, nearestGlass, nearestEdges];
      this.#ghosts?.dispose();
      this.#ghosts = ghosts ? new GhostPasses(ghosts.geometry, followed) : null;
      if (this.#ghosts) this.root.add(this.#ghosts.root);
    }
    if (ghosts) this.#ghosts?.updateStates(this.view, ghosts);
  }

  #createUniforms() {
    return {
      ...this.#sunlight.uniforms,
      states: { value: createStateTexture(this.#states.data) },
      boxes: { value: this.#boxes.texture },
      clipPlanes: { value: new Float32Array(MOST_CLIP_PLANES * 4) },
      viewHeight: { value: 1 },
      cornerSteps: { value: this.cornerGrid?.steps },
      fillsCuts: { value: false },
      hasGround: { value: false },
      gridStep: { value: gridStepOf(this.view.scene.model.extent) },
    };
  }

  #createSolids(): ClusterPasses {
    const { solids, starts } = this.#merged;
    const material = this.#material(
      { fragmentShader: shaders.FACE_FRAGMENT, ...BEHIND_EDGES, side: FrontSide },
      OPAQUE,
    );
    const passes = new ClusterPasses(
      solids,
      () => this.#geometry(this.#indices.triangles),
      (place) => starts[place],
      material,
    );
    this.root.add(passes.root);
    return passes;
  }

  /** Draws quickly what a pass draws. */
  #createSketch(pass: Pass, look: ShaderMaterialParameters, opacityRange: number[]): Sketch {
    const sketch = new Sketch({
      merged: this.#merged,
      boxes: this.#boxes,
      createGeometry: () => this.#geometry(this.#indices.triangles),
      createMaterial: ({ defines, ...parameters }) =>
        this.#material(
          {
            ...BEHIND_EDGES,
            ...parameters,
            ...look,
            fragmentShader: shaders.FACE_FRAGMENT,
            defines: { ...look.defines, ...defines },
          },
          opacityRange,
        ),
    });
    // Parts of translucent materials come last in the whole picture, and the translucent pass draws them in a sketch too.
    // The order of a group would count before that of the passes.
    sketch.root.traverse((object) => {
      if ('isMesh' in object) object.renderOrder = pass.renderOrder - 0.5;
    });
    this.root.add(sketch.root);
    return sketch;
  }

  /** In the order in which they are drawn. */
  #createPasses() {
    const { triangles, lines } = this.#indices;
    const faces = { fragmentShader: shaders.FACE_FRAGMENT, ...BEHIND_EDGES };
    const translucentFaces = { ...faces, polygonOffset: false, defines: { HAS_PLACES: true } };
    const edges = { fragmentShader: shaders.EDGE_FRAGMENT, defines: { EDGES: true } };
    const drawn = {
      opaque: new Mesh(this.#geometry(triangles), this.#material({ ...faces, defines: { OPAQUE_PASS: true } }, OPAQUE)),
      ground: this.#createGround(),
      sky: this.#createSky(),
      edges: new LineSegments(this.#geometry(lines), this.#material({ ...edges, ...BLENDED }, VISIBLE)),
      coveredEdges: new LineSegments(
        this.#geometry(lines),
        this.#material({ ...edges, ...COVERED }, VISIBLE, COVERED_STRENGTH.edges),
      ),
      background: new Mesh(
        this.#geometry(triangles),
        this.#material({ ...translucentFaces, ...BLENDED }, TRANSLUCENT, 1, Share.Background),
      ),
      // Not moved back, so that a room lies in front of the floor and the cupboards that it touches, and does not flicker.
      translucent: new Mesh(
        this.#geometry(triangles),
        this.#material({ ...translucentFaces, ...BLENDED }, TRANSLUCENT),
      ),
      foreground: new Mesh(
        this.#geometry(null),
        this.#material({ ...faces, ...BLENDED }, VISIBLE, FOREGROUND_STRENGTH),
      ),
      nearest: new Mesh(
        this.#geometry(triangles),
        this.#material({ ...translucentFaces, ...NEAREST }, TRANSLUCENT, 1, Share.Foreground, Layer.Nearest),
      ),
      nearestGlass: new Mesh(
        this.#geometry(triangles),
        this.#material({ ...translucentFaces, ...NEAREST }, TRANSLUCENT, 1, Share.Foreground, Layer.NearestGlass),
      ),
      nearestEdges: new LineSegments(
        this.#geometry(lines),
        this.#material({ ...edges, ...BLENDED }, TRANSLUCENT, 1, Share.Foreground, Layer.Nearest),
      ),
      coveredSelection: new Mesh(
        this.#geometry(null),
        this.#material({ fragmentShader: shaders.FACE_FRAGMENT, ...COVERED }, VISIBLE, COVERED_STRENGTH.selection),
      ),
    } satisfies Record<string, Pass>;
    const shadow = new Mesh(
      this.#geometry(triangles),
      this.#material({ ...faces, fragmentShader: shaders.DEPTH_FRAGMENT }, OPAQUE),
    );
    for (const [renderOrder, pass] of [...Object.values(drawn), shadow].entries()) {
      pass.renderOrder = renderOrder;
      pass.frustumCulled = false;
    }
    this.root.add(...Object.values(drawn));
    return { ...drawn, shadow };
  }

  #createSky() {
    const shading = { vertexShader: shaders.SKY_VERTEX, fragmentShader: shaders.SKY_FRAGMENT };
    return new Mesh(new PlaneGeometry(2, 2), new ShaderMaterial({ ...shading, ...BACKGROUND }));
  }

  #createGround() {
    const { extent } = this.view.scene.model;
    const shading = { vertexShader: shaders.GROUND_VERTEX, fragmentShader: shaders.GROUND_FRAGMENT };
    const ground = new Mesh(new PlaneGeometry(2, 2), this.#material({ ...shading, ...BACKGROUND }, VISIBLE));
    const [x, y] = centreOf(extent);
    // A little below the model, so that its lowest faces do not flicker.
    ground.position.set(x, y, extent.min[2] - diagonalOf(extent) / 2000);
    ground.scale.setScalar(diagonalOf(extent) * GROUND_RADIUS);
    return ground;
  }

  #geometry(index: BufferAttribute | null): BufferGeometry {
    return createGeometry(this.#attributes, index);
  }

  #material(
    parameters: ShaderMaterialParameters,
    opacityRange: number[],
    strength = 1,
    share: number = Share.All,
    layer: number = Layer.Only,
  ): ShaderMaterial {
    const uniforms = {
      ...this.#uniforms,
      opacityRange: { value: opacityRange },
      strength: { value: strength },
      share: { value: share },
      layer: { value: layer },
    };
    return new ShaderMaterial({ vertexShader: shaders.ELEMENT_VERTEX, uniforms, ...parameters });
  }

  /** Behind a section box, only the far walls of the solids that it cuts open are drawn. The parts' boxes tell which. */
  #provideBoxes(isNeeded: boolean): void {
    const { opaque } = this.#passes;
    this.#define([opaque, ...this.#sketch.passes], { HAS_PLACES: isNeeded });
    if (!isNeeded || opaque.geometry.attributes.place) return;
    for (const root of [opaque, this.#sketch.root]) {
      root.traverse((object) => {
        const { geometry } = object as Pass;
        if (geometry?.attributes.element) geometry.attributes = this.#translucentPasses.withPlaces();
      });
    }
  }

  /** Shaders are compiled for the present style: what a branch leaves out would still slow every pixel down. */
  #define(passes: Pick<Pass, 'material'>[], defines: Record<string, number | boolean>): void {
    const names = Object.keys(defines);
    for (const { material } of passes) {
      if (names.every((name) => material.defines[name] === defines[name])) continue;
      material.defines = { ...material.defines, ...defines };
      material.needsUpdate = true;
      this.#compiled.clear();
    }
  }

  /** Also true near an element, where the near plane may cut it open. */
  #isWithinElement({ eye, isPerspective }: ViewCamera): boolean {
    const reach = this.#nearPlaneReach;
    const [min, max] = [-reach, reach].map((offset) => add(eye, [offset, offset, offset]));
    return isPerspective && this.view.scene.picker.elementsNear({ min, max }).length > 0;
  }

  get #nearPlaneReach(): number {
    return diagonalOf(this.view.scene.model.extent) * NEAR_PLANE_REACH;
  }

  #arrangeTranslucent(camera: ViewCamera, isOpaque: boolean, isSketched: boolean): void {
    const { edges, foreground, nearestEdges } = this.#passes;
    // The foreground has an order of its own.
    const hasLayers = isOpaque && !foreground.visible && this.#states.needsLayers;
    nearestEdges.visible = hasLayers && edges.visible;
    this.#translucentPasses.arrange({ camera, isOpaque, isSketched, hasLayers });
    for (const { material } of this.#translucentSketch.passes) {
      material.uniforms.share.value = this.#translucentPasses.isExact ? Share.Background : Share.All;
      // A sketch draws faded parts only once. If they hid what is farther, a background would hide the coloured elements.
      material.depthWrite = hasLayers && !this.#states.hasBackground;
    }
  }

  #updateRanges(firstOpaque: number): void {
    const { opaque, foreground, coveredSelection } = this.#passes;
    const { opaqueIndexCount } = this.#merged;
    const end = this.#states.hasOpacityOverrides ? Infinity : opaqueIndexCount;
    opaque.geometry.setDrawRange(firstOpaque, end - firstOpaque);

    const { selection, paints } = this.view.scene;
    this.#fill(coveredSelection, selection.highlighted);
    this.#fill(foreground, paints.forced);
  }

  /** Makes a pass draw these elements alone. */
  #fill(pass: Pass, elements: ReadonlySet<number>): void {
    if (this.#drawnElements.get(pass) === elements) return;
    replaceIndex(pass.geometry, this.#merged.trianglesOf(elements));
    this.#drawnElements.set(pass, elements);
  }
}
