/*
 * Applies the standard inner themes by view class, with plain views styled from the dark file.
 */
import { CompositeConfigurableTheme } from './CompositeConfigurableTheme';
import { standardClassThemes } from './standardClassThemes';

export class VantrelStandardDarkTheme extends CompositeConfigurableTheme {
  constructor() {
    super(standardClassThemes('std-dark/base-view.json'));
  }
}
