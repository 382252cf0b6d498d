/*
 * Builds toggle buttons for the properties of one named instance and keeps them in step with the
 * host. Values come as a pushed message or as the reply to a query, and both pass through
 * ProcessSyncValuesMsg down to a lookup of the button for each property. In the other direction,
 * the buttons are given the message name for reporting changes. The set of buttons is fixed at
 * construction, so other entries need a new container.
 */
import type { Message } from '../../core/bridge/Message';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { QxToggleButton } from '../../toolsettings/controls/QxToggleButton';
import { flattenInstance, type PropertyControl } from '../../toolsettings/propertyBinding';
import { ContainerView } from '../../views/ContainerView';
import { VerticalFlowGridLayoutView } from '../../views/layouts/VerticalFlowGridLayoutView';
import type { View } from '../../views/View';
import type { ButtonEntry, InstanceValues, ValuesData } from './messages';
import {
  type ButtonFamily,
  createButtons,
  fillButtonGrid,
  findControlBelow,
  objectsOfInstance,
  onReply,
} from './propertyButtons';

const SYNC_VALUES = 'PyxClientFx.Locks.SyncValues';

/** Lock buttons that follow the host's values: a grid with labels for the popup, or a row of icons for the footer. */
export class LockButtonsContainer extends ContainerView {
  /**
   * Selects this container's objects from the host's values, and goes with the buttons as part of
   * their family.
   */
  private m_locksInstanceName: string;

  constructor(instanceName: string, entries: ButtonEntry[], createVerticalScrollList: boolean) {
    super();
    // Set before the buttons are built and the values are queried, because both steps read it.
    this.m_locksInstanceName = instanceName;
    this.SetBackgroundColor(ColorScheme.Transparent);
    this.Lifetime.OnWholeMessage(SYNC_VALUES, (message) => this.HandleMessages(message));
    if (createVerticalScrollList) {
      const grid = new VerticalFlowGridLayoutView();
      this.PopulateLockButtons(this, grid, entries);
      this.AddView(grid);
    } else {
      this.PopulateHorizontalLocksContainer(this, entries);
    }
    // Comes after the buttons are built, since a value is applied by finding its button.
    this.LoadInitialValues();
  }

  public LoadInitialValues(): void {
    const query = this.Lifetime.Send('PyxClientFx.Locks.QueryValues', { instanceName: this.m_locksInstanceName });
    onReply(query, (data) => this.ProcessSyncValuesMsg(data));
  }

  HandleMessages(message: Message): void {
    if (message.IsOfType(SYNC_VALUES)) this.ProcessSyncValuesMsg(message.GetData());
  }

  public ProcessSyncValuesMsg(data: ValuesData | null): void {
    this.SetInternalControlValues(data?.instances);
  }

  public SetInternalControlValues(values?: InstanceValues): void {
    const name = this.m_locksInstanceName;
    // If several objects belong to the instance they are applied in turn, so for the same property
    // the last one wins.
    for (const instance of objectsOfInstance(values, name)) this.SetInternalControlValuesFromInstance(instance, name);
  }

  /** Nested members address the buttons whose property names are joined by ".". */
  public SetInternalControlValuesFromInstance(instance: unknown, instanceName: string, prefix = ''): void {
    // For example, an instance { axis: { x: true } } sets the button whose property name is
    // "axis.x".
    for (const [propertyName, value] of flattenInstance(instance, prefix)) {
      // A value without a button is skipped, as is a control that has no SetInternalValue. The
      // host may therefore send more properties than are shown here.
      this.GetViewForProperty(instanceName, propertyName)?.SetInternalValue?.(value);
    }
  }

  GetViewForProperty(instanceName: string, propertyName: string): PropertyControl | null {
    return this.GetChildViewForProperty(this, instanceName, propertyName);
  }

  public GetChildViewForProperty(
    container: View | null,
    instanceName: string,
    propertyName: string,
  ): PropertyControl | null {
    return findControlBelow(container, instanceName, propertyName);
  }

  /** Fills the popup's grid, and gives the container the grid's size. */
  private PopulateLockButtons(container: View, grid: VerticalFlowGridLayoutView, entries: ButtonEntry[]): void {
    fillButtonGrid(grid, this._GetFamily(), entries, 'toolTip', LayoutScheme.Current.ActionButtonIconSize);
    container.SetDimensions(grid.GetWidth(), grid.GetHeight());
  }

  /** Fills the footer's row, and sizes it. */
  private PopulateHorizontalLocksContainer(row: ContainerView, entries: ButtonEntry[]): void {
    const { StatusBarIconSize, VerySmallMargin } = LayoutScheme.Current;
    // Works on copies, because the caller's entries also serve the popup, where the labels are
    // needed.
    const unlabelled = entries.map((entry) => ({ ...entry, label: undefined }));
    let previous: View | null = null;
    let width = 0;
    for (const button of createButtons(this._GetFamily(), unlabelled, StatusBarIconSize)) {
      // Each button hangs on the one before it, and the first on the row's left edge, so the
      // entries' order is the order on screen.
      if (previous) button.LeftEdgeMidpoint().Align(previous.RightEdgeMidpoint(), VerySmallMargin);
      else button.LeftEdgeMidpoint().Align(row.LeftEdgeMidpoint());
      // A margin is counted after the last button too: three buttons of 24 with margins of 4 give
      // 3 * 28 = 84. No entries give a width of 0.
      width += button.GetWidth() + VerySmallMargin;
      previous = row.AddView(button);
    }
    // LockManagerContainer reads the width right after construction, so the size has to be set
    // before the constructor ends.
    row.SetDimensions(width, StatusBarIconSize);
  }

  /**
   * Shared by the grid and the row, so a toggle reports its change under the same message and
   * instance name in either form.
   */
  private _GetFamily(): ButtonFamily {
    const classes = new Map([['QxToggleButton', QxToggleButton]]);
    return { instanceName: this.m_locksInstanceName, changeMessage: 'PyxClientFx.Locks.OnValueChange', classes };
  }
}
