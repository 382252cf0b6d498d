import { PortableUiActivityIndicatorView } from '../views/controls/progress';
import type { PlatformMethods } from './ClassCalls';

/** The style of busy indicators is set on their class, not on an instance. */
export function indicatorStyle(): PlatformMethods {
  return {
    SetStyle: (style: number) => {
      PortableUiActivityIndicatorView.style = style;
    },
  };
}
