/*
 * Makes the section screens available by loading their texts, registering controls and tool
 * settings under names, and publishing classes on shared objects for scripts outside the bundle.
 */
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { ViewGroup } from '../../pyxclientfx/views/ViewGroup';
import { Tessivane } from '../kit/Tessivane';
import { ActiveSectionDialog } from './ActiveSectionDialog';
import { ActiveSectionField } from './ActiveSectionField';
import { BoxSectionToolSettingsViewGroup } from './elevations/BoxSectionToolSettingsViewGroup';
import { HorizontalSectionToolSettingsViewGroup } from './elevations/HorizontalSectionToolSettingsViewGroup';
import { SectionsWidget } from './list/SectionsWidget';
import { CubeSectionControlPane } from './panes/CubeSectionControlPane';
import { HorizontalSectionControlPane } from './panes/HorizontalSectionControlPane';
import { VerticalSectionControlPane } from './panes/VerticalSectionControlPane';
import { SectionCreateForm } from './SectionCreateForm';
import { SectionsUi } from './SectionsUi';
import { elevationStrings, sectionStrings } from './strings';

export function installSections(): void {
  sectionStrings.Load();
  elevationStrings.Load();
  // The shorthand keys double as the names for registering and publishing, so renaming one of
  // these classes changes the name that others look it up by.
  const controls = { CubeSectionControlPane, VerticalSectionControlPane, HorizontalSectionControlPane, SectionsWidget };
  for (const [name, control] of Object.entries(controls)) getManager().RegisterControl(name, control);
  ContainerView.RegisterContainerViewConstructor(ActiveSectionField, ActiveSectionField.Name);
  // `Name` is the static string of each group, such as "BoxSectionToolSettings", and not the
  // built-in `name` of the class. `GetName` returns the same string.
  for (const group of [BoxSectionToolSettingsViewGroup, HorizontalSectionToolSettingsViewGroup]) {
    ViewGroup.RegisterViewGroupConstructor(group, group.Name);
  }
  publish(SectionsUi, { ...controls, SectionCreateForm });
  publish(Tessivane, { ActiveSectionField, ActiveSectionDialog });
  // Comes last, so that `SectionsUi` already carries its classes when it becomes global.
  publish(globalThis, { SectionsUi, SectionToolSettingsUi: { l10n: elevationStrings.Texts } });
}
