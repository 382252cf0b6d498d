/*
 * Connects the status bar to the rest of the framework. It publishes the classes under their
 * namespaces, registers the widget as a control and the field classes as container views, and then
 * starts loading the texts. The registration loop reads nothing but FIELDS, so a new kind of field
 * needs an entry there.
 */
import { getManager } from '../configurableui/getManager';
import { publish, ui } from '../core/publishing/namespaces';
import { shared } from '../core/shared';
import { ContainerView } from '../views/ContainerView';
import { CategoryPickerDialog } from './composition/CategoryPickerDialog';
import { CategoryTreeView } from './composition/CategoryTreeView';
import { DisplayStylePickerDialog } from './composition/DisplayStylePickerDialog';
import { ModelPickerDialog } from './composition/ModelPickerDialog';
import { LoadDisplayStyleLocalizedStrings, LoadViewCompositionLocalizedStrings } from './composition/strings';
import { ViewCompositionField } from './composition/ViewCompositionField';
import { IconStatusField } from './fields/IconStatusField';
import { TextStatusField } from './fields/TextStatusField';
import { LockButtonsContainer } from './locks/LockButtonsContainer';
import { LockManagerContainer } from './locks/LockManagerContainer';
import { LockManagerDialog } from './locks/LockManagerDialog';
import { SnapManagerContainer } from './locks/SnapManagerContainer';
import { SnapManagerDialog } from './locks/SnapManagerDialog';
import { MessageCenterContainer } from './messagecenter/MessageCenterContainer';
import { MessageCenterDialog } from './messagecenter/MessageCenterDialog';
import { MessageTypeButton } from './messagecenter/MessageTypeButton';
import { StatusBarButtonControl } from './StatusBarButtonControl';
import { StatusBarWidget } from './StatusBarWidget';
import { StatusBarLayout } from './StatusField';
import { StatusFieldDialog } from './StatusFieldDialog';
import { firstTexts } from './texts';

/**
 * The keys are the names the classes are registered under. For the shorthand entries the key is
 * the class name itself, so renaming TextStatusField here would also change its registered name.
 * LockManagerContainer can be renamed freely as long as its key stays.
 */
const FIELDS = {
  MessageCenter: MessageCenterContainer,
  TextStatusField,
  IconStatusField,
  LockManager: LockManagerContainer,
  SnapManager: SnapManagerContainer,
  ViewComposition: ViewCompositionField,
};

/** `vantrel.pyxclientfx.statusfield`. */
const statusfield = {
  CategoryPickerDialog,
  CategoryTreeView,
  DisplayStylePickerDialog,
  LoadDisplayStyleLocalizedStrings,
  LoadViewCompositionLocalizedStrings,
  LockButtonsContainer,
  LockManagerDialog,
  MessageCenterContainer,
  MessageCenterDialog,
  MessageTypeButton,
  ModelPickerDialog,
  SnapManagerDialog,
  ViewCompositionField,
};

export function installStatusBar(): void {
  publish(ui, { StatusFieldDialog });
  publish(ui.configurableui as object, { StatusBarButtonControl, StatusBarLayout, StatusBarWidget });
  // Adds the whole group as one member named statusfield, unlike the calls above, which publish
  // each class directly.
  publish(shared, { statusfield });
  getManager().RegisterControl('StatusBar', StatusBarWidget);
  // The constructor is passed first and the name second, the reverse of the entry's order: the
  // pair LockManager and LockManagerContainer is registered as (LockManagerContainer,
  // 'LockManager').
  for (const [name, field] of Object.entries(FIELDS)) ContainerView.RegisterContainerViewConstructor(field, name);
  // Nothing here waits for the three loads, so a caller must not take the texts as delivered when
  // this function returns.
  firstTexts.Load();
  LoadViewCompositionLocalizedStrings();
  LoadDisplayStyleLocalizedStrings();
}
