/*
 * Fills a grid with snap buttons and keeps them in step with the host. The constructor subscribes
 * to sync messages, builds and attaches the grid, and only then asks for the current values. The
 * reply and later sync messages share one path, which finds the control bound to each property
 * name and hands it the value. That search walks the views below the dialog, so a button has to be
 * attached before a value can reach it.
 */
import type { Message } from '../../core/bridge/Message';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { QxLockableToggleButton } from '../../toolsettings/controls/QxLockableToggleButton';
import { QxRadioButton } from '../../toolsettings/controls/QxRadioButton';
import type { PropertyControl } from '../../toolsettings/propertyBinding';
import { ContainerView } from '../../views/ContainerView';
import { VerticalFlowGridLayoutView } from '../../views/layouts/VerticalFlowGridLayoutView';
import type { View } from '../../views/View';
import { StatusFieldDialog } from '../StatusFieldDialog';
import type { ButtonEntry, InstanceValues, ValuesData } from './messages';
import { type ButtonFamily, fillButtonGrid, findControlBelow, objectsOfInstance, onReply } from './propertyButtons';

/**
 * The shorthand turns each class name into a text key. An entry's itemType has to equal one of
 * these keys, or no button is made for it.
 */
const SNAP_BUTTONS: ButtonFamily['classes'] = new Map(Object.entries({ QxRadioButton, QxLockableToggleButton }));

/** The popup that lists every snap with its icon and label, and follows the host's values. */
export class SnapManagerDialog extends StatusFieldDialog {
  private static readonly MESSAGE_OnValueChange = 'PyxClientFx.Snaps.OnValueChange';
  static readonly MESSAGE_SyncValues = 'PyxClientFx.Snaps.SyncValues';
  static readonly MESSAGE_QuerySnapValues = 'PyxClientFx.Snaps.QueryValues';

  private m_snapsInstanceName: string;
  private m_buttonContainerView = new VerticalFlowGridLayoutView();
  private m_buttonType: string | null = null;

  constructor(title: string | undefined, instanceName: string, entries: ButtonEntry[]) {
    super(title);
    this.m_snapsInstanceName = instanceName;
    this.Lifetime.OnWholeMessage(SnapManagerDialog.MESSAGE_SyncValues, (message) => this.HandleMessages(message));
    const content = new ContainerView();
    content.SetBackgroundColor(ColorScheme.Current.StatusBarButtonBackgroundColor_Normal);
    // Has to run before LoadInitialValues, because it also sets the button type that the query
    // sends.
    this.PopulateSnapButtons(content, this.m_buttonContainerView, instanceName, entries);
    content.AddView(this.m_buttonContainerView);
    this.SetContentView(content);
    this.LoadInitialValues();
  }

  /** Fills the grid, and gives the container the grid's size. */
  private PopulateSnapButtons(
    container: View,
    grid: VerticalFlowGridLayoutView,
    instanceName: string,
    entries: ButtonEntry[],
  ): void {
    const family = { instanceName, changeMessage: SnapManagerDialog.MESSAGE_OnValueChange, classes: SNAP_BUTTONS };
    // The columns fit the widest label, but the room for text is at least the icon size.
    fillButtonGrid(grid, family, entries, 'label', LayoutScheme.Current.StatusDialogIconSize);
    // The grid gets its size while it is filled, so it can be copied only now. With 11 entries the
    // grid has 2 columns and room for 6 rows.
    container.SetDimensions(grid.GetWidth(), grid.GetHeight());
    // The query names one type for the whole list, that of the first entry. An empty list gives
    // null.
    this.m_buttonType = entries[0]?.itemType ?? null;
  }

  public LoadInitialValues(): void {
    const request = { instanceName: this.m_snapsInstanceName, buttonType: this.m_buttonType };
    const query = this.Lifetime.Send(SnapManagerDialog.MESSAGE_QuerySnapValues, request);
    onReply(query, (data) => this.ProcessSyncValuesMsg(data));
  }

  HandleMessages(message: Message): void {
    if (message.IsOfType(SnapManagerDialog.MESSAGE_SyncValues)) this.ProcessSyncValuesMsg(message.GetData());
  }

  public ProcessSyncValuesMsg(data: ValuesData | null): void {
    this.SetInternalControlValues(data?.instances);
  }

  public SetInternalControlValues(values?: InstanceValues): void {
    const name = this.m_snapsInstanceName;
    // Missing values change nothing, so the buttons keep their state. If several elements name
    // this instance, they are applied in order, the last one at the end.
    for (const instance of objectsOfInstance(values, name)) this.SetInternalControlValuesFromInstance(instance, name);
  }

  /** Passes each value whole, because a lockable snap takes an object. */
  public SetInternalControlValuesFromInstance(instance: object | null, instanceName: string): void {
    for (const [propertyName, value] of Object.entries(instance ?? {})) {
      // A property without a button is skipped, as is a control that has no SetInternalValue, so
      // the host may send more properties than the popup shows.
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
}
