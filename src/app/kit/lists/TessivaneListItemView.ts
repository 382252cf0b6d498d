import { ImageView } from '../../../pyxclientfx/images/ImageView';
import { LabelledRow } from './LabelledRow';

/** A row whose icon kind shows an untinted image, such as an avatar. */
export class TessivaneListItemView extends LabelledRow {
  readonly icon?: ImageView;

  constructor(viewType?: string | null) {
    super();
    if (viewType === TessivaneListItemView.iconViewType) this.icon = new ImageView();
    this._Arrange(this.icon);
  }
}
