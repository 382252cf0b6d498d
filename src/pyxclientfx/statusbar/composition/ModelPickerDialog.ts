import { ListView } from '../../lists/ListView';
import { ColorScheme } from '../../theming/ColorScheme';
import { PlatformColors } from '../../theming/PlatformColors';
import { PlatformTextSizes } from '../../theming/platformStyles';
import type { PyxViewportControl } from '../../viewport/PyxViewportControl';
import { ContainerView } from '../../views/ContainerView';
import { dialogRowHeight, StatusFieldDialog } from '../StatusFieldDialog';
import { ModelListViewItem } from './ModelListViewItem';
import { addManageButton } from './manageButton';
import type { ModelRecord } from './messages';

const MAX_VISIBLE_ROWS = 20;
const MANAGE_AREA_ROWS = 2;
const BORDER_WIDTH = 1;
/** The content's width, as a multiple of the body text size. */
const WIDTH_FACTOR = 20;

/** Lists the models of a viewport's view. A press on a row switches the model on or off at once. */
export class ModelPickerDialog extends StatusFieldDialog {
  /** The Manage button opens the frontstage "modelManager", so an app without that stage leaves the button out. */
  constructor(title: string | undefined, viewport: PyxViewportControl, models: ModelRecord[], showManageButton = true) {
    super(title);
    const manageAreaHeight = showManageButton ? MANAGE_AREA_ROWS * dialogRowHeight() : 0;
    // Without room for the list's border, a short list would scroll by two pixels.
    const height =
      Math.min(models.length, MAX_VISIBLE_ROWS) * dialogRowHeight() + (manageAreaHeight || 2 * BORDER_WIDTH);
    const content = new ContainerView();
    content.SetBackgroundColor(ColorScheme.Current.StatusBarButtonBackgroundColor_Normal);
    content.SetDimensions(PlatformTextSizes.Current.Body * WIDTH_FACTOR, height);

    const list = createList(viewport, models);
    list.LeftTopCorner().Align(content.LeftTopCorner());
    list.RightBottomCorner().Align(content.RightBottomCorner(), 0, false, manageAreaHeight, false);
    content.AddView(list);
    if (showManageButton) this._AddManageButton(content);
    list.SetItemCount(models.length);
    this._SetScrollingContent(content);
  }

  private _AddManageButton(content: ContainerView): void {
    addManageButton(this, content, 'modelManager', {
      foreground: ColorScheme.Current.StatusBarButtonForegroundColor,
      background: ColorScheme.Current.StatusBarButtonBackgroundColor_Normal,
      border: PlatformColors.Primary.Tint,
    });
  }
}

function createList(viewport: PyxViewportControl, models: ModelRecord[]): ListView {
  const list = new ListView();
  list.OnPointerUp = () => true;
  list.SetRowHeight(dialogRowHeight());
  list.SetBorderWidth(BORDER_WIDTH);
  list.SetBorderColor(ColorScheme.Current.DefaultControlBorder);
  list.SetBackgroundColor(ColorScheme.Current.StatusBarButtonBackgroundColor_Normal);
  list.CreateItemView = () => new ModelListViewItem(true);
  list.ConfigureItemView = (view, position) => {
    const row = view as ModelListViewItem;
    const model = models[position];
    row.SetLabel(model.name);
    row.SetActive(!!model.isDisplayed);
    row.OnPressed(() => {
      model.isDisplayed = !row.IsActive();
      viewport.SetModelDisplay({ modelId: model.id, shouldModelBeDisplayed: model.isDisplayed, immediateHeal: true });
      row.SetActive(model.isDisplayed);
    });
  };
  return list;
}
