import { getManager } from '../../pyxclientfx/configurableui/getManager';
import type { MessageData } from '../../pyxclientfx/core/bridge/messageTypes';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import type { ElementId } from './messages';

interface PropertiesControl {
  propertiesPane: { SetElementInfo(info: MessageData<'Tessivane.Method.ElementInfo'>): void };
}

/**
 * The app's own list of selected element ids, which searches fill. It is separate from the unified selection of trees
 * and tables. The single instance passes the host's element information on to the properties pane.
 */
export class SelectionSetManager {
  /** In order of addition. An id may occur more than once; a number and a text are never equal. */
  private static s_selectedElements: ElementId[] = [];
  private static s_ignoreSelectionChanged = false;
  /** Scripts set this to the element that is to be selected again when the user leaves the redline. */
  public static s_lastSelectedElementId: ElementId = '';

  constructor() {
    PyxClientFx.Messages.AddHandlerFunction('Tessivane.Method.ElementInfo', (message) => {
      const control = getManager().Frontstage()?.GetControl('PropertiesWidget') as PropertiesControl | undefined;
      control?.propertiesPane.SetElementInfo(message.GetData());
    });
  }

  static GetSelectedElementIds(): ElementId[] {
    return SelectionSetManager.s_selectedElements;
  }

  static GetSelectedElementId(): ElementId | undefined {
    return SelectionSetManager.s_selectedElements[0];
  }

  static IsElementSelected(id: ElementId): boolean {
    return SelectionSetManager.s_selectedElements.includes(id);
  }

  static AddElementToSelection(id: ElementId): void {
    SelectionSetManager.s_selectedElements.push(id);
  }

  /** Removes the first occurrence. Returns false if there is none. */
  static RemoveElementFromSelection(id: ElementId): boolean {
    const index = SelectionSetManager.s_selectedElements.indexOf(id);
    if (index >= 0) SelectionSetManager.s_selectedElements.splice(index, 1);
    return index >= 0;
  }

  static ClearSelection(): void {
    SelectionSetManager.s_selectedElements = [];
  }

  /** Tells the lists that mirror the selection to ignore their own callbacks. Calls are not counted. */
  static IgnoreSelection(): void {
    SelectionSetManager.s_ignoreSelectionChanged = true;
  }

  static StopIgnoreSelection(): void {
    SelectionSetManager.s_ignoreSelectionChanged = false;
  }

  static ShouldIgnoreSelection(): boolean {
    return SelectionSetManager.s_ignoreSelectionChanged;
  }
}
