import { ContentLayout } from './contentlayouts/ContentLayout';
import { ConfigurableUiManager } from './manager/ConfigurableUiManager';
import { NamedCommand } from './NamedCommand';
import { ModalStage } from './stages/ModalStage';
import { PrimaryStage } from './stages/PrimaryStage';
import { TemporaryStage } from './stages/TemporaryStage';

/** Builds the manager and names the classes of the configured items; features then register theirs. */
export function startConfigurableUi(): void {
  const manager = new ConfigurableUiManager();
  for (const itemClass of [ContentLayout, PrimaryStage, TemporaryStage, ModalStage]) {
    manager.RegisterControl(itemClass.ClassId, itemClass);
  }
  manager.RegisterControl(NamedCommand.ClassId, NamedCommand);
}
