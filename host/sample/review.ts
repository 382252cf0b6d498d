import { PyxClientFx } from '../../src/pyxclientfx/core/bridge/PyxClientFx';
import { UiObject } from '../../src/pyxclientfx/core/UiObject';
import type { View } from '../../src/pyxclientfx/views/View';
import { PARTS, type Part } from './plant';

const NAMESPACE = 'Vantrel.Tessivane.Sample';
const KEY = 'Review';
const CHANGED = 'review_changed';

/** What the device keeps. */
interface Findings {
  reviewed: string[];
  notes: Record<string, string>;
  inspector: string;
}

/** What the user has chosen, checked and noted. All screens and widgets show the one `review`. */
class Review extends UiObject {
  chosen: Part = PARTS[0];
  showsTags = true;
  showsProgress = false;
  /** Of the drawings, in per cent. */
  strength = 100;
  private m_findings: Findings = { reviewed: [], notes: {}, inspector: '' };

  /** Brings back what was kept on the device. */
  Load(): void {
    PyxClientFx.LocalState.GetValue<{ value: Findings }>(NAMESPACE, KEY).Then(
      ({ value }) => this.Change(() => Object.assign(this.m_findings, value)),
      () => {}, // Nothing has been kept yet.
    );
  }

  /** Makes a change and tells all who follow the review. */
  Change(change: () => void): void {
    change();
    this.BroadcastMessage(CHANGED);
  }

  Choose(part: Part): void {
    if (part !== this.chosen) this.Change(() => (this.chosen = part));
  }

  get reviewedParts(): Part[] {
    return PARTS.filter((part) => this.IsReviewed(part));
  }
  get openParts(): Part[] {
    return PARTS.filter((part) => !this.IsReviewed(part));
  }
  get progress(): string {
    return `${this.reviewedParts.length} of ${PARTS.length} reviewed`;
  }
  get percentage(): number {
    return (100 * this.reviewedParts.length) / PARTS.length;
  }

  IsReviewed({ tag }: Part): boolean {
    return this.m_findings.reviewed.includes(tag);
  }
  SetReviewed(part: Part, isReviewed: boolean): void {
    if (isReviewed === this.IsReviewed(part)) return;
    const others = this.m_findings.reviewed.filter((tag) => tag !== part.tag);
    this.Change(() => (this.m_findings.reviewed = isReviewed ? [...others, part.tag] : others));
    this._Save();
  }

  GetNote({ tag }: Part): string {
    return this.m_findings.notes[tag] ?? '';
  }
  /** Tells nobody: the field in which the user types is all that shows the note. */
  SetNote({ tag }: Part, note: string): void {
    this.m_findings.notes[tag] = note;
    this._Save();
  }

  get inspector(): string {
    return this.m_findings.inspector;
  }
  set inspector(inspector: string) {
    this.m_findings.inspector = inspector;
    this._Save();
  }

  private _Save(): void {
    PyxClientFx.LocalState.SaveValue(NAMESPACE, KEY, this.m_findings);
  }

  /** Has a view show the review now and after each change, for as long as the view lives. */
  ShowIn(view: View, show: () => void): void {
    const { _OnDestroy } = view;
    view._OnDestroy = () => {
      this.UnregisterMessageListener(CHANGED, show);
      _OnDestroy.call(view);
    };
    this.RegisterMessageListener(CHANGED, show);
    show();
  }
}

export const review = new Review();
