import { CompositeConfigurableTheme } from './CompositeConfigurableTheme';
import { standardClassThemes } from './standardClassThemes';

/** The standard light look. */
export class VantrelStandardLightTheme extends CompositeConfigurableTheme {
  constructor() {
    super(standardClassThemes('std-light/base-view.json'));
  }
}
