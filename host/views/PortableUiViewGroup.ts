import { NativeView } from './NativeView';

/** A view that holds others. */
export class PortableUiViewGroup extends NativeView {}
