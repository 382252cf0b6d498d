/*
 * Builds a copy of each of the model's passes over the merged geometry of the ghosts. The copies
 * share the uniforms of the originals, except for the textures with states and boxes, which hold
 * the ghosts' own data. `follow` takes over visibility and shader definitions, and `updateStates`
 * refills the states.
 */
import { type DataTexture, Group, ShaderMaterial } from 'three';
import type { Ghosts } from '../../engine/scene/PaintLayers';
import type { ModelView } from '../../engine/view/ModelView';
import { createStates, State, stateOf } from './ElementStates';
import { MergedGeometry } from './MergedGeometry';
import {
  createAttributes,
  createBoxes,
  createGeometry,
  createIndices,
  createPlaces,
  createStateTexture,
  type Pass,
} from './passes';

/** Draws the ghosts of a view. Each pass follows one of the model's, so ghosts are styled and clipped like elements. */
export class GhostPasses {
  readonly root = new Group();
  readonly #states: Uint32Array;
  readonly #texture: DataTexture;
  readonly #boxes: DataTexture;
  readonly #hasFlatFaces: boolean;
  /** Each of the model's passes with its copy, and the definitions that it follows. */
  readonly #passes: { original: Pass; copy: Pass; followed: Pass['material']['defines'] | null }[];

  constructor(
    readonly geometry: Ghosts['geometry'],
    originals: Pass[],
  ) {
    const merged = MergedGeometry.of(geometry);
    this.#hasFlatFaces = merged.hasFlatFaces;
    const attributes = { ...createAttributes(merged), place: createPlaces(merged) };
    const { triangles, lines } = createIndices(merged);
    this.#states = createStates(geometry.firstParts.length);
    this.#texture = createStateTexture(this.#states);
    this.#boxes = createBoxes(merged).texture;
    this.#passes = originals.map((original) => {
      const copy = original.clone();
      copy.geometry = createGeometry(attributes, 'isMesh' in original ? triangles : lines);
      copy.material = withUniforms(original.material, {
        states: { value: this.#texture },
        boxes: { value: this.#boxes },
      });
      this.root.add(copy);
      // Null equals no definitions, so the first `follow` sets them.
      return { original, copy, followed: null };
    });
  }

  /** Call after the model's passes are up to date. */
  follow(): void {
    for (const pass of this.#passes) {
      const { original, copy, followed } = pass;
      copy.visible = original.visible;
      const { defines } = original.material;
      // Compared by identity: definitions that are changed within the same object go unnoticed.
      // The check spares the shaders from being compiled again each time.
      if (followed === defines) continue;
      // The ghosts' shapes may have flat faces where the model's don't, or the reverse, so the
      // original's value can't be used.
      copy.material.defines = { ...defines, FLAT_FACES: this.#hasFlatFaces };
      copy.material.needsUpdate = true;
      pass.followed = defines;
    }
  }

  updateStates(view: ModelView, { elements }: Ghosts): void {
    const { selection } = view.scene;
    const highlightOf = (index: number) => (index === selection.ghost ? State.IsSelected : 0);
    // A colour of 0xff0000 at opacity 0.5 gives 0xff00009f, and 0xff0000df if selected. A ghost
    // that isn't shown gets 0, even if it is selected.
    const states = elements.map((ghost, i) => (view.showsGhost(ghost) ? stateOf(ghost.look) | highlightOf(i) : 0));
    // The array was sized by the constructor's geometry, so `elements` must be the ghosts of that
    // geometry, in its order.
    this.#states.set(states);
    this.#texture.needsUpdate = true;
  }

  dispose(): void {
    this.root.removeFromParent();
    for (const { copy } of this.#passes) {
      copy.geometry.dispose();
      copy.material.dispose();
    }
    this.#texture.dispose();
    this.#boxes.dispose();
  }
}

/** `clone` would copy the other uniforms, and they must stay shared. */
function withUniforms(original: ShaderMaterial, uniforms: ShaderMaterial['uniforms']): ShaderMaterial {
  const copy = new ShaderMaterial().copy(Object.create(original, { uniforms: { value: {} } }));
  // Only references are copied, so a value set in a shared uniform reaches both materials. A
  // uniform object that is replaced in the original later does not.
  copy.uniforms = { ...original.uniforms, ...uniforms };
  return copy;
}
