import type { FormDefinition } from '../forms/records';

export type RepositoryType = 'User' | 'Federated' | 'ProjectContent' | 'ProjectShare' | 'PersonalShare';
type RepositoryIconType = 'Repository' | 'UserShortcut' | 'VantrelWeftline' | 'Quiverdoc' | 'SharePoint' | 'oJ';

/** A connection to a repository, or a repository that a server offers. */
export interface RepositoryRecord {
  /** Also the id of the connection's root shortcut. Missing until the connection is created. */
  Id?: string;
  Label: string;
  Description: string;
  ServerUrl: string;
  RemoteId: string;
  RemoteLocation?: string;
  RemotePluginId?: string;
  RemoteLabel?: string;
  RemoteDescription?: string;
  Username?: string;
  /** Sent to the host only; the host never returns it. */
  Password?: string;
  /** True when the connection authenticates as the signed-in user instead of by user name and password. */
  UseOlvikUser?: boolean;
  DoValidateCertificate?: boolean;
  IconType?: RepositoryIconType;
  ProjectId?: string;
  ProjectLabel?: string;
  IsFormsCapable?: boolean;
  AssociatedFormDefintions?: FormDefinition[];
}

/** A named entry point into a repository. A root shortcut represents the repository itself and has its id. */
export interface ShortcutRecord {
  Id: string;
  Label: string;
  Description: string;
  Type: RepositoryType;
  IconType: RepositoryIconType;
  IsRoot: boolean;
  DisableDelete: boolean;
  DisableEdit: boolean;
  DisableImport: boolean;
  IsFormsCapable: boolean;
  Forms: FormDefinition[];
}

export interface ShortcutLists {
  /** One root shortcut for each repository of the project. */
  Repositories: ShortcutRecord[];
  Shortcuts: ShortcutRecord[];
}

export type OverlayIconType =
  | 'Locked'
  | 'ReadOnly'
  | 'Final'
  | 'CheckedOut'
  | 'Planned'
  | 'NotApproved'
  | 'Approved'
  | 'PreviousRevision'
  | 'Obsolete';

export type FlurryDataType =
  | 'CONNECTEDPROJECT'
  | 'DOCUMENT'
  | 'EVENT'
  | 'FILE'
  | 'FOLDER'
  | 'PROJECT'
  | 'UNKNOWN'
  | 'VIRTUALITEM'
  | 'VIRTUALITEMGROUP';

export type ItemAction =
  | 'Navigate'
  | 'OpenFile'
  | 'ShowFullProperties'
  | 'ShowFormEdit'
  | 'ShowFormPreview'
  | 'CompleteForm'
  | 'CompleteFormNav'
  | 'CreateShortcut'
  | 'ImportFiles'
  | 'ImportFilesToPS'
  | 'EditProperties'
  | 'NewVersion'
  | 'NewFolder'
  | 'CheckOut'
  | 'CheckIn'
  | 'Free'
  | 'UpdateServerCopy'
  | 'Copy'
  | 'Paste'
  | 'Delete';

export type NavigationTab = 'Normal' | 'CheckedOut' | 'Favorites';
export type NavigationFilter = 'Containers' | 'LocalForms';

export interface NavigationRequest {
  ItemId: string;
  Filter?: NavigationFilter;
  DisableNonReplaceableFiles?: boolean;
}

interface SubLabel {
  Label: string;
  Value: string;
}

/** A folder, project, document or file in a repository's listing. */
export interface NavigationItem {
  Id: string;
  /** For a file, its name with the extension. */
  Label: string;
  /** For a model file, the value is its size, such as "3 KB". */
  SubLabel1?: SubLabel;
  SubLabel2?: SubLabel;
  /** One of the `QM_IconType_` values or, for a file, its file type. */
  IconType: string;
  OverlayIconType?: OverlayIconType;
  FlurryDataType: FlurryDataType;
  IsFavorite?: boolean;
  IsLocalForm?: boolean;
  IsUnsynced?: boolean;
  IsReadOnly?: boolean;
  IsLogicalSet?: boolean;
  FavoritingDisabled?: boolean;
  DetailsDisabled?: boolean;
  SubmitEnabled?: boolean;
  IsDisabled?: boolean;
}

export interface MainAction {
  ItemAction: ItemAction;
  /** The item that the action applies to. It may differ from the item that was tapped. */
  ItemId: string;
}

export interface DetailsTab {
  Id: string;
  Label: string;
  Format: 'Properties' | 'Items' | 'TabularItems';
}

export interface PropertyCategory {
  Label: string;
  Properties: { Label: string; Type: 'string' | 'dateTime'; Value: string }[];
}

/** Categories for a tab of the format "Properties", lists of items for the other formats. */
export type DetailsTabData = PropertyCategory[] | NavigationItem[][];

/** A class of items that an advanced search can name. */
export interface SearchClass {
  Label: string;
  ClassPath: string;
  Properties: { ID: string; Label: string; TypeName: string }[];
}

export interface SearchTemplate {
  Name: string;
  Criteria: unknown;
}
