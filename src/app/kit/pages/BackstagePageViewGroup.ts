import type { StringTable } from '../../../pyxclientfx/core/facade/StringTable';
import type { View } from '../../../pyxclientfx/views/View';
import { ViewGroup } from '../../../pyxclientfx/views/ViewGroup';
import { TessivaneToolbar } from '../bars/TessivaneToolbar';
import { OpenBackstageButton } from '../buttons/OpenBackstageButton';

/** A page with the backstage button and its title above one view. */
export class BackstagePageViewGroup extends ViewGroup {
  override OnUnload(): void {
    this.GetContainerView().RemoveAllViews();
  }

  /** Builds the page when its texts have arrived, unless it has been unloaded by then. */
  protected _BuildPage<Key extends string>(
    strings: StringTable<Key>,
    titleKey: NoInfer<Key>,
    createContent: (toolbar: TessivaneToolbar) => View,
  ): void {
    this.Lifetime.Guard(strings.Load()).Then(() => {
      const page = this.GetContainerView();
      const toolbar = new TessivaneToolbar(null, [new OpenBackstageButton(), strings.Texts[titleKey]], [], true);
      page.FillH([toolbar], 0, 0, 0, null);
      const content = createContent(toolbar);
      content.FitInView(page);
      content.AlignTopToBottom(toolbar);
    });
  }
}
