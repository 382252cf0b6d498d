/*
 * Fills the registry of a new manager with the layout, stage, zone and command classes, using the
 * static `ClassId` of each class as its key.
 */
import { ContentLayout } from './contentlayouts/ContentLayout';
import { ConfigurableUiManager } from './manager/ConfigurableUiManager';
import { NamedCommand } from './NamedCommand';
import { ModalStage } from './stages/ModalStage';
import { PrimaryStage } from './stages/PrimaryStage';
import { TemporaryStage } from './stages/TemporaryStage';
import { ConfigurableUiMergedZone } from './zones/ConfigurableUiMergedZone';
import { ConfigurableUiZone } from './zones/ConfigurableUiZone';

/** Builds the manager and names the classes of the configured items; features then register theirs. */
export function startConfigurableUi(): void {
  const manager = new ConfigurableUiManager();
  // Key and class come from the same object, so they can't get out of step; a class added to this
  // list must have a static `ClassId`.
  for (const itemClass of [ContentLayout, PrimaryStage, TemporaryStage, ModalStage]) {
    manager.RegisterControl(itemClass.ClassId, itemClass);
  }
  manager.RegisterControl(ConfigurableUiZone.ClassId, ConfigurableUiZone);
  manager.RegisterControl(ConfigurableUiMergedZone.ClassId, ConfigurableUiMergedZone);
  manager.RegisterControl(NamedCommand.ClassId, NamedCommand);
}
