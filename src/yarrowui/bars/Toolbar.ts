import { ColorScheme as FrameworkColors } from '../../pyxclientfx/theming/ColorScheme';
import { ColorScheme } from '../core/ColorScheme';
import { LayoutScheme } from '../core/LayoutScheme';
import { type ToolbarArguments, ToolbarBase, type ToolbarLook } from './ToolbarBase';

/** The library's title bar. Its title spans the whole bar, under the rows. */
export class Toolbar extends ToolbarBase {
  static s_appParams = { titleFontSize: LayoutScheme.current.TitleFontSize as number };

  constructor(...args: ToolbarArguments) {
    super(look(), ...args);
  }

  /** Sets the title size of all toolbars that are built from now on. */
  Initialize({ titleFontSize }: { titleFontSize: number }): void {
    Toolbar.s_appParams = { titleFontSize };
  }
}

function look(): ToolbarLook {
  return {
    background: ColorScheme.current.ToolbarBackgroundColor,
    foreground: FrameworkColors.Current.ToolbarForegroundColor,
    size: LayoutScheme.current.ToolbarSize,
    itemTextSize: LayoutScheme.current.TitleFontSize,
    styleTitle: (title) => title.SetTextSize(Toolbar.s_appParams.titleFontSize),
  };
}
