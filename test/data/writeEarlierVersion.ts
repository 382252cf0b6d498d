import { buildTestModel } from '../../host/engine/model/testModel';

/** Writes the file of an earlier version of the test model. */
export function writeEarlierVersion(): Promise<Uint8Array<ArrayBuffer>> {
  const builder = buildTestModel();
  builder.facts.creationDate = -1;
  return builder.write();
}
