/*
 * Shows a status bar button whose icon follows the active snap. Two separate replies feed it: the
 * entries, which give each snap its icon, and the values, which tell what is on. Either may come
 * first, so the last usable values are kept and applied again once the entries arrive. Later sync
 * messages take the same path as the first query. A press builds a new popup from the entries held
 * at that moment.
 */
import type { Message } from '../../core/bridge/Message';
import { IconLabelPosition } from '../../core/enums';
import { GetIconResourcePath } from '../../images/paths/GetIconResourcePath';
import { PlatformResourcePath } from '../../images/paths/PlatformResourcePath';
import { measureWidest } from '../../text/measureWidest';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { PlatformTextSizes } from '../../theming/platformStyles';
import { StatusBarButtonControl } from '../StatusBarButtonControl';
import { type LabeledFieldParams, LINE_FACTOR, StatusBarLayout, StatusField } from '../StatusField';
import { lookUpText } from '../texts';
import type { ButtonEntry, InstanceValues, ValuesData } from './messages';
import { objectsOfInstance, onReply } from './propertyButtons';
import { SnapManagerDialog } from './SnapManagerDialog';

const INSTANCE_NAME = 'snaps';

/** The status field of the host's snaps. Its button shows the icon of the active snap, and opens the list of all. */
export class SnapManagerContainer extends StatusField {
  private static readonly MESSAGE_QueryControlData = 'PyxClientFx.Snaps.QueryControlData';

  m_snapProperties: ButtonEntry[] = [];
  m_snapManagerButton: StatusBarButtonControl;
  private m_dialogTitle?: string;
  /**
   * Stays 0 until the title has been looked up, so until then the field is no wider than its icon,
   * even in the footer.
   */
  private m_titleWidth = 0;
  m_SnapManagerDialog: SnapManagerDialog | null = null;
  private m_showLabelInFooter = true;
  /** Kept because the values can arrive before the entries. */
  private m_lastValues?: InstanceValues;

  override GetName(): string {
    return 'SnapManager';
  }

  override SetLayoutParams(params?: LabeledFieldParams | null): void {
    // Only an explicit false hides the label. Missing parameters or a missing flag count as true.
    this.m_showLabelInFooter = params?.showLabelInFooterState ?? true;
  }

  override OnLoad(params?: LabeledFieldParams | null): void {
    super.OnLoad(params);
    this.Lifetime.OnWholeMessage(SnapManagerDialog.MESSAGE_SyncValues, (message) => this.HandleMessages(message));
    onReply(this.Lifetime.Send(SnapManagerContainer.MESSAGE_QueryControlData, {}), ({ snapProperties }) => {
      // A reply without entries keeps the current list. The stored values are applied again
      // because an icon is found only by matching them with entries.
      this.m_snapProperties = snapProperties ?? this.m_snapProperties;
      this.SetActiveSnapIconPath(this.m_lastValues);
    });
    // The button has to exist before the lookups below, whose callbacks use it without a check.
    this._AddButton();
    lookUpText(this.Lifetime, 'TOOLTIP_ShowSnaps', (text) => this.m_snapManagerButton.SetTooltip(text));
    lookUpText(this.Lifetime, 'TITLE_Snaps', (text) => this._SetTitle(text));
    this.SyncActiveSnapDisplay();
  }

  override OnStatusBarLayoutChanged(layout: StatusBarLayout): void {
    this._ShowLabel(layout === StatusBarLayout.Footer && this.m_showLabelInFooter);
  }

  private SyncActiveSnapDisplay(): void {
    const request = { instanceName: INSTANCE_NAME, buttonType: 'QxRadioButton' };
    const query = this.Lifetime.Send(SnapManagerDialog.MESSAGE_QuerySnapValues, request);
    onReply(query, (data) => this.ProcessSyncValuesMsg(data));
  }

  HandleMessages(message: Message): void {
    if (message.IsOfType(SnapManagerDialog.MESSAGE_SyncValues)) this.ProcessSyncValuesMsg(message.GetData());
  }

  public ProcessSyncValuesMsg(data: ValuesData | null): void {
    this.SetActiveSnapIconPath(data?.instances);
  }

  /** Shows the icon of the active snap, or one that stands for several. With no active snap the icon stays. */
  private SetActiveSnapIconPath(values?: InstanceValues): void {
    // Only the first object of the instance counts. Returning before the assignment keeps the last
    // usable values when a message is empty or concerns another instance.
    const [snaps] = objectsOfInstance(values, INSTANCE_NAME);
    if (!snaps) return;
    this.m_lastValues = values;
    // Two matches are enough to decide. With midpoint alone on, only first is set and its own icon
    // shows; with nearest on as well, second is set too and the shared icon shows.
    const [first, second] = this.m_snapProperties.filter(
      ({ propertyName }) => Object.hasOwn(snaps, propertyName) && isActive(snaps[propertyName]),
    );
    if (second) this.m_snapManagerButton.SetButtonIcon(new PlatformResourcePath('statusbar/snapmultione.png'));
    else if (first) this.m_snapManagerButton.SetButtonIcon(GetIconResourcePath(first.iconPath, first.isPlatformIcon));
  }

  private _AddButton(): void {
    const button = new StatusBarButtonControl(IconLabelPosition.Left);
    button.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint());
    button.SetButtonIcon(new PlatformResourcePath('statusbar/snapkeypoint.png'));
    button.OnPressed(() => {
      // Made anew on each press, so that the popup gets the title and the entries that have
      // arrived by now.
      this.m_SnapManagerDialog = new SnapManagerDialog(this.m_dialogTitle, INSTANCE_NAME, this.m_snapProperties);
      this.m_SnapManagerDialog.ShowAboveField(this);
    });
    this.m_snapManagerButton = button;
    this.AddView(button);
  }

  private _SetTitle(title: string): void {
    const { Body } = PlatformTextSizes.Current;
    const button = this.m_snapManagerButton;
    this.m_dialogTitle = title;
    this.m_titleWidth = measureWidest([title], Body * LINE_FACTOR);
    button.SetLabel(title);
    button.GetLabelView()?.SetTextSize(Body);
    button.GetLabelView()?.SetWidth(this.m_titleWidth);
    button.GetLabelView()?.SetTextPadding(0, 0, LayoutScheme.Current.VerySmallMargin, 0);
    // Applies the visibility chosen by the layout once more, now that the title has a width. A
    // labelled field grows here from the icon size to the icon size plus the title.
    this._ShowLabel(button.m_labelVisible);
    this.OnSizeChanged();
  }

  private _ShowLabel(show: boolean): void {
    this.m_snapManagerButton.ShowLabel(show);
    this.SetWidth(LayoutScheme.Current.StatusBarIconSize + (show ? this.m_titleWidth : 0));
  }
}

/** The value of a lockable snap is an object with its lock and its state. */
function isActive(value: unknown): boolean {
  // An object with a Value counts by that alone: { Locked: true, Value: false } is off, although
  // the object itself is truthy. A plain true is on, and null is off.
  return !!(value && typeof value === 'object' && 'Value' in value ? value.Value : value);
}
