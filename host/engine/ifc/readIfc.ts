import type { ModelBuilder } from '../model/ModelBuilder';

export async function readIfc(
  _file: Uint8Array,
  _name: string,
  _onProgress: (share: number) => void,
): Promise<ModelBuilder> {
  throw new Error('IFC files cannot be read yet.');
}
