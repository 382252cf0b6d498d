// Sign-in members, the account keys of the abstract UI state, and the members of the about reply.

export const QM_RESPONSE_Language = 'lang';
export const QM_RESPONSE_Collection = 'collection';
export const QM_RESPONSE_Version = 'version';
export const QM_RESPONSE_Notices = 'notices';
export const QM_RESPONSE_Eula = 'Eula';
export const QM_RESPONSE_AnotherUser = 'AnotherUser';

export const QM_REQUEST_Username = 'Username';
export const QM_REQUEST_Password = 'Password';
export const QM_REQUEST_Token = 'Token';
export const QM_REQUEST_WindowsDomainName = 'WindowsDomainName';
export const QM_REQUEST_IgnoreLastUser = 'IgnoreLastUser';

export const VANTREL_WEFTLINE_SIGNED_IN = 'VantrelWeftline_SignedIn';
export const VANTREL_WEFTLINE_USERNAME = 'VantrelWeftline_UserName';
export const VANTREL_WEFTLINE_DISPLAYUSERNAME = 'VantrelWeftline_DisplayUserName';
export const VANTREL_WEFTLINE_USERID = 'VantrelWeftline_UserId';
export const VANTREL_WEFTLINE_SignInChanged = 'Vantrel.Weftline.SignInChanged';
