/*
 * Adds the argument tuple of every event to the core's `ListenerCodes` interface by declaration
 * merging, so that the core need not name stages, zones or widgets itself. All imports are
 * type-only, so none of this exists at run time. A sender passes the arguments as an array in the
 * order of the tuple, and a listener takes them as separate parameters.
 */
import type { ContentLayout } from './contentlayouts/ContentLayout';
import type { BackstageLike } from './manager/BackstagePlaceholder';
import type { FrontstageImpl } from './stages/FrontstageImpl';
import type { FrontstagePlaceholder } from './stages/FrontstagePlaceholder';
import type { ConfigurableUiWidgetControl } from './widgets/ConfigurableUiWidgetControl';
import type { WidgetStack } from './widgets/WidgetStack';
import type { ConfigurableUiMergedZone } from './zones/ConfigurableUiMergedZone';
import type { ConfigurableUiZone } from './zones/ConfigurableUiZone';
import type { IConfigurableUiZone } from './zones/IConfigurableUiZone';

/**
 * `replacing` can be a placeholder, which stands for a stage that the host has not created yet, so
 * a listener must not expect a full stage.
 */
type StageClosing = [
  stage: FrontstageImpl,
  replacing: FrontstageImpl | FrontstagePlaceholder | null,
  commonControlIds: string[],
];

// The arguments of each `ConfigurableUiEvent`.
declare module '../core/UiObject' {
  interface ListenerCodes {
    frontstage_initialized: [stage: FrontstageImpl];
    frontstage_opened: [stage: FrontstageImpl];
    frontstage_closing: StageClosing;
    frontstage_closed: StageClosing;
    frontstage_activated: [stage: FrontstageImpl];
    backstage_initialized: [backstage: BackstageLike];
    backstage_opening: [backstage: BackstageLike];
    backstage_opened: [backstage: BackstageLike];
    backstage_closed: [backstage: BackstageLike];
    zone_unmerging: [mergedZone: ConfigurableUiMergedZone, activeZone: ConfigurableUiZone | null];
    zone_unmerged: [zone: ConfigurableUiZone];
    zones_merged: [zone: ConfigurableUiZone];
    /**
     * Compare the coordinates with null: 0 is a number too.
     */
    zone_state_changed: [zone: IConfigurableUiZone, popupX: number | null, popupY: number | null];
    stack_activewidget_changed: [stack: WidgetStack, widget: ConfigurableUiWidgetControl | null];
    zone_settings_opened: [widget: ConfigurableUiWidgetControl];
    zone_settings_closed: [widget: ConfigurableUiWidgetControl];
    active_layout_changed: [layout: ContentLayout];
  }
}
