import { TextView } from './TextView';

/** Returns the width of the widest of some texts, or 0 if there are none. */
export function measureWidest(texts: (string | undefined)[], size: number): number {
  const scratch = new TextView();
  const widest = Math.max(0, ...texts.map((text) => scratch.MeasureText(text ?? '', size)));
  scratch._OnDestroy();
  return widest;
}
