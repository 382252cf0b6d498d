import type { NavNodeKey } from '../../../src/pyxclientfx/presentation/keys/NavNodeKey';
import type { UserSettingValue } from '../../../src/pyxclientfx/presentation/rules/messages';
import type { OpenModel } from '../model/OpenModel';
import type { LengthUnit } from '../model/types';

/** One row of a hierarchy, as a rule set describes it. */
export interface NodeDefinition {
  /** Tells the node from its siblings, and stays the same as long as it stands for the same thing. */
  name: string;
  label: string;
  description?: string;
  /** Such as "QxLiteralImage://MODEL". */
  imageId?: string;
  /** The hierarchy adds the node's id. A node stands for an instance if its key has a `QxInstanceId`. */
  key: NavNodeKey;
  /** The class of that instance. */
  className?: string;
  /** Gives the row an empty check box whose meaning is up to the scripts. */
  hasOwnCheckBox?: boolean;
  /** The indices of the elements that this row and all rows below it stand for. */
  elements(): readonly number[];
  /** Is called once, when the children are first needed. Left out for a node without children. */
  children?(): NodeDefinition[];
}

export interface RuleContext {
  model: OpenModel;
  /** Reads a user setting of the rule set. The hierarchy is built anew when a setting that it has read changes. */
  setting(id: string): UserSettingValue | undefined;
}

/** Builds one hierarchy over the open model. */
export interface RuleSet {
  /** Whether the rows have check boxes, which show and hide their elements. */
  hasCheckBoxes?: boolean;
  roots(context: RuleContext): NodeDefinition[];
}

/** Returns the rule set with an id, or undefined if it is not one of this source's. */
export type RuleSetSource = (id: string) => RuleSet | undefined;

export interface PropertyGrouping {
  by: 'property';
  /** With "a|b", an element without an `a` counts by its `b`. */
  name: string;
  labelWithoutValue: string;
  /** The unit in which the user reads lengths, if it is not the property's own. */
  lengthUnit?: LengthUnit | null;
}

/** What the nodes of one level gather their elements by. */
export type Grouping = { by: 'class' | 'model' | 'category' } | PropertyGrouping;

/** How some elements are arranged as rows. */
export interface ElementLayout {
  /** One level of grouping nodes for each entry, from the top down. The elements follow below the last one. */
  groupings: readonly Grouping[];
  /** Whether the row of an assembly has its parts as children. */
  showsParts?: boolean;
}

/** A rule set that is plain data: it arranges a choice of the model's elements. */
export interface ElementRuleSet extends ElementLayout {
  /** Those that have geometry, or those that are no part of another. */
  elements: 'drawn' | 'topLevel';
  hasCheckBoxes?: boolean;
}
