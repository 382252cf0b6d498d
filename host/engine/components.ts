/*
 * Answers the scripts' questions about a small built-in catalogue of components and keeps the
 * edits made to it. Each component holds its variations in a map from name to parameters. The
 * handlers share one catalogue, so parameters stored by a change are what the next query returns.
 * It lives in memory only.
 */
import type {
  ParameterSet,
  ParameterVariesPer,
  TsComponentParameter,
} from '../../src/pyxclientfx/configurableui/componentmgr/TsComponentParameter';
import type { Bridge } from '../bridge/Bridge';

interface Component {
  name: string;
  category: string;
  variations: Map<string, ParameterSet>;
}

const MESSAGE = 'PyxClientFx.Message.ComponentMgr.';
/**
 * Without `as const` this would be a plain string, and the message names built from it would lose
 * their exact types.
 */
const EDITOR = `${MESSAGE}ParametersEditor.` as const;

const fixed = (value: string, type: string): TsComponentParameter => parameter(value, type, 1);
const perInstance = (value: string, type: string): TsComponentParameter => parameter(value, type, 0);

/**
 * Values are texts that carry their unit, such as "80 mm" with the type "Length".
 */
function parameter(value: string, type: string, VariesPer: ParameterVariesPer): TsComponentParameter {
  return { Value: { Value: value, Type: type }, VariesPer, IsForScriptOnly: false };
}

function createComponents(): Component[] {
  const gateValve = (diameter: number, length: number): ParameterSet => ({
    Diameter: fixed(`${diameter} mm`, 'Length'),
    Length: fixed(`${length} mm`, 'Length'),
    Tag: perInstance(`V-${diameter}`, 'String'),
    Angle: perInstance('0', 'Angle'),
  });
  const pump = (power: string): ParameterSet => ({
    Power: fixed(power, 'Power'),
    Tag: perInstance('P-101', 'String'),
    Elevation: perInstance('0.35 m', 'Length'),
  });
  return [
    {
      name: 'Gate valve',
      category: 'Piping',
      variations: new Map([
        ['DN 80', gateValve(80, 180)],
        ['DN 100', gateValve(100, 190)],
        ['DN 150', gateValve(150, 210)],
      ]),
    },
    {
      name: 'Centrifugal pump',
      category: 'Equipment',
      variations: new Map([
        ['15 kW', pump('15 kW')],
        ['37 kW', pump('37 kW')],
      ]),
    },
    { name: 'Marker', category: 'Annotation', variations: new Map([['Standard', {}]]) },
  ];
}

/** Serves the parameter editor's requests about components, and stores the values that the user edits. */
export function serveComponents(bridge: Bridge): void {
  // Built once per call and held by the handlers below, so a new call starts from the initial
  // values again.
  const components = createComponents();
  // Throws for an unknown component and also for a missing name, so the handlers need no check of
  // their own.
  const variationsOf = (name?: string) => {
    const component = components.find((candidate) => candidate.name === name);
    if (!component) throw new Error(`There is no component "${name}"`);
    return component.variations;
  };
  bridge.onWork(`${MESSAGE}QueryComponents`, () => components.map(({ name, category }) => ({ name, category })));
  bridge.onWork(`${MESSAGE}QueryVariationNames`, ({ component }) => [...variationsOf(component).keys()]);
  // An unknown variation yields an empty set of parameters, whereas an unknown component throws.
  bridge.onWork(`${MESSAGE}QueryParameters`, ({ component, variationName }) => {
    return variationsOf(component?.name).get(variationName ?? '') ?? {};
  });
  bridge.onWork(`${EDITOR}OnComponentChosen`, () => null);
  bridge.onWork(`${EDITOR}OnVariationNameChosen`, () => null);
  // Replaces the variation's whole set instead of merging into it, so `parameters` has to be
  // complete. A name that the map lacks becomes a new variation.
  bridge.onWork(`${EDITOR}OnChange`, ({ component, variationName, parameters }) => {
    variationsOf(component?.name).set(variationName ?? '', parameters);
  });
}
