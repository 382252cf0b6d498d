import { getManager } from '../../configurableui/getManager';
import { Button } from '../../controls/buttons/Button';
import { ButtonState, VerticalAlignment } from '../../core/enums';
import { ListView } from '../../lists/ListView';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { PlatformColors } from '../../theming/PlatformColors';
import { PlatformTextSizes } from '../../theming/platformStyles';
import type { PyxViewportControl } from '../../viewport/PyxViewportControl';
import { ContainerView } from '../../views/ContainerView';
import { dialogRowHeight, StatusFieldDialog } from '../StatusFieldDialog';
import { lookUpText } from '../texts';
import { ModelListViewItem } from './ModelListViewItem';
import type { ModelRecord } from './messages';

const MAX_VISIBLE_ROWS = 20;
const MANAGE_AREA_ROWS = 2;
/** The content's width, as a multiple of the body text size. */
const WIDTH_FACTOR = 20;

/** Lists the models of a viewport's view. A press on a row switches the model on or off at once. */
export class ModelPickerDialog extends StatusFieldDialog {
  /** The Manage button opens the frontstage "modelManager", so an app without that stage leaves the button out. */
  constructor(title: string | undefined, viewport: PyxViewportControl, models: ModelRecord[], showManageButton = true) {
    super(title);
    const manageAreaHeight = showManageButton ? MANAGE_AREA_ROWS * dialogRowHeight() : 0;
    const height = Math.min(models.length, MAX_VISIBLE_ROWS) * dialogRowHeight() + manageAreaHeight;
    const content = new ContainerView();
    content.SetBackgroundColor(ColorScheme.Current.StatusBarButtonBackgroundColor_Normal);
    content.SetDimensions(PlatformTextSizes.Current.Body * WIDTH_FACTOR, Math.min(height, this._GetMaxContentHeight()));

    const list = createList(viewport, models);
    list.LeftTopCorner().Align(content.LeftTopCorner());
    list.RightBottomCorner().Align(content.RightBottomCorner(), 0, false, manageAreaHeight, false);
    content.AddView(list);
    if (showManageButton) this._AddManageButton(content);
    list.SetItemCount(models.length);
    this.SetContentView(content);
  }

  private _AddManageButton(content: ContainerView): void {
    const { SmallMargin } = LayoutScheme.Current;
    const button = createManageButton();
    button.RightBottomCorner().Align(content.RightBottomCorner(), SmallMargin, false, SmallMargin, false);
    button.OnPressed(() => {
      const stage = getManager().Frontstage('modelManager');
      this.Dismiss();
      stage?.Open();
    });
    lookUpText(this.Lifetime, 'LABEL_Manage', (text) => button.SetLabel(text));
    content.AddView(button);
  }
}

function createList(viewport: PyxViewportControl, models: ModelRecord[]): ListView {
  const list = new ListView();
  list.OnPointerUp = () => true;
  list.SetRowHeight(dialogRowHeight());
  list.SetBorderWidth(1);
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

function createManageButton(): Button {
  const colors = ColorScheme.Current;
  const button = new Button();
  button.GetWidthFromPlatformTarget();
  button.SetLabel('');
  button.GetLabelView()?.SetTextColor(colors.StatusBarButtonForegroundColor);
  button.GetLabelView()?.SetTextSize(PlatformTextSizes.Current.Body);
  button.GetLabelView()?.SetTextVerticalAlignment(VerticalAlignment.Middle);
  button.SetHeight(dialogRowHeight());
  button.SetBorderWidth(1);
  button.SetCornerRadius(LayoutScheme.Current.TaskManager.ButtonCornerRadius);
  button.SetBackgroundColor(colors.StatusBarButtonBackgroundColor_Normal);
  button.OnApplyStyle((state) => {
    const isPointedAt = state === ButtonState.MouseOver || state === ButtonState.Pressed;
    button.SetBorderColor(isPointedAt ? PlatformColors.Primary.Tint : ColorScheme.Transparent);
    return false;
  });
  return button;
}
