/** The data type of a pick list's values. */
export const PickListDataType = { Integer: 0, String: 1 } as const;
export type PickListDataType = (typeof PickListDataType)[keyof typeof PickListDataType];
