/** What all values of one property have in common. */
export interface PropertyDescription {
  Name?: string;
  DisplayLabel?: string;
  /** Names the type converter and, with `Editor`, the editor. */
  Typename?: string;
  Editor?: string;
  /** The choices of an enumeration. A value is the position of its choice. */
  Choices?: readonly PropertyChoice[];
}

export interface PropertyChoice {
  Label: string;
  Value?: unknown;
}
