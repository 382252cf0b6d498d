import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { QxToggleButton } from '../../toolsettings/controls/QxToggleButton';
import { flattenInstance, type PropertyControl } from '../../toolsettings/propertyBinding';
import { ContainerView } from '../../views/ContainerView';
import type { View } from '../../views/View';
import type { ButtonEntry, InstanceValues, ValuesData } from './messages';
import {
  type ButtonFamily,
  createButtonGrid,
  createButtons,
  GetChildViewForProperty,
  objectsOfInstance,
  onReply,
} from './propertyButtons';

/** Lock buttons that follow the host's values: a grid with labels for the popup, or a row of icons for the footer. */
export class LockButtonsContainer extends ContainerView {
  m_locksInstanceName: string;

  constructor(instanceName: string, entries: ButtonEntry[], createVerticalScrollList: boolean) {
    super();
    this.m_locksInstanceName = instanceName;
    this.SetBackgroundColor(ColorScheme.Transparent);
    this.Lifetime.OnMessage('PyxClientFx.Locks.SyncValues', (data) => this.ProcessSyncValuesMsg(data));
    const family: ButtonFamily = {
      instanceName,
      changeMessage: 'PyxClientFx.Locks.OnValueChange',
      classes: new Map([['QxToggleButton', QxToggleButton]]),
    };
    if (createVerticalScrollList) this._AddGrid(family, entries);
    else this._AddRow(family, entries);
    this.LoadInitialValues();
  }

  LoadInitialValues(): void {
    const query = this.Lifetime.Send('PyxClientFx.Locks.QueryValues', { instanceName: this.m_locksInstanceName });
    onReply(query, (data) => this.ProcessSyncValuesMsg(data));
  }

  ProcessSyncValuesMsg(data: ValuesData | null): void {
    this.SetInternalControlValues(data?.instances);
  }

  SetInternalControlValues(values?: InstanceValues): void {
    const name = this.m_locksInstanceName;
    for (const instance of objectsOfInstance(values, name)) this.SetInternalControlValuesFromInstance(instance, name);
  }

  /** Nested members address the buttons whose property names are joined by ".". */
  SetInternalControlValuesFromInstance(instance: unknown, instanceName: string, prefix = ''): void {
    for (const [propertyName, value] of flattenInstance(instance, prefix)) {
      this.GetViewForProperty(instanceName, propertyName)?.SetInternalValue?.(value);
    }
  }

  GetViewForProperty(instanceName: string, propertyName: string): PropertyControl | null {
    return GetChildViewForProperty(this, instanceName, propertyName);
  }

  private _AddGrid(family: ButtonFamily, entries: ButtonEntry[]): void {
    const grid = createButtonGrid(family, entries, 'toolTip', LayoutScheme.Current.ActionButtonIconSize);
    this.SetDimensions(grid.GetWidth(), grid.GetHeight());
    this.AddView(grid);
  }

  private _AddRow(family: ButtonFamily, entries: ButtonEntry[]): void {
    const { StatusBarIconSize, VerySmallMargin } = LayoutScheme.Current;
    const unlabelled = entries.map((entry) => ({ ...entry, label: undefined }));
    let previous: View | null = null;
    let width = 0;
    for (const button of createButtons(family, unlabelled, StatusBarIconSize)) {
      if (previous) button.LeftEdgeMidpoint().Align(previous.RightEdgeMidpoint(), VerySmallMargin);
      else button.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint());
      width += button.GetWidth() + VerySmallMargin;
      previous = this.AddView(button);
    }
    this.SetDimensions(width, StatusBarIconSize);
  }
}
