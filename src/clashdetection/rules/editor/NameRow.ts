import { rowColors } from '../../../app/kit/lists/rowColors';
import { LineBreakMode, VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { LayoutScheme } from '../../../pyxclientfx/theming/LayoutScheme';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import type { ViewDescription } from '../../../pyxclientfx/views/ViewDescription';
import { UiTheme } from '../../core/UiTheme';

/** The name of a template, a rule or a picker's entry, coloured by whether it is selected. */
export class NameRow extends ContainerView {
  private readonly m_label = new TextView();
  private m_isSelected = false;

  constructor(leftInset = LayoutScheme.Current.SmallMargin) {
    super();
    const text = { size: UiTheme.listItemTextSize, verticalAlignment: VerticalAlignment.Middle };
    this.m_label.Configure({ text: { ...text, lineBreakMode: LineBreakMode.TruncateTail } });
    this.m_label.SetDisablePointerEvents();
    this.FillH([this.m_label], leftInset, 0, LayoutScheme.Current.SmallMargin, 0);
  }

  /** Lets a long name take a second line, for which a row of a list is high enough. */
  AllowSecondLine(): this {
    this.m_label.SetIsMultiline(true);
    return this;
  }

  ShowName(name: string, isSelected: boolean): void {
    const { background, foreground } = rowColors(isSelected);
    this.m_isSelected = isSelected;
    this.SetBackgroundColor(background);
    this.m_label.SetText(name);
    this.m_label.SetTextColor(foreground);
  }

  override _Describe(): ViewDescription {
    return { ...super._Describe(), role: 'option', isSelected: this.m_isSelected };
  }
}
