import { sprintf } from 'sprintf-js';
import { ConfigurableUiEvent } from '../../../pyxclientfx/configurableui/enums';
import { getManager } from '../../../pyxclientfx/configurableui/getManager';
import type { FrontstageImpl } from '../../../pyxclientfx/configurableui/stages/FrontstageImpl';
import { ConfigurableUiWidgetControl } from '../../../pyxclientfx/configurableui/widgets/ConfigurableUiWidgetControl';
import type { Message } from '../../../pyxclientfx/core/bridge/Message';
import type { EventType } from '../../../pyxclientfx/core/bridge/messageTypes';
import { sendToUiThread, sendWithoutReply } from '../../../pyxclientfx/core/bridge/send';
import { startTool } from '../../../pyxclientfx/core/facade/startTool';
import { Dialog } from '../../../pyxclientfx/popups/native/Dialog';
import { LayoutScheme } from '../../../pyxclientfx/theming/LayoutScheme';
import { DismissKeyboard } from '../../../yarrowui/helpers/device';
import { MODEL_STAGE } from '../../kit/stageIds';
import { moveTaskManagerOutOfItsZone } from '../../shell/moveTaskManagerOutOfItsZone';
import { noteSectionLeft } from '../../shell/sectionRename';
import type { SectionEditType, SectionType } from '../messages';
import { SECTION_KINDS, SectionsUi } from '../SectionsUi';
import { isSectionFrontstageActive, readToolState, startSelectTool, writeToolState } from '../sectionTools';

const REQUESTED_HEIGHT = 64;

/**
 * The base of the widgets that run the section frontstages. It starts the host's section tool when its frontstage
 * opens, and responds to the buttons of that frontstage. Each subclass subscribes to the buttons that suit its type.
 */
export abstract class SectionControlPane extends ConfigurableUiWidgetControl {
  protected abstract readonly m_sectionType: SectionType;

  override _Initialize(): void {
    super._Initialize();
    // The pane is invisible, and may lie over a handle.
    this.SetDisablePointerEvents();
    this._OnOwnMessage('Tessivane.Message.DeleteSection', () => this.OnDelete());
    this._OnOwnMessage('Sections.Message.EditedSectionGone', (message) => this._OnGone(message));
    this.Lifetime.Listen(getManager(), ConfigurableUiEvent.FrontstageOpened, (stage) => this.OnOpenFrontstage(stage));
    // Not in `OnDestroy`: a pane that gives way to one from an earlier opening is destroyed without ever having run.
    this.Lifetime.Add(() => {
      DismissKeyboard();
      startSelectTool();
      noteSectionLeft();
    });
  }

  GetRequestedWidth(): number {
    return LayoutScheme.Current.WidgetAppDefaultWidth;
  }
  GetRequestedHeight(): number {
    return REQUESTED_HEIGHT;
  }

  private OnOpenFrontstage(frontstage: FrontstageImpl): boolean {
    const id = SECTION_KINDS[this.m_sectionType].frontstageId;
    if (frontstage.GetFrontstageId() !== id) return false;
    // As on the model's frontstage: its zone has no room for all tools on a phone.
    moveTaskManagerOutOfItsZone(frontstage, `${id}TaskManager`);
    // The user may have selected another section while a slow host was opening this frontstage.
    sendToUiThread('Section.Messages.HideActiveSectionButton', {});
    this.Lifetime.Guard(readToolState('SectionCreate')).Then((isNew) =>
      startTool('TessivaneTools', isNew ? 'SectionCreateTool' : 'SectionEditTool'),
    );
    return false;
  }

  OnMove(): void {
    setEditType(SectionsUi.TESSIVANE_SECTION_EDIT_TYPE_MOVE_ALL);
  }
  OnResize(): void {
    setEditType(SectionsUi.TESSIVANE_SECTION_EDIT_TYPE_MOVE_FACE);
  }
  OnRotate(): void {
    setEditType(SectionsUi.TESSIVANE_SECTION_EDIT_TYPE_ROTATE);
  }
  OnFlip(): void {
    setEditType(SectionsUi.TESSIVANE_SECTION_EDIT_TYPE_FLIP);
  }

  /** The deletion goes on after the return to the model has destroyed this pane. */
  private OnDelete(): void {
    sendWithoutReply('Tessivane.Method.ShowSection', null);
    writeToolState('SectionDelete', true).Then(deleteToolSection);
    startSelectTool();
    getManager().Frontstage(MODEL_STAGE)?.Open(null, false);
  }

  private _OnGone(message: Message<'Sections.Message.EditedSectionGone'>): void {
    const { name } = message.GetData();
    startSelectTool();
    sendWithoutReply('Tessivane.Method.SetSection', null);
    getManager().Frontstage(MODEL_STAGE)?.Open(null, false);
    const { ALERT_SectionDeleted_Message, ALERT_SectionDeleted_Title } = SectionsUi.l10n;
    if (name) Dialog.Alert(sprintf(ALERT_SectionDeleted_Message, name), null, ALERT_SectionDeleted_Title);
  }

  /** A pane that is kept aside with its frontstage must not respond to the buttons of another one. */
  protected _OnOwnMessage<Type extends EventType>(type: Type, handle: (message: Message<Type>) => void): void {
    this.Lifetime.OnWholeMessage(type, (message) => {
      if (isSectionFrontstageActive(this.m_sectionType)) handle(message);
    });
  }
}

function setEditType(editType: SectionEditType): void {
  sendWithoutReply('Tessivane.Method.SetSectionEditType', { editType });
}

function deleteToolSection(): void {
  readToolState('SectionId').Then((id) => {
    if (id) sendWithoutReply('Sections.Query.DeleteSection', { id });
  });
  sendWithoutReply('Tessivane.Method.SetSection', null);
}
