import { DropDownControl } from '../../../controls/dropdown/DropDownControl';
import { HorizontalAlignment } from '../../../core/enums';
import { LayoutScheme } from '../../../theming/LayoutScheme';
import { alignControl, styleEditorBox } from '../editorLooks';
import { PropertyEditor, type PropertyEditorHost } from '../PropertyEditor';

export const MAX_VISIBLE_OPTIONS = 10;

/** The base of the editors that offer their choices in a drop-down. */
export abstract class DropDownPropertyEditor extends PropertyEditor {
  /** Null before the layout, and for a read-only record. */
  m_dropDown: DropDownControl | null = null;
  private m_horizontalAlignment: HorizontalAlignment = HorizontalAlignment.Justify;

  /** Call this before `PerformEditorLayout`. */
  SetHorizontalAlignment(alignment: HorizontalAlignment): void {
    this.m_horizontalAlignment = alignment;
  }

  override ClosePopup(): void {
    this.m_dropDown?.CloseOptions();
  }

  override OnDestroy(): void {
    this.ClosePopup();
  }

  override _RefreshStyle(): void {
    this.m_dropDown?.SetEnabled(this.IsEnabled());
  }

  /** Returns the editor's height, or a default while the host has not given it one. */
  protected _GetValueHeight(): number {
    return this.GetHeight() || LayoutScheme.Current.PropertyGridValueHeight;
  }

  /** Adds the drop-down. The caller supplies the views of the options and selects one. */
  protected _AddDropDown(host: PropertyEditorHost, optionCount: number, optionHeight: number): DropDownControl {
    const dropDown = new DropDownControl();
    styleEditorBox(dropDown);
    if (this.m_horizontalAlignment !== HorizontalAlignment.Justify) {
      alignControl(dropDown, this, this.m_horizontalAlignment);
      dropDown.GetWidthFromPlatformTarget();
    }
    dropDown.SetOptionHeight(optionHeight);
    dropDown.SetOptionCount(optionCount);
    dropDown.SetVisibleOptionRowsCount(Math.min(optionCount, MAX_VISIBLE_OPTIONS));
    dropDown.OnOpened = () => this._OnOpened(host);
    dropDown.OnClosed = () => this._OnClosed(host);
    this.m_dropDown = dropDown;
    this.AddView(dropDown);
    return dropDown;
  }

  protected _OnOpened(host: PropertyEditorHost): void {
    host.SetPopupPropertyEditor(this);
  }

  protected _OnClosed(host: PropertyEditorHost): void {
    host.SetPopupPropertyEditor(null);
  }
}
