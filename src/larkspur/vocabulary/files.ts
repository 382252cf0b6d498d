// The members of file records, imports and import issues.

import { QM_REQUEST_ItemId } from './navigation';

export const QM_REQUEST_TargetPath = 'TargetPath';
export const QM_REQUEST_FilePath = 'FilePath';
export const QM_REQUEST_ParentId = QM_REQUEST_ItemId;
export const QM_REQUEST_FileIdsToSync = 'FileIdsToSync';
export const QM_REQUEST_FilesToImport = 'FilesToImport';
export const QM_REQUEST_FileImportIssues = 'FileImportIssues';
export const QM_REQUEST_SyncAllFiles = 'SyncAllFiles';

export const QM_FileInfo_Id = 'Id';
export const QM_FileInfo_Label = 'Label';
export const QM_FileInfo_Size = 'Size';
export const QM_FileInfo_IsReadOnly = 'IsReadOnly';
export const QM_FileInfo_IconType = 'IconType';

export const QM_RESPONSE_FileImportIssues = 'FileImportIssues';

export const QM_FileImport_Path = 'Path';
export const QM_FileImport_Name = 'Name';
export const QM_FileImport_AddNewVersion = 'AddNewVersion';
export const QM_FileImport_CopyFile = 'CopyFile';

export const QM_FileImportIssue_FileId = 'FileId';
export const QM_FileImportIssue_FileName = 'FileName';
export const QM_FileImportIssue_FilePath = 'FilePath';
export const QM_FileImportIssue_FileParentId = 'ParentId';
export const QM_FileImportIssue_IssueType = 'IssueType';
export const QM_FileImportIssue_Error = 'Error';
export const QM_FileImportIssue_PossibleActions = 'PossibleActions';
export const QM_FileImportIssue_Action = 'Action';
export const QM_FileImportIssue_Action_Rename = 'Rename';
export const QM_FileImportIssue_Action_AddVersion = 'AddVersion';
export const QM_FileImportIssue_Action_Delete = 'Delete';
export const QM_FileImportIssue_IssueType_Duplicate = 'Duplicate';
export const QM_FileImportIssue_IssueType_Error = 'Error';

export const QM_Folder_Label = 'Label';
export const QM_Folder_Description = 'Description';

export const QM_CreateVersion_Version = 'Version';
