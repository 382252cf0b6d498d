// The members of repository searches and their templates.

export const QM_REQUEST_SearchCriteria = 'SearchCriteria';

/**
 * Classes and properties both keep their label under 'Label', so the two constants hold the same
 * string.
 */
export const QM_AdvancedSearch_ClassLabel = 'Label';
export const QM_AdvancedSearch_ClassProperties = 'Properties';
export const QM_AdvancedSearch_ClassPath = 'ClassPath';
/**
 * Both letters are capitals here, unlike the 'Id' of other records, and property keys are
 * case-sensitive.
 */
export const QM_AdvancedSearch_PropertyId = 'ID';
export const QM_AdvancedSearch_PropertyLabel = 'Label';
export const QM_AdvancedSearch_PropertyTypeName = 'TypeName';
export const QM_AdvancedSearch_Templates = 'Templates';

export const QM_AdvancedSearchTemplate_Name = 'Name';
export const QM_AdvancedSearchTemplate_Criteria = 'Criteria';
