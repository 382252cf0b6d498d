/*
 * Stacks a localized description and a centred button, and keeps the button within the view when
 * the width changes. The button starts at its full width, and each layout change computes it anew.
 * A press reaches the owner through `OnVisitButtonPressed`, which does nothing by default.
 */
import { HorizontalAlignment, VerticalAlignment } from '../../pyxclientfx/core/enums';
import { TextView } from '../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../pyxclientfx/theming/ColorScheme';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { BasicTextButton } from '../buttons/BasicTextButton';
import { LayoutScheme } from '../core/LayoutScheme';

const INSET = LayoutScheme.Default.MediumMargin;
const BUTTON_WIDTH = 500;

/** Describes the user community, above a button whose action the owner supplies. */
export class VaCommunityView extends ContainerView {
  private readonly m_visitButton: BasicTextButton;

  constructor(visitButtonLabel: string) {
    super();
    const description = this._AddDescription();
    // The arrow function looks the method up at each press, so an owner can replace it after
    // construction.
    this.m_visitButton = new BasicTextButton(() => this.OnVisitButtonPressed(), null, visitButtonLabel);
    this.m_visitButton.SetWidth(BUTTON_WIDTH);
    this.m_visitButton.AlignTopToBottom(description, 2 * INSET);
    this.m_visitButton.HorizontalAxisCenterline().Align(description.HorizontalAxisCenterline());
    this.AddView(this.m_visitButton);
    this.RequestLayoutChangedCallback();
  }

  OnVisitButtonPressed(): void {}

  override OnLayoutChanged(_left: number, _top: number, width: number): void {
    // A view 400 wide gives the button 400 less two insets; wide views stop at 500. Up to two
    // insets nothing would be left for the button, so its width stays as it was.
    if (width > 2 * INSET) this.m_visitButton.SetWidth(Math.min(BUTTON_WIDTH, width - 2 * INSET));
  }

  private _AddDescription(): TextView {
    const description = new TextView();
    description.SetIsMultiline(true);
    description.Configure({
      text: {
        size: 14,
        color: ColorScheme.Current.ForegroundColor,
        alignment: HorizontalAlignment.Left,
        verticalAlignment: VerticalAlignment.Top,
      },
    });
    description.SetLocalizedText('TEXT_VaCommunityDescription', 'YarrowUi');
    description.GetHeightFromPlatformTarget();
    // The null leaves the bottom edge free, because the measured text decides the height.
    this.FillH([description], INSET, INSET, INSET, null);
    return description;
  }
}
