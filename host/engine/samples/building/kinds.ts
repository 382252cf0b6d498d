/*
 * Lists the colours and the kinds of element that make up the office. A kind's values are put on
 * each of its elements, where values given for a single element override them.
 */
import type { Kind, Values } from '../SampleKit';

/**
 * Values such as that of the lawn exceed 2 ** 31, so bitwise operators make them negative unless
 * `>>> 0` follows.
 */
export const Color = {
  lawn: 0x8fb56aff,
  foliage: 0x5d9150ff,
  bark: 0x7a5c40ff,
  paving: 0xcfcdc6ff,
  floor: 0xe2ddd2ff,
  plaster: 0xf4f2ecff,
  featureWall: 0x8fd0d4ff,
  brick: 0xb9674aff,
  frame: 0x3a4149ff,
  glass: 0x9fcbe450,
  wood: 0xc99a62ff,
  fabric: 0x2f7f8fff,
  accent: 0xe3a52eff,
  roof: 0x9b9fa3ff,
  solar: 0x27436fff,
} as const;

/**
 * The name goes into labels and, without its spaces, into class names and global ids, as in
 * "FloorSlab/Level 1-1". Renaming a kind therefore changes the identity of its elements.
 */
const kind = (name: string, model: string, category: string, values?: Values): Kind => ({
  name,
  model,
  category,
  values,
});

/**
 * The kit counts elements by kind object, so each kind must stay one shared object. Two with the
 * same name would both start at 1 in an assembly and produce the same global ids.
 */
export const Kinds = {
  zone: kind('Zone', 'Architecture', 'Assemblies'),
  slab: kind('Floor Slab', 'Structure', 'Floors', { Material: 'Concrete C30/37', 'Load Bearing': true }),
  column: kind('Column', 'Structure', 'Columns', { Material: 'Concrete C30/37', 'Load Bearing': true }),
  roof: kind('Roof', 'Structure', 'Roof', { Material: 'Concrete C30/37', 'Fire Rating': 'REI 60' }),
  solarPanel: kind('Solar Panel', 'Architecture', 'Roof', { Power: 0.8 }),
  outerWall: kind('Outer Wall', 'Architecture', 'Walls', {
    Material: 'Brick',
    'Fire Rating': 'REI 90',
    'Load Bearing': true,
  }),
  partition: kind('Partition', 'Architecture', 'Walls', {
    Material: 'Plasterboard',
    'Fire Rating': 'EI 30',
    'Load Bearing': false,
  }),
  window: kind('Window', 'Architecture', 'Windows', { Material: 'Aluminium and glass' }),
  door: kind('Door', 'Architecture', 'Doors', { Material: 'Oak' }),
  canopy: kind('Canopy', 'Architecture', 'Roof', { Material: 'Steel S355' }),
  stair: kind('Stair', 'Architecture', 'Stairs', { Material: 'Oak' }),
  railing: kind('Railing', 'Architecture', 'Stairs', { Material: 'Steel S235' }),
  desk: kind('Desk', 'Interior', 'Furniture'),
  table: kind('Table', 'Interior', 'Furniture'),
  chair: kind('Chair', 'Interior', 'Furniture'),
  sofa: kind('Sofa', 'Interior', 'Furniture'),
  shelf: kind('Shelf', 'Interior', 'Furniture'),
  plant: kind('Plant', 'Interior', 'Planting'),
  ground: kind('Ground', 'Landscape', 'Site'),
  tree: kind('Tree', 'Landscape', 'Planting'),
};
