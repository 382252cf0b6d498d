/*
 * Gathers what the model knows of one element into a single message. The element comes in as an
 * index into the model's arrays; its id, looked up first, opens the details, the property values
 * and the links. Values are formatted as text and collected by group, and then the facts about
 * category, model and global id follow in a section of their own.
 */
import type { ElementInfo, LinkInfo, PropertyInfo } from '../../../src/app/properties/messages';
import type { OpenModel } from '../model/OpenModel';
import type { LengthUnit, Link } from '../model/types';
import { formatPropertyValue } from './formatPropertyValue';
import { propertyTexts } from './strings';

/** The last section, with what the model knows of every element. */
const ELEMENT_SECTION = propertyTexts.element;

/** Returns an element's properties by group, its links and its place in the hierarchy. */
export function describeElement(model: OpenModel, element: number, chosenUnit: LengthUnit | null): ElementInfo {
  const id = model.ids[element];
  const { label, classId, globalId } = model.detailsOf(id)!;
  const elementClass = model.classes().find((candidate) => candidate.id === classId)!;
  // Names, unlike ids, are the same in every model, so the user's settings for a class apply to them all.
  const ClassKey = `${elementClass.schema}.${elementClass.name}`;

  const sections = new Map<string, PropertyInfo[]>();
  const add = (group: string, property: PropertyInfo) => {
    // `push` returns the new length, which is at least 1, so a falsy result means that the group
    // has no list yet and this property starts it.
    if (!sections.get(group)?.push(property)) sections.set(group, [property]);
  };
  for (const property of model.valuesOf(id)) {
    const { group, name, type } = property;
    const value = formatPropertyValue(property, property.value, chosenUnit);
    add(group, { DisplayLabel: property.label, value, Name: name, ClassKey, PrimitiveType: type });
  }
  const facts = [
    ['Category', propertyTexts.category, model.categories[model.elementCategories[element]]?.name],
    ['Sub-category', propertyTexts.subCategory, model.subCategoryOf(element)?.name],
    ['Model', propertyTexts.model, model.models[model.elementModels[element]]?.name],
    ['Global Id', propertyTexts.globalId, globalId],
  ] as const;
  // A Map keeps the order of first insertion, so this section comes last, unless a property group
  // has the same name: then the facts join that group in its earlier place.
  for (const [Name, DisplayLabel, value] of facts) {
    if (value)
      add(ELEMENT_SECTION, { DisplayLabel, value, Name, ClassKey, PrimitiveType: 'string', DisableFind: true });
  }

  const classInfo = { SchemaName: elementClass.schema, Name: elementClass.name, DisplayLabel: elementClass.label };
  // Both lists come from one map, so a label and its rows share an index.
  return {
    sections: [...sections.values()],
    sectionLabels: [...sections.keys()],
    qxDisplayInfo: { Classes: { [ClassKey]: classInfo } },
    primaryClassKey: ClassKey,
    primaryInstanceId: id,
    primaryInstanceLabel: label,
    primaryQxClassLabel: elementClass.label,
    pyxLinks: model.linksOf(id).map(describeLink),
    HasParent: model.parents[element] >= 0,
    HasChildren: model.childrenOf(element).length > 0,
  };
}

/**
 * Any kind but 'file' counts as an address, and only then is the target also given as `Url`.
 */
function describeLink({ kind, label, target }: Link): LinkInfo {
  const link = { Name: target, Descr: label };
  if (kind === 'file') return { ...link, $QxClassKey: 'pyx.EmbeddedFileLink' };
  return { ...link, $QxClassKey: 'pyx.UrlLink', Url: target };
}
