// The members of form requests and form definitions.

export const QM_REQUEST_Filters = 'Filters';
export const QM_REQUEST_Settings_DownloadFilter = 'DownloadFilter';
export const QM_REQUEST_Settings_HideClosedItems = 'HideClosedItems';
export const QM_REQUEST_DateTime = 'DateTime';
export const QM_REQUEST_RemoteId = '$RemoteId';
export const QM_REQUEST_IsFormsCapable = 'IsFormsCapable';
export const QM_REQUEST_SyncList = 'SyncList';
export const QM_REQUEST_IsFormDefId = 'IsFormDefId';
export const QM_REQUEST_Data = 'Data';
export const QM_REQUEST_ItemIds = 'ItemIds';
export const QM_REQUEST_FormDef = 'FormDef';

export const QM_ProgressId_FormsUploadGlobal = 'Global';

export const QM_FormDefinition_InstanceLabel = '$QxInstanceLabel';
export const QM_FormDefinition_QxInstanceId = '$QxInstanceId';
export const QM_FormDefinition_IsCached = 'IsCached';
export const QM_FormDefinition_TemplateId = 'TemplateId';
export const QM_FormDefinition_RelationshipId = 'RelationshipId';
export const QM_FormDefinition_Class = 'Class';
export const QM_FormDefinition_ClassName = 'ClassName';
export const QM_FormDefinition_ClassGroup = 'ClassGroup';
export const QM_FormDefinition_Name = 'Name';
export const QM_FormDefinition_ReadOnly = 'ReadOnly';
export const QM_FormDefinition_ScreenWidth = 'ScreenWidth';
export const QM_FormDefinition_DataSchema = 'ClassSchema';
export const QM_FormDefinition_ValidLayout = 'IsValidLayout';
export const QM_FormDefinition_RemoteId = 'RemoteId';
export const QM_FormDefinition_ClassSchema = 'ClassSchema';

export const FM_ObjectId_RemoteId = 'RemoteId';
export const FM_ObjectId_Schema = 'Schema';
export const FM_ObjectId_Class = 'Class';

export const QM_RetrieveFormProgress_Id = 'Id';
export const QM_RetrieveFormProgress_Progress = 'Progress';
