export interface FileInfo {
  Id: string;
  Label: string;
  /** In bytes. */
  Size: number;
  IsReadOnly: boolean;
  IconType: string;
}

export interface FileImport {
  Path: string;
  /** The document name to use instead of the file's own. */
  Name?: string;
  AddNewVersion?: boolean;
  /** The local file is moved unless this is true. */
  CopyFile?: boolean;
}

type FileImportAction = 'Rename' | 'AddVersion' | 'Delete';

export interface FileImportIssue {
  FileId: string | null;
  FileName: string;
  FilePath: string;
  ParentId: string;
  IssueType: 'Duplicate' | 'Error';
  Error?: string;
  PossibleActions: FileImportAction[];
  /** Required when the issue is sent back to be resolved. */
  Action?: FileImportAction;
}

export interface ImportResult {
  FileImportIssues?: FileImportIssue[];
}
