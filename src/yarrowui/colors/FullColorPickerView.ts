import { ResourcePath } from '../../pyxclientfx/images/paths/ResourcePath';
import { ColorScheme } from '../../pyxclientfx/theming/ColorScheme';
import { uiContext } from '../core/uiContext';
import { FullColorPickerViewBase } from './FullColorPickerViewBase';

const LABEL_SIZE = 16;

/** The library's colour mixer. On Android its parent must give it a height. */
export class FullColorPickerView extends FullColorPickerViewBase {
  readonly m_redTextLabel = this.channels[0].textLabel;
  readonly m_greenTextLabel = this.channels[1].textLabel;
  readonly m_blueTextLabel = this.channels[2].textLabel;
  readonly m_redValueLabel = this.channels[0].valueLabel;
  readonly m_greenValueLabel = this.channels[1].valueLabel;
  readonly m_blueValueLabel = this.channels[2].valueLabel;
  readonly m_redSlider = this.channels[0].slider;
  readonly m_greenSlider = this.channels[1].slider;
  readonly m_blueSlider = this.channels[2].slider;
  readonly m_colorPreviewContainer = this.colorPreviewContainer;
  readonly m_colorPreview = this.colorPreviewContainer.colorPreview;
  readonly m_colorPickerView = this.colorPreviewContainer.colorPickerView;
  readonly m_dropDownContainer = this.colorPreviewContainer.dropDownContainer;
  readonly m_dropDownCancelButton = this.colorPreviewContainer.dropDownCancelButton;

  constructor() {
    super({
      l10nNamespace: 'YarrowUi',
      channelNameKeys: ['LABEL_ColorPickerR', 'LABEL_ColorPickerG', 'LABEL_ColorPickerB'],
      labelText: { size: LABEL_SIZE, color: ColorScheme.Current.ForegroundColor },
      ArrowPath: ResourcePath,
      setsOwnHeight: !uiContext().IsAndroidPlatform(),
    });
  }
}
