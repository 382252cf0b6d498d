import { WidgetState, ZoneState } from '../configurableui/enums';
import type { ZonesContainer } from '../configurableui/grid/ZonesContainer';
import { areaOf, screenRoom, wantsToShow } from '../configurableui/room/ScreenRoom';
import type { Area, Claim } from '../configurableui/room/shareRoom';
import type { FrontstageImpl } from '../configurableui/stages/FrontstageImpl';
import { stageOf } from '../configurableui/stages/stageOf';
import { LayoutScheme } from '../theming/LayoutScheme';
import type { View } from '../views/View';
import { cornerSize } from './layoutHandlers';
import type { TaskManager } from './TaskManager';

/**
 * The room of a task manager at the top left. It keeps to its zone, or its toolbars reach over all zones. Then they fold
 * where others need the room: the last button of a row or column holds the tools that have no place in it.
 */
export class ToolsRoom {
  /** The stage on which the toolbars may leave their zone: always, or only if that is too small for them. */
  private m_reach: { stage: FrontstageImpl; isAlways: boolean } | null = null;

  constructor(private readonly m_tools: TaskManager) {
    screenRoom.Join(m_tools, {
      role: 'tools',
      GetClaims: () => this._GetClaims(),
      TakePlaces: (places) => this._TakePlaces(places),
    });
  }

  LeaveZone(isAlways: boolean): void {
    const stage = stageOf(this.m_tools);
    this.m_reach = stage && { stage, isAlways };
    this._ChooseParent();
    screenRoom.Rearrange();
  }

  /** Returns the grid over which the toolbars reach, or null while they keep to their zone. */
  private _GetZones(): ZonesContainer | null {
    const stage = stageOf(this.m_tools);
    const zone = this.m_tools.GetZone();
    if (!zone || !stage || stage !== this.m_reach?.stage) return null;
    return this.m_reach.isAlways || !this._FitsInto(zone) ? stage.GetZones() : null;
  }

  /** Whether a zone holds the whole row, and a column of at least two tools below the corner. */
  private _FitsInto(zone: View): boolean {
    const leastHeight = cornerSize() + 2 * LayoutScheme.Current.Toolbar.ButtonSize;
    return zone.GetWidth() >= this.m_tools.GetRequestedWidth() && zone.GetHeight() >= leastHeight;
  }

  /** The main button lies in the corner, with a row beside it and a column below it. These fold up to their first tool. */
  private _GetClaims(): Claim[] {
    const tools = this.m_tools;
    const isShown = tools.GetCurrentState() === WidgetState.Open && wantsToShow(tools);
    if (!isShown || tools.GetLayoutHandler()?.IsRightToLeftLayout() !== false) return [];
    const { left, top } = areaOf(tools);
    const end = this._GetZones()?.GetArea() ?? areaOf(tools);
    const { ButtonSize } = LayoutScheme.Current.Toolbar;
    const corner = { left, top, right: left + cornerSize(), bottom: top + cornerSize() };
    const right = Math.max(corner.right + ButtonSize, Math.min(end.right, left + tools.GetRequestedWidth()));
    const bottom = Math.max(corner.bottom + ButtonSize, Math.min(end.bottom, top + tools.GetRequestedHeight()));
    const column = { left, top: corner.bottom, right: left + ButtonSize, bottom };
    const row = { left: corner.right, top, right, bottom: top + ButtonSize };
    return [
      { places: [corner], hides: 'forNeeded' },
      { places: [column], folds: [{ at: 'bottom', to: ButtonSize }], hides: 'forNeeded' },
      { places: [row], folds: [{ at: 'right', to: ButtonSize }], hides: 'forNeeded' },
    ];
  }

  private _TakePlaces([, column, row]: Area[]): void {
    this._ChooseParent();
    const zones = this._GetZones();
    if (!zones) return;
    const grid = zones.GetArea();
    const [, wantedColumn, wantedRow] = this._GetClaims().map(({ places: [place] }) => place);
    // Unless they have to fold, the toolbars may grow up to the ends of the grid.
    const bottom = column.bottom === wantedColumn.bottom ? grid.bottom : column.bottom;
    const right = row.right === wantedRow.right ? grid.right : row.right;
    const [whole, current] = [areaOf(zones), areaOf(this.m_tools)];
    if (bottom !== current.bottom) this.m_tools.AlignBottomToBottom(zones, whole.bottom - bottom);
    if (right !== current.right) this.m_tools.AlignRightToRight(zones, whole.right - right);
  }

  /** The hub covers the zones until the user has pressed a tool that it has popped up. */
  private _ChooseParent(): void {
    const tools = this.m_tools;
    const stack = tools.GetZone()?.GetWidgetStack();
    const isPopup = tools.GetZone()?.GetCurrentState() === ZoneState.Popup;
    const zones = this._GetZones();
    const parent = (zones && isPopup ? zones.GetViewContext()?.GetContainerView() : zones) ?? stack;
    if (!parent || tools.GetParent() === parent) return;
    tools.ChangeParent(parent);
    if (parent === stack) stack.OnSelectWidget(tools);
    else if (isPopup) tools.BringToFront();
  }
}
