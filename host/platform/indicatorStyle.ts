import { PortableUiActivityIndicatorView } from '../views/progress';
import type { PlatformMethods } from './ClassCalls';

/** The style of busy indicators is a matter of their class. */
export function indicatorStyle(): PlatformMethods {
  return {
    SetStyle: (style: number) => {
      PortableUiActivityIndicatorView.style = style;
    },
  };
}
