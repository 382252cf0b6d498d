import type { ElementDisplay } from '../scene/ElementDisplay';
import type { Viewing } from '../Viewing';

/** The tools that hide and isolate the selection at once, and those that undo that. */
export function registerDisplayTools(viewing: Viewing): void {
  const addTool = (id: string, run: () => void) => viewing.tools.register('TessivaneTools', id, () => ({ run }));
  const addSelectionTool = (id: string, apply: (display: ElementDisplay, elements: Iterable<number>) => void) =>
    addTool(id, () => {
      const { display, selection } = viewing.requireScene();
      const elements = [...selection.elements];
      if (elements.length === 0) throw new Error('Nothing is selected');
      // This ends recolouring, which the legend has to hear of first: it opens with the latest change.
      selection.clear();
      apply(display, elements);
    });

  addSelectionTool('Hide', (display, elements) => display.hide(elements));
  for (const id of ['Isolate', 'IsolateSelected'])
    addSelectionTool(id, (display, elements) => display.isolate(elements));
  addSelectionTool('IsolateGrayed', (display, elements) => display.isolate(elements, { graysOutOthers: true }));
  addTool('ShowHidden', () => viewing.requireScene().display.unhide());
  addTool('ClearIsolated', () => viewing.requireScene().display.clearIsolation());
}
