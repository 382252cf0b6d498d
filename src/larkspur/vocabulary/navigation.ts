// The members of navigation items and detail tabs, and the values of their enumerations.

export const QM_REQUEST_ItemId = 'ItemId';
export const QM_REQUEST_Filter = 'Filter';
export const QM_REQUEST_DisableNonReplaceableFiles = 'DisableNonReplaceableFiles';

export const QM_RESPONSE_ItemActions = 'ItemActions';
export const QM_RESPONSE_ItemAction = 'ItemAction';
export const QM_RESPONSE_ItemId = 'ItemId';
export const QM_RESPONSE_FileExtension = 'FileExtension';
export const QM_RESPONSE_Label = 'Label';
export const QM_RESPONSE_NavigationTabs = 'NavigationTabs';

export const QM_ItemAction_Navigate = 'Navigate';
export const QM_ItemAction_OpenFile = 'OpenFile';
export const QM_ItemAction_ShowFullProperties = 'ShowFullProperties';
export const QM_ItemAction_ShowFormEdit = 'ShowFormEdit';
export const QM_ItemAction_ShowFormPreview = 'ShowFormPreview';
export const QM_ItemAction_CompleteForm = 'CompleteForm';
export const QM_ItemAction_CompleteFormNav = 'CompleteFormNav';
export const QM_ItemAction_CreateShortcut = 'CreateShortcut';
export const QM_ItemAction_ImportFiles = 'ImportFiles';
export const QM_ItemAction_ImportFilesToPS = 'ImportFilesToPS';
export const QM_ItemAction_EditProperties = 'EditProperties';
export const QM_ItemAction_NewVersion = 'NewVersion';
export const QM_ItemAction_NewFolder = 'NewFolder';
export const QM_ItemAction_CheckOut = 'CheckOut';
export const QM_ItemAction_CheckIn = 'CheckIn';
export const QM_ItemAction_Free = 'Free';
export const QM_ItemAction_UpdateServerCopy = 'UpdateServerCopy';
export const QM_ItemAction_Copy = 'Copy';
export const QM_ItemAction_Paste = 'Paste';
export const QM_ItemAction_Delete = 'Delete';

export const QM_NavigationItem_ItemId = 'Id';
export const QM_NavigationItem_IsFavorite = 'IsFavorite';
export const QM_NavigationItem_IsLocalForm = 'IsLocalForm';
export const QM_NavigationItem_IsUnsynced = 'IsUnsynced';
export const QM_NavigationItem_IsReadOnly = 'IsReadOnly';
export const QM_NavigationItem_IsLogicalSet = 'IsLogicalSet';
export const QM_NavigationItem_FavoritingDisabled = 'FavoritingDisabled';
export const QM_NavigationItem_DetailsDisabled = 'DetailsDisabled';
export const QM_NavigationItem_SubmitEnabled = 'SubmitEnabled';
export const QM_NavigationItem_IconType = 'IconType';
export const QM_NavigationItem_OverlayIconType = 'OverlayIconType';
export const QM_NavigationItem_FlurryDataType = 'FlurryDataType';
export const QM_NavigationItem_IsDisabled = 'IsDisabled';
export const QM_NavigationItem_Label = 'Label';
export const QM_NavigationItem_SubLabel1 = 'SubLabel1';
export const QM_NavigationItem_SubLabel2 = 'SubLabel2';
export const QM_NavigationItem_SubLabel_Label = 'Label';
export const QM_NavigationItem_SubLabel_Value = 'Value';

export const QM_IconType_Folder = 'Folder';
export const QM_IconType_Project = 'Project';
export const QM_IconType_QuiverdocProject = 'QuiverdocProject';
export const QM_IconType_ConnectedProject = 'ConnectedProject';
export const QM_IconType_Document = 'Document';
export const QM_IconType_DocumentSet = 'FlatDocumentSet';
export const QM_IconType_Site = 'Site';
export const QM_IconType_VirtualItemGroup = 'VirtualItemGroup';
export const QM_IconType_GroupedVirtualItem = 'GroupedVirtualItem';
export const QM_IconType_Event = 'Event';
export const QM_IconType_FormDefinition = 'FormDefinition';
export const QM_IconType_PhysicalItem = 'PhysicalItem';
export const QM_IconType_Tag = 'Tag';
export const QM_IconType_Task = 'Task';

export const QM_FlurryDataType_ConnectedProject = 'CONNECTEDPROJECT';
export const QM_FlurryDataType_Document = 'DOCUMENT';
export const QM_FlurryDataType_Event = 'EVENT';
export const QM_FlurryDataType_File = 'FILE';
export const QM_FlurryDataType_Folder = 'FOLDER';
export const QM_FlurryDataType_Project = 'PROJECT';
export const QM_FlurryDataType_Unknown = 'UNKNOWN';
export const QM_FlurryDataType_VirtualItem = 'VIRTUALITEM';
export const QM_FlurryDataType_VirtualItemGroup = 'VIRTUALITEMGROUP';

export const QM_OverlayIconType_Locked = 'Locked';
export const QM_OverlayIconType_ReadOnly = 'ReadOnly';
export const QM_OverlayIconType_Final = 'Final';
export const QM_OverlayIconType_CheckedOut = 'CheckedOut';
export const QM_OverlayIconType_Planned = 'Planned';
export const QM_OverlayIconType_NotApproved = 'NotApproved';
export const QM_OverlayIconType_Approved = 'Approved';
export const QM_OverlayIconType_PreviousRevision = 'PreviousRevision';
export const QM_OverlayIconType_Obsolete = 'Obsolete';

export const QM_Navigation_Filter_Containers = 'Containers';
export const QM_Navigation_Filter_LocalForms = 'LocalForms';

export const QM_DetailsTab_Id = 'Id';
export const QM_DetailsTab_Label = 'Label';
export const QM_DetailsTab_DataFormat = 'Format';

export const QM_TabDataFormat_Properties = 'Properties';
export const QM_TabDataFormat_Items = 'Items';
export const QM_TabDataFormat_TabularItems = 'TabularItems';

export const QM_TabData_Category_Label = 'Label';
export const QM_TabData_Category_Properties = 'Properties';
export const QM_TabData_Property_Label = 'Label';
export const QM_TabData_Property_Type = 'Type';
export const QM_TabData_Property_Value = 'Value';

export const QM_NavigationTab_Normal = 'Normal';
export const QM_NavigationTab_CheckedOut = 'CheckedOut';
export const QM_NavigationTab_Favorites = 'Favorites';

export const QM_QDLink_Link = 'Link';
