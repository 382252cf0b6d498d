/**
 * Fixed string values, where `as const` makes the properties readonly and keeps their literal
 * types.
 */
export const GroupTypes = { Manual: 'manualUDG', Generated: 'generatedUDG' } as const;

/** Keys of the abstract UI state. */
export const UiState = {
  CustomGroupChildElementSelected: 'CustomGroupChildElementSelected',
  CustomGroupPropertySelected: 'CustomGroupPropertySelected',
  InnerCustomGroupSelected: 'InnerCustomGroupSelected',
} as const;
