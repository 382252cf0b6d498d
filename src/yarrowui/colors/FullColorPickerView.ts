/*
 * Supplies the shared colour mixer with this library's texts, label style and arrow image, and
 * leaves the height to the parent on Android.
 */
import { ResourcePath } from '../../pyxclientfx/images/paths/ResourcePath';
import { ColorScheme } from '../../pyxclientfx/theming/ColorScheme';
import { uiContext } from '../core/uiContext';
import { FullColorPickerViewBase } from './FullColorPickerViewBase';

const LABEL_SIZE = 16;

/** The library's colour mixer. On Android its parent must give it a height. */
export class FullColorPickerView extends FullColorPickerViewBase {
  constructor() {
    // No `sliderHeight` is given, so the sliders take the height that the host measures.
    super({
      l10nNamespace: 'YarrowUi',
      channelNameKeys: ['LABEL_ColorPickerR', 'LABEL_ColorPickerG', 'LABEL_ColorPickerB'],
      labelText: { size: LABEL_SIZE, color: ColorScheme.Current.ForegroundColor },
      ArrowPath: ResourcePath,
      setsOwnHeight: !uiContext().IsAndroidPlatform(),
    });
  }
}
