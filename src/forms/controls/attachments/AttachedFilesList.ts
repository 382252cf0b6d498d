/*
 * Keeps the paths of the files and of their thumbnails in two parallel arrays and shows them
 * through a recycling list view. The list asks for rows by position, and each row receives its two
 * paths and this view, through which its delete button removes the entry again. Every change to
 * the arrays is followed by a new item count.
 */
import { ListView } from '../../../pyxclientfx/lists/ListView';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { AttachedFilesListItem } from './AttachedFilesListItem';

const ROW_HEIGHT = 112;

/** The attached files, each with its thumbnail and a delete button. */
export class AttachedFilesList extends ContainerView {
  /** Absolute paths. Both lists have the same length and order. */
  private m_files: string[] = [];
  private m_thumbnails: string[] = [];
  private readonly listContainer = new ListView();

  constructor() {
    super();
    const list = this.listContainer;
    list.SetRowHeight(ROW_HEIGHT);
    list.CreateItemView = () => {
      const row = new AttachedFilesListItem();
      row.initialize();
      return row;
    };
    list.ConfigureItemView = (row: AttachedFilesListItem, position) =>
      row.update(this.m_files[position], this.m_thumbnails[position], this);
    list.FitInView(this);
  }

  showFiles(files: readonly string[], thumbnails: readonly string[]): void {
    this.m_files = [...files];
    // Fills gaps with an empty path and drops extras, so that one index fits both lists: three
    // files with one thumbnail 't' give 't', '', ''.
    this.m_thumbnails = files.map((_, index) => thumbnails[index] ?? '');
    this.listContainer.SetItemCount(files.length);
  }

  public removeItems(): void {
    this.showFiles([], []);
  }

  /** Removes the first entry that has the path. */
  removeFile(path: string): void {
    const index = this.m_files.indexOf(path);
    if (index >= 0) {
      this.m_files.splice(index, 1);
      this.m_thumbnails.splice(index, 1);
    }
    this.listContainer.SetItemCount(this.m_files.length);
  }

  getModels(): string[] {
    // This is the live array, not a copy: `removeFile` shortens it in place, while `showFiles`
    // puts a new one in its stead.
    return this.m_files;
  }

  public getThumbs(): string[] {
    return this.m_thumbnails;
  }
}
