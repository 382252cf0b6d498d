/*
 * Loads the project texts, then hands the mode numbers, the texts object and the dialog class to
 * publish, with the global object as target.
 */
import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { Modes } from './modes';
import { projectStrings, YarrowUiWeftlineProject } from './strings';
import { YarrowUiWeftlineProjectDialog } from './YarrowUiWeftlineProjectDialog';

export function installProjectChooser(): void {
  projectStrings.Load();
  publish(globalThis, { Modes, YarrowUiWeftlineProject, YarrowUiWeftlineProjectDialog });
}
