/*
 * Translates one step of the display's history into the message that the scripts expect for it.
 * Steps without elements map straight to a message with no data, while the others are first
 * described as a group of ids with a count and a label.
 */
import type { ElementGroupReport } from '../../../src/app/display/messages';
import type { Bridge } from '../../bridge/Bridge';
import type { OpenModel } from '../model/OpenModel';
import type { DisplayStep, Override } from '../scene/ElementDisplay';

const NO_DATA_REPORTS = {
  allUnhidden: 'Tessivane.Message.Elements.ShowHidden',
  isolationCleared: 'Tessivane.Message.Elements.ClearIsolated',
  overridesCleared: 'Tessivane.Message.Elements.ClearAppearance',
} as const;

/** Reports a change of the elements' display to the scripts, which keep the legend. */
export function announceStep(bridge: Bridge, model: OpenModel, step: DisplayStep): void {
  // This check also narrows the type, so that `step.kind` is a key of the table here and
  // `step.elements` exists below.
  if (!('elements' in step)) {
    bridge.send(NO_DATA_REPORTS[step.kind], {});
    return;
  }
  // Taken out of the group because only the report on appearance carries the parents' ids.
  const { parentElementIds, ...group } = describeGroup(model, step.elements);
  switch (step.kind) {
    case 'hidden':
      bridge.send('Tessivane.Message.Elements.Hidden', group);
      break;
    case 'unhidden':
      bridge.send('Tessivane.Method.UnhideElements', { elementIds: group.elementIds });
      break;
    case 'isolated':
      bridge.send('Tessivane.Message.Elements.Isolated', { ...group, grayed: step.graysOutOthers });
      break;
    case 'unisolated':
      bridge.send('Tessivane.Method.UnisolateElements', { elementIds: group.elementIds });
      break;
    case 'overridden':
      bridge.send('Tessivane.Message.Elements.AppearanceUpdated', {
        ...group,
        parentElementIds,
        ...describeLook(step.override),
      });
  }
}

/** An assembly counts as one object, however many elements it has. */
function describeGroup(
  model: OpenModel,
  elements: readonly number[],
): ElementGroupReport & { parentElementIds: string[] } {
  const members = new Set(elements);
  const idOf = (element: number) => model.ids[element];
  // Keeps the elements whose parent is not in the group itself. An assembly with its two parts
  // gives one object, but the two parts alone give two.
  const parentElementIds = elements.filter((element) => !members.has(model.parents[element])).map(idOf);
  const objectCount = parentElementIds.length;
  // Only a single object is named. For several objects or none, the label is empty.
  const instanceLabel = objectCount === 1 ? model.detailsOf(parentElementIds[0])?.label : '';
  return { elementIds: elements.map(idOf), parentElementIds, objectCount, instanceLabel };
}

function describeLook({ color, opacity }: Override) {
  // The scripts expect the opacity byte last, so 0xff8000 becomes 0xff8000ff. The final shift by
  // zero keeps the number positive, as bitwise operators yield signed results. An opacity of 0.25
  // is sent as a transparency of 0.75.
  return {
    colorSet: color !== undefined,
    colorValue: (((color ?? 0) << 8) | 0xff) >>> 0,
    transparencySet: opacity !== undefined,
    transparencyValue: 1 - (opacity ?? 1),
  };
}
