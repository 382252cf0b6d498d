import type { ProjectRecord } from '../../larkspur/projects/records';
import { Button } from '../../pyxclientfx/controls/buttons/Button';
import type { PackedColor } from '../../pyxclientfx/core/colors';
import { LineBreakMode, VerticalAlignment } from '../../pyxclientfx/core/enums';
import { IconView } from '../../pyxclientfx/images/IconView';
import { ResourcePath } from '../../pyxclientfx/images/paths/ResourcePath';
import { FormattedTextView } from '../../pyxclientfx/text/FormattedTextView';
import { View } from '../../pyxclientfx/views/View';
import type { ViewDescription } from '../../pyxclientfx/views/ViewDescription';
import { LayoutScheme } from '../core/LayoutScheme';
import { uiContext } from '../core/uiContext';
import { DeviceIsPhone } from '../helpers/device';
import { pressByKeyboard } from '../helpers/pressByKeyboard';
import { getHighlightTextStyle } from './highlightStyle';
import { onHover } from './onHover';
import { projectStrings } from './strings';

const STAR = { phoneWidth: 48, width: 64, iconSize: 32, hoverColor: 0x0073baff };
const STAR_ON = { image: 'favorite_button_on.png', color: 0xf18c00ff };
const STAR_OFF = { image: 'favorite_button_off.png', color: 0x292f34ff };
/** The desktop host has no single-line mode, so there a label is cut to one line by its height. */
const LABEL = { textSize: 17, topInset: 2, desktopHeight: 25 };
const ROW_COLORS = { normal: 0xffffffff, hover: 0xe5f3ffff, separator: 0xdce0e3ff };

/** The star of a project row. Replace `OnPressGesture` to follow it. */
export class FavoriteButton extends Button {
  readonly m_icon = new IconView();
  /** The tint to which the star returns when the pointer leaves. */
  private m_inactiveColor: PackedColor = STAR_OFF.color;

  constructor(hasHoverStyle: boolean) {
    super();
    this.SetWidth(DeviceIsPhone() ? STAR.phoneWidth : STAR.width);
    this.SetForceEnablePointerEvents();
    this.SetTooltip(projectStrings.Texts.LABEL_Favorites);
    takePresses(this);
    this.m_icon.Midpoint().Align(this.Midpoint());
    this.AddView(this.m_icon);
    if (hasHoverStyle)
      onHover(this, (isOver) => this.m_icon.SetIconColor(isOver ? STAR.hoverColor : this.m_inactiveColor));
  }

  ShowState(isFavorite: boolean): void {
    const { image, color } = isFavorite ? STAR_ON : STAR_OFF;
    this.m_inactiveColor = color;
    this.m_icon.SetPath(new ResourcePath(image));
    this.m_icon.SetIconColor(color);
    this.m_icon.SetDimensions(STAR.iconSize, STAR.iconSize);
  }

  override _Describe(): ViewDescription {
    return { ...super._Describe(), role: 'checkbox', isChecked: this.m_inactiveColor === STAR_ON.color };
  }

  // The star claims the pointer, so that a press does not also select the row.
  override OnPointerDown(): boolean {
    return true;
  }

  override OnPointerUp(): boolean {
    return true;
  }
}

/** A project's number above its name, with a star on the left. Replace `OnPressGesture` to follow it. */
export class ProjectRow extends Button {
  readonly m_favButton: FavoriteButton;
  private readonly m_projectNumberLabel: FormattedTextView;
  private readonly m_nameLabel: FormattedTextView;

  constructor(hasHoverStyle: boolean) {
    super();
    takePresses(this);
    this.m_favButton = new FavoriteButton(hasHoverStyle);
    this.m_favButton.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint());
    this.AddView(this.m_favButton);
    this.m_projectNumberLabel = this._AddLabel();
    this.m_projectNumberLabel.AlignTopToTop(this, LABEL.topInset);
    this.m_nameLabel = this._AddLabel();
    this.m_nameLabel.AlignTopToBottom(this.m_projectNumberLabel);
    // Lists on iOS draw their own separators.
    if (!uiContext().IsIosPlatform()) this._AddSeparator();
    if (hasHoverStyle)
      onHover(this, (isOver) => this.SetBackgroundColor(isOver ? ROW_COLORS.hover : ROW_COLORS.normal));
  }

  /** Leaves the star as it is. */
  ShowProject(project: ProjectRecord, searchText: string): void {
    const { Number: number, Name: name = '' } = project;
    if (number) this.m_projectNumberLabel.SetFormattedText(number, getHighlightTextStyle(number, searchText, true));
    // A space keeps the label one line high.
    else this.m_projectNumberLabel.SetText(' ');
    this.m_nameLabel.SetFormattedText(name, getHighlightTextStyle(name, searchText, false));
  }

  private _AddLabel(): FormattedTextView {
    const label = new FormattedTextView();
    label.SetIsMultiline(false);
    label.SetTextLineBreakMode(LineBreakMode.TruncateMiddle);
    label.SetTextVerticalAlignment(VerticalAlignment.Top);
    label.SetTextSize(LABEL.textSize);
    if (uiContext().IsWpfPlatform()) label.SetHeight(LABEL.desktopHeight);
    else label.GetHeightFromPlatformTarget();
    label.AlignLeftToRight(this.m_favButton);
    label.AlignRightToRight(this, LayoutScheme.current.SmallMargin);
    label.SetDisablePointerEvents();
    this.AddView(label);
    return label;
  }

  private _AddSeparator(): void {
    const separator = new View();
    separator.Configure({ height: 1, background: ROW_COLORS.separator });
    separator.SetDisablePointerEvents();
    this.FillV([separator], 0, null, 0, 0);
  }
}

function takePresses(button: Button): void {
  button.RegisterPlatformTargetPressGestureListener();
  // A button would keep Enter and Space for its own press handler, which these buttons don't use.
  button.OnKeyDown = () => false;
  pressByKeyboard(button, () => button.OnPressGesture());
}
