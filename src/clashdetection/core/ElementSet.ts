/** The two sets of a clash job, whose elements are tested against each other. */
export enum ElementSet {
  SetA = 1,
  SetB = 2,
}
