/*
 * Shows a property's label and value, and turns presses into selecting the row, opening its menu
 * or opening the address in the value. The constructor chooses one set of listeners for Windows,
 * iOS or Android, and `ShowProperty` later supplies the data they read. A row must therefore be
 * given a property before it receives any input.
 */
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { PlatformColors } from '../../../pyxclientfx/theming/PlatformColors';
import { PlatformTextStyles } from '../../../pyxclientfx/theming/platformStyles';
import type { ViewDescription } from '../../../pyxclientfx/views/ViewDescription';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { isWindowsHost } from '../../../yarrowui/helpers/device';
import { pressByKeyboard } from '../../../yarrowui/helpers/pressByKeyboard';
import { ListItemSubtitleView } from '../../kit/lists/ListItemSubtitleView';
import { onMenuGesture, onSecondaryClick } from '../../kit/lists/rowMenu';
import { isInSearch } from '../findSimilar';
import { confirmAndOpenValue } from '../openLinks';
import type { Property } from '../propertySections';

/** On Android, a longer press opens the menu. */
const LONGEST_TAP_MS = 600;

/**
 * Supplied by the list, which knows the position of the row and the menu that belongs to it.
 */
export interface RowActions {
  select(): void;
  openMenu(): void;
}

/** A property's label and value. Lists reuse it, so its handlers act on whatever it was last given. */
export class PropertyRow extends ListItemSubtitleView {
  private m_property: Property;
  private m_actions: RowActions;

  constructor() {
    super();
    this.label.SetStyle(PlatformTextStyles.Current.Body2);
    this.detailLabel.SetStyle(PlatformTextStyles.Current.Caption);
    if (isWindowsHost()) this._ListenOnDesktop();
    else if (uiContext().IsIosPlatform()) this._ListenOnIos();
    else this._ListenOnAndroid();
    // Decided at the time of the key press, because the row may have been given a property of the
    // other sort since.
    pressByKeyboard(this, () => (this.m_property.isLink ? this._Tap() : this._OpenMenu()));
  }

  ShowProperty(property: Property, actions: RowActions): void {
    const { ShortLabel, DisplayLabel, value, isLink } = property;
    this.m_property = property;
    this.m_actions = actions;
    this.SetPlatformTargetId(`ListItem_${DisplayLabel}`);
    this.label.SetText(ShortLabel);
    this.detailLabel.SetText(value);
    this.detailLabel.SetTextColor(isLink ? PlatformColors.Primary.Base : ColorScheme.Current.ForegroundColor);
    this.SetAccessoryIcon(isInSearch(property) ? 'filter.png' : null);
    // On Windows the text of the link takes the pointer itself. Elsewhere the text lets it
    // through, so that the whole row receives taps and long presses.
    if (isLink && isWindowsHost()) this.detailLabel.SetForceEnablePointerEvents();
    else this.detailLabel.SetDisablePointerEvents();
  }

  override _Describe(): ViewDescription {
    return { ...super._Describe(), role: 'button' };
  }

  private _OpenMenu(): void {
    this.m_actions.select();
    this.m_actions.openMenu();
  }

  /**
   * For a value without an address this only selects the row, as `confirmAndOpenValue` then
   * returns at once.
   */
  private _Tap(): void {
    this.m_actions.select();
    confirmAndOpenValue(this.m_property.value);
  }

  private _ListenOnAndroid(): void {
    let startTime = 0;
    this.OnPointerDown = () => {
      startTime = Date.now();
      return false;
    };
    this.OnPointerUp = () => {
      // Measured on release, so nothing opens while the finger is down. 600 ms is still a tap, and
      // 601 ms opens the menu.
      if (Date.now() - startTime > LONGEST_TAP_MS) this._OpenMenu();
      else this._Tap();
      return false;
    };
    onSecondaryClick(this, () => this._OpenMenu());
  }

  private _ListenOnIos(): void {
    this.RegisterPlatformTargetPressGestureListener();
    this.RegisterPlatformTargetLongPressGestureListener();
    this.OnPressGesture = () => this._Tap();
    this.OnLongPressGesture = () => this._OpenMenu();
  }

  private _ListenOnDesktop(): void {
    const link = this.detailLabel;
    const paintLink = (color: number) => () => {
      // The row may have been given a plain value while the pointer was over it, and that text
      // must keep its normal colour.
      if (this.m_property.isLink) link.SetTextColor(color);
      return false;
    };
    link.OnPointerEnter = paintLink(PlatformColors.Primary.Hover);
    link.OnPointerLeave = paintLink(PlatformColors.Primary.Base);
    link.OnPointerUp = () => {
      confirmAndOpenValue(this.m_property.value);
      return false;
    };
    // A press beside the link only selects. The address opens from the text alone, and the menu
    // has its own gesture.
    this.OnPointerUp = () => {
      this.m_actions.select();
      return true;
    };
    onMenuGesture(this, () => this._OpenMenu());
  }
}
