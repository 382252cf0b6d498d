import { VerticalAlignment } from '../core/enums';
import { StringTable } from '../core/facade/StringTable';
import type { Lifetime } from '../core/lifetime/Lifetime';
import { Utils } from '../core/Utils';
import { TextView } from '../text/TextView';
import { ColorScheme } from '../theming/ColorScheme';
import { STATUS_STRINGS } from './StatusField';

/** What fields show until they receive a text of their own. */
export const firstTexts = new StringTable(STATUS_STRINGS, { LABEL_View: 'View' });

/** Calls back with a text of the status fields' table, unless it is missing or the lifetime has ended by then. */
export function lookUpText(lifetime: Lifetime, id: string, use: (text: string) => void): void {
  lifetime.Guard(Utils.QueryString(STATUS_STRINGS, id)).Then((text) => text && use(text));
}

/** A label in the status bar's colour, centred vertically. */
export function createStatusLabel(text: string, size: number): TextView {
  const label = new TextView();
  label.SetText(text);
  label.SetTextSize(size);
  label.SetTextColor(ColorScheme.Current.StatusBarButtonForegroundColor);
  label.SetTextVerticalAlignment(VerticalAlignment.Middle);
  return label;
}
