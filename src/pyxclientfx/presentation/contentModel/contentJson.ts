// Descriptors and content as they cross the bridge.
import type { SortDirection } from '../../core/enums';
import type { QxId, QxInstanceKey } from '../keys/QxInstanceKey';
import type { ContentDisplayType } from './ContentDescriptor';

export interface CategoryJson {
  Name: string;
  DisplayLabel: string;
  Priority: number;
  Expand: boolean;
}

export interface PropertyInfoJson {
  ClassId: QxId;
  ClassName: string;
  Name: string;
  Type: string;
}

interface RelatedClassJson {
  ClassId: QxId;
  ClassName: string;
  RelationshipId: QxId;
  RelationshipName: string;
  IsForwardRelationship: boolean;
}

export interface FieldPropertyJson {
  AccessString: string;
  Struct?: PropertyInfoJson | null;
  Primitive: PropertyInfoJson;
  RootPropertyClassId: QxId;
  RootPropertyClassName: string;
  RelatedClassPath: RelatedClassJson[];
}

export interface FieldJson {
  Category: CategoryJson;
  Name: string;
  DisplayLabel: string;
  Type: string;
  IsReadOnly: boolean;
  Priority: number;
  Properties?: FieldPropertyJson[];
}

/** What travels both ways. */
interface DescriptorState {
  PreferredDisplayType: ContentDisplayType;
  /** A position among the fields that are shown, or -1. */
  SortingFieldIndex: number;
  SortDirection?: SortDirection;
  ContentFlags: number;
  FilterExpression?: string | null;
}

/** A descriptor as the host sends it. */
export interface DescriptorJson extends DescriptorState {
  Fields: FieldJson[];
}

/** A descriptor as a content request sends it back. */
export interface DescriptorOverrides extends DescriptorState {
  /** Positions among the fields that the host sent. */
  HiddenFieldIndexes: number[];
}

export interface ContentItemJson {
  ClassName: string;
  Key: QxInstanceKey;
  ImageId?: string;
  Values: Record<string, unknown>;
  DisplayValues: Record<string, string>;
}

export interface ContentJson {
  Descriptor: DescriptorJson;
  ContentSet: ContentItemJson[];
}
