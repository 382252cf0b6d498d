import type { Message } from '../../pyxclientfx/core/bridge/Message';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import type { ElementId } from '../selection/messages';

interface SelectedElement {
  /** Null unless exactly one element is selected. */
  id: ElementId | null;
  isOneOfSeveral: boolean;
  /** The labels are those of the element that the host described last. */
  label?: string;
  primaryLabel?: string;
}

/** The selection as the host last reported it. It outlives the issue views, which are rebuilt with their frontstage. */
export const selectedElement: SelectedElement = { id: null, isOneOfSeveral: false };

export function followSelectedElement(): void {
  PyxClientFx.Messages.AddHandlerFunction('Tessivane.Message.UniqueElementSelected', OnUniqueElementSelected);
  PyxClientFx.Messages.AddHandlerFunction('Tessivane.Method.ElementInfo', OnElementInfo);
}

export function OnUniqueElementSelected(message: Message<'Tessivane.Message.UniqueElementSelected'>): void {
  const { uniqueSelectedElementId, multipleElementsSelected } = message.GetData();
  selectedElement.id = uniqueSelectedElementId || null;
  selectedElement.isOneOfSeveral = multipleElementsSelected;
}

export function OnElementInfo(message: Message<'Tessivane.Method.ElementInfo'>): void {
  const { FromConstructionDomain, displayLabel, primaryInstanceLabel } = message.GetData() ?? {};
  selectedElement.label = FromConstructionDomain ? displayLabel : displayLabel || primaryInstanceLabel;
  selectedElement.primaryLabel = primaryInstanceLabel;
}
