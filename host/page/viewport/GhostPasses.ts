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
  /** Each of the model's passes with its copy. */
  readonly #passes: [original: Pass, copy: Pass][];

  constructor(
    readonly geometry: Ghosts['geometry'],
    originals: Pass[],
  ) {
    const merged = MergedGeometry.of(geometry);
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
      return [original, copy];
    });
  }

  /** Call after the model's passes are up to date. */
  follow(): void {
    for (const [original, copy] of this.#passes) {
      copy.visible = original.visible;
      if (copy.material.defines === original.material.defines) continue;
      copy.material.defines = original.material.defines;
      copy.material.needsUpdate = true;
    }
  }

  updateStates(view: ModelView, { elements }: Ghosts): void {
    const { selection } = view.scene;
    const highlightOf = (index: number) => (index === selection.ghost ? State.IsSelected : 0);
    const states = elements.map((ghost, i) => (view.showsGhost(ghost) ? stateOf(ghost.look) | highlightOf(i) : 0));
    this.#states.set(states);
    this.#texture.needsUpdate = true;
  }

  dispose(): void {
    this.root.removeFromParent();
    for (const [, { geometry, material }] of this.#passes) {
      geometry.dispose();
      material.dispose();
    }
    this.#texture.dispose();
    this.#boxes.dispose();
  }
}

/** `clone` would copy the other uniforms, and they must stay shared. */
function withUniforms(original: ShaderMaterial, uniforms: ShaderMaterial['uniforms']): ShaderMaterial {
  const copy = new ShaderMaterial().copy(Object.create(original, { uniforms: { value: {} } }));
  copy.uniforms = { ...original.uniforms, ...uniforms };
  return copy;
}
