/*
 * Defines the colours and the kinds of element from which the plant is built. A kind joins a name
 * with a model, a category and the values its elements have in common. Other code depends on the
 * texts themselves: views select categories by name, and the documents pick a model by name and
 * test the names of kinds, so renaming one here means changing it there.
 */
import type { Kind, Values } from '../SampleKit';

/**
 * Each colour needs all eight hex digits, since a six-digit one would shift every channel. Many
 * exceed the signed 32-bit range, so bitwise operators turn them negative unless `>>> 0` follows.
 */
export const Color = {
  paving: 0xc9cbc6ff,
  road: 0x6d7278ff,
  marking: 0xf2f2eeff,
  concrete: 0xb3b0a6ff,
  steel: 0x3f6f9fff,
  galvanized: 0x9aa5adff,
  grating: 0x939da4ff,
  mesh: 0x6f8a7a50,
  safety: 0xf2b822ff,
  tank: 0xf1f1ecff,
  cladding: 0xcfd6dcff,
  vessel: 0xe6d9b8ff,
  exchanger: 0x4f9d8fff,
  pump: 0x2f8f5bff,
  motor: 0x2b5fb0ff,
  valve: 0x4a5058ff,
  handwheel: 0xd23b2fff,
  tray: 0xe5862dff,
} as const;

/**
 * Fixes the model and returns a function for the rest, so that the table below needs no model on
 * each line. Without `values` the property is undefined.
 */
function kindsOf(model: string) {
  return (name: string, category: string, values?: Values): Kind => ({ name, model, category, values });
}

const civil = kindsOf('Civil');
const structural = kindsOf('Structural');
/**
 * The equipment list and the plot plan take their items from the model of this name, so a kind
 * that is moved to another model disappears from both.
 */
const equipment = kindsOf('Equipment');
const piping = kindsOf('Piping');
const electrical = kindsOf('Electrical');
/**
 * Several kinds refer to the same object, so these must not be changed in place.
 */
const CONCRETE = { Material: 'Concrete C30/37' };
const STEEL = { Material: 'Steel S355' };
const GALVANIZED = { Material: 'Galvanized steel' };
/**
 * Kinds from another manufacturer spread this and then set their own. The order matters, as the
 * later property wins.
 */
const PLATE = { Material: 'Steel P265GH', Manufacturer: 'Norvale Vessels' };

/**
 * Labels start with the name given here, and the plot plan draws names that start with "Storage"
 * or "Distillation" as round and leaves out "Motor". The pipe's `subCategoryBy` must match a
 * value's name, here the 'Service' that each pipeline carries.
 */
export const Kinds = {
  area: civil('Area', 'Assemblies'),
  paving: civil('Paving', 'Site', CONCRETE),
  road: civil('Road', 'Site', { Material: 'Asphalt' }),
  bollard: civil('Bollard', 'Site', STEEL),
  fencePost: civil('Fence Post', 'Fences', GALVANIZED),
  fencePanel: civil('Fence Panel', 'Fences', GALVANIZED),
  building: civil('Building', 'Site'),
  foundation: civil('Foundation', 'Foundations', CONCRETE),
  bund: civil('Bund Wall', 'Foundations', CONCRETE),

  structure: structural('Structure', 'Assemblies'),
  column: structural('Column', 'Steel Columns', STEEL),
  beam: structural('Beam', 'Steel Beams', STEEL),
  brace: structural('Brace', 'Steel Bracing', STEEL),
  grating: structural('Grating', 'Floors', GALVANIZED),
  platform: structural('Platform', 'Floors', GALVANIZED),
  handrail: structural('Handrail', 'Handrails', GALVANIZED),
  tread: structural('Stair Tread', 'Stairs', GALVANIZED),
  stringer: structural('Stringer', 'Stairs', STEEL),

  unit: equipment('Unit', 'Assemblies'),
  tank: equipment('Storage Tank', 'Tanks', PLATE),
  sphere: equipment('Storage Sphere', 'Tanks', PLATE),
  vessel: equipment('Vessel', 'Vessels', PLATE),
  tower: equipment('Distillation Column', 'Vessels', PLATE),
  exchanger: equipment('Heat Exchanger', 'Exchangers', { ...PLATE, Manufacturer: 'Calder Thermal' }),
  cooler: equipment('Air Cooler', 'Exchangers', { ...GALVANIZED, Manufacturer: 'Calder Thermal' }),
  pump: equipment('Pump', 'Pumps', { Material: 'Cast steel', Manufacturer: 'Brennock Pumps' }),
  motor: equipment('Motor', 'Pumps', { Voltage: 400, Manufacturer: 'Ostrand Drives' }),

  pipeline: piping('Pipeline', 'Assemblies'),
  pipe: { ...piping('Pipe', 'Pipes'), subCategoryBy: 'Service' } satisfies Kind,
  elbow: piping('Elbow', 'Pipe Fittings'),
  flange: piping('Flange', 'Pipe Fittings'),
  valve: piping('Gate Valve', 'Valves', { Manufacturer: 'Halvik Valves' }),
  gauge: piping('Pressure Gauge', 'Instruments', { Manufacturer: 'Lindqvist Instruments' }),
  shoe: piping('Pipe Support', 'Pipe Supports', STEEL),

  trayRun: electrical('Tray Run', 'Assemblies'),
  tray: electrical('Cable Tray', 'Cable Trays', GALVANIZED),
  light: electrical('Light Pole', 'Lighting', { Voltage: 230, Power: 0.15 }),
  junctionBox: electrical('Junction Box', 'Electrical Equipment', { Voltage: 400 }),
};
