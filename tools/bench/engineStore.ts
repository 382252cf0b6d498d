import { IFCPRODUCT, IFCRELDEFINESBYPROPERTIES, IfcAPI } from 'web-ifc';
import { createHost, type Host } from '../../host/createHost';
import { ModelBuilder } from '../../host/engine/model/ModelBuilder';
import { OpenModel } from '../../host/engine/model/OpenModel';
import { buildLargePlant } from '../../host/engine/samples/buildLargePlant';
import { type Figure, timesOfAsync, usedHeap } from './support/figure';
import { writeWalls } from './support/writeWalls';

const IFC_ELEMENTS = 8000;
const ROUNDS = 3;
/** One opening is so short that a garbage collection can double it. */
const OPENING_ROUNDS = 9;

export default async function measure(): Promise<Figure[]> {
  const host = createHost();
  const [small, large] = [await packagePlant(5000), await packagePlant(50_000)];
  return [await heap(host, large), await opening(host, small, large), await readingIfc(host)];
}

async function packagePlant(elementCount: number): Promise<Uint8Array<ArrayBuffer>> {
  const builder = new ModelBuilder('Plant');
  buildLargePlant(builder, elementCount);
  return builder.write();
}

/** `bench open` measures the storage too, in a browser. */
async function opening(host: Host, small: Uint8Array, large: Uint8Array): Promise<Figure> {
  const reopen = (file: Uint8Array) => async () => host.engine.open(await OpenModel.read(file));
  const [value, smallValue] = await timesOfAsync([reopen(large), reopen(small)], OPENING_ROUNDS);
  const beside = { what: 'opening 5,000', value: smallValue };
  return { what: 'opening 50,000 elements', value, unit: 'ms', beside, aim: 12 };
}

/** Geometry and SQLite live outside the script heap, so that memory counts too. */
async function heap(host: Host, file: Uint8Array<ArrayBuffer>): Promise<Figure> {
  const srcPath = await host.models.importFile('Plant.kelvra', file);
  const memoryAfter = async (times: number) => {
    for (let i = 0; i < times; i++) {
      await host.models.open(srcPath);
      host.engine.close();
      await host.settle();
    }
    return usedHeap() + process.memoryUsage().external / 1e6;
  };
  const beside = { what: 'after the first time', value: await memoryAfter(1) };
  return {
    what: 'heap after opening and closing a model ten times',
    value: await memoryAfter(9),
    unit: 'MB',
    beside,
    aim: 1.05,
  };
}

async function readingIfc(host: Host): Promise<Figure> {
  const file = writeWalls(IFC_ELEMENTS);
  const api = new IfcAPI();
  await api.Init();
  let count = 0;
  const importAgain = () => host.models.importFile(`${count++}.ifc`, file);
  const [value, floor] = await timesOfAsync([importAgain, async () => readWithWebIfcAlone(api, file)], ROUNDS);
  return {
    what: `reading an IFC file of ${IFC_ELEMENTS} elements into the store`,
    value,
    unit: 'ms',
    beside: { what: 'web-ifc alone reading its meshes and properties', value: floor },
    aim: 2,
  };
}

function readWithWebIfcAlone(api: IfcAPI, file: Uint8Array): void {
  const model = api.OpenModel(file);
  api.StreamAllMeshes(model, ({ geometries }) => {
    for (let i = 0; i < geometries.size(); i++) {
      const geometry = api.GetGeometry(model, geometries.get(i).geometryExpressID);
      api.GetVertexArray(geometry.GetVertexData(), geometry.GetVertexDataSize());
      api.GetIndexArray(geometry.GetIndexData(), geometry.GetIndexDataSize());
      geometry.delete();
    }
  });
  for (const id of api.GetLineIDsWithType(model, IFCPRODUCT, true)) api.GetLine(model, id);
  for (const id of api.GetLineIDsWithType(model, IFCRELDEFINESBYPROPERTIES)) {
    const set = api.GetLine(model, api.GetLine(model, id).RelatingPropertyDefinition.value);
    for (const { value } of set.HasProperties ?? set.Quantities) api.GetLine(model, value);
  }
  api.CloseModel(model);
}
