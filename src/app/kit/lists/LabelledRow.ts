import { TextView } from '../../../pyxclientfx/text/TextView';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import type { View } from '../../../pyxclientfx/views/View';
import { DeviceIsPhone } from '../../../yarrowui/helpers/device';

const PICTURE_SIZE = 32;

/** A list row with a label and an optional picture to its left. The caller gives them their content and colours. */
export class LabelledRow extends ContainerView {
  static readonly iconViewType = 'TessivaneListItemIconView';

  readonly label = new TextView();

  protected _Arrange(picture?: View): void {
    const isPhone = DeviceIsPhone();
    this.label.Configure({
      id: 'Label',
      margin: isPhone ? [8, 2, 8, 2] : [10, 8, 2, 8],
      text: { size: isPhone ? 16 : 24 },
    });
    picture?.Configure({ width: PICTURE_SIZE, height: PICTURE_SIZE, margin: [10, 6, 10, 6] });
    this.FillH(picture ? [picture, this.label] : [this.label]);
  }
}
