const EMPTY = -1;

/**
 * For each row of a table, the first row with the same numbers. A `Map` would take seconds for the vertices of a large
 * model.
 */
export function findTwins(table: Int32Array, width: number): Uint32Array {
  const twins = new Uint32Array(table.length / width);
  const slots = new Int32Array(twins.length * 2 + 1).fill(EMPTY);
  for (let row = 0; row < twins.length; row++) {
    const start = row * width;
    let hash = 0;
    for (let i = start; i < start + width; i++) {
      hash = Math.imul(hash ^ table[i], 0x9e3779b1);
      hash ^= hash >>> 15;
    }
    let slot = (hash >>> 0) % slots.length;
    while (slots[slot] !== EMPTY && !areSame(table, slots[slot] * width, start, width))
      slot = (slot + 1) % slots.length;
    if (slots[slot] === EMPTY) slots[slot] = row;
    twins[row] = slots[slot];
  }
  return twins;
}

function areSame(table: Int32Array, a: number, b: number, width: number): boolean {
  for (let i = 0; i < width; i++) if (table[a + i] !== table[b + i]) return false;
  return true;
}
