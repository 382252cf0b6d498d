import { TessivaneTextToolButton } from '../../app/kit/buttons/TessivaneTextToolButton';

/** The text button of the clash toolbars. It looks like the app's. */
export class ClashDetectionTextToolButton extends TessivaneTextToolButton {}
