import { Borders, Corners } from '../../core/enums';
import { PlatformResourcePath } from '../../images/paths/PlatformResourcePath';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { ContainerView } from '../../views/ContainerView';
import { setAccessibleName } from '../../views/helpers/setAccessibleName';
import { ConfigurableUiEvent, ZoneState } from '../enums';
import { getManager } from '../getManager';
import { zoneStrings } from '../strings';
import type { ConfigurableUiWidgetControl } from '../widgets/ConfigurableUiWidgetControl';
import { WidgetIcons } from '../widgets/decorationIcons';
import type { InWidgetPage } from '../widgets/InWidgetPage';
import { gadgetIcons } from './gadgetIcons';
import type { MergeableZone } from './ZoneMergeButton';
import { ZoneMergeControl } from './ZoneMergeControl';
import { ZonePinToggleButton } from './ZonePinToggleButton';
import { ZoneSettingsButton } from './ZoneSettingsButton';

/**
 * The page over a widget on which the user merges its zone with a neighbour or unmerges it. While it is open, a button
 * in the widget's corner minimizes the zone.
 */
export class ZoneSettingsPage extends ContainerView implements InWidgetPage {
  private m_widget: ConfigurableUiWidgetControl;
  m_minimizeButton: ZoneSettingsButton;
  m_mergeControl: ZoneMergeControl | null;
  m_pinButton: ZonePinToggleButton | null;
  m_unpinButton: ZonePinToggleButton | null;
  private m_closeCallback: (() => void) | null;

  override _InitFields(): void {
    super._InitFields();
    this.m_mergeControl = null;
    this.m_pinButton = null;
    this.m_unpinButton = null;
    this.m_closeCallback = null;
  }

  constructor(widget: ConfigurableUiWidgetControl) {
    super();
    this.m_widget = widget;
    this.SetPlatformTargetId(`ZoneSettings_${widget.GetConfigurableUiControlId()}`);
    this.SetBackgroundColor(ColorScheme.Current.WidgetBackground);
    this.m_minimizeButton = this.Lifetime.Own(this._CreateMinimizeButton());
    this.UpdateMergeControl();
    this.RequestLayoutChangedCallback();
    this._ListenToZones();
  }

  private _CreateMinimizeButton(): ZoneSettingsButton {
    const button = new ZoneSettingsButton(Corners.TopRight, new PlatformResourcePath(gadgetIcons().Minimize));
    setAccessibleName(button, zoneStrings.Texts.LABEL_MinimizeZone);
    button.OnPressed(() => this.OnMinimizedPressed());
    // The search for the view underneath must skip the layer that holds the button.
    button.OnBeforeResolveViewUnderneath(() => this.m_widget.SetDecoratorPointerEventsEnabled(false));
    button.OnViewUnderneathResolved(() => this.m_widget.SetDecoratorPointerEventsEnabled(true));
    return button;
  }

  private _ListenToZones(): void {
    const manager = getManager();
    this.Lifetime.Listen(manager, ConfigurableUiEvent.ZoneMerged, () => this._OnZoneMergingChanged());
    this.Lifetime.Listen(manager, ConfigurableUiEvent.ZoneUnmerged, () => this._OnZoneMergingChanged());
    this.Lifetime.Listen(manager, ConfigurableUiEvent.ZoneStateChanged, () => this._OnZoneStateChanged());
  }

  // Opening and closing, driven by the widget

  OnOpen(close: () => void): void {
    this.m_closeCallback = close;
    this.m_widget._SetIsZoneSettingsOpen(true);
    getManager().BroadcastMessage(ConfigurableUiEvent.ZoneSettingsOpened, [this.m_widget]);
  }

  /**
   * The minimize button lies over the header, outside the page, where mobile hosts would not deliver pointer events to
   * it. So it goes into a new decorator layer of the widget, which also hides the button that opened the settings.
   */
  override OnSetParent(): void {
    super.OnSetParent();
    const layer = this.m_widget.PushDecoratorsLayer();
    this.m_minimizeButton.ChangeParent(layer);
    this.m_minimizeButton.AlignCornerToCorner(layer);
    this.RequestSystemViewLayout();
  }

  Close(): void {
    this.m_closeCallback?.();
  }

  OnClose(): void {
    this.m_minimizeButton.ChangeParent(this);
    this.m_widget.PopDecoratorsLayer();
    this.m_widget._SetIsZoneSettingsOpen(false);
    getManager().BroadcastMessage(ConfigurableUiEvent.ZoneSettingsClosed, [this.m_widget]);
  }

  /** The host minimizes the zone only after the page is gone. */
  private OnMinimizedPressed(): void {
    this.Close();
    this.m_widget.GetZone()?.ChangeZoneState(ZoneState.Minimized);
  }

  // Changes of the zones

  private _OnZoneMergingChanged(): false {
    this.UpdateMergeControl();
    this._FitSoon();
    return false;
  }

  /** A size that the page had only during a change is not reported, but the control may have been fitted to it. */
  private _FitSoon(): void {
    this.Lifetime.Delay(0, () => this._FitMergeControl(this.GetWidth(), this.GetHeight()));
  }

  /** There is no room for settings in a zone that is off or minimized. */
  _OnZoneStateChanged(): false {
    if (!this.m_widget.IsZoneSettingsOpen()) return false;
    const state = this.m_widget.GetZone(true)?.GetCurrentState();
    if (state === ZoneState.Off || state === ZoneState.Minimized) this.Close();
    else this._FitSoon();
    return false;
  }

  // Content

  /** Shows the current arrangement of the zones. A widget without a zone has nothing to merge. */
  UpdateMergeControl(): void {
    if (this.m_mergeControl) this.RemoveView(this.m_mergeControl);
    const zone = this.m_widget.GetZone() as MergeableZone | null;
    this.m_mergeControl = zone && new ZoneMergeControl(zone);
    if (!this.m_mergeControl) return;
    this._PlaceMergeControl(this.m_mergeControl);
    this._FitMergeControl(this.GetWidth(), this.GetHeight());
    this.AddView(this.m_mergeControl);
  }

  private _PlaceMergeControl(control: ZoneMergeControl): void {
    const layout = LayoutScheme.Current;
    const margin = layout.ZoneSettingsMargin;
    control.SetPlatformTargetId('MergeControl');
    control.SetDimensions(layout.ZoneMergeControlWidth, layout.ZoneMergeControlHeight);
    control.SetBorderColor(ColorScheme.Current.ZoneMergeControlBorder);
    control.SetBorderWidth(layout.ZoneMergeControlBorderSize);
    control.SetBackgroundColor(ColorScheme.Current.ZoneMergeControlBackground);
    control.SetCornerRadius(layout.ZoneMergeControlCornerRadius);
    if (this.m_pinButton) control.AlignTopToBottom(this.m_pinButton, margin);
    else control.AlignTopToTop(this, margin);
    control.AlignLeftToLeft(this, 2 * margin);
  }

  override OnLayoutChanged(_left: number, _top: number, width: number, height: number): void {
    this._FitMergeControl(width, height);
    this._FitPinBar(width);
  }

  /** Keeps the merge control within the page, once that has a size. */
  private _FitMergeControl(pageWidth: number, pageHeight: number): void {
    if (!this.m_mergeControl || !pageWidth || !pageHeight) return;
    const layout = LayoutScheme.Current;
    const margin = layout.ZoneSettingsMargin;
    const barHeight = this.m_pinButton ? this.m_pinButton.GetHeight() + margin : 0;
    const width = Math.min(layout.ZoneMergeControlWidth, pageWidth - 4 * margin);
    const height = Math.min(layout.ZoneMergeControlHeight, pageHeight - barHeight - 2 * margin);
    this.m_mergeControl.SetDimensions(Math.max(width, 0), Math.max(height, 0));
  }

  /** The halves of the bar shrink with the page, and don't grow back. */
  private _FitPinBar(pageWidth: number): void {
    const width = pageWidth / 2 - LayoutScheme.Current.ZoneSettingsMargin;
    if (!this.m_pinButton || this.m_pinButton.GetWidth() <= width) return;
    this.m_pinButton.SetWidth(width);
    this.m_unpinButton?.SetWidth(width);
  }

  /** Adds a bar that shows whether the zone is pinned. Merge controls created afterwards are placed below it. */
  SetupButtonBar(): void {
    const { ZoneSettingsMargin, ZonePinButtonBorderSize, ZonePinButtonCornerRadius } = LayoutScheme.Current;
    const isFloating = this.m_widget.GetZone()?.GetCurrentState() === ZoneState.Floating;

    const pin = new ZonePinToggleButton(zoneStrings.Texts.LABEL_Pin, WidgetIcons.Pin);
    pin.SetActive(!isFloating);
    pin.LeftTopCorner().Align(this.LeftTopCorner(), ZoneSettingsMargin, false, ZoneSettingsMargin);
    pin.SetCornerRadius(ZonePinButtonCornerRadius, Corners.Left);
    this.m_pinButton = pin;

    const unpin = new ZonePinToggleButton(zoneStrings.Texts.LABEL_Unpin, WidgetIcons.Unpin);
    unpin.SetActive(isFloating);
    // The two buttons' borders overlap.
    unpin.LeftTopCorner().Align(pin.RightTopCorner(), -ZonePinButtonBorderSize);
    unpin.SetCornerRadius(ZonePinButtonCornerRadius, Corners.Right);
    unpin.SetBorderWidth(ZonePinButtonBorderSize, Borders.All & ~Borders.Left);
    this.m_unpinButton = unpin;

    this.AddView(pin);
    this.AddView(unpin);
  }
}
