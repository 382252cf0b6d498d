import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { ViewGroup } from '../../pyxclientfx/views/ViewGroup';
import { Tessivane } from '../kit/Tessivane';
import { KelvraIndexViewGroup } from './modelindex/KelvraIndexViewGroup';
import { OpenPageViewGroup } from './open/OpenPageViewGroup';
import * as stringTables from './strings';

export function installOpening(): void {
  for (const table of Object.values(stringTables)) table.Load();
  publish(Tessivane, { OpenPageViewGroup, KelvraIndexViewGroup });
  ViewGroup.RegisterViewGroupConstructor(OpenPageViewGroup, 'Open');
  ViewGroup.RegisterViewGroupConstructor(KelvraIndexViewGroup, 'KelvraIndex');
}
