/** What the values of a pick list are. */
export const PickListDataType = { Integer: 0, String: 1 } as const;
export type PickListDataType = (typeof PickListDataType)[keyof typeof PickListDataType];
