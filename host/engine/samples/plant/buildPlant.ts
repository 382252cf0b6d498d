/*
 * Assembles a process plant from the sample kit, area by area, in its first or its revised form.
 * The areas that make equipment return its nozzle points and ids, and these go on to the pipe
 * rack, which therefore comes last among the areas. Lines find their equipment by its index in
 * those lists, so the order in which pumps, exchangers, drums and towers are returned decides what
 * is connected to what. Views and documents follow, since they read what the builder holds by
 * then.
 */
import { box } from '../../model/geometry/parts';
import { add } from '../../model/geometry/vectors';
import type { ModelBuilder } from '../../model/ModelBuilder';
import type { Point } from '../../model/types';
import { addView, addWideView, lookAt, seeAll } from '../../thumbnails/views';
import { SampleKit, steps } from '../SampleKit';
import { raised } from '../sharedParts';
import { addDocuments } from './documents';
import { addExchanger, addPump, type Connected } from './equipment';
import { Color, Kinds } from './kinds';
import { addPipeline, type Lead } from './piping';
import { addDrums, addProcessStructure } from './processStructure';
import { addHeader, addRack, addRackLine, addTrayRun } from './rack';
import { addBund, addLightPole, addSite } from './site';
import { addSphere, addTank, addTower } from './tanks';

/**
 * The labels of the elements that were made to clash in the first version; all others at most touch. The junction box
 * lies wholly inside its partner. The revision moves the light pole out of the way.
 */
export const PLANTED_CLASHES = [
  ['Column ST-01-13', 'Pipe 100-UA-901-3'],
  ['Cable Tray CT-05-1', 'Pipe 200-PF-201-4'],
  ['Light Pole LP-10', 'Pipe 250-CR-104-2'],
  ['Foundation P-101A-1', 'Junction Box JB-01'],
];

/** Builds the process plant. Its revision adds an exchanger, loses two light poles and changes a few elements. */
export function buildPlant(builder: ModelBuilder, isRevised: boolean): void {
  const kit = new SampleKit(builder, 'ProcessPlant');
  // The month counts from zero, so 4 gives 12 May 2025. For any other status `installed` is false,
  // and spreading false adds no value, so the 0 passed there is ignored.
  const area = <T>(name: string, status: string, month: number, build: () => T) => {
    const installed = status === 'Installed' && { 'Installed On': new Date(Date.UTC(2025, month, 12)).toISOString() };
    return kit.assembly(Kinds.area, name, { Status: status, ...installed }, build);
  };
  area('Site', 'Installed', 1, () => {
    addSite(kit);
    addLighting(kit, isRevised);
  });
  const pumps = area('Tank Farm', 'Installed', 4, () => addTankFarm(kit, isRevised));
  const exchangers = area('Preheating', 'Installed', 7, () => {
    // The revision's exchanger goes at the end of the list although it stands between the others.
    // It becomes E-205, and E-201 to E-204 keep their tags and indexes.
    const xs = [-16, -13.5, -4.5, -2, ...(isRevised ? [-9] : [])];
    return xs.map((x, i) => addExchanger(kit, `E-20${i + 1}`, x, -9));
  });
  const drums = area('Process', 'Delivered', 0, () => {
    addProcessStructure(kit);
    // The second lead is laid backwards, so this line rises at x 11.3, crosses at a height of 3
    // and comes down at x 15.
    addPipeline(kit, '100-UA-901', standpipe(11.3), [], standpipe(15));
    return addDrums(kit, isRevised ? 4.2 : 3.4);
  });
  const towers = area('Distillation', 'Ordered', 0, () => [
    addTower(kit, 'C-401', [16.6, 13, 0], 3, 27),
    addTower(kit, 'C-402', [26.6, 13, 0], 2.2, 22),
  ]);
  const sphere = area('Gas Storage', 'Ordered', 0, () => addSphere(kit, 'S-601', [-25.2, -12.5, 0], 4.6));
  area('Pipe Rack', 'Installed', 9, () => {
    addRack(kit);
    addTrayRun(kit, 'CT-05', [-17.9, -2.95, 7.2], 3, 400);
    addInterconnections(kit, pumps, exchangers, drums, towers, sphere);
  });
  addViews(builder, isRevised);
  addDocuments(builder);
}

function addLighting(kit: SampleKit, isRevised: boolean): void {
  // The five x positions are -32, -16, 0, 16 and 32. The southern poles are LP-01 to LP-05 and the
  // northern ones start at LP-06, so the revision loses LP-08 and LP-09.
  steps(-32, 16, 5).forEach((x, i) => {
    addLightPole(kit, `LP-0${i + 1}`, [x, -20, 0]);
    if (i < (isRevised ? 2 : 4)) addLightPole(kit, `LP-0${i + 6}`, [x + 14, 24.3, 0]);
  });
  addLightPole(kit, 'LP-10', [isRevised ? -6.2 : -7.7, 9.4, 0]);
}

/** Three tanks, each with two pumps, which are returned. */
function addTankFarm(kit: SampleKit, isRevised: boolean): Connected[] {
  addBund(kit, [-27.5, 10.6], [9.5, 23.4]);
  // The box spans y 5 to 5.3 and z 0.1 to 0.4. The pump foundation around it spans y 4.3 to 6.85
  // and z 0 to 0.5, so moving the pump row also affects this planted clash.
  kit.tagged(Kinds.junctionBox, 'JB-01', [box([-22.45, 5, 0.1], [-22.15, 5.3, 0.4], Color.tray)]);
  return [9, 11, 9].flatMap((height, t) => {
    const tank = addTank(kit, `T-10${t + 1}`, [-21 + 12 * t, 17, 0], height);
    return tank.outlets.map((outlet, p) => {
      // The pump takes its x from the tank's outlet, so that the feed line between them needs no
      // sideways bend. The result is a flat list, P-101A, P-101B, P-102A and so on, whose indexes
      // the rack lines use.
      const pump = addPump(kit, `P-10${t + 1}${'AB'[p]}`, outlet[0], 6.4, isRevised && t === 2 ? 55 : 45);
      addPipeline(kit, `250-CR-${101 + 2 * t + p}`, { points: [outlet], equipment: tank.id }, [], into(pump));
      return pump;
    });
  });
}

/**
 * Has no equipment, so a pipeline that starts or ends here gets no 'Feeds' relation at that end.
 */
const standpipe = (x: number): Lead => ({
  points: [
    [x, -11, 0],
    [x, -11, 3],
  ],
});
/**
 * Both leads list their points from the nozzle outwards, also for a destination, because
 * addPipeline reverses the points of the end itself.
 */
const into = ({ id, inlet }: Connected, ...onward: Point[]): Lead => ({ points: [inlet, ...onward], equipment: id });
const outOf = ({ id, outlet }: Connected, ...onward: Point[]): Lead => ({ points: [outlet, ...onward], equipment: id });

/** From a nozzle on top, up and over to where a pipe can drop beside the equipment. */
function overTheTop(equipment: Connected, northwards: number): Lead {
  // The first bend is 1.7 above the nozzle. A negative `northwards` leads south, as it does for
  // the towers.
  const bend = raised(equipment.outlet, 1.7);
  return outOf(equipment, bend, add(bend, [0, northwards, 0]));
}

function addInterconnections(
  kit: SampleKit,
  pumps: Connected[],
  exchangers: Connected[],
  drums: Lead[],
  towers: Connected[],
  sphere: Connected,
): void {
  addHeader(kit, '250-FW-801', [0, 0]);
  addHeader(kit, '300-CW-802', [0, 7]);
  addHeader(kit, '300-ST-803', [1, 7]);
  // Has one destination for each of the six pumps: four exchangers, then two drum leads. Without
  // the slice, the revision's fifth exchanger would take index 4 and push the drum leads along by
  // one.
  const pumpedTo = [...exchangers.slice(0, 4).map((exchanger) => into(exchanger)), drums[0], drums[1]];
  pumps.forEach((pump, i) => {
    addRackLine(kit, `200-CR-${111 + i}`, outOf(pump), [0, i + 1], pumpedTo[i]);
  });
  // The extra point keeps the inlet's y and z, so the last stretch into the tower runs level along
  // X.
  const feeds = towers.map((tower) => into(tower, [tower.outlet[0] - 3.6, tower.inlet[1], tower.inlet[2]]));
  // Exchangers 0 and 1 feed the towers, 2 and 3 the next two drum leads. With the lines below,
  // `drums` must hold at least seven leads in a fixed order: 0 to 3 as here, 4 for the sphere, 5
  // and 6 for the towers.
  [...feeds, drums[2], drums[3]].forEach((lead, i) => {
    addRackLine(kit, `200-PF-${201 + i}`, outOf(exchangers[i]), [1, i], lead);
  });
  towers.forEach((tower, i) => {
    addRackLine(kit, `250-OV-${401 + i}`, overTheTop(tower, -3.4), [1, 4 + i], drums[5 + i]);
  });
  addRackLine(kit, '200-LG-601', overTheTop(sphere, 6), [1, 6], drums[4]);
}

function addViews(builder: ModelBuilder, isRevised: boolean): void {
  // Reads the categories when it is called, so the elements must have been added before.
  const allBut = (...shown: string[]) =>
    builder.categories.filter(({ name }) => !shown.includes(name)).map(({ id }) => id);
  addWideView(builder, 'Entire Plant', lookAt([isRevised ? -52 : 54, -70, 47], [isRevised ? -1 : 2, 0, 4]));
  addWideView(builder, 'Process Structure', lookAt([39, -40, 22], [16, -10, 8]));
  addView(builder, 'Pump Row', lookAt([-27.5, 9.6, 2.6], [-17, 5.2, 1.8], 55));
  addWideView(builder, 'Tank Farm', lookAt([-52, -8, 30], [-12, 14, 4]));
  addWideView(
    builder,
    'Piping Only',
    lookAt([-50, -66, 48], [0, 0, 6]),
    allBut('Assemblies', 'Pipes', 'Pipe Fittings', 'Valves', 'Pumps', 'Vessels', 'Exchangers', 'Tanks'),
  );
  addView(builder, 'Plot Plan', seeAll(builder, [0, 0, 1], { isPerspective: false }));
}
