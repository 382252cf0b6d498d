import { NativeView } from './NativeView';

/** A plain view. */
export class PortableUiView extends NativeView {}
