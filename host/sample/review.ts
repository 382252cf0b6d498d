import { PyxClientFx } from '../../src/pyxclientfx/core/bridge/PyxClientFx';
import { UiObject } from '../../src/pyxclientfx/core/UiObject';
import type { View } from '../../src/pyxclientfx/views/View';
import { PARTS, type Part } from './plant';

declare module '../../src/pyxclientfx/core/UiObject' {
  interface ListenerCodes {
    review_changed: [];
  }
}

const NAMESPACE = 'Vantrel.Tessivane.Sample';
const KEY = 'Review';
const CHANGED = 'review_changed';

/** What the device keeps. Parts go by their tags. */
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
  findings: Findings = { reviewed: [], notes: {}, inspector: '' };

  Load(): void {
    PyxClientFx.LocalState.GetValue(NAMESPACE, KEY).Then(
      (value) => this.Change(() => (this.findings = value as Findings)),
      () => {}, // Nothing has been kept yet.
    );
  }
  Save(): void {
    PyxClientFx.LocalState.SaveValue(NAMESPACE, KEY, this.findings);
  }

  /** Makes a change and tells all who show the review. */
  Change(change: () => void): void {
    change();
    this.BroadcastMessage(CHANGED);
  }

  Choose(part: Part): void {
    if (part !== this.chosen) this.Change(() => (this.chosen = part));
  }

  IsReviewed({ tag }: Part): boolean {
    return this.findings.reviewed.includes(tag);
  }
  SetReviewed({ tag }: Part, isReviewed: boolean): void {
    const others = this.findings.reviewed.filter((other) => other !== tag);
    this.Change(() => (this.findings.reviewed = isReviewed ? [...others, tag] : others));
    this.Save();
  }
  get reviewedParts(): Part[] {
    return PARTS.filter((part) => this.IsReviewed(part));
  }
  get progress(): string {
    return `${this.reviewedParts.length} of ${PARTS.length} reviewed`;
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
