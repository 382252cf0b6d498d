import type { View } from '../../views/View';
import { Theme } from './Theme';

/** A theme that stands, on each view, for another theme chosen for that view. */
export class CompositeTheme extends Theme {
  GetInnerTheme(_view: View | null): Theme | null {
    return null;
  }
}
