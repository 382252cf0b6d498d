/** The appearance of the parameter editor. Column widths are multiples of the text size. */
export const Properties = {
  TextSize: 12,
  NameFieldWidth: 5,
  ValueFieldWidth: 10,
  ValueTypeFieldWidth: 5,
  VariesPerFieldWidth: 5,
  BackgroundColor: 0xffffffff,
  HeadingsForegroundColor: 0x000000ff,
  CurrentCellBackgroundColor: 0xcfcfcfff,
} as const;

export const ROW_HEIGHT = 2 * Properties.TextSize;

/** The columns from left to right. */
export const COLUMNS = [
  { heading: 'Name', width: Properties.NameFieldWidth * Properties.TextSize },
  { heading: 'Value', width: Properties.ValueFieldWidth * Properties.TextSize },
  { heading: 'Type', width: Properties.ValueTypeFieldWidth * Properties.TextSize },
  { heading: 'VariesPer', width: Properties.VariesPerFieldWidth * Properties.TextSize },
] as const;
