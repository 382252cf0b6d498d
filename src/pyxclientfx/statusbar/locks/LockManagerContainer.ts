/*
 * Puts the host's locks into the status bar, either as a titled row of toggles or as one button
 * that opens a dialog. The lock entries, the layout and the localized texts come from separate
 * sources in no fixed order, so each is stored on arrival and the view is refreshed with what is
 * known by then. PopulateStatusBarContainer alone chooses the form, and it starts from an empty
 * container every time.
 */
import { IconLabelPosition } from '../../core/enums';
import { PlatformResourcePath } from '../../images/paths/PlatformResourcePath';
import { measureWidest } from '../../text/measureWidest';
import type { TextView } from '../../text/TextView';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { PlatformTextSizes } from '../../theming/platformStyles';
import { StatusBarButtonControl } from '../StatusBarButtonControl';
import { LINE_FACTOR, StatusBarLayout, StatusField, type StatusFieldParams } from '../StatusField';
import { createStatusLabel, lookUpText } from '../texts';
import { LockButtonsContainer } from './LockButtonsContainer';
import { LockManagerDialog } from './LockManagerDialog';
import type { ButtonEntry } from './messages';
import { onReply } from './propertyButtons';
import { lockStrings } from './strings';

const DEFAULT_MAX_LOCKS_IN_FOOTER = 5;

interface LockManagerParams extends StatusFieldParams {
  /** With more locks than this, the footer shows a button for the popup instead of a row of locks. */
  maxLocksInFooterState?: number;
}

/** The status field of the host's locks: a row of toggles in the footer if they are few, else a button for a popup. */
export class LockManagerContainer extends StatusField {
  static readonly MESSAGE_QueryControlData = 'PyxClientFx.Locks.QueryControlData';

  /**
   * Empty until the host's reply arrives. Replace it through SetAvailableLocks, which also
   * rebuilds the view.
   */
  m_lockProperties: ButtonEntry[] = [];
  private m_lockInstanceName = 'locks';
  private m_maxLocksInFooterState = DEFAULT_MAX_LOCKS_IN_FOOTER;
  /**
   * Null until the first layout change, and until then nothing is built, even if the locks are
   * already known.
   */
  private m_currentLayout: StatusBarLayout | null = null;
  private m_toolTip?: string;
  private m_dialogTitle?: string;
  private m_titleWidth = 0;
  m_lockManagerButton: StatusBarButtonControl | null = null;
  private m_lockManagerLabel: TextView | null = null;
  m_buttonContainer: LockButtonsContainer | null = null;

  constructor() {
    super();
    onReply(this.Lifetime.Send(LockManagerContainer.MESSAGE_QueryControlData, {}), ({ lockProperties }) => {
      // A reply without entries leaves the list as it was.
      if (!lockProperties) return;
      this.SetAvailableLocks(lockProperties);
      // Called after the rebuild, which may have given the field a new width.
      this.OnSizeChanged();
    });
  }

  override GetName(): string {
    return 'LockManager';
  }

  override SetLayoutParams(params?: LockManagerParams | null): void {
    // Only stores the limit. It takes effect at the next rebuild.
    this.m_maxLocksInFooterState = params?.maxLocksInFooterState ?? DEFAULT_MAX_LOCKS_IN_FOOTER;
  }

  override OnLoad(params?: LockManagerParams | null): void {
    super.OnLoad(params);
    lookUpText(this.Lifetime, 'TOOLTIP_ShowLocks', (text) => {
      this.m_toolTip = text;
      // The button may not exist yet, or may be replaced later. AddLockManagerButton then takes
      // the text from m_toolTip.
      this.m_lockManagerButton?.SetTooltip(text);
    });
    lookUpText(this.Lifetime, 'TITLE_Locks', (text) => {
      this.m_dialogTitle = text;
      // Only the row shows the title, so only the row needs rebuilding and measuring again. The
      // popup button reads the title when it is pressed.
      if (!this.m_lockManagerLabel) return;
      this.PopulateStatusBarContainer(this.m_currentLayout);
      this.OnSizeChanged();
    });
  }

  override OnStatusBarLayoutChanged(layout: StatusBarLayout): void {
    this.m_currentLayout = layout;
    this.PopulateStatusBarContainer(layout);
  }

  SetAvailableLocks(entries: ButtonEntry[]): void {
    this.m_lockProperties = entries;
    this.PopulateStatusBarContainer(this.m_currentLayout);
  }

  /** Rebuilds the children. A footer without locks stays empty and keeps its width. */
  private PopulateStatusBarContainer(layout: StatusBarLayout | null): void {
    this.RemoveAllViews();
    // The references are cleared with the views, so that a text arriving later is not written to a
    // removed button and a stale label does not trigger a rebuild.
    this.m_lockManagerButton = null;
    this.m_lockManagerLabel = null;
    this.m_buttonContainer = null;
    if (layout === null) return;
    const count = this.m_lockProperties.length;
    // With a limit of 5, a footer shows five locks as a row and six as a button. The other layouts
    // get the button whatever the count, even with no locks.
    if (layout !== StatusBarLayout.Footer || count > this.m_maxLocksInFooterState) this.AddLockManagerButton();
    else if (count > 0) this._AddTitleAndRow();
  }

  private AddLockManagerButton(): void {
    const { StatusBarIconSize, VerySmallMargin } = LayoutScheme.Current;
    const button = new StatusBarButtonControl(IconLabelPosition.Left);
    button.SetButtonIcon(new PlatformResourcePath('locked.png'));
    button.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint());
    button.SetTooltip(this.m_toolTip);
    button.SetWidth(StatusBarIconSize + VerySmallMargin);
    // The title and the entries are read at each press, so a new dialog shows the locks known at
    // that moment.
    button.OnPressed(() => {
      // The host may not have delivered its title yet.
      const title = this.m_dialogTitle ?? lockStrings.Texts.TITLE_Locks;
      new LockManagerDialog(title, this.m_lockInstanceName, this.m_lockProperties).ShowAboveField(this);
    });
    this.m_lockManagerButton = this.AddView(button);
    this.SetWidth(button.GetWidth());
  }

  private _AddTitleAndRow(): void {
    const { Body } = PlatformTextSizes.Current;
    // If the title is still missing, the label starts out empty. The lookup in OnLoad rebuilds the
    // row when the text arrives, which measures it again.
    this.m_titleWidth = measureWidest([this.m_dialogTitle], Body * LINE_FACTOR);
    const label = createStatusLabel(this.m_dialogTitle ?? '', Body);
    label.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint());
    label.SetWidth(this.m_titleWidth);
    // The new row queries the host for its values itself, so the toggles' states need not be
    // carried over a rebuild.
    const row = new LockButtonsContainer(this.m_lockInstanceName, this.m_lockProperties, false);
    row.LeftEdgeMidpoint().Align(label.RightEdgeMidpoint());
    this.m_buttonContainer = this.AddView(row);
    // Besides showing the title, a non-null label tells the title lookup that the row form is on
    // screen.
    this.m_lockManagerLabel = this.AddView(label);
    // A title of 60, a row of 84 and a margin of 8 give a field of 152.
    this.SetWidth(this.m_titleWidth + row.GetWidth() + LayoutScheme.Current.SmallMargin);
  }
}
