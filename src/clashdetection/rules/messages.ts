import type { NoData } from '../../pyxclientfx/core/bridge/messageTypes';
import type { InstanceId } from '../core/messages';
import type { RuleParameters } from './values';

export interface PropertyInfo {
  Name: string;
  DisplayLabel: string;
  /** "int", "long", "double", "dateTime", "string", "binary", "boolean", "point2d" or "point3d". */
  PrimitiveType?: string;
  /** The type of an array's elements. */
  PrimitiveElementType?: string;
  IsArray: boolean;
  IsHidden: boolean;
  /** The unit of the stored numbers, which the label names too. */
  Unit?: string;
  EnumeratedValues?: { DisplayLabel: string; Value: string | number }[];
}

export interface ClassInfo {
  Name: string;
  SchemaName: string;
  DisplayLabel: string;
  SchemaDisplayLabel: string;
  BaseClassKeys: string[];
  /** The class's own properties, without those of its base classes. */
  Properties: Record<string, PropertyInfo>;
  /** The path by which the class is reached from a clashing element. */
  RelationshipPath: string;
}

/** By class key, which is the schema's name, "." and the class's name. */
export type ClassInfoMap = Record<string, ClassInfo>;

export interface RelatedItemsDisplay {
  /** The classes of the model's elements. */
  ClassKeys: string[];
  /** The classes that are reached from those through relationships. */
  RelatedClassKeys: string[];
  ClassInfoMap: ClassInfoMap;
}

export interface RelationshipEndClass {
  otherEndClassSchemaName: string;
  otherEndClassName: string;
  DisplayLabel: string;
}

export interface PossibleRelationship {
  relationshipClassSchemaName: string;
  relationshipClassName: string;
  /** 0 runs the relationship forward, 1 in reverse. */
  direction: number;
  DisplayLabel: string;
  otherEndClasses: RelationshipEndClass[];
}

interface NewRule {
  /** A key of `RuleDefinitions`. */
  definition: string;
  isActive: boolean;
  parameters: RuleParameters;
  /** The name that users see. */
  summary: string;
}

export type RuleChanges = Partial<Omit<NewRule, 'definition'>>;

declare module '../../pyxclientfx/core/bridge/messageTypes' {
  interface Requests {
    'ClashDetection.Message.GetRuleDefinitionFiles': { request: NoData; reply: { ruleDefinitionFiles: string[] } };
    'ClashDetection.Message.QueryRelatedItemsDisplay': {
      request: { SchemaName: string; ClassName: string };
      reply: RelatedItemsDisplay;
    };
    'ClashDetection.Message.GetPossibleRelationshipPaths': {
      request: { className: string; schemaName: string };
      reply: { Relationships: PossibleRelationship[] };
    };
    'ClashDetection.Message.InsertClashRule': { request: { rule: NewRule; jobId: InstanceId }; reply: unknown };
    'ClashDetection.Message.UpdateClashRule': { request: { ruleId: InstanceId; rule: RuleChanges }; reply: unknown };
    'ClashDetection.Message.DeleteClashRule': { request: { ruleId: InstanceId }; reply: unknown };
  }
}
