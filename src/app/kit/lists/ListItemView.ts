import { IconView } from '../../../pyxclientfx/images/IconView';
import { ImageView } from '../../../pyxclientfx/images/ImageView';
import { LabelledRow } from './LabelledRow';

/** A row with a tinted icon, an image or neither, as its kind says. */
export class ListItemView extends LabelledRow {
  static readonly imageViewType = 'TessivaneListItemImageView';

  readonly icon?: IconView;
  readonly image?: ImageView;

  constructor(viewType?: string | null) {
    super();
    if (viewType === ListItemView.iconViewType) this.icon = new IconView();
    if (viewType === ListItemView.imageViewType) this.image = new ImageView();
    this._Arrange(this.icon ?? this.image);
  }
}
