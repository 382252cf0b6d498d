/*
 * Shows the places as a stack of rows and tells the owner which one was pressed. The constructor
 * builds the fixed rows and, outside demo mode, an empty scrolling list for folders.
 * `RefreshFolderShortcutsView` fills that list for a project, and `Arrange` sizes the pane as a
 * band or a column. Both meet in the folder count: the height of a band depends on it, so new
 * folders cause another arrangement.
 */
import type { ProjectRecord } from '../../../larkspur/projects/records';
import { LatestRequest } from '../../../pyxclientfx/core/lifetime/LatestRequest';
import { LOGW } from '../../../pyxclientfx/core/log';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { VerticalScrollView } from '../../../pyxclientfx/views/scrolling/VerticalScrollView';
import type { View } from '../../../pyxclientfx/views/View';
import { DeviceIsPhone } from '../../../yarrowui/helpers/device';
import { HorizontalLineView } from '../../../yarrowui/helpers/views';
import { IsMobile } from '../../kit/IsMobile';
import { PAGE_BACKGROUND, smallMargin } from '../pageLayout';
import { openStrings } from '../strings';
import { type FolderShortcut, parseFolderShortcut } from './folderShortcuts';
import { LeftButton, ROW_HEIGHT } from './LeftButton';

const WIDTH = { phone: 200, other: 340 };
const WIDE_RIGHT_INSET = 48;
const RULE_COLOR = 0x808080ff;
/** Above the model list, the pane shows this many folders without scrolling. */
const MOST_FOLDERS_IN_BAND = 1.5;

/** The width of the pane where it is beside the model list. */
export function placesWidth(): number {
  return DeviceIsPhone() ? WIDTH.phone : WIDTH.other;
}

interface PlacesOwner {
  readonly m_demoMode: boolean;
  OnBrowseProjectShare(): void;
  OnDevice(): void;
  OnFolderShortcut(name: string, desktopFolderPath?: string, shortcutPath?: FolderShortcut['shortcutPath']): void;
}

/** The places to browse from the open page: the project share, the device and the recent folders. */
export class PlacesPane extends ContainerView {
  private readonly m_projectButton: LeftButton;
  /** Missing in demo mode. */
  private readonly m_folderShortcutsView?: VerticalScrollView;
  private readonly m_folderQuery = new LatestRequest(this.Lifetime);
  private readonly m_topRule = HorizontalLineView(RULE_COLOR);
  /**
   * The height of the fixed rows, each with one margin; the folders are added to it in a band.
   */
  private m_heightWithoutFolders = 0;
  private m_folderCount = 0;
  private m_isBand = false;

  constructor(private readonly m_owner: PlacesOwner) {
    super();
    this.SetBackgroundColor(PAGE_BACKGROUND);
    const { LABEL_ProjectShare: share, LABEL_OnDevice } = openStrings.Texts;
    this.m_projectButton = new LeftButton('org_vw_48.png', share, share, () => m_owner.OnBrowseProjectShare());
    const rows: View[] = [this.m_topRule, this.m_projectButton];
    if (IsMobile() && !m_owner.m_demoMode)
      rows.push(new LeftButton('device_mobile_48.png', LABEL_OnDevice, null, () => m_owner.OnDevice()));
    rows.push(HorizontalLineView(RULE_COLOR));
    // Runs before the folder list joins the rows, as that has no fixed height. With a margin of
    // 10, two buttons of 48 add 2 * 58 = 116, and the two lines add their own heights and margins.
    for (const row of rows) this.m_heightWithoutFolders += row.GetHeight() + smallMargin();

    if (!m_owner.m_demoMode) {
      this.m_folderShortcutsView = this.CreateFolderShortcutsView();
      // With its top below the last fixed row, the list takes the remaining height and scrolls
      // within it.
      this.m_folderShortcutsView.AlignBottomToBottom(this, smallMargin());
      rows.push(this.m_folderShortcutsView);
    }
    stackRows(this, rows);
    // The rows below take their left edge from this one, so a single inset indents the whole
    // stack. The right inset in `Arrange` works in the same way.
    this.m_topRule.SetLeftInset(smallMargin());
  }

  /** A band lies above the model list, a column beside it. */
  Arrange(isBand: boolean): void {
    // Remembered so that `_ShowFolders` can repeat the arrangement when the count has changed.
    this.m_isBand = isBand;
    this.m_topRule.SetRightInset(isBand || DeviceIsPhone() ? smallMargin() : WIDE_RIGHT_INSET);
    if (isBand) {
      // With a margin of 10, one folder adds 58 to the height, while five add 1.5 * 58 = 87 and
      // the rest is reached by scrolling.
      const shownCount = Math.min(this.m_folderCount, MOST_FOLDERS_IN_BAND);
      this.UnsetWidth();
      this.SetHeight(this.m_heightWithoutFolders + shownCount * (ROW_HEIGHT + smallMargin()));
    } else {
      // Each form releases the dimension that the other one fixes, as the pane can change between
      // them.
      this.UnsetHeight();
      this.SetWidth(placesWidth());
    }
  }

  private CreateFolderShortcutsView(): VerticalScrollView {
    const list = new VerticalScrollView();
    list.SetBackgroundColor(PAGE_BACKGROUND);
    return list;
  }

  RefreshFolderShortcutsView(projectInfo: ProjectRecord): void {
    const list = this.m_folderShortcutsView;
    if (!list) return;
    // Emptied before the query, so that the folders of the former project do not stay while the
    // reply is awaited.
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
    stackRows(list, rows);
    this.m_folderCount = rows.length;
    this.Arrange(this.m_isBand);
  }
}

/** The first row spans the parent; every other row is as wide as the one above it. */
function stackRows(parent: ContainerView, rows: View[]): void {
  for (const [index, row] of rows.entries()) {
    // For the first row the index is -1, which gives undefined, and the parent takes the place of
    // the row above.
    const above: View | undefined = rows[index - 1];
    row.AlignLeftToLeft(above ?? parent);
    row.AlignRightToRight(above ?? parent);
    if (above) row.AlignTopToBottom(above, smallMargin());
    else row.AlignTopToTop(parent);
    parent.AddView(row);
  }
}
