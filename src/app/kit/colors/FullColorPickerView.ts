/*
 * Adapts the library's colour mixer to the app by handing its strings, label style, arrow images
 * and slider height to the base constructor. The class adds no behaviour of its own. The theme,
 * the text style and the platform are read while a mixer is being built, so a later change of them
 * does not alter these options.
 */
import { PlatformResourcePath } from '../../../pyxclientfx/images/paths/PlatformResourcePath';
import { PlatformTextStyles } from '../../../pyxclientfx/theming/platformStyles';
import { FullColorPickerViewBase } from '../../../yarrowui/colors/FullColorPickerViewBase';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { APP_STRINGS_NAMESPACE } from '../strings';
import { Theme } from '../theme/Theme';

const UNIVERSAL_WINDOWS_SLIDER_HEIGHT = 30;

/** The app's colour mixer. It sets its own height on every host. */
export class FullColorPickerView extends FullColorPickerViewBase {
  constructor() {
    // The name keys follow the channel order red, green, blue. Except on Universal Windows the
    // slider height is `undefined`, which leaves it to the base class.
    super({
      l10nNamespace: APP_STRINGS_NAMESPACE,
      channelNameKeys: [
        'LABEL_SettingsBackgroundColorR',
        'LABEL_SettingsBackgroundColorG',
        'LABEL_SettingsBackgroundColorB',
      ],
      labelText: { style: PlatformTextStyles.Current.Body2, color: Theme.contentForegroundColor },
      ArrowPath: PlatformResourcePath,
      sliderHeight: uiContext().IsUniversalWindowsPlatform() ? UNIVERSAL_WINDOWS_SLIDER_HEIGHT : undefined,
      setsOwnHeight: true,
    });
  }
}
