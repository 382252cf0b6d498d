/*
 * Shows a link with an icon for its kind and opens it, after a confirmation, when it is pressed or
 * chosen by keyboard. The handlers are attached once in the constructor and call whatever
 * `ShowLink` stored last, so the same row can show one link after another.
 */
import { Cursor } from '../../../pyxclientfx/core/enums';
import { ResourcePath } from '../../../pyxclientfx/images/paths/ResourcePath';
import { PlatformTextStyles } from '../../../pyxclientfx/theming/platformStyles';
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import type { ViewDescription } from '../../../pyxclientfx/views/ViewDescription';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { pressByKeyboard } from '../../../yarrowui/helpers/pressByKeyboard';
import { ListItemView } from '../../kit/lists/ListItemView';
import { GetIconForFile } from '../../kit/theme/UiUtils';
import type { LinkInfo } from '../messages';
import { confirmAndOpenLink, EMBEDDED_FILE_LINK, URL_LINK } from '../openLinks';
import { paintRow } from './highlight';

const ICON_SIZE = 32;

/** A web address or an embedded file, which a press opens. */
export class LinkRow extends ListItemView {
  /**
   * Does nothing until the first call of `ShowLink`.
   */
  private m_onPressed = () => {};

  constructor() {
    super(ListItemView.imageViewType);
    this.label.SetStyle(PlatformTextStyles.Current.Body1);
    const press = () => {
      this.m_onPressed();
      return false;
    };
    // iOS reports a press as a gesture of the platform, which must be registered first. Elsewhere
    // the release of the pointer counts.
    if (uiContext().IsIosPlatform()) {
      this.RegisterPlatformTargetPressGestureListener();
      this.OnPressGesture = press;
    } else {
      this.OnPointerUp = press;
    }
    pressByKeyboard(this, press);
    if (uiContext().IsWpfPlatform()) this._FollowMouse();
  }

  ShowLink(link: LinkInfo, select: () => void): void {
    this.label.SetText(link.Descr);
    this._ShowIcon(iconOf(link));
    // Selects the row before the question appears, so the highlight shows which link it is about.
    // The question keeps this link even if the row is given another.
    this.m_onPressed = () => {
      select();
      confirmAndOpenLink(link);
    };
  }

  override _Describe(): ViewDescription {
    return { ...super._Describe(), role: 'button' };
  }

  private _ShowIcon(name: string | null): void {
    const image = this.image!;
    // Without this, a reused row would keep the icon of its previous link.
    setShown(image, name !== null);
    if (name === null) return;
    image.SetPath(new ResourcePath(name));
    image.SetPlatformTargetId(name);
  }

  private _FollowMouse(): void {
    // Makes a handler for one state, so that entering and leaving share the same code.
    const paint = (isHovered: boolean) => () => {
      paintRow(this, isHovered);
      return false;
    };
    this.SetCursor(Cursor.Pointer);
    this.OnPointerEnter = paint(true);
    this.OnPointerLeave = paint(false);
  }
}

/**
 * A file gets its icon from the name in `Descr`. Links of other kinds have none.
 */
function iconOf({ $QxClassKey, Descr }: LinkInfo): string | null {
  if ($QxClassKey === URL_LINK) return 'url_link.png';
  return $QxClassKey === EMBEDDED_FILE_LINK ? GetIconForFile(Descr, ICON_SIZE) : null;
}
