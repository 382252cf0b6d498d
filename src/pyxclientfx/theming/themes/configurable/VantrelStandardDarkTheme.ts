import { CompositeConfigurableTheme } from './CompositeConfigurableTheme';
import { standardClassThemes } from './standardClassThemes';

/** The standard dark look. */
export class VantrelStandardDarkTheme extends CompositeConfigurableTheme {
  constructor() {
    super(standardClassThemes('std-dark/base-view.json'));
  }
}
