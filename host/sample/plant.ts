/** Where a part's mark stands on a drawing, in the drawing's own units. */
export type Place = readonly [x: number, y: number];

export interface Part {
  tag: string;
  name: string;
  /** One for each of `PROPERTIES`. */
  values: readonly string[];
  plan: Place;
  /** The section doesn't cut through every part. */
  section?: Place;
}

/** What the engineer on site compares with the real thing. */
export const PROPERTIES = ['Material', 'Size', 'Pressure'];

/** The plant that the sample reviews. */
export const AREAS: { name: string; parts: Part[] }[] = [
  {
    name: 'Process',
    parts: [
      part('C-301', 'Column', ['Steel P355', '31.2 m high', '6 bar'], [150, 106], [290, 92]),
      part('E-204', 'Heat exchanger', ['Steel 1.4571', '2 x 6.4 m', '12 bar'], [270, 106], [385, 326]),
      part('P-101', 'Feed pump', ['Cast iron', '3 x 45 m³/h', '16 bar'], [170, 344], [222, 432]),
      part('K-110', 'Compressor', ['Cast steel', '1,200 kW', '40 bar'], [445, 100], [610, 386]),
    ],
  },
  {
    name: 'Utilities',
    parts: [
      part('CT-1', 'Cooling tower', ['Glass fibre', '3 cells', '2 bar'], [640, 94], [697, 334]),
      part('PR-2', 'Pipe rack', ['Steel S355', '3 levels', 'None'], [400, 242], [508, 288]),
      part('F-901', 'Flare stack', ['Steel 1.4878', '30 m high', '1 bar'], [700, 368], [748, 62]),
    ],
  },
  {
    name: 'Storage and loading',
    parts: [
      part('T-17', 'Tank', ['Steel S235', '1,150 m³', 'Open'], [355, 342], [120, 332]),
      part('LA-3', 'Loading arm', ['Steel 1.4571', 'DN 100', '10 bar'], [140, 442]),
    ],
  },
  {
    name: 'Buildings',
    parts: [
      part('CR-1', 'Control room', ['Concrete', '84 m²', 'None'], [547, 348]),
      part('SS-1', 'Substation', ['Concrete', '62 m²', 'None'], [547, 456]),
      part('ST-2', 'Stair tower, north', ['Steel S235', '4 landings', 'None'], [77, 244]),
    ],
  },
];

export const PARTS: Part[] = AREAS.flatMap((area) => area.parts);

function part(tag: string, name: string, values: string[], plan: Place, section?: Place): Part {
  return { tag, name, values, plan, section };
}
