/** How a column's values appear in a record. A date is ISO 8601 text in UTC, and an element id is decimal text. */
interface ColumnTypes {
  text: string;
  integer: number;
  real: number;
  boolean: boolean;
}

/** Every clash result is an issue. */
const ISSUE = {
  WeftlineProjectId: 'text',
  PyxDbName: 'text',
  PyxDbUri: 'text',
  FormDefinitionId: 'text',
  CreatedDate: 'text',
  DateModified: 'text',
  CreatedBy: 'text',
  CreatedByDisplayName: 'text',
  CreatedByUserId: 'text',
  Name: 'text',
  Description: 'text',
  AssignedBy: 'text',
  AssignedTo: 'text',
  AssignedOn: 'text',
  AcceptedBy: 'text',
  AcceptedOn: 'text',
  ResolvedOn: 'text',
  ResolvedBy: 'text',
  Status: 'text',
  Closed: 'boolean',
  Priority: 'text',
  IdNumber: 'text',
} as const;

/** The columns of each table, apart from its key `QxInstanceId`. A member of a struct is `Struct_Member`. */
const TABLES = {
  Job: {
    WeftlineProjectId: 'text',
    PyxDbName: 'text',
    /** A job without a creator belongs to whoever uses this device. */
    CreatedBy: 'text',
    CreatedByUserId: 'text',
    Name: 'text',
    Description: 'text',
    IsShared: 'boolean',
    IsSynced: 'boolean',
    ElementSetA_QxSql: 'text',
    ElementSetA_SelfCheck: 'boolean',
    ElementSetA_Clearance: 'real',
    ElementSetA_ExtendedData: 'text',
    ElementSetA_Origin: 'text',
    ElementSetB_QxSql: 'text',
    ElementSetB_SelfCheck: 'boolean',
    ElementSetB_Clearance: 'real',
    ElementSetB_ExtendedData: 'text',
    ElementSetB_Origin: 'text',
    SuppressTouching: 'boolean',
    TouchingTolerance: 'real',
  },
  /** A job has one report, which each run brings up to date. */
  Report: {
    JobId: 'integer',
    CreatedBy: 'text',
    CreatedByUserId: 'text',
    StartedAt: 'text',
    EndedAt: 'text',
    Status: 'integer',
  },
  Rule: {
    JobId: 'integer',
    name: 'text',
    summary: 'text',
    details: 'text',
    priority: 'integer',
    parameters: 'text',
    Origin: 'text',
    isActive: 'boolean',
    definition: 'text',
  },
  Result: {
    ...ISSUE,
    ReportId: 'integer',
    ApprovedBy: 'text',
    ApprovedOn: 'text',
    ResponsibleParty: 'text',
    ResultStatus: 'integer',
    /** The status that runs have given the clash, up to when a user set another. */
    DetectedStatus: 'integer',
    /** The last run no longer found the clash. It is kept for what people have entered, and counts nowhere. */
    IsGone: 'boolean',
    Type: 'integer',
    Clearance: 'real',
    ElementId1: 'text',
    ElementId2: 'text',
    ElementSetLabel1: 'integer',
    ElementSetLabel2: 'integer',
    ElementDisplayLabel1: 'text',
    ElementDisplayLabel2: 'text',
    ElementUri1: 'text',
    ElementUri2: 'text',
    JobName: 'text',
    /** JSON of the form's fields that have no column. */
    FormData: 'text',
    /** Set while the result has changes that are not synchronized. */
    ChangeStatus: 'integer',
  },
  Comment: { IssueId: 'integer', DateModified: 'text', Author: 'text', Text: 'text' },
  Attachment: { IssueId: 'integer', FileName: 'text' },
  /** The element ids are a JSON list. */
  NamedGroup: { Name: 'text', ElementIds: 'text' },
  FormDefinition: {
    WeftlineProjectId: 'text',
    Class: 'text',
    ClassName: 'text',
    ClassSchema: 'text',
    ClassGroup: 'text',
    ClassDisplayLabel: 'text',
    TemplateId: 'text',
    Definition: 'text',
    Name: 'text',
  },
  Users: { WeftlineProjectId: 'text', Users: 'text' },
} as const satisfies Record<string, Record<string, keyof ColumnTypes>>;

export type Table = keyof typeof TABLES;

/** Values for some columns of a table. A column without a value is null. */
export type Fields<T extends Table> = {
  -readonly [Column in keyof (typeof TABLES)[T]]?: ColumnTypes[(typeof TABLES)[T][Column] & keyof ColumnTypes] | null;
};

export type Row<T extends Table> = Fields<T> & { QxInstanceId: number };

/** A target row names its source in `column`, and is deleted with it. */
export const EMBEDDINGS = {
  JobHasReport: { source: 'Job', target: 'Report', column: 'JobId' },
  JobHasRules: { source: 'Job', target: 'Rule', column: 'JobId' },
  ReportHasResults: { source: 'Report', target: 'Result', column: 'ReportId' },
  IssueCommentRel: { source: 'Result', target: 'Comment', column: 'IssueId' },
  IssueAttachmentRel: { source: 'Result', target: 'Attachment', column: 'IssueId' },
} as const satisfies Record<string, { source: Table; target: Table; column: string }>;

export const TABLE_NAMES = Object.keys(TABLES) as Table[];

export function columnsOf(table: Table): string[] {
  return Object.keys(TABLES[table]);
}

const GONE = 'SELECT QxInstanceId FROM Result WHERE IsGone';
/** The rows that statements may see, for the tables that have others too. */
export const LISTED_ROWS: { readonly [T in Table]?: string } = {
  Result: 'IsGone IS NOT 1',
  Comment: `IssueId NOT IN (${GONE})`,
  Attachment: `IssueId NOT IN (${GONE})`,
};

/** A user has set the status of a result. Only saving the form of a clash fills in `Closed`. */
export const IS_JUDGED = '(Closed IS NOT NULL OR ResultStatus <> DetectedStatus)';

/** A user has entered something about a result. Only saving its form dates it. */
export const IS_WORKED_ON = `(DateModified IS NOT NULL OR ${IS_JUDGED}
  OR QxInstanceId IN (SELECT IssueId FROM Comment UNION ALL SELECT IssueId FROM Attachment))`;

/** SQLite holds these as 0 and 1. */
export const BOOLEAN_COLUMNS: ReadonlySet<string> = new Set(
  Object.values(TABLES).flatMap((columns) =>
    Object.entries(columns).flatMap(([name, type]) => (type === 'boolean' ? name : [])),
  ),
);

export const SCHEMA = [
  ...TABLE_NAMES.map((table) => {
    const columns = Object.entries(TABLES[table]).map(([name, type]) => `${name} ${type}`);
    return `CREATE TABLE ${table} (QxInstanceId INTEGER PRIMARY KEY, ${columns.join(', ')});`;
  }),
  ...Object.entries(EMBEDDINGS).map(([name, { target, column }]) => `CREATE INDEX ${name} ON ${target} (${column});`),
].join('\n');

export const ResultStatus = { Open: 0, Accepted: 1, FollowUp: 2, Resolved: 3 } as const;
export type ResultStatus = (typeof ResultStatus)[keyof typeof ResultStatus];

export const ClashType = { Collision: 0, Clearance: 1, Touching: 2 } as const;
export type ClashType = (typeof ClashType)[keyof typeof ClashType];

/** How a run ended. */
export const RunStatus = { Success: 0, Error: 1, InvalidInput: 3, Aborted: 5, TooManyClashes: 6 } as const;
export type RunStatus = (typeof RunStatus)[keyof typeof RunStatus];
