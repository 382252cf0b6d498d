import type { ProjectRecord } from '../../../larkspur/projects/records';
import { LatestRequest } from '../../../pyxclientfx/core/lifetime/LatestRequest';
import { LOGW } from '../../../pyxclientfx/core/log';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { VerticalScrollView } from '../../../pyxclientfx/views/scrolling/VerticalScrollView';
import type { View } from '../../../pyxclientfx/views/View';
import { DeviceIsPhone } from '../../../yarrowui/helpers/device';
import { HorizontalLineView } from '../../../yarrowui/helpers/views';
import { IsMobile } from '../../kit/IsMobile';
import { isNarrowScreen, PAGE_BACKGROUND, smallMargin } from '../pageLayout';
import { openStrings } from '../strings';
import { type FolderShortcut, parseFolderShortcut } from './folderShortcuts';
import { LeftButton, ROW_HEIGHT } from './LeftButton';

const WIDTH = { phone: 200, other: 340 };
const WIDE_RIGHT_INSET = 48;
const RULE_COLOR = 0x808080ff;
/** Above the model list, the pane shows this many folders without scrolling. */
const MOST_FOLDERS_WHEN_STACKED = 1.5;

export interface PlacesOwner {
  readonly m_demoMode: boolean;
  OnBrowseProjectShare(): void;
  OnDevice(): void;
  OnFolderShortcut(name: string, desktopFolderPath?: string, shortcutPath?: FolderShortcut['shortcutPath']): void;
}

/** The places to browse from the open page: the project share, the device and the recent folders. */
export class PlacesPane extends ContainerView {
  /** True if the pane lies above the model list instead of beside it. */
  readonly IsStacked = isNarrowScreen();
  readonly m_projectButton: LeftButton;
  /** Missing in demo mode. */
  readonly m_folderShortcutsView?: VerticalScrollView;
  private readonly m_folderQuery = new LatestRequest(this.Lifetime);
  private m_heightWithoutFolders = 0;

  constructor(private readonly m_owner: PlacesOwner) {
    super();
    this.SetBackgroundColor(PAGE_BACKGROUND);
    const { LABEL_ProjectShare: share, LABEL_OnDevice } = openStrings.Texts;
    this.m_projectButton = new LeftButton('org_vw_48.png', share, share, () => m_owner.OnBrowseProjectShare());
    const rows: View[] = [HorizontalLineView(RULE_COLOR), this.m_projectButton];
    if (IsMobile() && !m_owner.m_demoMode)
      rows.push(new LeftButton('device_mobile_48.png', LABEL_OnDevice, null, () => m_owner.OnDevice()));
    rows.push(HorizontalLineView(RULE_COLOR));
    for (const row of rows) this.m_heightWithoutFolders += row.GetHeight() + smallMargin();

    if (!m_owner.m_demoMode) {
      this.m_folderShortcutsView = this.CreateFolderShortcutsView();
      this.m_folderShortcutsView.AlignBottomToBottom(this, this.IsStacked ? 0 : smallMargin());
      rows.push(this.m_folderShortcutsView);
    }
    stackRows(this, rows, smallMargin(), DeviceIsPhone() ? smallMargin() : WIDE_RIGHT_INSET);
    if (this.IsStacked) this.SetHeight(this.m_heightWithoutFolders);
    else this.SetWidth(DeviceIsPhone() ? WIDTH.phone : WIDTH.other);
  }

  CreateFolderShortcutsView(): VerticalScrollView {
    const list = new VerticalScrollView();
    list.SetBackgroundColor(PAGE_BACKGROUND);
    return list;
  }

  RefreshFolderShortcutsView(projectInfo: ProjectRecord): void {
    const list = this.m_folderShortcutsView;
    if (!list) return;
    list.RemoveAllViews();
    this.m_folderQuery.Send('Tessivane.Query.GetRecentFolders', { projectInfo }).Then(
      (reply) => this._ShowFolders(list, reply?.folderPaths ?? []),
      () => LOGW('The recent folders could not be read'),
    );
  }

  private _ShowFolders(list: VerticalScrollView, storedFolders: string[]): void {
    const rows = storedFolders
      .flatMap((text) => parseFolderShortcut(text) ?? [])
      .map(
        ({ name, tooltip, desktopFolderPath, shortcutPath }) =>
          new LeftButton('folder_shortcut_48.png', name, tooltip, () =>
            this.m_owner.OnFolderShortcut(name, desktopFolderPath, shortcutPath),
          ),
      );
    stackRows(list, rows, 0, 0);
    if (!this.IsStacked) return;
    const shownCount = Math.min(rows.length, MOST_FOLDERS_WHEN_STACKED);
    this.SetHeight(this.m_heightWithoutFolders + shownCount * (ROW_HEIGHT + smallMargin()));
  }
}

function stackRows(parent: ContainerView, rows: View[], leftInset: number, rightInset: number): void {
  for (const [index, row] of rows.entries()) {
    row.AlignLeftToLeft(parent, leftInset);
    row.AlignRightToRight(parent, rightInset);
    if (index === 0) row.AlignTopToTop(parent);
    else row.AlignTopToBottom(rows[index - 1], smallMargin());
    parent.AddView(row);
  }
}
