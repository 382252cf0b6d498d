/*
 * Turns a flat list of element indices into a tree of node definitions: one level for each
 * grouping of the layout, then the elements, then their parts where the layout shows them.
 * `elementNodes` makes one `Arrangement` and asks it for level 0. Each group's `children` closure
 * calls `nodesOf` again with its own members and the next level, until the groupings run out. The
 * nodes share the groupers and class names of their arrangement, and rows refer to elements by
 * index into the model's arrays, not by id.
 */
import { compareNames } from '../../language/formats';
import type { OpenModel } from '../model/OpenModel';
import { createGrouper, type Grouper, type GroupValue } from './groupings';
import { instanceKeyOf } from './instanceKeyOf';
import type { ElementLayout, ElementRuleSet, NodeDefinition, RuleSet } from './RuleSet';

/** Makes a rule set from its data. */
export function elementRuleSet(rules: ElementRuleSet): RuleSet {
  return {
    hasCheckBoxes: rules.hasCheckBoxes,
    roots: ({ model }) => elementNodes(model, chooseElements(model, rules.elements), rules),
  };
}

/** Arranges some elements as rows, ordered by label. Deeper levels are only built when they are asked for. */
export function elementNodes(model: OpenModel, elements: readonly number[], layout: ElementLayout): NodeDefinition[] {
  return new Arrangement(model, layout).nodesOf(elements, 0);
}

function chooseElements(model: OpenModel, choice: ElementRuleSet['elements']): readonly number[] {
  // The index -1 stands for "no parent", so this gives the elements at the top of the hierarchy.
  if (choice === 'topLevel') return model.childrenOf(-1);
  return [...model.elements].filter((element) => model.hasGeometry(element));
}

/** One layout applied to one model. It holds what all nodes of the same level share. */
class Arrangement {
  readonly #model: OpenModel;
  readonly #layout: ElementLayout;
  readonly #classNames: Map<number, string>;
  /**
   * Indexed by level and filled when a level is first built.
   */
  readonly #groupers: Grouper[] = [];

  constructor(model: OpenModel, layout: ElementLayout) {
    this.#model = model;
    this.#layout = layout;
    this.#classNames = new Map(model.classes().map(({ id, name }) => [id, name]));
  }

  nodesOf(elements: readonly number[], level: number): NodeDefinition[] {
    return level < this.#layout.groupings.length ? this.#groupNodes(elements, level) : this.#elementNodes(elements);
  }

  #groupNodes(elements: readonly number[], level: number): NodeDefinition[] {
    // Creating a grouper for a property reads the values of the whole model, so sibling groups
    // reuse the one of their level.
    this.#groupers[level] ??= createGrouper(this.#model, this.#layout.groupings[level]);
    const grouper = this.#groupers[level];
    const groups = new Map<GroupValue, number[]>();
    for (const element of elements) {
      const value = grouper.valueOf(element);
      // `push` returns the new length, which is at least 1, so the condition holds only when the
      // value has no list yet. If elements 5, 8 and 9 have the values a, b and a, the groups
      // become a: [5, 9] and b: [8].
      if (!groups.get(value)?.push(element)) groups.set(value, [element]);
    }
    return [...groups]
      .map(([value, members]) => ({
        ...grouper.describe(value),
        value,
        // Parts are added only here. `children` passes on the bare members, so a part is not
        // grouped as a row of its own at the next level.
        elements: () => this.#withParts(members),
        children: () => this.nodesOf(members, level + 1),
      }))
      .sort((a, b) => {
        // The group without a value goes last. Map keys are distinct, so at most one of the two
        // can be undefined, and the subtraction below never meets it.
        if (a.value === undefined || b.value === undefined) return a.value === undefined ? 1 : -1;
        return grouper.isNumeric ? Number(a.value) - Number(b.value) : compareNames(a.label, b.label);
      });
  }

  /** Storeys come first, from the lowest up. */
  #elementNodes(elements: readonly number[]): NodeDefinition[] {
    const { labels, ids, facts } = this.#model;
    // Heights are looked up by id, not by index. Elements without one share the largest rank, so
    // they follow the storeys, and their difference of 0 leaves the order to the labels.
    const rankOf = (element: number) => facts.storeyHeights?.[ids[element]] ?? Number.MAX_VALUE;
    // `sort` works in place, so the copy protects the caller's list, which may be the model's own
    // list of children.
    return [...elements]
      .sort((a, b) => rankOf(a) - rankOf(b) || compareNames(labels[a], labels[b]))
      .map((element) => this.#elementNode(element));
  }

  #elementNode(element: number): NodeDefinition {
    const model = this.#model;
    const parts = model.childrenOf(element);
    return {
      name: `e${element}`,
      label: model.labels[element],
      imageId: parts.length > 0 ? 'QxLiteralImage://GENASSEM' : 'QxLiteralImage://GENPART',
      key: instanceKeyOf(model, element),
      className: this.#classNames.get(model.elementClasses[element]),
      elements: () => this.#withParts([element]),
      children: this.#layout.showsParts && parts.length > 0 ? () => this.#elementNodes(parts) : undefined,
    };
  }

  #withParts(elements: readonly number[]): readonly number[] {
    return this.#layout.showsParts ? this.#model.withDescendants(elements) : elements;
  }
}
