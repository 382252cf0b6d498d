import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { sendToUiThread, sendWithoutReply } from '../../pyxclientfx/core/bridge/send';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import { startTool } from '../../pyxclientfx/core/facade/startTool';
import { LOGW } from '../../pyxclientfx/core/log';
import type { Promise } from '../../pyxclientfx/core/Promise';
import type { NewSection, SectionRecord, SectionType } from './messages';
import { SECTION_KINDS } from './SectionsUi';

/** The abstract UI state that describes the section on which the section frontstages work. */
interface SectionToolState {
  /** Empty for a new section. */
  SectionId: string;
  SectionName: string;
  SectionDescription: string;
  SectionCreate: boolean;
  SectionDelete: boolean;
  TopElevation: string;
  BottomElevation: string;
  PlaneElevation: string;
}

type Key = keyof SectionToolState;

/** A value that was never written is the empty text. */
export function readToolState<K extends Key>(key: K): Promise<SectionToolState[K] | ''> {
  return PyxClientFx.AbstractUiState.GetValue<SectionToolState[K] | ''>(`SectionTools.${key}`, '');
}

/** Never rejects: a refusal is logged. */
export function writeToolState<K extends Key>(key: K, value: SectionToolState[K]): Promise<unknown> {
  return PyxClientFx.AbstractUiState.SetValue(`SectionTools.${key}`, value).Catch(() =>
    LOGW('Tessivane', `SectionTools.${key} could not be written`),
  );
}

/** Hands a new or saved section to the section tools. It is not the active section while they work on it. */
export function setToolSection(section: SectionRecord | NewSection): void {
  const isNew = !('guid' in section);
  writeToolState('SectionId', isNew ? '' : section.guid);
  writeToolState('SectionName', section.name);
  writeToolState('SectionDescription', section.description ?? '');
  writeToolState('SectionCreate', isNew);
  writeToolState('SectionDelete', false);
  sendWithoutReply('Tessivane.Method.SetSection', section);
  sendToUiThread('Section.Messages.HideActiveSectionButton', {});
}

/** The pane of that frontstage starts the section tool. */
export function openSectionFrontstage(type: SectionType): Promise<unknown> | undefined {
  startSelectTool();
  return getManager().Frontstage(SECTION_KINDS[type].frontstageId)?.Open(null, false);
}

export function isSectionFrontstageActive(type: SectionType): boolean {
  return getManager().Frontstage()?.GetFrontstageId() === SECTION_KINDS[type].frontstageId;
}

export function startSelectTool(): void {
  startTool('PyxTools', 'Select');
}
