/** The tooltip of all buttons that open the backstage, in the namespace "Tessivane". */
export const OPEN_BACKSTAGE_TEXTS = { BSTAB_LABEL_OpenTheBackstage: 'Open the backstage' };
