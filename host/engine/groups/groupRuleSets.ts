/*
 * Builds the rows that the widgets show for one folder or group. A rule set id leads to rules that
 * say which entry to start from and what to make of it; the entry is looked up in the tree when
 * the roots are asked for. From there, functions call themselves for nested entries, while element
 * rows come from the ids or the properties that an entry holds, turned into indices of the model.
 */
import { sprintf } from 'sprintf-js';
import { compareNames } from '../../language/formats';
import type { OpenModel } from '../model/OpenModel';
import type { LengthUnit } from '../model/types';
import { elementNodes } from '../presentation/elementNodes';
import type { Grouping, NodeDefinition, RuleContext, RuleSet } from '../presentation/RuleSet';
import { type Entry, type EntryType, type GroupTree, withDescendants } from './GroupTree';
import { CLASS_PROPERTY, membersOf } from './groupingProperties';
import { groupTexts } from './strings';

/**
 * This rule set takes its group from a setting, whereas a generated group has its id in the rule
 * set id itself.
 */
export const MANUAL_RULESET = 'CustomGroup';
export const GENERATED_RULESET_PREFIX = 'GeneratedUDG';

const IMAGES: Record<EntryType, string> = {
  folder: 'QxLiteralImage://ORGANIZER',
  manualUDG: 'QxLiteralImage://GENASSEM',
  generatedUDG: 'QxLiteralImage://GENASSEM',
};

/** Where a rule set starts, and the rows that it makes of that entry. */
interface Rules {
  /**
   * An entry of another type yields no rows, even if its id is found.
   */
  type: EntryType;
  entryId(context: RuleContext): unknown;
  roots(entry: Entry, model: OpenModel, lengthUnit: LengthUnit | null): NodeDefinition[];
}

/** The organizers' hierarchies have the root's own row at their top; the scripts move into it. */
const FIXED_RULES = new Map<string, Rules>([
  [
    'CustomGroupFolderBreadcrumb',
    { type: 'folder', entryId: ({ setting }) => setting('rootElementID'), roots: (folder) => [organizerNode(folder)] },
  ],
  [
    'CustomGroupBreadcrumb',
    {
      type: 'manualUDG',
      entryId: ({ setting }) => setting('rootElementID'),
      roots: (group, model) => [editedGroupNode(group, model)],
    },
  ],
  [MANUAL_RULESET, { type: 'manualUDG', entryId: ({ setting }) => setting('customGroupID'), roots: manualContent }],
]);

/**
 * Holds for the generated prefix with whatever follows it, whether or not such a group exists.
 */
export function isGroupRuleSet(id: string): boolean {
  return rulesOf(id) !== undefined;
}

/** The hierarchy of a group that doesn't exist is empty: a closed widget keeps its tree after the group is deleted. */
export function findGroupRuleSet(
  id: string,
  getTree: () => GroupTree,
  lengthUnitFor: (model: OpenModel) => LengthUnit | null,
): RuleSet | undefined {
  const rules = rulesOf(id);
  if (!rules) return undefined;
  return {
    roots(context) {
      // The tree is fetched on each call, so a rule set that was found earlier works on the
      // current groups.
      const entry = getTree().find(rules.entryId(context));
      return entry?.type === rules.type ? rules.roots(entry, context.model, lengthUnitFor(context.model)) : [];
    },
  };
}

function rulesOf(id: string): Rules | undefined {
  // What follows the prefix is the entry's id: "GeneratedUDG12" starts at entry "12".
  if (!id.startsWith(GENERATED_RULESET_PREFIX)) return FIXED_RULES.get(id);
  return { type: 'generatedUDG', entryId: () => id.slice(GENERATED_RULESET_PREFIX.length), roots: generatedContent };
}

function entryNode({ id, type, label }: Entry): NodeDefinition {
  return {
    name: id,
    label,
    imageId: IMAGES[type],
    key: { Type: 'QxInstanceNode', QxClassId: 0, QxInstanceId: id },
    className: type === 'folder' ? 'CustomGroupFolder' : 'CustomGroup',
    // Only a default: the rows of subgroups in a manual group replace it with their elements.
    elements: () => [],
  };
}

/** A folder lists its folders first, then its groups, each by name. */
function organizerNode(entry: Entry): NodeDefinition {
  // Groups end the organizer's tree. Their subgroups and elements don't appear here.
  if (entry.type !== 'folder') return { ...entryNode(entry), hasOwnCheckBox: true };
  const isFolder = ({ type }: Entry) => Number(type === 'folder');
  // Sorts a copy, because the order of the children in the tree is the one that users set for
  // subgroups. For a group a and a folder b the difference is 1 - 0, which puts the folder first.
  const content = [...entry.children].sort((a, b) => isFolder(b) - isFolder(a) || compareNames(a.label, b.label));
  return { ...entryNode(entry), children: () => content.map(organizerNode) };
}

/** The scripts offer to remove only elements of these two classes. */
function editedGroupNode(group: Entry, model: OpenModel): NodeDefinition {
  // Without children the elements are flat rows; the class name has to be chosen from the original
  // node, before they go.
  const asRemovable = (node: NodeDefinition) => ({
    ...node,
    className: node.children ? 'ConstructionAssembly' : 'ConstructionPart',
    children: undefined,
  });
  return {
    ...entryNode(group),
    children: () => [
      ...group.children.map((child) => editedGroupNode(child, model)),
      ...memberNodes(group, model).map(asRemovable),
    ],
  };
}

function manualContent(group: Entry, model: OpenModel): NodeDefinition[] {
  const subgroups = group.children.map((child) => ({
    ...entryNode(child),
    // The row stands for the elements of nested subgroups, too. A subgroup with neither children
    // nor elements gets no children function.
    elements: () => withDescendants(child).flatMap((entry) => indicesOf(entry, model)),
    children: child.children.length + child.elements.length > 0 ? () => manualContent(child, model) : undefined,
  }));
  return [...subgroups, ...memberNodes(group, model)];
}

function memberNodes(group: Entry, model: OpenModel): NodeDefinition[] {
  return elementNodes(model, indicesOf(group, model), { groupings: [], showsParts: true });
}

/**
 * Ids that the model lacks have a negative index and drop out, while index 0 is a valid element.
 */
function indicesOf({ elements }: Entry, model: OpenModel): number[] {
  return elements.map((id) => model.indexOf(id)).filter((element) => element >= 0);
}

/** Properties of the same name in several classes make one level. */
function generatedContent({ properties }: Entry, model: OpenModel, lengthUnit: LengthUnit | null): NodeDefinition[] {
  // A repeated name keeps its first place but takes the last label: A, B, A gives the levels A and
  // B.
  const labels = new Map(properties.map(({ name, displayLabel }) => [name, displayLabel]));
  const groupings = [...labels].map(
    ([name, label]): Grouping =>
      name === CLASS_PROPERTY.name
        ? { by: 'class' }
        : { by: 'property', name, labelWithoutValue: sprintf(groupTexts.withoutProperty, label), lengthUnit },
  );
  return elementNodes(model, membersOf(model, properties), { groupings });
}
