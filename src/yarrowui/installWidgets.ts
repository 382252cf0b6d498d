/*
 * Gathers widget classes, two style helpers and an image file name from several folders and
 * publishes them on `YarrowUi` in a single call. It creates no widget itself.
 */
import { publish } from '../pyxclientfx/core/publishing/namespaces';
import { Toolbar } from './bars/Toolbar';
import { BasicTextButton } from './buttons/BasicTextButton';
import { IconToolButton } from './buttons/IconToolButton';
import { BackstageButtonImageFilename, OpenBackstageButton } from './buttons/OpenBackstageButton';
import { TextToolButton } from './buttons/TextToolButton';
import { _ToolButtonSetApplyStyle, ApplyTaskIconButtonStyle } from './buttons/toolButtonStyle';
import { ColorPickerView } from './colors/ColorPickerView';
import { FullColorPickerView } from './colors/FullColorPickerView';
import { ToolbarDialog } from './dialogs/ToolbarDialog';
import { LabeledTextField } from './fields/LabeledTextField';
import { SizeSwitchControl, SwitchControl } from './fields/SwitchControl';
import { UrlLinkButton } from './fields/UrlLinkButton';
import { MultiPageView } from './pages/MultiPageView';
import { SelectableButton } from './pages/SelectableButton';
import { YarrowUi } from './YarrowUi';

/** Publishes the library's bars, buttons, dialogs, pages, fields and colour pickers. */
export function installWidgets(): void {
  // The shorthand properties make each imported identifier the published name too, so renaming an
  // import here also renames what users of `YarrowUi` see. The separate objects only group related
  // names; all of them go to the same target.
  publish(
    YarrowUi,
    { Toolbar, ToolbarDialog, SelectableButton, MultiPageView },
    { BasicTextButton, IconToolButton, TextToolButton, OpenBackstageButton, BackstageButtonImageFilename },
    { _ToolButtonSetApplyStyle, ApplyTaskIconButtonStyle },
    { LabeledTextField, UrlLinkButton, SwitchControl, SizeSwitchControl },
    { ColorPickerView, FullColorPickerView },
  );
}
