/*
 * Keeps an icon's image, tint and text in step with the host. Data arrives as a pushed message or
 * as the reply to the query sent at load, and both end in UpdateStatusIcon, which writes the text
 * to the label if there is one and to the tooltip otherwise. OnLoad creates the views before it
 * subscribes and queries, because an update writes to them. The affixes and the width for each
 * layout come from the base classes.
 */
import type { Message } from '../../core/bridge/Message';
import { IconView } from '../../images/IconView';
import { GetIconResourcePath } from '../../images/paths/GetIconResourcePath';
import type { TextView } from '../../text/TextView';
import { ColorScheme } from '../../theming/ColorScheme';
import { GetStandardColor } from '../../theming/GetStandardColor';
import { LayoutScheme } from '../../theming/LayoutScheme';
import type { ViewDescription } from '../../views/ViewDescription';
import type { IconData } from '../messages';
import { type PromptFieldParams, PromptStatusField } from './PromptStatusField';

/**
 * Holds until a layout change passes the configured width to _SetTextWidth.
 */
const INITIAL_LABEL_WIDTH = 120;
/**
 * With this type the host's color goes to SetIconColor as it is. With a type above it, such as 2,
 * the value is first looked up by GetStandardColor.
 */
const PACKED_COLOR_TYPE = 1;

interface IconFieldParams extends PromptFieldParams {
  defaultIconPath?: string;
  /** A framework resource, used if there is no `defaultIconPath`. */
  defaultPlatformIconPath?: string;
  /** Shows the text beside the icon instead of as the tooltip. */
  showTextAsLabel?: boolean;
}

/** Shows an icon whose image, tint and text the host sets for its field id. */
export class IconStatusField extends PromptStatusField {
  private static readonly MESSAGE_SetIconStatusFieldString = 'ClientNotificationsManager.Messages.SetIconStatusField';
  private static readonly MESSAGE_QueryDataForIconStatusField =
    'ClientNotificationsManager.Messages.QueryDataForIconStatusField';

  m_icon: IconView;
  private m_showTextAsLabel = false;
  /**
   * Stays null unless showTextAsLabel is set, and so also decides where the text goes and how wide
   * the field is.
   */
  private m_Label: TextView | null = null;
  /** The host's paths are bare texts. They name the same kind of resource as the default icon does. */
  private m_usesPlatformIcons = false;

  override GetName(): string {
    return 'IconStatusField';
  }

  override OnLoad(params?: IconFieldParams | null): void {
    super.OnLoad(params);
    this.m_showTextAsLabel = params?.showTextAsLabel ?? false;
    // Must be set before _AddIcon, since _ShowImage reads it for the first image and for each
    // later one. An empty defaultIconPath counts as absent, both here and in the choice of path
    // below.
    this.m_usesPlatformIcons = !params?.defaultIconPath && !!params?.defaultPlatformIconPath;
    this._AddIcon(params?.defaultIconPath || params?.defaultPlatformIconPath);
    if (this.m_showTextAsLabel) {
      this._AddLabel(params);
    } else {
      this.SetTooltip('xxx');
      this.m_icon.UnsetDisablePointerEvents();
    }
    // Subscribing before the query means that a change pushed while the reply is pending still
    // reaches the field.
    this.Lifetime.OnWholeMessage(IconStatusField.MESSAGE_SetIconStatusFieldString, (message) =>
      this.HandleMessages(message),
    );
    this.LoadCurrentPrompt();
  }

  private UpdateStatusIcon(data?: IconData | null): void {
    if (!data) return;
    const { info, iconPath, iconColorType = 0, iconColor } = data;
    if (this.m_Label) this.m_Label.SetText(this._AddAffixes(info));
    else this.SetTooltip(this._AddAffixes(info));
    // Data without a path leaves the current image in place.
    this._ShowImage(iconPath);
    // A missing type counts as 0 and keeps the present tint. The color is compared with undefined
    // because 0 is a value to apply, not a gap.
    if (iconColorType > 0 && iconColor !== undefined) {
      this.m_icon.SetIconColor(iconColorType === PACKED_COLOR_TYPE ? iconColor : GetStandardColor(iconColor));
    }
  }

  HandleMessages(message: Message): void {
    if (!message.IsOfType(IconStatusField.MESSAGE_SetIconStatusFieldString)) return;
    const data = message.GetData();
    // The message carries the id of the field it is meant for, so data for other icon fields is
    // ignored here.
    if (data?.fieldId === this.m_fieldId) this.UpdateStatusIcon(data);
  }

  override LoadCurrentPrompt(): void {
    const query = this.Lifetime.Send(IconStatusField.MESSAGE_QueryDataForIconStatusField, { fieldId: this.m_fieldId });
    this._ShowReply(query, (data) => this.UpdateStatusIcon(data));
  }

  /** Without a label, the tooltip is all that says what the icon means. */
  override _Describe(): ViewDescription {
    const description = super._Describe();
    return description.tooltip ? { ...description, role: 'img' } : description;
  }

  protected override _SetTextWidth(width: number): void {
    const { VerySmallMargin, ActionButtonIconSize } = LayoutScheme.Current;
    this.m_Label?.SetWidth(width);
    // With a label, a text width of 100, an icon of 24 and margins of 4 give 24 + 4 + 100 + 4 =
    // 132. Without one, the text width is ignored and the field is 28 wide.
    this.SetWidth(ActionButtonIconSize + VerySmallMargin + (this.m_Label ? width + VerySmallMargin : 0));
  }

  private _AddIcon(path?: string): void {
    const { ActionButtonIconSize } = LayoutScheme.Current;
    this.m_icon = new IconView();
    this.m_icon.SetDimensions(ActionButtonIconSize, ActionButtonIconSize);
    this._ShowImage(path);
    this.m_icon.SetIconColor(ColorScheme.Current.StatusBarButtonForegroundColor);
    this.m_icon.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint());
    this.AddView(this.m_icon);
  }

  private _AddLabel(params?: IconFieldParams | null): void {
    this.m_Label = this._CreateText('Label', params);
    // Needs m_icon, so _AddIcon has to run first.
    this.m_Label.LeftEdgeMidpoint().Align(this.m_icon.RightEdgeMidpoint());
    this.m_Label.SetWidth(INITIAL_LABEL_WIDTH);
    this.AddView(this.m_Label);
  }

  private _ShowImage(path?: string): void {
    if (path) this.m_icon.SetPath(GetIconResourcePath(path, this.m_usesPlatformIcons));
  }
}
