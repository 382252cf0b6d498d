/*
 * Builds a dialog frame in nested levels: the dialog holds a content area, and that holds the
 * subclass's view above a button panel. A press on OK runs the subclass's `HandleOk`, whose result
 * decides whether the dialog closes, while Cancel closes it without asking. Once its controls are
 * built, a subclass calls `_SetSize`, which adds the height of its own content to what
 * `GetControlsHeight` reports.
 */
import { DialogButton } from '../../../pyxclientfx/controls/buttons/DialogButton';
import type { PackedColor } from '../../../pyxclientfx/core/colors';
import { defaultContainer } from '../../../pyxclientfx/core/contexts/defaultContainer';
import { PlatformViewProxy } from '../../../pyxclientfx/core/platform/PlatformViewProxy';
import { DialogContainerView } from '../../../pyxclientfx/popups/DialogContainerView';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { LayoutScheme } from '../../../pyxclientfx/theming/LayoutScheme';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import type { View } from '../../../pyxclientfx/views/View';
import { bodySize } from './parts';
import { componentStrings } from './strings';

const BUTTON_WIDTH = 80;
/** In multiples of the body text size. */
const BUTTON_HEIGHT = 1.8;
/**
 * Also a multiple of the body text size. At a size of 10 the panel is 25 high and a button 18,
 * which leaves 7 for the spacing below the button and the gap above it.
 */
const BUTTON_PANEL_HEIGHT = 2.5;

/** A dialog with one content view above an OK and a Cancel button. OK starts disabled. */
export abstract class BaseDialog extends DialogContainerView {
  private readonly m_contentArea = new ContainerView();
  private readonly m_buttonPanel = new ContainerView();
  readonly m_okButton: DialogButton;
  private readonly m_cancelButton: DialogButton;
  private m_content: View | null = null;

  constructor(title: string) {
    super(title, LayoutScheme.Current.AppBarHeight, LayoutScheme.Current.AppBarFontSize);
    // Must stay a `super` call: `this.SetContentView` would run the override of a subclass such as
    // `BaseListDialog`, whose own fields do not exist yet during this constructor.
    super.SetContentView(this.m_contentArea);
    this.SetBackgroundColor(ColorScheme.Current.WidgetBackground);
    const panel = this.m_buttonPanel;
    panel.SetHeight(BUTTON_PANEL_HEIGHT * bodySize());
    panel.AlignLeftToLeft(this.m_contentArea);
    panel.RightBottomCorner().Align(this.m_contentArea.RightBottomCorner());
    PlatformViewProxy.SetClipChildren(panel, true);
    this.m_contentArea.AddView(panel);

    const spacing = LayoutScheme.Current.DecisionButtonHorizontalSpacing;
    // The `&&` skips `Dismiss` when `HandleOk` returns false, so the dialog stays open.
    this.m_okButton = this._AddButton('FSTAB_LABEL_OK', () => this.HandleOk() && this.Dismiss());
    this.m_okButton.SetEnabled(false);
    this.m_okButton.AlignRightToRight(panel, spacing);
    this.m_okButton.AlignBottomToBottom(panel, spacing);
    this.m_cancelButton = this._AddButton('FSTAB_LABEL_Cancel', () => this.Dismiss());
    this.m_cancelButton.RightEdgeMidpoint().Align(this.m_okButton.LeftEdgeMidpoint(), spacing);
  }

  /** Called for a press on OK. Return true to close the dialog. */
  abstract HandleOk(): boolean;

  SetOkButtonEnabled(enable: boolean): void {
    this.m_okButton.SetEnabled(enable);
  }

  /** Destroys the previous content view. */
  override SetContentView(view?: View | null): void {
    if (this.m_content) this.m_contentArea.RemoveView(this.m_content);
    this.m_content = view ?? null;
    if (!view) return;
    view.LeftTopCorner().Align(this.m_contentArea.LeftTopCorner());
    // Ends the content at the upper edge of the button panel, so that it leaves the buttons
    // uncovered.
    view.RightBottomCorner().Align(this.m_buttonPanel.RightTopCorner());
    this.m_contentArea.AddView(view);
  }

  /** The height of everything but the subclass's own content. */
  GetControlsHeight(): number {
    return (
      this.GetTitleBar().GetHeight() + this.m_buttonPanel.GetHeight() + (this.GetResizeControl()?.GetHeight() ?? 0)
    );
  }

  GetDefaultContentBackgroundColor(): PackedColor {
    return ColorScheme.Current.DialogBackgroundColor;
  }

  /** Sets the size, which is also the minimum. The dialog gets no wider than the screen, so that OK stays in reach. */
  protected _SetSize(wantedWidth: number, contentHeight = 0): void {
    // A missing container or a width of 0 falls back to the wanted width. For a wanted 600, a
    // container of 400 gives 400, and one of 0 gives 600.
    const width = Math.min(wantedWidth, defaultContainer()?.GetWidth() || wantedWidth);
    // Calls the subclass's override, so a list dialog's rows and filter panel are already counted
    // and must not be part of `contentHeight`.
    const height = this.GetControlsHeight() + contentHeight;
    this.SetDimensions(width, height);
    this.SetMinimumWidth(width);
    this.SetMinimumHeight(height);
  }

  private _AddButton(labelKey: string, onPressed: () => void): DialogButton {
    const button = new DialogButton();
    button.SetDimensions(BUTTON_WIDTH, BUTTON_HEIGHT * bodySize());
    button.SetButtonLabel('');
    button.SetLocalizedLabel(labelKey, componentStrings.Namespace);
    button.OnPressed(onPressed);
    this.m_buttonPanel.AddView(button);
    return button;
  }
}
