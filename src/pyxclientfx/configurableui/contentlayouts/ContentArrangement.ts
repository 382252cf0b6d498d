import { Borders } from '../../core/enums';
import { LOGD } from '../../core/log';
import { ContainerView } from '../../views/ContainerView';
import { freeFrame } from '../../views/helpers/edges';
import type { View } from '../../views/View';
import { LOG_NAMESPACE } from '../enums';
import type { ConfigurableUiContentControl } from '../items/ConfigurableUiContentControl';

/** How the content controls of a stage share the content area. Positions are indexes in their default order. */
export interface ContentArrangement {
  /** Returns a view that adds the controls to itself once it has a parent. */
  FillLayoutContainer(controls: readonly View[], isResizable: boolean): View;
  /** Tells each control on which sides it reaches the edge of the area. */
  UpdateOuterBorders(controls: readonly ConfigurableUiContentControl[]): void;
  GetUsedPositions(): Set<number>;
}

/** The first control fills the whole area. */
export const singleContent: ContentArrangement = {
  FillLayoutContainer([control]): View {
    const container = new ContainerView();
    if (!control) return container;
    freeFrame(control);
    container.OnSetParent = () => {
      control.ChangeParent(container);
      control.Show();
      LOGD(LOG_NAMESPACE, 'Content container has a parent. Added content control to it and made it visible.');
    };
    return container;
  },

  UpdateOuterBorders([control]): void {
    control?.OnOuterBordersChanged(Borders.All);
  },

  GetUsedPositions(): Set<number> {
    return new Set([0]);
  },
};
