/*
 * Turns the host's plain JSON into the content model objects. Control runs from the outside in:
 * content reads its descriptor, the descriptor its fields, and each field its category and
 * properties. One category map lives for a single descriptor, so categories are shared within that
 * descriptor but not between two. Values and keys of items are passed on by reference, without
 * conversion.
 */
import { Content } from './Content';
import { ContentDescriptor } from './ContentDescriptor';
import { ContentField } from './ContentField';
import { ContentFieldCategory } from './ContentFieldCategory';
import { ContentFieldProperty } from './ContentFieldProperty';
import { ContentSetItem } from './ContentSetItem';
import type {
  CategoryJson,
  ContentJson,
  DescriptorJson,
  FieldJson,
  FieldPropertyJson,
  PropertyInfoJson,
} from './contentJson';
import { QxPropertyInfo } from './QxPropertyInfo';
import { RelatedClassInfo } from './RelatedClassInfo';

type Categories = Map<string, ContentFieldCategory>;

/** Reads the host's descriptor. Throws if a required member is missing. */
export function CreateContentDescriptor(json: DescriptorJson): ContentDescriptor {
  const categories: Categories = new Map();
  const fields = json.Fields.map((field) => readField(field, categories));
  const descriptor = new ContentDescriptor(json.PreferredDisplayType, fields, json.ContentFlags);
  // The index counts shown fields, which fits here because a new descriptor still shows them all.
  // With three fields, 2 picks the last, while -1 finds nothing and leaves null.
  descriptor.SortingField = descriptor.GetFieldByIndex(json.SortingFieldIndex);
  // Copied even when undefined, which replaces the descriptor's ascending default and keeps "no
  // direction" distinct.
  descriptor.SortDirection = json.SortDirection;
  descriptor.FilterExpression = json.FilterExpression;
  return descriptor;
}

/** Reads the host's content, which has a descriptor of its own. Throws if a required member is missing. */
export function CreateContent(json: ContentJson): Content {
  const content = new Content(CreateContentDescriptor(json.Descriptor));
  for (const { ClassName, Key, ImageId, Values, DisplayValues } of json.ContentSet)
    content.ContentSet.push(new ContentSetItem(ClassName, Key, ImageId, Values, DisplayValues));
  return content;
}

function readField(json: FieldJson, categories: Categories): ContentField {
  const category = readCategory(json.Category, categories);
  const field = new ContentField(category, json.Name, json.DisplayLabel, json.Type, json.IsReadOnly, json.Priority);
  // A field without Properties gets an empty list rather than failing.
  for (const property of json.Properties ?? []) field.Properties.push(readFieldProperty(property));
  return field;
}

/** Fields that name the same category share one object. */
function readCategory({ Name, DisplayLabel, Priority, Expand }: CategoryJson, known: Categories): ContentFieldCategory {
  // The first field to name a category decides its label, priority and expansion; later differing
  // values under that name are ignored.
  const category = known.get(Name) ?? new ContentFieldCategory(Name, DisplayLabel, Priority, Expand);
  known.set(Name, category);
  return category;
}

function readFieldProperty(json: FieldPropertyJson): ContentFieldProperty {
  const property = new ContentFieldProperty(
    json.AccessString,
    json.Struct ? readPropertyInfo(json.Struct) : null,
    readPropertyInfo(json.Primitive),
    json.RootPropertyClassId,
    json.RootPropertyClassName,
  );
  for (const { ClassId, ClassName, RelationshipId, RelationshipName, IsForwardRelationship } of json.RelatedClassPath) {
    const step = new RelatedClassInfo(ClassId, ClassName, RelationshipId, RelationshipName, IsForwardRelationship);
    property.RelatedClassPath.push(step);
  }
  return property;
}

function readPropertyInfo({ ClassId, ClassName, Name, Type }: PropertyInfoJson): QxPropertyInfo {
  return new QxPropertyInfo(ClassId, ClassName, Name, Type);
}
