import { DropDownControl } from '../../../pyxclientfx/controls/dropdown/DropDownControl';
import { HorizontalAlignment, LineBreakMode, VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { PlatformTextStyles } from '../../../pyxclientfx/theming/platformStyles';
import type { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { setAccessibleName } from '../../../pyxclientfx/views/helpers/setAccessibleName';
import { View } from '../../../pyxclientfx/views/View';
import type { TextConfiguration } from '../../../yarrowui/extensions/configure';
import { GetDeviceScreenWidth } from '../../../yarrowui/helpers/device';
import { BasicTextButton } from '../buttons/BasicTextButton';
import { LayoutScheme } from '../theme/LayoutScheme';
import { Theme } from '../theme/Theme';
import { SettingSwitch } from './SettingSwitch';

const { smallMargin, largeMargin, tableRowHeight } = LayoutScheme;
const FULL_WIDTH = 600;
const CONTROL_WIDTH = 250;
/** Aligns the options with those of the language picker. */
const OPTION_INSET = 4;
const WHITE = 0xffffffff;
const VEIL_COLOR = 0xffffff9b;

/** In what the pages of the settings differ. */
export interface SettingsLook {
  sideMargin: number;
  /** Between a label and the switch on its row. */
  switchGap: number;
  label: TextConfiguration;
  option: TextConfiguration;
  /** A label begins at the top of its switch, and the next control follows the switch. By default, the label leads. */
  hangsLabelsOnSwitches?: boolean;
}

function generalLook(): SettingsLook {
  const { Body2, Caption } = PlatformTextStyles.Current;
  return { sideMargin: largeMargin, switchGap: smallMargin, label: { style: Body2 }, option: { style: Caption } };
}

/** Stacks the labels and controls of a settings page. The column gets narrower where the page has no room for it. */
export class SettingsColumn {
  /** The view below which the next one is placed. */
  private previousComp: View | null = null;
  private m_width: number;
  /** An invisible view that marks the column's left and right lines. */
  private readonly m_ruler = new View();
  private readonly m_widthListeners: ((width: number) => void)[] = [];

  constructor(
    readonly Page: ContainerView,
    private readonly m_look = generalLook(),
  ) {
    this.m_width = Math.min(FULL_WIDTH, GetDeviceScreenWidth() - 2 * m_look.sideMargin);
    this.m_ruler.SetHeight(0);
    this.m_ruler.AlignLeftToLeft(Page, m_look.sideMargin);
    Page.AddView(this.m_ruler);
    this.OnWidth((width) => this.m_ruler.SetWidth(width));
  }

  /** Calls the listener now, and whenever the width changes. */
  OnWidth(listener: (width: number) => void): void {
    this.m_widthListeners.push(listener);
    listener(this.m_width);
  }

  FitToPage(pageWidth: number): void {
    const width = Math.min(FULL_WIDTH, pageWidth - 2 * this.m_look.sideMargin);
    if (width <= 0 || width === this.m_width) return;
    this.m_width = width;
    for (const listener of this.m_widthListeners) listener(width);
  }

  /** Adds a view below the previous one, and leaves its horizontal place to the caller. */
  AlignTop<T extends View>(view: T, gap = largeMargin): T {
    if (this.previousComp) view.AlignTopToBottom(this.previousComp, gap);
    else view.AlignTopToTop(this.Page, gap);
    this.Page.AddView(view);
    this.previousComp = view;
    return view;
  }

  /** Adds a view that is as wide as the column. */
  Add<T extends View>(view: T, gap?: number): T {
    this.AlignSides(view);
    return this.AlignTop(view, gap);
  }

  /** Makes a view as wide as the column. */
  AlignSides(view: View): void {
    view.AlignLeftToLeft(this.m_ruler);
    view.AlignRightToRight(this.m_ruler);
  }

  AddLabel(text: string, gap?: number): TextView {
    return this.Add(this._CreateLabel(text), gap);
  }

  /** Adds a label with a switch on its row. */
  AddSwitch(text: string, onChanged: (isOn: boolean) => void): SettingSwitch {
    const label = this._CreateLabel(text);
    const toggle = new SettingSwitch(onChanged);
    toggle.AlignRightToRight(this.m_ruler);
    setAccessibleName(toggle, text);
    if (this.m_look.hangsLabelsOnSwitches) {
      this.AlignTop(toggle);
      label.AlignTopToTop(toggle);
      this.Page.AddView(label);
    } else {
      this.AlignTop(label);
      toggle.VerticalAxisCenterline().Align(label.VerticalAxisCenterline());
      this.Page.AddView(toggle);
    }
    label.AlignLeftToLeft(this.m_ruler);
    label.AlignRightToLeft(toggle, this.m_look.switchGap);
    return toggle;
  }

  private _CreateLabel(text: string): TextView {
    const label = ConfigureSettingLabelView(new TextView(), text);
    label.Configure({ text: this.m_look.label });
    return label;
  }

  /** Gives a button or a slider the usual width, and ends it on the column's right line. */
  AlignRight(view: View): void {
    view.AlignRightToRight(this.m_ruler);
    this.OnWidth((width) => view.SetWidth(Math.min(CONTROL_WIDTH, width)));
  }

  AddButton(text: string, onPressed: () => void, gap?: number): BasicTextButton {
    const button = this.AlignTop(new BasicTextButton(onPressed, null, text), gap);
    this.AlignRight(button);
    return button;
  }

  /** Adds a label and below it a drop-down, whose option views are narrower than the column by `optionInset`. */
  AddPicker<T extends DropDownControl>(text: string, picker: T, visibleRows: number, optionInset: number): T {
    this.AddLabel(text);
    picker.SetOptionHeight(tableRowHeight);
    picker.SetVisibleOptionRowsCount(visibleRows);
    picker.Configure({ background: WHITE, border: { width: 1, color: Theme.contentForegroundColor } });
    setAccessibleName(picker, text);
    const configureOption = picker.OnConfigureOptionView.bind(picker);
    picker.OnConfigureOptionView = (view, position) => {
      view.SetDimensions(this.m_width - optionInset, tableRowHeight);
      configureOption(view, position);
    };
    this.OnWidth(() => picker.ReloadOptions());
    return this.Add(picker, smallMargin);
  }

  /** Adds a drop-down of texts that shows the first one. Only later selections are reported. */
  AddChoice(text: string, options: string[], onSelected: (index: number) => void): DropDownControl {
    const picker = new DropDownControl();
    picker.OnCreateOptionView = () => createOptionView(this.m_look.option);
    picker.OnConfigureOptionView = (view: TextView, position) => view.SetText(options[position]);
    picker.SetOptionCount(options.length);
    this.AddPicker(text, picker, options.length, this.m_look.sideMargin).SelectOption(0);
    picker.OnOptionSelected = onSelected;
    return picker;
  }

  /** Covers a control, to show that it has no effect, and keeps pointers from reaching it. */
  AddVeil(control: View): View {
    const veil = new View();
    veil.SetBackgroundColor(VEIL_COLOR);
    veil.OnPointerDown = () => true;
    veil.LeftTopCorner().Align(control.LeftTopCorner());
    veil.RightBottomCorner().Align(control.RightBottomCorner());
    this.Page.AddView(veil);
    return veil;
  }

  AddBottomMargin(): void {
    this.Add(new View(), 0).SetHeight(largeMargin);
  }
}

export function ConfigureSettingLabelView(label: TextView, text: string): TextView {
  label.SetIsMultiline(true);
  label.Configure({
    text: {
      text,
      style: PlatformTextStyles.Current.Body2,
      color: Theme.contentForegroundColor,
      alignment: HorizontalAlignment.Left,
      verticalAlignment: VerticalAlignment.Top,
      lineBreakMode: LineBreakMode.WordWrap,
    },
  });
  label.GetHeightFromPlatformTarget();
  return label;
}

function createOptionView(look: TextConfiguration): TextView {
  const view = new TextView();
  view.Configure({ text: { ...look, verticalAlignment: VerticalAlignment.Middle, padding: [OPTION_INSET, 0, 0, 0] } });
  return view;
}
