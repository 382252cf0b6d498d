import type { DataVizRuleDefinition } from '../../../src/app/colorcoding/data/DataVizData';
import type { ShowRequest } from '../../../src/app/colorcoding/messages';
import type { OpenModel } from '../model/OpenModel';
import { categoryTest, VOLUMES } from '../model/volumes';
import { HIDDEN, type Look, legendColorOf } from '../scene/PaintLayers';
import type { Scene } from '../scene/Scene';
import { RuleMatcher } from './RuleMatcher';

/** Elements that no rule colours lose their own colours, which could be mistaken for a rule's. They can be picked. */
export const UNMATCHED: Look = { color: 0xc4c9ce, opacity: 0.25, isBackground: true };
/** Strong enough to tell the colours apart, and translucent enough to see the rooms behind. */
const ROOM: Look = { opacity: 0.4, isAskedFor: true };
/** What rooms are in. Rooms would cover anything else that has a colour, so they are shown only if nothing else has one. */
const PLACES = ['Project', 'Site', 'Building', 'Building Storey'];
const PROGRESS_STEPS = 5;

/** Shows one visualization at a time in a scene. */
export class Coloring {
  /** The id of the visualization that is shown or about to be, or the empty text. */
  activeId = '';
  activeName = '';
  #matcher: RuleMatcher | null = null;
  #requestCount = 0;

  /** `reportProgress` takes a percentage, and resolves when the page has had a chance to draw. */
  constructor(
    readonly scene: Scene,
    private readonly reportProgress: (percentage: number) => Promise<void>,
  ) {}

  /**
   * Resolves with the number of elements that each rule matches, or with null if a later request has overtaken this
   * one. Where rules overlap, the first decides the colour.
   */
  async show({ DataViz, ActivateRequest, DisplayBackgroundElements }: ShowRequest): Promise<number[] | null> {
    const request = ++this.#requestCount;
    const rules = DataViz.PersistedData.Rules ?? [];
    // The legend's switches reuse the values that the activation has read.
    if (ActivateRequest || !this.#matcher) {
      const criteria = rules.flatMap(({ CriteriaSet = [] }) => CriteriaSet);
      this.#matcher = new RuleMatcher(this.scene.model, criteria);
    }
    const matcher = this.#matcher;
    this.activeId = DataViz.Header.ObjectId ?? '';
    this.activeName = DataViz.Header.Name;
    const rulesPerStep = Math.ceil(rules.length / PROGRESS_STEPS);
    const found: number[][] = [];
    for (const [index, rule] of rules.entries()) {
      if (ActivateRequest && index % rulesPerStep === 0) {
        await this.reportProgress(Math.round((100 * index) / rules.length));
        if (request !== this.#requestCount) return null;
      }
      found.push(matcher.elementsOf(rule.CriteriaSet ?? []));
    }
    const looks = new Map<number, Look>();
    for (const [index, elements] of found.entries()) {
      const look = lookOf(rules[index]);
      for (const element of elements) if (!looks.has(element)) looks.set(element, look);
    }
    const { model } = this.scene;
    const displayed = [...looks.keys()].filter((element) => !looks.get(element)?.isHidden);
    if (displayed.every(categoryTest(model, [...VOLUMES, ...PLACES]))) {
      const rooms = displayed.filter(categoryTest(model, VOLUMES));
      for (const room of rooms) looks.set(room, { ...looks.get(room), ...ROOM });
    }
    passOnToParts(model, looks);
    this.scene.paints.set('colorCoding', { looks, others: DisplayBackgroundElements ? UNMATCHED : HIDDEN });
    return found.map(({ length }) => length);
  }

  clear(): void {
    this.#requestCount++;
    this.#matcher = null;
    this.activeId = '';
    this.scene.paints.set('colorCoding', null);
  }
}

function lookOf(rule: DataVizRuleDefinition): Look {
  return rule.IsDisplayed === false ? HIDDEN : { color: legendColorOf(rule) };
}

/**
 * An assembly has no geometry of its own, so its look goes to those of its parts that no rule has matched. A building whose
 * rooms have a rule keeps its look to itself: its walls would cover them, and must not change colour when these are hidden.
 */
function passOnToParts(model: OpenModel, looks: Map<number, Look>): void {
  const withRooms = new Set<number>();
  for (const room of [...looks.keys()].filter(categoryTest(model, VOLUMES))) {
    for (let parent = model.parents[room]; parent >= 0; parent = model.parents[parent]) withRooms.add(parent);
  }
  // The loop also visits the entries that it adds.
  for (const [element, look] of looks) {
    if (model.hasGeometry(element) || withRooms.has(element)) continue;
    for (const child of model.childrenOf(element)) if (!looks.has(child)) looks.set(child, look);
  }
}
