import { ConfigurableUiEvent } from '../../../pyxclientfx/configurableui/enums';
import { getManager } from '../../../pyxclientfx/configurableui/getManager';
import { Button } from '../../../pyxclientfx/controls/buttons/Button';
import type { Promise } from '../../../pyxclientfx/core/Promise';
import { PlatformViewProxy } from '../../../pyxclientfx/core/platform/PlatformViewProxy';
import { ResourcePath } from '../../../pyxclientfx/images/paths/ResourcePath';
import { Dialog } from '../../../pyxclientfx/popups/native/Dialog';
import { LoadingView } from '../../../yarrowui/busy/LoadingView';
import { FullHeightWidget } from '../../kit/bars/FullHeightWidget';
import { RedlineUtils } from './RedlineUtils';
import { pictureStrings } from './strings';

const EDGE_OFFSET = 8;
const TOP_EDGE_OFFSET = 8;
const LARGE_BUTTON_SIZE = 96;
const LARGE_BUTTON_ICON_SIZE = 48;
const LARGE_BUTTON_BORDER_WIDTH = 2;
const LARGE_BUTTON_RADIUS = 4;

interface LargeButtonLook {
  id: string;
  icon: string;
  tooltipKey: string;
}

/** A pane with one large button. A press starts a request of the host, and the pane is busy until its stage closes. */
export abstract class LargeButtonPane extends FullHeightWidget {
  loadingView: LoadingView | null = null;
  protected m_isRequested = false;
  private m_button: Button;

  protected _AddLargeButton({ id, icon, tooltipKey }: LargeButtonLook, onPressed: () => void): Button {
    const button = new Button();
    button.SetPlatformTargetId(id);
    button.SetDimensions(LARGE_BUTTON_SIZE, LARGE_BUTTON_SIZE);
    button.SetBorderWidth(LARGE_BUTTON_BORDER_WIDTH);
    button.SetCornerRadius(LARGE_BUTTON_RADIUS);
    button.SetIcon(new ResourcePath(icon), undefined, LARGE_BUTTON_ICON_SIZE);
    button.SetLocalizedTooltip(tooltipKey, 'Tessivane');
    button.AlignTopToTop(this, TOP_EDGE_OFFSET);
    button.AlignRightToRight(this, EDGE_OFFSET);
    button.OnApplyStyle((state) => {
      RedlineUtils.ApplyButtonStyle(button, state);
      // The default style dims a disabled button.
      return true;
    });
    button.OnPressed(onPressed);
    this.AddView(button);
    // On a phone the zone is narrower than the button.
    PlatformViewProxy.SetClipChildren(this, false);
    this.m_button = button;
    // The user can come back from the redline to a pane that was kept aside.
    this.Lifetime.Listen(getManager(), ConfigurableUiEvent.FrontstageOpened, () => {
      this._Rearm();
      return false;
    });
    return button;
  }

  /** Ignores further presses, unless the request fails. */
  protected _RequestOnce(request: () => Promise<unknown> | undefined): void {
    if (this.m_isRequested) return;
    this.m_isRequested = true;
    this.m_button.SetEnabled(false);
    this.loadingView = this.Lifetime.Own(new LoadingView({ message: null }));
    this.loadingView.PresentCentered();
    this.loadingView.StartAnimating();
    request()?.Catch(
      this.Lifetime.Bind(() => {
        this._Rearm();
        Dialog.Alert(pictureStrings.Texts.ALERT_RedlineFailed);
      }),
    );
  }

  protected _DismissLoadingView(): void {
    if (this.loadingView && !this.loadingView.Lifetime.IsEnded) this.loadingView.Dismiss();
    this.loadingView = null;
  }

  private _Rearm(): void {
    this._DismissLoadingView();
    this.m_isRequested = false;
    this.m_button.SetEnabled(true);
  }

  override OnDestroy(): void {
    this._DismissLoadingView();
    super.OnDestroy();
  }
}
