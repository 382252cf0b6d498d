/*
 * Makes the measure tools' user interface known to the framework. It publishes the classes under
 * `Tessivane`, loads their texts and registers the widget and both settings groups, so one call
 * does the whole set-up.
 */
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { ViewGroup } from '../../pyxclientfx/views/ViewGroup';
import { Tessivane } from '../kit/Tessivane';
import { MeasureDistanceToolSettingsViewGroup } from './MeasureDistanceToolSettingsViewGroup';
import { MeasureInfoWidget } from './MeasureInfoWidget';
import { MeasureLocationToolSettingsViewGroup } from './MeasureLocationToolSettingsViewGroup';
import { measureStrings } from './strings';

export function installMeasuring(): void {
  const strips = { MeasureDistanceToolSettingsViewGroup, MeasureLocationToolSettingsViewGroup };
  publish(Tessivane, { ...strips, MeasureInfoWidget });
  measureStrings.Load();
  getManager().RegisterControl('MeasureInfoWidget', MeasureInfoWidget);
  // Uses the static `Name` of each class, such as 'MeasureLocationToolSettings', not its key in
  // `strips`.
  for (const strip of Object.values(strips)) ViewGroup.RegisterViewGroupConstructor(strip, strip.Name);
}
