/*
 * Lists the open model's folders and groups as breadcrumb rows and keeps their check boxes in step
 * with a separate group widget. Pressing a folder row navigates into it, while pressing a group
 * row or its box makes `presented` display or reset the group widget. In the other direction,
 * handlers hooked onto the group widget change the selection here, and the row configurators turn
 * that selection into check marks. Both directions share m_lastSelectedItem and
 * m_isSelectionCursor; the latter tells whether the selection stands for the shown group or just
 * for the keyboard's position.
 */
import { WidgetState } from '../../../pyxclientfx/configurableui/enums';
import type { IConfigurableCreateInfo } from '../../../pyxclientfx/configurableui/items/IConfigurable';
import type { WidgetOptions } from '../../../pyxclientfx/configurableui/widgets/ConfigurableUiWidgetControl';
import type { ActionButton } from '../../../pyxclientfx/controls/buttons/ActionButton';
import { CheckBoxState } from '../../../pyxclientfx/core/enums';
import { LatestRequest } from '../../../pyxclientfx/core/lifetime/LatestRequest';
import type { Lifetime } from '../../../pyxclientfx/core/lifetime/Lifetime';
import type { SectionListView } from '../../../pyxclientfx/lists/SectionListView';
import type { QxId } from '../../../pyxclientfx/presentation/keys/QxInstanceKey';
import { LayoutScheme } from '../../../pyxclientfx/theming/LayoutScheme';
import type { TreeNodeItem } from '../../../pyxclientfx/trees/model/TreeNodeItem';
import type { TreeNodeView } from '../../../pyxclientfx/trees/rows/TreeNodeView';
import type { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import type { View } from '../../../pyxclientfx/views/View';
import { catchUpWithOpenModel } from '../../shell/catchUpWithOpenModel';
import { CustomGroup } from '../CustomGroup';
import { CustomGroupFolder } from '../CustomGroupFolder';
import { BaseBreadcrumbWidget } from '../components/BaseBreadcrumbWidget';
import { createActionButton } from '../components/parts';
import { GroupUtils } from '../GroupUtils';
import { findWidgetShowing, presented } from '../presented';
import { groupStrings, groupWidgetStrings } from '../strings';
import type { CustomGroupWidget } from './CustomGroupWidget';
import { createRowButton, iconPath, type MenuEntry, showMenuBelow } from './menus';

/** Lists the folders and groups of the open model. The group widget shows the one group whose box is checked. */
export class OrganizerWidget extends BaseBreadcrumbWidget {
  /** Hidden: the app offers no way to add groups. */
  m_createButton: ActionButton;
  /** The row whose group this widget asked the group widget to show. */
  private m_lastSelectedItem: TreeNodeItem | null = null;
  /** Covers the list of a folder that holds nothing. */
  private m_emptyFolderView: ContainerView;
  /**
   * Field initialisers run once super() has returned, so the inherited Lifetime can be used here.
   */
  private readonly m_rootRequest = new LatestRequest(this.Lifetime);
  /**
   * One function for both the message subscription and the catch-up call in Initialize, with
   * `this` bound.
   */
  private readonly m_callbackOnModelOpened = () => this.OnModelOpened();
  private m_groupWidgetHooks: Lifetime | null = null;
  /** From a key press to the next press on a row, the selection is the keyboard's cursor and may rest on any row. */
  private m_isSelectionCursor = false;

  constructor(info: IConfigurableCreateInfo, options: WidgetOptions) {
    super('CustomGroupFolderBreadcrumb', info, options);
  }

  override Initialize(): void {
    super.Initialize();
    this.SetupToolbar();
    this.AdjustToolbarForZoneSettingsButton();
    // Created before the model callbacks are registered, because OnRowsCounted shows and hides
    // this view.
    this.m_emptyFolderView = this._CreateEmptyView();
    this.m_emptyFolderView.Hide();
    this._AddBelowToolbar(this.m_emptyFolderView);
    const title = groupWidgetStrings.Texts.TOOL_TOOLTIP_Organizer;
    this.SetRootTitleText(title);
    this.SetTitleText(title);
    this.Lifetime.OnMessage('Tessivane.FrontStage.Message.ModelOpened', this.m_callbackOnModelOpened);
    catchUpWithOpenModel(this.Lifetime, this.m_callbackOnModelOpened);
    // Stays Off until OnModelOpened has received a root folder.
    this.ChangeWidgetState(WidgetState.Off);
  }

  private SetupToolbar(): void {
    const tooltip = groupStrings.Texts.FSTAB_LABEL_Add;
    const button = createActionButton(
      (view) => this.OnCreateButtonClicked(view),
      iconPath('add_light_32.png'),
      tooltip,
    );
    button.AlignRightToRight(this.GetToolbar(), LayoutScheme.Current.LargeMargin);
    button.Hide();
    this.GetToolbar().AddView(button);
    this.m_createButton = button;
  }

  /**
   * Forgets the row remembered from the previous model, then asks for the root folder. Without a
   * folder the widget goes Off and the breadcrumb root is left as it was. The group widget is
   * reset in both cases, but not before the request has been answered.
   */
  OnModelOpened(): void {
    this.m_lastSelectedItem = null;
    this.m_rootRequest.Track(CustomGroupFolder.GetRootFolder()).Then((folder) => {
      this.ChangeWidgetState(folder ? WidgetState.Open : WidgetState.Off);
      if (folder) this.SetRootNavigationItem(folder);
      presented.ResetCustomGroupWidget();
    });
  }

  SetupBreadcrumbCallbacks(): void {
    const view = this.GetBreadcrumbView()!;
    view.RegisterItemPressedHandler((_view, node) => {
      // Cleared before the press is handled, so that rows configured as a result treat the
      // selection as the shown group again.
      this.m_isSelectionCursor = false;
      if (this._IsFolder(node)) this.SetTopNavigationItem(node);
      else this.ToggleCheckBoxState(node);
    });
    // A folder has no check box to stand for, so a selected folder row loses its selection when it
    // is configured, unless the keyboard's cursor rests on it.
    view.RegisterItemViewConfigurator(CustomGroupFolder.ClassName, (_view, _row, node) => {
      if (node.isSelected && !this.m_isSelectionCursor) this.DeselectItem(node);
    });
    view.RegisterItemViewConfigurator(CustomGroup.ClassName, (_view, row, node) => this._ConfigureGroupRow(row, node));
    view.OnCheckBoxPressed = (node) => {
      this.m_isSelectionCursor = false;
      this.ToggleCheckBoxState(node);
      return true;
    };
    view.OnRowsCounted = (count) => {
      // The empty view appears for a count of 0 and goes for any other; the list is sent to the
      // back so that the view can cover it.
      setShown(this.m_emptyFolderView, count === 0);
      view.SendToBack();
    };
    this._WatchKeys(view.GetListView());
    // Ending the earlier hooks puts the group widget's own handlers back. Without this step a
    // second call would save the wrappers of the first one as if they were the originals.
    this.m_groupWidgetHooks?.End();
    const groupWidget = presented.GetCustomGroupWidget();
    if (groupWidget) this._FollowGroupWidget(groupWidget);
  }

  /** Shows the row's group, or closes the group widget if the row is the one that it shows. */
  private ToggleCheckBoxState(node: TreeNodeItem): void {
    if (node.checkBoxState === CheckBoxState.On) {
      // The node is unchecked and forgotten together, so the next _MarkAsShown has no old row to
      // uncheck.
      node.checkBoxState = CheckBoxState.Off;
      this.m_lastSelectedItem = null;
      presented.ResetCustomGroupWidget();
      // The group widget reports no change of its state if it had not opened yet.
      this.ResetSelection();
      return;
    }
    // Marked before the group is displayed, so the check moves at once. If A is shown and B is
    // pressed, A's box goes Off, B's goes On and B becomes the remembered row.
    this._MarkAsShown(node);
    presented.DisplayCustomGroupWidget(GroupUtils.CustomGroupFromNode(node));
  }

  private _WatchKeys(list: SectionListView): void {
    // Bound to the list because the wrapper calls it as a plain function. The wrapper raises the
    // flag first, so rows that are configured while the key is handled already see the keyboard
    // mode.
    const onKeyDown = list.OnKeyDown.bind(list);
    this.m_isSelectionCursor = false;
    list.OnKeyDown = (event) => {
      this.m_isSelectionCursor = true;
      return onKeyDown(event);
    };
  }

  // Menus

  OnCreateButtonClicked(button: View): void {
    const node = this.GetTopNavigationItem();
    // Without a current folder there is nothing to add to, so no menu opens.
    if (!node) return;
    const folder = GroupUtils.CustomGroupFolderFromNode(node);
    const { FSTAB_LABEL_AddFolder, FSTAB_LABEL_AddGroup } = groupStrings.Texts;
    showMenuBelow(button, [
      { title: FSTAB_LABEL_AddFolder, icon: 'gen_folder.png', pick: () => GroupUtils.CreateCustomGroupFolder(folder) },
      {
        title: FSTAB_LABEL_AddGroup,
        icon: 'gen_assembly.png',
        pick: () => GroupUtils.CreateCustomGroupWithFolder(folder),
      },
    ]);
  }

  /** The button that edits, copies and deletes a row's folder or group. The app's rows don't carry it. */
  CreateMoreActionsButton(row: TreeNodeView, node: TreeNodeItem): ActionButton {
    const onPressed = (button: View) => showMenuBelow(button, this._GetRowMenu(node));
    return createRowButton(row, 'more_vertical.png', groupStrings.Texts.FSTAB_LABEL_MoreActions, onPressed);
  }

  private _GetRowMenu(node: TreeNodeItem): MenuEntry[] {
    const folder = GroupUtils.CustomGroupFolderFromNode(node);
    const group = GroupUtils.CustomGroupFromNode(node);
    // The actions come in the order edit, copy, delete, which both the destructuring and the
    // entries below rely on.
    const [edit, copy, remove] = this._IsFolder(node)
      ? [() => GroupUtils.RenameCustomGroupFolder(folder), folder.MakeCopy, folder.Delete]
      : [group.Edit, group.MakeCopy, () => GroupUtils.DeleteCustomGroup(group)];
    const texts = groupStrings.Texts;
    return [
      { title: texts.FSTAB_LABEL_Edit, icon: 'report_light_32.png', pick: edit },
      { title: texts.FSTAB_LABEL_MakeCopy, icon: 'gen_assembly.png', pick: copy },
      { title: texts.FSTAB_LABEL_Delete, icon: 'Trash_Light_32.png', pick: remove },
    ];
  }

  // Keeping in step with the group widget

  private _FollowGroupWidget(widget: CustomGroupWidget): void {
    // The group widget's own handlers are kept here to be put back when the hooks end; until then
    // the two functions below take their place.
    const { OnWidgetStateChange, OnCustomGroupChange } = widget;
    const selectShownGroup = () => {
      const group = widget.GetRootGroup();
      // A widget without a root group leaves the selection as it is.
      if (group) this.SelectItemId(group.GetId(), true);
    };
    widget.OnCustomGroupChange = selectShownGroup;
    widget.OnWidgetStateChange = () => {
      if (widget.GetCurrentState() === WidgetState.Off) this.ResetSelection();
      else selectShownGroup();
    };
    // A child lifetime, so that SetupBreadcrumbCallbacks can end the hooks without ending the
    // widget's own lifetime.
    this.m_groupWidgetHooks = this.Lifetime.CreateChild();
    this.m_groupWidgetHooks.Add(() => Object.assign(widget, { OnWidgetStateChange, OnCustomGroupChange }));
  }

  /**
   * Outside the keyboard mode the shown group gets selected and the box follows the selection. In
   * the keyboard mode the box follows the shown group alone: with A shown and the cursor on B, B
   * is selected but stays unchecked, while A stays checked without being selected.
   */
  private _ConfigureGroupRow(row: TreeNodeView, node: TreeNodeItem): void {
    const isGroupShown = isShown(this.ItemFromNode(node).id);
    // A visit to another folder clears the selection, and an update replaces the row's node.
    if (isGroupShown) this._MarkAsShown(node);
    if (isGroupShown && !node.isSelected && !this.m_isSelectionCursor) this.SelectItem(node, true);
    const isChecked = this.m_isSelectionCursor ? isGroupShown : node.isSelected;
    row.m_checkBoxControl.SetCheckedState(isChecked ? CheckBoxState.On : CheckBoxState.Off);
  }

  /**
   * Unchecks the remembered node before it checks the new one, so one marked row replaces the
   * other. The order also matters if both are the same node: it goes Off, then On, and ends up
   * checked.
   */
  private _MarkAsShown(node: TreeNodeItem): void {
    if (this.m_lastSelectedItem) this.m_lastSelectedItem.checkBoxState = CheckBoxState.Off;
    node.checkBoxState = CheckBoxState.On;
    this.m_lastSelectedItem = node;
  }

  private _IsFolder(node: TreeNodeItem): boolean {
    return this.ItemFromNode(node).className === CustomGroupFolder.ClassName;
  }
}

/**
 * A widget that still holds the group but is Off does not count as showing it.
 */
function isShown(groupId: QxId): boolean {
  const widget = findWidgetShowing(groupId);
  return widget !== null && widget.GetCurrentState() !== WidgetState.Off;
}
