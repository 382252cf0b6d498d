import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { Tessivane } from '../kit/Tessivane';
import { PropertiesUi, propertyStrings } from './strings';

export function installElementProperties(): void {
  propertyStrings.Load();
  publish(Tessivane, { PropertiesUi });
}
