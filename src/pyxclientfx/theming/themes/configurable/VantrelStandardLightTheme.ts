/*
 * Applies the standard inner themes by view class, with plain views styled from the light file.
 */
import { CompositeConfigurableTheme } from './CompositeConfigurableTheme';
import { standardClassThemes } from './standardClassThemes';

export class VantrelStandardLightTheme extends CompositeConfigurableTheme {
  constructor() {
    super(standardClassThemes('std-light/base-view.json'));
  }
}
