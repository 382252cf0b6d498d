import type { ConfigurableUiWidgetControl } from './ConfigurableUiWidgetControl';
import type { TabbedMergedWidgetStack } from './TabbedMergedWidgetStack';
import type { StackZone } from './TabbedStack';
import type { TabbedWidgetStack } from './TabbedWidgetStack';

/** What a widget uses of its zone, or of the merged zone that its zone belongs to. */
export interface WidgetZone extends StackZone {
  /** Returns the name of the zone's cell; for a merged zone, the names of its initial members. */
  GetLocation(): string;
  /** Null until the zone is first added to a stage. */
  GetWidgetStack(): TabbedWidgetStack | TabbedMergedWidgetStack | null;
}

/** The zone in which a widget is configured, whether or not it is merged. */
export interface HomeZone extends WidgetZone {
  GetWidgetStack(): TabbedWidgetStack | null;
  /** Called after the widget's state has changed. */
  _OnWidgetStateChanged(widget: ConfigurableUiWidgetControl): void;
}
