import type { IView } from '../../core/viewTypes';
import { Theme } from './Theme';

/** A theme that delegates to another theme, which it chooses per view. */
export class CompositeTheme extends Theme {
  GetInnerTheme(_view: IView | null): Theme | null {
    return null;
  }
}
