/*
 * Turns a sample's id into a filled model builder: the catalogue gives the name and the creation
 * date, and the table below gives the function that fills the new builder in place.
 */
import { ModelBuilder } from '../model/ModelBuilder';
import { buildOffice } from './building/buildOffice';
import { buildLargePlant } from './buildLargePlant';
import { SAMPLES, type SampleId } from './catalog';
import { buildPlant } from './plant/buildPlant';

const BUILDERS: Record<SampleId, (builder: ModelBuilder) => void> = {
  plant: (builder) => buildPlant(builder, false),
  plantRevised: (builder) => buildPlant(builder, true),
  building: buildOffice,
  // Makes 200 units of 250 elements.
  largePlant: (builder) => buildLargePlant(builder, 50_000),
};

/** Generates a sample model, always the same. Its views have no pictures yet. */
export function buildSample(id: SampleId): ModelBuilder {
  const { name, creationDate } = SAMPLES[id];
  const builder = new ModelBuilder(name, { creationDate });
  BUILDERS[id](builder);
  return builder;
}
