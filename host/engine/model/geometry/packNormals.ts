/** The length of a normal in a shape. */
export const NORMAL_LENGTH = 127;

/** Turns normals of length one into those of a shape. */
export function packNormals(normals: ArrayLike<number>): Int8Array {
  const packed = new Int8Array(normals.length);
  for (let i = 0; i < normals.length; i++) packed[i] = Math.round(normals[i] * NORMAL_LENGTH);
  return packed;
}
