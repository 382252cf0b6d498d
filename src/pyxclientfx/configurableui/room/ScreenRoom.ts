import { defaultContainer } from '../../core/contexts/defaultContainer';
import { uiContext } from '../../core/shared';
import { TextInputView } from '../../text/TextInputView';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { View } from '../../views/View';
import { type Area, type Claim, isArea, shareRoom } from './shareRoom';

/** What shares the screen. Those named first take precedence. Those of one kind don't avoid each other. */
const ROLES = [
  'drawer',
  'zones',
  'popup',
  'panel',
  'drawerTab',
  'tools',
  'toolSettings',
  'gauge',
  'exactValues',
  'message',
] as const;

/** Something that lies over the content of the screen. */
interface Participant {
  role: (typeof ROLES)[number];
  /** Returns what each of its parts wants now, or nothing while it doesn't show. */
  GetClaims(): Claim[];
  /** Receives a place for each claim. */
  TakePlaces?(places: Area[]): void;
  /** Called when a claim has no place. Without it, the view hides until there is room. */
  GoWithoutPlace?(): void;
}

/**
 * Decides who gets which part of the screen. The participants declare what they want and how they can give way, and know
 * nothing of each other.
 */
class ScreenRoom {
  private readonly m_participants = new Map<View, Participant>();
  private m_isDue = false;

  /** Lets a view take part for as long as it exists. */
  Join(view: View, participant: Participant): void {
    this.m_participants.set(view, participant);
    view.Lifetime.Add(() => {
      this.m_participants.delete(view);
      this.Rearrange();
    });
    this.Rearrange();
  }

  Has(view: View): boolean {
    return this.m_participants.has(view);
  }

  /** Shares the room anew after the current event. To be called when a participant appears, hides or wants another place. */
  Rearrange(): void {
    if (this.m_isDue || this.m_participants.size === 0) return;
    this.m_isDue = true;
    uiContext().RequestDelayedCallback(() => {
      this.m_isDue = false;
      this.RearrangeNow();
    }, 0);
  }

  /** Shares the room at once, for a participant that has to keep up with a drag. */
  RearrangeNow(): void {
    const container = defaultContainer();
    const screen = container && areaOf(container);
    // A host may not know frames before its first layout.
    if (!screen || !(screen.right > screen.left)) return;
    const all = [...this.m_participants];
    const waiting = all.map(([view]) => view).filter((view) => view.m_visible && !wantsToShow(view));
    const groups = ROLES.map((role) =>
      all
        .filter(([, participant]) => participant.role === role)
        .map(([view, participant]) => ({ view, participant, claims: getClaims(view, participant) })),
    );
    const places = shareRoom(
      screen,
      groups.map((group) => group.flatMap(({ claims }) => claims)),
      LayoutScheme.Current.SmallMargin,
    );
    for (const [index, group] of groups.entries()) {
      for (const { view, participant, claims } of group) {
        const taken = places[index].splice(0, claims.length);
        // Who wants nothing lacks nothing, unless it waits for its parent to be shown.
        if (taken.length > 0 || !waiting.includes(view)) givePlaces(view, participant, taken);
      }
    }
    // The parent may have had no room until now.
    if (waiting.some(wantsToShow)) this.Rearrange();
  }
}

/** What the user types into must not hide while the keyboard takes a part of the screen. */
function getClaims(view: View, participant: Participant): Claim[] {
  const claims = participant.GetClaims();
  const focused = View.GetFocusedView();
  const isTypedInto = focused instanceof TextInputView && focused._IsWithin(view);
  return isTypedInto ? claims.map((claim) => ({ ...claim, isNeeded: true })) : claims;
}

function givePlaces(view: View, participant: Participant, places: (Area | null)[]): void {
  if (places.every(isArea)) {
    view.SetHasRoom(true);
    if (places.length > 0) participant.TakePlaces?.(places);
  } else if (participant.GoWithoutPlace) {
    participant.GoWithoutPlace();
  } else {
    view.SetHasRoom(false);
  }
}

export const screenRoom = new ScreenRoom();

/**
 * Returns where a view lies on the screen, or would lie without its own translation. The screen begins at the corner of the
 * default container, because iOS moves that up while the on-screen keyboard would cover the focused view.
 */
export function areaOf(view: View): Area {
  const screen = defaultContainer();
  const [x, y] = view === screen ? [0, 0] : [view.GetXTranslation(), view.GetYTranslation()];
  const left = view.GetLeftPositionRelativeToScreen() - (screen?.GetLeftPositionRelativeToScreen() ?? 0) - x;
  const top = view.GetTopPositionRelativeToScreen() - (screen?.GetTopPositionRelativeToScreen() ?? 0) - y;
  return { left, top, right: left + view.GetWidth(), bottom: top + view.GetHeight() };
}

/** Moves a view to its place by its translation. */
export function moveTo(view: View, place: Area): void {
  const { left, top } = areaOf(view);
  const [x, y] = [place.left - left, place.top - top];
  if (x !== view.GetXTranslation()) view.SetXTranslation(x);
  if (y !== view.GetYTranslation()) view.SetYTranslation(y);
}

/** Whether a view shows, or would if it had room. */
export function wantsToShow(view: View): boolean {
  return view.m_visible && view.GetParent()?.IsVisible() === true;
}
