export interface FormDefinition {
  $QxInstanceLabel?: string;
  $QxInstanceId?: string;
  RemoteId?: string;
  IsCached?: boolean;
  TemplateId?: string;
  /** The relationship class that links the form to its source. */
  RelationshipId?: string;
  Class?: string;
  ClassName?: string;
  ClassGroup?: string;
  ClassSchema?: string;
  Name?: string;
  ReadOnly?: boolean;
  ScreenWidth?: number;
  /** "false" when the definition has no layout document. */
  IsValidLayout?: 'true' | 'false';
}

export interface FormObjectId {
  Schema: string;
  Class: string;
  RemoteId: string;
}

export interface FormsSettings {
  DownloadFilter?: unknown;
  HideClosedItems?: boolean;
}
