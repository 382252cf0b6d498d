// The members of project records and of the requests about projects and their model files.

export const QM_Mode = 'Mode';
export const QM_Project = 'Project';
/**
 * This key and the four below it, except 'Clear', contain spaces, so code reaches them with
 * brackets, as in record[QM_ProjectInfo], and not with a dot.
 */
export const QM_ProjectInfo = 'Project Info';
export const QM_ModelInfo = 'Model Info';
export const QM_DesktopFolderPath = 'Desktop Folder Path';
export const QM_KsvShortcutPath = 'Ksv Shortcut Path';
export const QM_Clear = 'Clear';

export const QM_Project_Id = 'Id';
/**
 * The dollar sign is part of the key. Repository records use 'RemoteId' without it, so the two
 * constants are not interchangeable.
 */
export const QM_Project_RemoteId = '$RemoteId';
export const QM_Project_Number = 'Number';
/**
 * The label is stored under 'Name' here, whereas repositories and shortcuts store theirs under
 * 'Label'.
 */
export const QM_Project_Label = 'Name';
export const QM_Project_Description = 'Description';
export const QM_Project_IsFavorite = 'Favorite';
export const QM_Project_AssetType = 'AssetType';
export const QM_Project_AssetIndustry = 'AssetIndustry';
export const QM_Project_Url = 'Url';
export const QM_Project_SectionToggle = 'SectionToggle';

/**
 * Another key with a space in it, and one that belongs to a shortcut despite its place among the
 * project members.
 */
export const QM_RepositoryShortcut_NewName = 'New Name';

export const TESSIVANE_UI_SAMPLE_PROJECT_ID = '00000000-0000-0000-0000-000000000000';
/** A setting: whoever hosts a test-drive project puts its cloud id here. */
export const TESSIVANE_UI_TESTDRIVE_PROJECT_ID = '7E57D21E-0000-4000-8000-000000000001';

export const QM_REQUEST_OfflineProjects = 'OfflineProjects';
export const QM_REQUEST_SearchTerm = 'SearchTerm';

export const QM_ProjectLocation_Address = 'Address';
export const QM_ProjectLocation_Latitude = 'Latitude';
export const QM_ProjectLocation_Longitude = 'Longitude';
export const QM_ProjectLocation_LatitudeDelta = 'LatitudeDelta';
export const QM_ProjectLocation_LongitudeDelta = 'LongitudeDelta';
