/*
 * Builds a bar with a centred title and a button at each end, and opens a small menu of media
 * choices under it. The caller's actions go to the Add button, which either runs the first one
 * directly or hands them all to the menu, where each text is paired with an action by its index.
 * While the menu is open, the view that covers the screen owns it, so both are made together and
 * removed together by `hideMenu`.
 */
import { Button } from '../../../pyxclientfx/controls/buttons/Button';
import { VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { ResourcePath } from '../../../pyxclientfx/images/paths/ResourcePath';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { destroyView } from '../../../pyxclientfx/views/helpers/destroyView';
import type { View } from '../../../pyxclientfx/views/View';
import { screenContainer, uiContext } from '../../../yarrowui/core/uiContext';
import { attachmentStrings, formStrings } from '../../strings';
import { coverScreen } from '../presses';
import { MenuList } from './MenuList';

export const BAR_HEIGHT = 60;
const WHITE = 0xffffffff;
const TITLE = { height: 40, textSize: 24 };
const BUTTON_INSET = 8;
const ADD_ICON = { name: 'add.png', size: 24, margin: 50 };
const DONE_COLOR = 0x008be1ff;
const MENU_WIDTH = 192;
/**
 * The order must stay that of `MediaActions`, because `showMenu` pairs the two by index: the text
 * at index 1 runs the action at index 1.
 */
const MENU_TEXTS = ['ISSUES_LABEL_UseGalleryPhoto', 'ISSUES_LABEL_TakePhoto', 'ISSUES_LABEL_TakeVideo'];

/** In this order: pick a photo from the gallery, take a photo, take a video. */
export type MediaActions = readonly (() => void)[];

/** The title bar of the attachments window, with Done at the left and Add at the right. */
export class ActionBar extends ContainerView {
  readonly m_titleText = new TextView();
  readonly m_addButton = new Button();
  readonly m_doneButton = new Button();
  /** The open menu, and the view that takes the presses beside it. Both lie on the screen's container. */
  private m_menu: MenuList | null = null;
  private overlay: View | null = null;

  constructor(mediaActions: MediaActions, close: () => void) {
    super();
    this.SetBackgroundColor(0);
    this._AddTitle();
    this._AddDoneButton(close);
    this._AddAddButton(mediaActions);
  }

  public showMenu(mediaActions: MediaActions): void {
    // Closes a menu that is still open. Otherwise its cover would stay on the screen once the
    // fields below point to the new one.
    this.hideMenu();
    this.overlay = coverScreen(this, () => this.hideMenu());
    const entries = MENU_TEXTS.map((Name, index) => ({ Name, TapEvent: mediaActions[index] }));
    // Ownership by the cover is why `hideMenu` destroys only the cover and merely forgets the
    // menu.
    this.m_menu = this.overlay.Lifetime.Own(new MenuList(entries, MENU_WIDTH));
    this.m_menu.AlignTopToBottom(this);
    // Starting at the bar's right edge and moving back by the menu's width makes the right edges
    // meet: with the bar ending at 600, the menu spans 408 to 600.
    this.m_menu.AlignLeftToRight(this, -MENU_WIDTH);
    screenContainer().AddView(this.m_menu);
  }

  /** Removes the menu and the view behind it, if they are open. */
  hideMenu(): void {
    if (this.overlay) destroyView(this.overlay);
    this.overlay = null;
    this.m_menu = null;
  }

  private _AddTitle(): void {
    const title = this.m_titleText;
    title.SetTextColor(WHITE);
    title.SetTextSize(TITLE.textSize);
    title.SetTextVerticalAlignment(VerticalAlignment.Middle);
    title.SetLocalizedText('ISSUES_LABEL_Attachments', attachmentStrings.Namespace);
    title.GetWidthFromPlatformTarget();
    title.SetHeight(TITLE.height);
    title.BottomEdgeMidpoint().Align(this.BottomEdgeMidpoint());
    this.AddView(title);
  }

  private _AddDoneButton(close: () => void): void {
    const button = this.m_doneButton;
    // The empty label comes before the styling, because the optional calls below would skip the
    // colour and alignment if there were no label view yet.
    button.SetLabel('');
    button.GetLabelView()?.SetTextColor(DONE_COLOR);
    button.GetLabelView()?.SetTextVerticalAlignment(VerticalAlignment.Middle);
    button.SetLocalizedLabel('ISSUES_LABEL_Done', attachmentStrings.Namespace);
    button.GetWidthFromPlatformTarget();
    button.AlignLeftToLeft(this, BUTTON_INSET);
    this._AddButton(button, close);
  }

  private _AddAddButton(mediaActions: MediaActions): void {
    const button = this.m_addButton;
    button.SetIcon(new ResourcePath(ADD_ICON.name), WHITE, ADD_ICON.size);
    button.SetTooltip(formStrings.Texts.BUTTON_Add);
    // The width of 24 + 50 = 74 gives the press area more room than the icon itself takes.
    button.SetWidth(ADD_ICON.size + ADD_ICON.margin);
    button.AlignRightToRight(this, BUTTON_INSET);
    // The desktop host has one file dialog for all kinds of media.
    this._AddButton(button, () => (uiContext().IsWpfPlatform() ? mediaActions[0]() : this.showMenu(mediaActions)));
  }

  private _AddButton(button: Button, action: () => void): void {
    button.SetHeight(BAR_HEIGHT);
    button.AlignTopToTop(this, BUTTON_INSET);
    button.OnPressed(() => action());
    this.AddView(button);
  }
}
