import type { ViewContext } from '../core/contexts/ViewContext';
import { Cursor } from '../core/enums';
import type { HostObject } from '../core/hostFunctions';
import { findView } from '../core/shared';
import type { ThemeListName } from '../theming/themes/themeState';
import type { View } from '../views/View';
import { AdapterView } from './AdapterView';
import { requestSpinnerViewUpdate, setSelection } from './nativeLists';

/** Shows one of several items and lets the user pick another from a list. The native spinner holds the choice. */
export class PickerControl extends AdapterView {
  static override readonly ViewType: number = 14;
  static override readonly PlatformViewClass: string = 'com.vantrel.android.pyx.PortableUiSpinnerView';
  static override readonly PlatformViewProxyClass: string =
    'com.vantrel.android.pyx.PortableUiSpinnerView$PortableUiSpinnerViewProxy';
  static override readonly ThemeList: ThemeListName = 's_pickerControlThemes';
  static override readonly PortableUiAdapter: string = 'PickerControl';

  m_rowHeight: number;

  override _InitFields(): void {
    super._InitFields();
    this.m_rowHeight = 0;
  }

  constructor(
    viewType: number | null = PickerControl.ViewType,
    platformTarget: View | null = null,
    platformViewClass = PickerControl.PlatformViewClass,
    viewContext: ViewContext | null = null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
    this.SetCursor(Cursor.Pointer);
  }

  /** Called when the user picked an item. */
  override OnItemSelected(_position: number): void {}

  /** Applies only to rows that are created from now on. */
  SetRowHeight(height: number): void {
    this.m_rowHeight = height;
  }
  public GetRowHeight(): number {
    return this.m_rowHeight;
  }

  /** Shows an item as the current choice. */
  SetSelectedItem(index: number): void {
    setSelection(this, index);
  }

  override Update(): void {
    requestSpinnerViewUpdate(this);
  }

  /** Rows have no cells: the native spinner places the item views themselves, and handles all touches. */
  override _GetItemViewTarget(position: number, viewId: number, section: number): HostObject | null {
    if (this.__destroyed) return null;
    const view = (viewId === 0 ? null : findView(viewId)) ?? this._CreateRow();
    this.ConfigureItemView(view, position, section, false);
    return view.GetPlatformTarget();
  }

  private _CreateRow(): View {
    const view = this.CreateItemView();
    view.m_suppressPlatformTargetLayoutUpdates = true;
    view.SetHeight(this.m_rowHeight);
    view.m_parent = this;
    this._PushView(view);
    view.SetDisablePointerEvents();
    return view;
  }

  // Methods that native spinners call by name

  public _PortableUiSpinnerViewAdapter_getCount(): number {
    return this._GetItemCount(0);
  }
  public _PortableUiSpinnerViewAdapter_getItemViewType(position: number): number {
    return this._GetItemType(position);
  }
  _PortableUiSpinnerViewAdapter_getView(position: number, existingViewId: number): HostObject | null {
    return this._GetItemViewTarget(position, existingViewId, 0);
  }
  _PickerControlViewProxy_OnItemSelected(position: number): void {
    this.OnItemSelected(position);
  }
  public _PyxClientFxPortableUiPickerViewProxy_getItemCount(): number {
    return this._GetItemCount(0);
  }
  public _PyxClientFxPortableUiPickerViewProxy_getItemView(
    position: number,
    existingViewId: number,
  ): HostObject | null {
    return this._GetItemViewTarget(position, existingViewId, 0);
  }
}
