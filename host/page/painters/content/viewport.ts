/*
 * Creates a ViewportPicture along with the view's element and remembers it by view, so that later
 * paints reach the same object.
 */
import { PortableUiPyxView } from '../../../views/PortableUiPyxView';
import { ViewportPicture } from '../../viewport/ViewportPicture';
import { painter } from '../painter';

const pictures = new WeakMap<PortableUiPyxView, ViewportPicture>();

export default painter(PortableUiPyxView, {
  create(view) {
    const picture = new ViewportPicture(view);
    pictures.set(view, picture);
    return picture.element;
  },
  paint: (view) => pictures.get(view)?.paint(),
});
