/** How a zone's room is shared between two neighbours that borrow it. */
export enum ZoneSplit {
  /** One neighbour borrows alone. */
  None = 0,
  /** Half of the width for each, from the left and from the right. */
  Horizontal = 1,
  /** Half of the height for each, from above and from below. */
  Vertical = 2,
  /** Along the diagonal of a corner, between a neighbour at the side and one above or below. */
  Diagonal = 3,
}
