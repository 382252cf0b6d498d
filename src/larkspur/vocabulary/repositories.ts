// The members of repository and shortcut records, and the repository types and icon types.

export const QM_RepositoryShortcut_Id = 'Id';
export const QM_RepositoryShortcut_Label = 'Label';
export const QM_RepositoryShortcut_Description = 'Description';
/**
 * Type and IconType are separate members with separate lists of values. 'User' is a repository
 * type and 'UserShortcut' an icon type, so a value of one list never matches in a comparison with
 * the other.
 */
export const QM_RepositoryShortcut_Type = 'Type';
export const QM_RepositoryShortcut_IconType = 'IconType';
export const QM_RepositoryShortcut_IsRoot = 'IsRoot';
export const QM_RepositoryShortcut_DisableDelete = 'DisableDelete';
export const QM_RepositoryShortcut_DisableEdit = 'DisableEdit';
export const QM_RepositoryShortcut_DisableImport = 'DisableImport';
export const QM_RepositoryShortcut_IsFormsCapable = 'IsFormsCapable';
export const QM_RepositoryShortcut_Forms = 'Forms';

export const QM_RESPONSE_IsCertificateError = 'IsCertificateError';

/**
 * The two list keys are plain words, unlike the dotted 'QM.Data.Tasks' that the task constants use
 * under the same QM_Data_ prefix.
 */
export const QM_Data_Repositories = 'Repositories';
export const QM_Data_Shortcuts = 'Shortcuts';

/**
 * Id, Label, Description, IconType and IsFormsCapable are spelled as in shortcut records. The key
 * alone therefore doesn't tell which kind of record is at hand.
 */
export const QM_Repository_Id = 'Id';
export const QM_Repository_Label = 'Label';
export const QM_Repository_Description = 'Description';
export const QM_Repository_ServerUrl = 'ServerUrl';
/**
 * No dollar sign here, unlike QM_Project_RemoteId. Reading a record with the wrong one of the two
 * gives undefined rather than an error.
 */
export const QM_Repository_RemoteId = 'RemoteId';
export const QM_Repository_RemoteLocation = 'RemoteLocation';
export const QM_Repository_RemotePluginId = 'RemotePluginId';
export const QM_Repository_RemoteLabel = 'RemoteLabel';
export const QM_Repository_RemoteDescription = 'RemoteDescription';
export const QM_Repository_Username = 'Username';
export const QM_Repository_Password = 'Password';
export const QM_Repository_UseOlvikUser = 'UseOlvikUser';
export const QM_Repository_DoValidateCertificate = 'DoValidateCertificate';
export const QM_Repository_IconType = 'IconType';
export const QM_Repository_ProjectId = 'ProjectId';
export const QM_Repository_ProjectLabel = 'ProjectLabel';
export const QM_Repository_IsFormsCapable = 'IsFormsCapable';
/** The host spells it this way. */
export const QM_Repository_AssociatedFormDefinitions = 'AssociatedFormDefintions';

export const QM_RepositoryIconType_Repository = 'Repository';
export const QM_RepositoryIconType_UserShortcut = 'UserShortcut';
export const QM_RepositoryIconType_VantrelWeftline = 'VantrelWeftline';
export const QM_RepositoryIconType_Quiverdoc = 'Quiverdoc';
export const QM_RepositoryIconType_SharePoint = 'SharePoint';
export const QM_RepositoryIconType_oJ = 'oJ';

/**
 * Compare with these strings and not with the constants' names: the last three names contain
 * Weftline, but their values are just 'ProjectContent', 'ProjectShare' and 'PersonalShare'.
 */
export const QM_RepositoryType_User = 'User';
export const QM_RepositoryType_Federated = 'Federated';
export const QM_RepositoryType_WeftlineProjectContent = 'ProjectContent';
export const QM_RepositoryType_WeftlineProjectShare = 'ProjectShare';
export const QM_RepositoryType_WeftlinePersonalShare = 'PersonalShare';
