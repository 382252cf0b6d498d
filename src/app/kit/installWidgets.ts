/*
 * Gathers the kit's widget classes and hands them to callers that look them up by name instead of
 * importing them. One function does the work: it runs the setup calls, then makes two publish
 * calls, the first for the app's namespace object and the second for the global object. Merely
 * importing this module publishes nothing, so a caller must run the function, which installKit
 * does after it has published the namespace object itself and installed the theme. A new widget
 * needs an import and an entry in the group for the place where callers look for it.
 */
import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { TessivaneBasicTextButton } from '../../yarrowui/buttons/TessivaneBasicTextButton';
import {
  tessivaneUtil_DeselectAll,
  tessivaneUtil_IsSelected,
  tessivaneUtil_OnItemPressed,
  tessivaneUtil_SetSelectionType,
} from '../../yarrowui/selection/pressSelection';
import * as aliases from './aliases';
import { TessivaneToolbar } from './bars/TessivaneToolbar';
import { Toolbar } from './bars/Toolbar';
import { LoadingView } from './busy/LoadingView';
import { TessivaneLoadingView } from './busy/TessivaneLoadingView';
import { _TessivaneToolButtonSetApplyStyle } from './buttons/appButtonStyle';
import { BasicIconButton } from './buttons/BasicIconButton';
import { BasicTextButton } from './buttons/BasicTextButton';
import { FrontstageBackButton } from './buttons/FrontstageBackButton';
import { IconButton } from './buttons/IconButton';
import { IconToolButton } from './buttons/IconToolButton';
import { OpenBackstageButton } from './buttons/OpenBackstageButton';
import { TessivaneIconButton } from './buttons/TessivaneIconButton';
import { TessivaneIconToolButton } from './buttons/TessivaneIconToolButton';
import { TessivaneTextToolButton } from './buttons/TessivaneTextToolButton';
import { TextToolButton } from './buttons/TextToolButton';
import { ContextMenuConfiguration } from './ContextMenuConfiguration';
import { ColorPicker } from './colors/ColorPicker';
import { FullColorPickerView } from './colors/FullColorPickerView';
import { Alert } from './dialogs/Alert';
import { Dialog } from './dialogs/Dialog';
import { MultipleKelvrasForDocDialog } from './dialogs/MultipleKelvrasForDocDialog';
import { TessivaneAlert } from './dialogs/TessivaneAlert';
import { TessivaneDialog } from './dialogs/TessivaneDialog';
import { TessivaneToolbarDialog } from './dialogs/TessivaneToolbarDialog';
import { ToolbarDialog } from './dialogs/ToolbarDialog';
import { GridItemImageView } from './lists/GridItemImageView';
import { ListItemSubtitleView } from './lists/ListItemSubtitleView';
import { ListItemView } from './lists/ListItemView';
import { PropertyPicker } from './lists/PropertyPicker';
import { StaticSectionListView } from './lists/StaticSectionListView';
import { installSubtitleViewFactories } from './lists/subtitleViewFactories';
import { TessivaneListItemView } from './lists/TessivaneListItemView';
import { MultiPageView } from './pages/MultiPageView';
import { SelectableButton } from './pages/SelectableButton';
import { InputPrompt } from './prompt/InputPrompt';
import { InputPromptListener } from './prompt/InputPromptListener';
import { Joystick } from './steering/Joystick';
import { Slider } from './steering/Slider';
import { dialogStrings } from './strings';
import { Tessivane } from './Tessivane';
import { TessivaneUiUtils } from './TessivaneUiUtils';
import { installViewUtilities } from './viewUtilities';

/** Publishes both generations of the kit: one in the app's namespace, the other under global names. */
export function installWidgets(): void {
  // The setup comes before the publishing, so whoever finds a widget under its published name can
  // count on these three calls having been made. An exception in one of them would leave both sets
  // unpublished.
  installViewUtilities();
  installSubtitleViewFactories();
  dialogStrings.Load();
  // Shorthand properties tie the public name to the imported one: `{ Dialog }` offers the class as
  // `Dialog`, so renaming a class here also changes the name that callers must use.
  publish(
    Tessivane,
    { Toolbar, ToolbarDialog, Dialog, Alert, SelectableButton, MultiPageView },
    { BasicTextButton, BasicIconButton, IconButton, IconToolButton, TextToolButton },
    { FrontstageBackButton, OpenBackstageButton, ContextMenuConfiguration },
    { ColorPicker, FullColorPickerView, Joystick, Slider, InputPrompt, InputPromptListener },
    { ListItemView, ListItemSubtitleView, GridItemImageView, StaticSectionListView },
    { LoadingView, PropertyPicker, MultipleKelvrasForDocDialog },
  );
  // `aliases` is the whole module object, so an export added to that module is passed on without a
  // change here. The other groups list their names one by one.
  publish(
    globalThis,
    aliases,
    { TessivaneToolbar, TessivaneToolbarDialog, TessivaneDialog, TessivaneAlert },
    { TessivaneBasicTextButton, TessivaneIconButton, TessivaneIconToolButton, TessivaneTextToolButton },
    { TessivaneListItemView, TessivaneLoadingView },
    { _TessivaneToolButtonSetApplyStyle, TessivaneUiUtils },
    {
      tessivaneUtil_SetSelectionType,
      tessivaneUtil_OnItemPressed,
      tessivaneUtil_IsSelected,
      tessivaneUtil_DeselectAll,
    },
  );
}
