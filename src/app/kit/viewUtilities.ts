import { Button } from '../../pyxclientfx/controls/buttons/Button';
import { SectionListView } from '../../pyxclientfx/lists/SectionListView';
import { View } from '../../pyxclientfx/views/View';
import { extend } from '../../yarrowui/extensions/extend';

declare module '../../pyxclientfx/controls/buttons/Button' {
  interface Button {
    /** Sets a press handler that receives the button alone, so that one action can serve several buttons. */
    OnPressedWithThisReference<Self extends Button>(this: Self, action: (button: Self) => void): void;
  }
}

declare module '../../pyxclientfx/lists/SectionListView' {
  interface SectionListView {
    /** Empties the list and drops its two item hooks. Install them again to show items. */
    Clear(): void;
  }
}

declare module '../../pyxclientfx/views/View' {
  interface View {
    /** The distance from the top of an ancestor to the top of this view. */
    GetTopPositionInView(view: View): number;
  }
}

/** Adds the kit's small operations to the framework's classes. */
export function installViewUtilities(): void {
  extend(Button, {
    OnPressedWithThisReference(action) {
      this.OnPressed(() => action(this));
    },
  });
  extend(SectionListView, {
    Clear() {
      this.CreateItemView = () => new View();
      this.ConfigureItemView = () => {};
      this.SetSectionCount(0);
    },
  });
  extend(View, {
    GetTopPositionInView(view) {
      return this.GetTopPosition() - view.GetTopPosition();
    },
  });
}
