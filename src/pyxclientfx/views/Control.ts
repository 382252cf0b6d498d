import type { ViewContext } from '../core/contexts/ViewContext';
import { Cursor } from '../core/enums';
import type { ThemeListName } from '../theming/themes/themeState';
import { View } from './View';

/** The base class of buttons, switches, sliders and other fields. The mouse pointer is a hand over them. */
export class Control extends View {
  static override readonly ViewType: number = 10;
  static override readonly ThemeList: ThemeListName = 's_controlThemes';

  constructor(
    viewType: number | null = Control.ViewType,
    platformTarget: View | null = null,
    platformViewClass = Control.PlatformViewClass,
    viewContext: ViewContext | null = null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
    this.SetCursor(Cursor.Pointer);
  }
}
