/*
 * Shows a list of file records in a toolbar dialog and hands the pressed one to a callback. The
 * constructor first builds the list with its hooks, then sizes the content and fills it, and only
 * then passes it to `_SetUp`. The hooks lead back into the dialog: `FetchItems` supplies the
 * records, and a press on a row ends in `_Choose`. Both use `m_gridList`, so that field has to be
 * set before the list is shown.
 */
import { Button } from '../../../pyxclientfx/controls/buttons/Button';
import { VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { YarrowUiGridListView } from '../../../yarrowui/collections/YarrowUiGridListView';
import { ThumbnailTileMode } from '../../../yarrowui/core/enums';
import { screenContainer, uiContext } from '../../../yarrowui/core/uiContext';
import { HorizontalLineView } from '../../../yarrowui/helpers/views';
import { TextToolButton } from '../buttons/TextToolButton';
import { dialogStrings } from '../strings';
import { LayoutScheme } from '../theme/LayoutScheme';
import { ToolbarDialog } from './ToolbarDialog';

const PICKER_ID = 'MultipleKelvrasForDocDialog';
const WIDTH = 500;
const HEIGHT = 455;
const BACKGROUND = 0xffffffff;
const ROW_HEIGHT = 50;
const WPF_ROW_HEIGHT = 58;
const NAME_SIZE = 17;
const SEPARATOR_COLOR = 0xdce0e3ff;

class FileRow extends Button {
  readonly nameLabel = new TextView();

  constructor() {
    super();
    this.nameLabel.Configure({
      text: { size: NAME_SIZE, verticalAlignment: VerticalAlignment.Middle, padding: [0, 0, 0, 0] },
    });
    this.nameLabel.GetHeightFromPlatformTarget();
    this.FillH([this.nameLabel], LayoutScheme.smallMargin, null, null, null);
    // Lists on iOS draw their own separators.
    if (!uiContext().IsIosPlatform()) this.FillV([HorizontalLineView(SEPARATOR_COLOR)], 0, null, 0, 0);
  }
}

/** Lets the user choose one of the model files that are attached to a document. */
export class MultipleKelvrasForDocDialog<File extends { Label?: string }> extends ToolbarDialog {
  private readonly m_kelvras: File[];
  private readonly m_doneCallback?: (file: File) => void;
  readonly m_cancelButton = new TextToolButton(() => this.OnCancel(), dialogStrings.Texts.Text_Cancel);
  private readonly m_contentView: ContainerView;
  m_gridList: YarrowUiGridListView<File, FileRow>;

  /** The callback receives the chosen record before the dialog is dismissed. A cancel does not call it. */
  constructor(title: string, files: File[], doneCallback?: ((file: File) => void) | null) {
    super();
    this.m_kelvras = files;
    // Anything but a function leaves the field unset, and `_Choose` then just closes the dialog.
    if (typeof doneCallback === 'function') this.m_doneCallback = doneCallback;
    this.m_contentView = this.CreateContentView();
    // On a phone the full width would push the cancel button off the screen.
    this.m_contentView.SetDimensions(Math.min(WIDTH, screenContainer().GetWidth()), HEIGHT);
    this.m_gridList.ShowItems();
    this._SetUp(title, this.m_contentView, [this.m_cancelButton]);
  }

  private CreateContentView(): ContainerView {
    const content = new ContainerView();
    content.SetBackgroundColor(BACKGROUND);
    const list = new YarrowUiGridListView<File, FileRow>(PICKER_ID, ThumbnailTileMode.List);
    this.m_gridList = list;
    // A search text or scroll position from an earlier document would not suit another set of
    // files, so neither is recorded under the shared `PICKER_ID`.
    list.DontRecordSetting('searchText');
    list.DontRecordSetting('scrollOffset');
    // The three hooks must be in place before the constructor calls `ShowItems`.
    list.FetchItems = () => this._ShowFiles();
    list.CreateItemView = () => new FileRow();
    list.ConfigureItemView = (row, position) => {
      // A position without a record gives an undefined label instead of an error.
      row.nameLabel.SetText(list.GetItem(position)?.Label);
      // The handler keeps the position, not the record, so `_Choose` looks the record up again at
      // the moment of the press.
      row.OnPressed(() => this._Choose(position));
    };
    list.SetListRowHeight(uiContext().IsWpfPlatform() ? WPF_ROW_HEIGHT : ROW_HEIGHT);
    list.FitInView(content);
    return content;
  }

  public OnCancel(): void {
    this.Dismiss();
  }

  private _ShowFiles(): void {
    this.m_gridList.Show();
    this.m_gridList.ScrollToVerticalOffset(0);
    // The records are set before the filtered items are updated, because the filter works on what
    // the list holds.
    this.m_gridList.SetItems(this.m_kelvras);
    this.m_gridList.UpdateFilteredItems();
  }

  private _Choose(position: number): void {
    // The record comes from the list, as the row's label did, and not from `m_kelvras`, so the
    // name pressed and the record returned belong together. If there is none, the dialog closes
    // without calling back.
    const file = this.m_gridList.GetItem(position);
    if (file) this.m_doneCallback?.(file);
    this.Dismiss();
  }
}
