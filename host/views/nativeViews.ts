import type { Host } from '../createHost';
import type { NativeView } from './NativeView';
import { PortableUiButtonView, PortableUiImageButtonView } from './nativeButtons';
import { PortableUiEditTextView } from './PortableUiEditTextView';
import { PortableUiFile } from './PortableUiFile';
import { PortableUiIconView } from './PortableUiIconView';
import { PortableUiImageView } from './PortableUiImageView';
import { PortableUiTextView } from './PortableUiTextView';
import { PortableUiView } from './PortableUiView';
import { PortableUiViewGroup } from './PortableUiViewGroup';
import { PortableUiHorizontalScrollView, PortableUiScrollView } from './scroll';
import { PortableUiClickableTextView, PortableUiHyperlink } from './textLinks';

/** The native view classes by the name that the scripts give, without its package. */
export const nativeViews: Record<string, new (host: Host, id: number) => NativeView> = {
  PortableUiButtonView,
  PortableUiFile,
  PortableUiIconView,
  PortableUiImageButtonView,
  PortableUiImageView,
  PortableUiClickableTextView,
  PortableUiEditTextView,
  PortableUiHorizontalScrollView,
  PortableUiHyperlink,
  PortableUiScrollView,
  PortableUiTextView,
  PortableUiView,
  PortableUiViewGroup,
};
