import type { ModelBuilder, NewElement } from '../model/ModelBuilder';
import type { Id } from '../model/types';

const SHARED_CLASSES = ['IfcProject', 'IfcSite', 'IfcBuilding', 'IfcBuildingStorey'];

interface Place {
  /** Without the defaults that an element's label has. */
  name: string;
  className: string;
}

type AddedPlace = Place & { id: Id; model: Id; parent?: Id };

/** Adds elements to a model so that the files of one house share its project, site, building and storeys. */
export class SharedPlaces {
  readonly #added: AddedPlace[] = [];

  constructor(readonly builder: ModelBuilder) {}

  /** Returns the id of the element that takes the children: that of an earlier file if it stands for the same place. */
  add(element: NewElement, place: Place): Id {
    const { model, parent, parts = [] } = element;
    const twin = this.#findTwin({ ...place, model, parent });
    if (twin && parts.length === 0) return twin;
    const id = this.builder.add({ ...element, parent: twin ?? parent });
    if (twin) return twin;
    if (SHARED_CLASSES.includes(place.className)) this.#added.push({ ...place, id, model, parent });
    return id;
  }

  /** Names decide. Tools often leave out that of a building, and a project may have one for each discipline. */
  #findTwin({ name, className, model, parent }: Omit<AddedPlace, 'id'>): Id | undefined {
    const candidates = this.#added.filter(
      (other) => other.className === className && other.parent === parent && other.model !== model,
    );
    const [only] = candidates.length === 1 ? candidates : [];
    const isUnnamed = !name || !only?.name || className === 'IfcProject';
    return (candidates.find((other) => other.name === name) ?? (isUnnamed ? only : undefined))?.id;
  }
}
