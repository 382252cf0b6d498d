/*
 * Keeps a status bar field in step with the active viewport and opens dialogs about its content.
 * Loading builds the name label and three buttons, subscribes to viewport changes and then asks
 * the host for the current view; the reply and each later message take the same path, which sets
 * the name and shows or hides buttons. A press on a button requests fresh data from the host, and
 * the dialog is built and shown only when the reply arrives.
 */
import type { Message } from '../../core/bridge/Message';
import { HorizontalAlignment, IconLabelPosition } from '../../core/enums';
import { LatestRequest } from '../../core/lifetime/LatestRequest';
import { LOGE } from '../../core/log';
import type { Promise } from '../../core/Promise';
import { PlatformResourcePath } from '../../images/paths/PlatformResourcePath';
import type { TextView } from '../../text/TextView';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { PlatformTextSizes } from '../../theming/platformStyles';
import { findActiveViewport } from '../../viewport/findActiveViewport';
import type { PyxViewportControl } from '../../viewport/PyxViewportControl';
import { setShown } from '../../views/helpers/setShown';
import { type TextualFieldParams, TextualStatusField } from '../fields/TextualStatusField';
import { StatusBarButtonControl } from '../StatusBarButtonControl';
import type { StatusBarLayout } from '../StatusField';
import type { StatusFieldDialog } from '../StatusFieldDialog';
import { createStatusLabel, firstTexts } from '../texts';
import { CategoryPickerDialog } from './CategoryPickerDialog';
import { DisplayStylePickerDialog } from './DisplayStylePickerDialog';
import { ModelPickerDialog } from './ModelPickerDialog';
import type { SelectedContentInfo } from './messages';
import { ViewCompStrings } from './strings';

interface ViewCompositionParams extends TextualFieldParams {
  /** False for an app without the frontstages "modelManager" and "categoryManager", which the Manage buttons open. */
  showManageButton?: boolean;
}

/** Asks the host for what a picker shows, and builds the picker from the reply. */
interface Picker<Reply> {
  icon: string;
  /**
   * A key and not a text, because the texts are looked up only once ViewCompStrings.Load has
   * finished.
   */
  tooltip: keyof typeof ViewCompStrings.Texts;
  /**
   * Called anew for each press, so a picker starts from what the host reports at that time.
   */
  request(): Promise<Reply>;
  create(viewport: PyxViewportControl, reply: Reply): StatusFieldDialog;
}

/**
 * Holds until OnStatusBarLayoutChanged gives the label a width that suits the layout.
 */
const INITIAL_NAME_WIDTH = 30;
const NAME_PADDING = 2;

/** Shows the name of the active view, and opens the pickers of its models, categories and display style. */
export class ViewCompositionField extends TextualStatusField {
  private static readonly MESSAGE_RequestModelList = 'PyxClientFx.Message.RequestModelList';
  private static readonly MESSAGE_RequestCategoryList = 'PyxClientFx.Message.RequestCategoryDisplayList';
  private static readonly MESSAGE_RequestSelectedContentInfo = 'PyxClientFx.Message.RequestSelectedContentInfo';
  private static readonly MESSAGE_RequestDisplayStyleInfo = 'PyxClientFx.Message.RequestDisplayStyleInfo';
  private static readonly MESSAGE_OnSelectedViewPortChanged = 'PyxClientFx.Message.OnSelectedViewPortChanged';

  /**
   * OnLoad sets this view and the three buttons, so methods that use them must not run before it.
   */
  m_viewNameView: TextView;
  m_openModelsPopupButton: StatusBarButtonControl;
  m_openCategoriesPopupButton: StatusBarButtonControl;
  m_openDisplayStylePopupButton: StatusBarButtonControl;

  override GetName(): string {
    return 'ViewComposition';
  }

  override OnLoad(params?: ViewCompositionParams | null): void {
    super.OnLoad(params);
    // The order of these four calls is the order on screen from left to right, because each button
    // aligns itself to the child added before it.
    this._AddNameLabel();
    this._AddModelsButton(params?.showManageButton);
    this._AddCategoriesButton(params?.showManageButton);
    this._AddDisplayStyleButton();
    // Needs all children in place, since it sums their widths.
    this.SetWidth(this.CalculateWidth());
    this.Lifetime.OnWholeMessage(ViewCompositionField.MESSAGE_OnSelectedViewPortChanged, (message) =>
      this.HandleMessages(message),
    );
    // Comes after the label and the buttons exist, because the reply changes them, and after the
    // subscription, so that a change of viewport during the request is noticed.
    this.LoadCurrentViewName();
  }

  /**
   * A new label width changes the sum of the children, so the field's own width has to be set
   * again after it.
   */
  override OnStatusBarLayoutChanged(layout: StatusBarLayout): void {
    this.m_viewNameView.SetWidth(this._GetTextWidth(layout));
    this.SetWidth(this.CalculateWidth());
  }

  /**
   * Counts one margin for each child: the label and three buttons give four widths plus four
   * margins.
   */
  public CalculateWidth(): number {
    return this.GetViews().reduce((sum, view) => sum + view.GetWidth() + LayoutScheme.Current.SmallMargin, 0);
  }

  /**
   * A model view shows its own name, or an empty label if it has none; other content shows its
   * initialViewGroupName. If that is missing too, or info is null, the label keeps its text. So {
   * isPyxView: true } clears the label, while {} leaves it alone.
   */
  public SetViewNameLabel(info?: SelectedContentInfo | null): void {
    const name = info && 'isPyxView' in info ? (info.name ?? '') : info?.initialViewGroupName;
    if (name === undefined) return;
    this.m_viewNameView.SetText(name);
    this.m_viewNameView.SetTooltip(name);
  }

  HandleMessages(message: Message): void {
    if (message.IsOfType(ViewCompositionField.MESSAGE_OnSelectedViewPortChanged)) this._ShowView(message.GetData());
  }

  /**
   * The info supplies only the name. Which buttons show depends on the active viewport, which is
   * looked up separately.
   */
  private _ShowView(info: SelectedContentInfo | null): void {
    this.SetViewNameLabel(info);
    this._HidePickersWithoutEffect();
  }

  /** Some hosts cannot switch the models or categories of a view. */
  private _HidePickersWithoutEffect(): void {
    const viewport = findActiveViewport();
    // Without an active viewport there is nothing to ask, and the buttons stay as they are.
    if (!viewport) return;
    setShown(this.m_openModelsPopupButton, viewport.Offers('SetModelDisplay'));
    setShown(this.m_openCategoriesPopupButton, viewport.Offers('SetCategoryDisplay'));
  }

  /**
   * If the request fails, the label keeps its text and the buttons keep their state; only a log
   * entry is written.
   */
  private LoadCurrentViewName(): void {
    this.Lifetime.Send(ViewCompositionField.MESSAGE_RequestSelectedContentInfo, {}).Then(
      (info) => this._ShowView(info),
      () => LOGE('Error in processing of function ViewCompositionField.LoadCurrentViewName'),
    );
  }

  private _AddNameLabel(): void {
    const label = createStatusLabel(firstTexts.Texts.LABEL_View, PlatformTextSizes.Current.Body);
    label.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint(), LayoutScheme.Current.VerySmallMargin);
    label.SetTextPadding(NAME_PADDING, 0, NAME_PADDING, 0);
    label.SetWidth(INITIAL_NAME_WIDTH);
    label.SetTextAlignment(HorizontalAlignment.Right);
    // SetViewNameLabel gives the label a tooltip, which needs pointer events to appear.
    label.UnsetDisablePointerEvents();
    this.m_viewNameView = label;
    this.AddView(label);
  }

  private _AddModelsButton(showManageButton?: boolean): void {
    this.m_openModelsPopupButton = this._AddButton({
      icon: 'model_spatial_24.png',
      tooltip: 'TOOLTIP_SelectModels',
      request: () =>
        this.Lifetime.Send(ViewCompositionField.MESSAGE_RequestModelList, {
          orderBy: 'Code_Value',
          idFormat: 'string',
        }),
      // An empty reply still opens the picker, with no rows in it.
      create: (viewport, models) =>
        new ModelPickerDialog(ViewCompStrings.Texts.TITLE_Models, viewport, models ?? [], showManageButton),
    });
  }

  private _AddCategoriesButton(showManageButton?: boolean): void {
    this.m_openCategoriesPopupButton = this._AddButton({
      icon: 'categories_24.png',
      tooltip: 'TOOLTIP_SelectCategory',
      request: () => this.Lifetime.Send(ViewCompositionField.MESSAGE_RequestCategoryList, { orderBy: 'Label' }),
      create: (viewport, categories) =>
        new CategoryPickerDialog(ViewCompStrings.Texts.TITLE_Categories, viewport, categories ?? [], showManageButton),
    });
  }

  private _AddDisplayStyleButton(): void {
    this.m_openDisplayStylePopupButton = this._AddButton({
      icon: 'displaystyle_24.png',
      tooltip: 'TOOLTIP_SelectDisplayStyle',
      request: () => this.Lifetime.Send(ViewCompositionField.MESSAGE_RequestDisplayStyleInfo, null),
      // An empty record is enough for the dialog: it then offers only fill, grid and acs, each of
      // them off.
      create: (viewport, style) =>
        new DisplayStylePickerDialog(ViewCompStrings.Texts.TITLE_DisplayStyles, viewport, style ?? {}),
    });
  }

  /** Adds a button to the right of the last child. */
  private _AddButton<Reply>(picker: Picker<Reply>): StatusBarButtonControl {
    const { SmallMargin, StatusBarIconSize } = LayoutScheme.Current;
    const button = new StatusBarButtonControl(IconLabelPosition.Left);
    button.SetButtonIcon(new PlatformResourcePath(picker.icon));
    button.SetWidth(StatusBarIconSize);
    button.AlignTopToTop(this);
    button.AlignBottomToBottom(this);
    // Must run before AddView below, or the last child would be the button itself. The field
    // stands in if there is no child yet.
    button.AlignLeftToRight(this.GetViews().at(-1) ?? this, SmallMargin);
    // Created once for each button, outside the press handler, because presses have to share it
    // for a later one to replace an earlier one that still waits.
    const opening = new LatestRequest(button.Lifetime);
    button.OnPressed(() => openPicker(picker, button, opening));
    // The tooltip is set when the texts have loaded, so the button may be on screen without one
    // for a while.
    this.Lifetime.Guard(ViewCompStrings.Load()).Then(() => button.SetTooltip(ViewCompStrings.Texts[picker.tooltip]));
    this.AddView(button);
    return button;
  }
}

/** The button is not covered before the reply, so it can be pressed again meanwhile. */
function openPicker<Reply>(picker: Picker<Reply>, button: StatusBarButtonControl, opening: LatestRequest): void {
  // The viewport is fixed at the press, and the picker acts on that one even if another becomes
  // active before the reply. Without a viewport the optional chain stops early, and the request is
  // not sent at all.
  const viewport = findActiveViewport();
  // Two conditions must hold for the reply to open a picker: no later press on the same button has
  // replaced the request, and the viewport still lives.
  viewport?.Lifetime.Guard(opening.Track(picker.request())).Then(
    (reply) => picker.create(viewport, reply).ShowAboveField(button),
    // The host refuses while the viewport has no view, and then there is nothing to pick.
    () => {},
  );
}
