/**
 * The JSON records in which a host describes a form. They are written by hand or converted from other formats, so every
 * key is optional, and the entries of a list are wrapped in a record whose single key names what they are.
 */

/** A flag as hosts send it. Read it with `isSet`. */
export type Flag = boolean | number | string;

/** A number, or a text that reads as one. */
export type Numeric = number | string;

/** 0xRRGGBBAA, or six or eight hexadecimal digits behind "#" or "0x". */
export type FormColor = number | string;

/** A record of form data, keyed by property names. */
export type DataRecord = Record<string, unknown>;

/** One form if it has a `Form`, otherwise a collection of `Forms`. */
export interface FormDefinition {
  /** Identifies the form in media requests. */
  Auid?: string;
  IsReadOnly?: Flag;
  Form?: FormRecord | null;
  Forms?: CollectionEntry[];
}

export interface FormRecord {
  Controls?: WrappedElement | WrappedElement[];
  StyleGroups?: { StyleGroup: StyleGroup }[];
  DataBindings?: { DataBinding?: DataBinding[] };
  /** The object without an alias is the base object. */
  RelatedObjects?: { RelatedObject: { Alias?: string; Type: string } }[];
  /** "storeAsString" stores the device's position as one text; any other text stores two numbers. */
  GpsBindingType?: string;
  GpsFirstBinding?: string;
  GpsSecondBinding?: string;
}

export interface DataBinding {
  ElementId: string;
  Binding: string;
  IsRequired?: Flag;
}

/** One form of a collection. */
export interface CollectionEntry {
  FormId?: string | number;
  Order?: number;
  /** The entry's text. In a `Multiform` entry, "#" stands for the instance number. */
  RelationshipDisplayName?: string;
  /** The member of the form data that holds this form's data. */
  Relationship?: string;
  Multiform?: Flag;
  NumberOfForms?: number;
  /** Set by the collection list on the instances of a `Multiform` entry, counting from 0. */
  InstanceNumber?: number;
}

// Elements

/** An element definition under its type, such as `{ Panel: { … } }`. */
export type WrappedElement = { [type: string]: ElementDefinition };

export interface ElementDefinition {
  ElementId?: string;
  /** Overrides the key under which the definition is wrapped. */
  Type?: string;
  Binding?: string;
  LeftPosition?: Numeric;
  TopPosition?: Numeric;
  Width?: Numeric;
  Height?: Numeric;
  /** `Width` and `LeftPosition` are percentages of the parent's width. */
  IsPercent?: Flag;
  StyleGroup?: string;
  ScriptEvents?: { ScriptEvent: { Event: string; Scripts: ScriptEntry[] } }[];
  DisplayLabel?: string;
  IsReadOnly?: Flag;
  IsRequired?: Flag;

  /** Panels: 1 lays the children out in rows. */
  LayoutType?: Numeric;
  ContentSpacing?: Numeric;
  ContentPadding?: Numeric;
  /** Panels: the children under their type. Only the first key is read. */
  Children?: { [type: string]: ElementDefinition | ElementDefinition[] };

  /** Labelled controls: the label, and the control with its `Type`. */
  Label?: ElementDefinition;
  Control?: ElementDefinition;

  /** Text boxes: true when absent. Surveys: every question offers a comment. */
  IsSingleLine?: Flag;
  /** Surveys copy `IsSingleLine` here. */
  AllowComment?: Flag;
  /** Generic controls: "Survey" is the only kind. */
  KeyType?: string;
  /** Image selectors: true when absent. */
  IsSingleImage?: Flag;
  /** Images: the host's id of the picture. */
  FileId?: string;
  /** Select lists: "@" for the schema's values, a JSON array of options, or a list query. */
  ListItems?: string;

  /** Data-structure containers. */
  AllowsEditing?: Flag;
  AllowsRowAdding?: Flag;
  AllowsRowDeletion?: Flag;
  Header?: { Header?: HeaderDefinition };
  /** A footer with the key `Control` is not built. */
  Footer?: WrappedElement;
  Body?: { DataStructureGroup?: GroupDefinition };
}

export interface HeaderDefinition {
  Columns?: WrappedElement[];
}

export interface GroupDefinition {
  StyleGroup?: string;
  Header?: { Header?: HeaderDefinition };
  Footer?: WrappedElement;
  ItemTemplate?: { ItemTemplate?: ItemTemplateDefinition };
}

export interface ItemTemplateDefinition {
  Columns?: WrappedElement[];
  ContentPadding?: Numeric;
  ContentSpacing?: Numeric;
  StyleGroup?: string;
}

/** An option of a select list. */
export type ListEntry = { Value?: unknown; DisplayLabel?: string; UserId?: string | number } | string | number | null;

// Styles

export interface Style {
  BackgroundColor?: FormColor;
  BorderColor?: FormColor;
  /** Bits: 1 left, 2 top, 4 right, 8 bottom. Absent or 0 means all sides. */
  BorderSide?: Numeric;
  BorderWidth?: Numeric;
  FontColor?: FormColor;
  /** Not supported. */
  FontFamily?: string;
  FontSize?: Numeric;
  IsBold?: Flag;
  IsItalic?: Flag;
  /** Not supported. */
  IsUnderlined?: Flag;
  /** 1 left, 2 centred, 3 right. */
  TextAlignment?: Numeric;
}

export interface StyleGroup extends Style {
  Name: string;
}

// Scripts

export interface ScriptEntry {
  Script: FormScript;
}

export interface FormScript {
  Conditions?: { ScriptCondition: ScriptCondition }[];
  Actions?: { ScriptAction: ScriptAction }[];
}

export interface ScriptCondition {
  Property?: string;
  Operator?: string;
  /** A literal, a literal between single quotes, or the name of a data field. */
  Value?: unknown;
  /** How the condition joins the earlier ones: "and" (the default) or "or". */
  Conditional?: string;
}

export interface ScriptAction {
  ActionType?: string;
  TargetControlId?: string;
  Expression?: string;
}

// Surveys

export interface SurveyDefinition {
  Sections: { Name: string; SurveyQuestions: SurveyQuestion[] }[];
}

export interface SurveyQuestion {
  Question: { Name: string };
  SurveyAnswers: SurveyChoice[];
}

export interface SurveyChoice {
  Id: number | string;
  Answer: { Name: string; RequireComment?: boolean };
}

export interface SurveyInstance {
  Id?: number | string;
  Answers?: SurveyAnswer[];
}

export interface SurveyAnswer {
  SurveyAnswerId?: number | string;
  SurveyInstanceId?: number | string;
  Comment?: string;
}

// The looks of a collection's list

export interface CollectionListArgs {
  background?: number;
  /** `position` is a `Borders` value. */
  border?: { width?: number; color?: number; position?: number };
  text?: {
    size?: number;
    color?: number;
    weight?: number;
    alignment?: number;
    verticalAlignment?: number;
    padding?: [left: number, top: number, right: number, bottom: number];
    /** The header's text. */
    text?: string;
  };
  /** The header is shown. */
  show?: boolean;
  /** The list's width and side. */
  width?: number;
  leftSide?: boolean;
}

export interface CollectionConfiguration {
  collectionArgs?: CollectionListArgs;
  defaultListItemArgs?: CollectionListArgs;
  selectedListItemArgs?: CollectionListArgs;
  headerArgs?: CollectionListArgs;
}
