import type { ProjectRecord } from '../../larkspur/projects/records';
import { QM_Project_Label, QM_Project_Number } from '../../larkspur/vocabulary/projects';
import { YarrowUiGridListView } from '../collections/YarrowUiGridListView';
import { ThumbnailTileMode } from '../core/enums';
import { uiContext } from '../core/uiContext';
import { Modes, modeEmptyTexts } from './modes';
import type { ProjectRow } from './ProjectRow';
import { projectStrings } from './strings';

const ROW_HEIGHT = { desktop: 58, other: 50 };

/** The chooser's list, filtered by name and number. It stays hidden until it gets its first projects. */
export class ProjectList extends YarrowUiGridListView<ProjectRecord, ProjectRow> {
  /** The user's order, put aside while the recent projects are shown. */
  private m_lastSort: { field: string; isDescending: boolean } | null = null;

  constructor() {
    super('YarrowUiWeftlineProjectDialog', ThumbnailTileMode.List);
    this.DontRecordSetting('searchText');
    this.DontRecordSetting('scrollOffset');
    this.SetFilterByFields([QM_Project_Label, QM_Project_Number]);
    this.SetSortByField(QM_Project_Label);
    this.SetEmptySearchTitle(projectStrings.Texts.LABEL_NoSearchResults);
    this.SetEmptySearchDescription('');
    this.SetListRowHeight(uiContext().IsWpfPlatform() ? ROW_HEIGHT.desktop : ROW_HEIGHT.other);
    this.Hide();
  }

  /** Without any records the list shows the mode's empty text, whatever the search text is. */
  ShowProjects(mode: number, projects?: ProjectRecord[] | null): void {
    if (mode === Modes.Recents) this._SuspendSorting();
    else this._ResumeSorting();
    this._ShowItems(modeEmptyTexts()[mode], projects);
  }

  /** Replaces the projects of the earlier mode, which would pass for those of the chosen one. */
  ShowFailure(): void {
    this._ShowItems({ title: projectStrings.Texts.TEXT_ProjectsNotLoaded, description: '' });
  }

  FilterBy(text: string): void {
    this.ScrollToVerticalOffset(0);
    this.SetSearchText(text);
  }

  private _ShowItems(emptyTexts: { title: string; description: string }, projects?: ProjectRecord[] | null): void {
    this.SetEmptyTitle(emptyTexts.title);
    this.SetEmptyDescription(emptyTexts.description);
    this.Show();
    this.ScrollToVerticalOffset(0);
    this.SetItems(projects);
    this.UpdateFilteredItems();
  }

  private _SuspendSorting(): void {
    this.m_lastSort ??= { field: this.GetSortByField(), isDescending: this.GetSortDescending() };
    this.SetSortByField('');
    this.SetSortDescending(false);
  }

  private _ResumeSorting(): void {
    if (!this.m_lastSort) return;
    this.SetSortByField(this.m_lastSort.field);
    this.SetSortDescending(this.m_lastSort.isDescending);
    this.m_lastSort = null;
  }
}
