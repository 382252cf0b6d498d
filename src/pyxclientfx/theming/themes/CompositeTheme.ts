import type { IView } from '../../core/viewTypes';
import { Theme } from './Theme';

/** A theme that stands, on each view, for another theme chosen for that view. */
export class CompositeTheme extends Theme {
  GetInnerTheme(_view: IView | null): Theme | null {
    return null;
  }
}
