import type { HubOctant } from './HubOctant';
import type { HubRadialControl } from './HubRadialControl';
import { NO_OCTANT, OCTANT_COUNT } from './octantGeometry';
import { OctantState } from './octantLooks';

/** Which octants the pointer and the Tab key have marked. The one marked last has its label in the centre of the hub. */
export class OctantMarks {
  private m_hovered = NO_OCTANT;
  private m_focused = NO_OCTANT;

  constructor(private readonly m_ring: HubRadialControl) {}

  /** The octant under the pointer, which may be empty. */
  get Hovered(): number {
    return this.m_hovered;
  }
  get Focused(): number {
    return this.m_focused;
  }

  /** An empty octant is recorded but not highlighted. */
  Hover(index: number, isPressed: boolean): void {
    if (index === this.m_hovered) return;
    this.Unhover();
    this.m_hovered = index;
    const octant = this.m_ring.GetOctant(index);
    if (!octant.IsEmpty()) this._Mark(octant, index, isPressed ? OctantState.Pressed : OctantState.Hovered);
  }

  Unhover(): void {
    this._Unmark(this.m_hovered);
    this.m_hovered = NO_OCTANT;
  }

  /** Moves the focus clockwise to the next octant that is not empty. */
  FocusNext(): void {
    const previous = this.m_focused;
    this.Unhover();
    this.Unfocus();
    for (let step = 1; step <= OCTANT_COUNT; step++) {
      const index = (previous + step) % OCTANT_COUNT;
      const octant = this.m_ring.GetOctant(index);
      if (octant.IsEmpty()) continue;
      this.m_focused = index;
      this._Mark(octant, index, OctantState.Focused);
      return;
    }
  }

  Unfocus(): void {
    this._Unmark(this.m_focused);
    this.m_focused = NO_OCTANT;
  }

  private _Mark(octant: HubOctant, index: number, state: OctantState): void {
    this.m_ring.SetHubLabel(index);
    this.m_ring.ShowHubLabel();
    octant.SetState(state);
  }

  private _Unmark(index: number): void {
    if (index === NO_OCTANT) return;
    this.m_ring.GetOctant(index).OnZoneStateChanged();
    this.m_ring.HideHubLabel();
  }
}
