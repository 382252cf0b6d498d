import { sendRequest, sendWithoutReply } from '../../../pyxclientfx/core/bridge/send';
import { startTool } from '../../../pyxclientfx/core/facade/startTool';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { SelectionSetManager } from '../../selection/SelectionSetManager';
import { LargeButtonPane } from './LargeButtonPane';

/** Runs the redline frontstage: the user draws on the picture, and the button attaches it. */
export class RedlineControlPane extends LargeButtonPane {
  /** Runs once when the pane is destroyed. A screen sets it to pick another photo if this one is not saved. */
  static InitiatorAction: (() => void) | null = null;

  public readonly saveRedlineButton = this._AddLargeButton(
    { id: 'Btn_SaveRedline', icon: 'checkmark.png', tooltipKey: 'TOOL_TOOLTIP_RedlineSaveAttachment' },
    () => this.OnSaveRedline(),
  );

  constructor(...args: ConstructorParameters<typeof LargeButtonPane>) {
    super(...args);
    startTool('PyxClientFxTools', 'SketchLinear');
  }

  private get isRedlineSaved(): boolean {
    return this.m_isRequested;
  }

  OnSaveRedline(): void {
    this._RequestOnce(() => sendRequest('Tessivane.Method.SaveRedline', {}));
  }

  override OnDestroy(): void {
    this._DismissLoadingView();
    RedlineControlPane.InitiatorAction?.();
    RedlineControlPane.InitiatorAction = null;
    sendWithoutReply('Tessivane.Method.CloseRedline', {});
    if (this.isRedlineSaved || !uiContext().IsWpfPlatform()) startTool('PyxTools', 'Select');
    this._SelectElementAgain();
    super.OnDestroy();
  }

  private _SelectElementAgain(): void {
    const { s_lastSelectedElementId: id } = SelectionSetManager;
    if (id) sendWithoutReply('Tessivane.METHOD.SelectElements', { elementIds: [id], ignoreOnSelectionChanged: false });
  }
}
