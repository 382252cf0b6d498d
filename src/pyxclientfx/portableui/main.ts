/*
 * Publishes the portable UI binding as soon as the script is evaluated.
 */
import { publishPortableUi } from './PortableUi';

publishPortableUi();
