/*
 * Builds a tree of three levels from the open model: schemas, their classes, and the properties of
 * each class, with each level sorted by label. The classes are read once, when the roots are
 * built, and passed down through the closures. The elements behind a node are only searched for
 * when its `elements` is called.
 */
import { compareNames } from '../../language/formats';
import type { OpenModel } from '../model/OpenModel';
import type { ElementClass } from '../model/types';
import type { NodeDefinition, RuleSet } from './RuleSet';

/** The model's schemas, their classes, and the properties of each class. */
export const schemaRuleSet: RuleSet = {
  roots({ model }) {
    const classes = model.classes();
    const classesOf = (name: string) => classes.filter(({ schema }) => schema === name);
    // Schemas are known only through their classes, so one without classes gets no node.
    const schemas = new Set(classes.map(({ schema }) => schema));
    return byLabel([...schemas].map((name) => schemaNode(model, name, classesOf(name))));
  },
};

function schemaNode(model: OpenModel, name: string, classes: ElementClass[]): NodeDefinition {
  return {
    name,
    label: name,
    imageId: 'QxLiteralImage://ORGANIZER',
    key: { Type: 'DisplayLabelGroupingNode', DisplayLabel: name },
    elements: () => instancesOf(model, classes),
    children: () => byLabel(classes.map((elementClass) => classNode(model, elementClass))),
  };
}

function classNode(model: OpenModel, elementClass: ElementClass): NodeDefinition {
  const { id, schema, name, label } = elementClass;
  const elements = () => instancesOf(model, [elementClass]);
  // These are made along with the class node, because their number decides whether it has
  // children. They share its `elements`, so a property stands for all instances of the class, even
  // those without a value.
  const properties = model.properties(id).map((property) => ({
    name: property.name,
    label: property.label,
    description: property.group,
    imageId: `QxPropertyImage://${schema}:${name}--${property.name}`,
    key: { Type: 'QxPropertyGroupingNode', QxClassId: id, PropertyName: property.name },
    elements,
  }));
  return {
    name,
    label,
    imageId: `QxClassImage://${schema}:${name}`,
    key: { Type: 'QxClassGroupingNode', QxClassId: id },
    elements,
    children: properties.length > 0 ? () => byLabel(properties) : undefined,
  };
}

function instancesOf(model: OpenModel, classes: ElementClass[]): number[] {
  const classIds = new Set(classes.map(({ id }) => id));
  // This compares the element's own class id and looks up no base classes.
  return [...model.elements].filter((element) => classIds.has(model.elementClasses[element]));
}

function byLabel(nodes: NodeDefinition[]): NodeDefinition[] {
  // This reorders the given array itself, so callers must pass one that nobody else relies on.
  return nodes.sort((a, b) => compareNames(a.label, b.label));
}
