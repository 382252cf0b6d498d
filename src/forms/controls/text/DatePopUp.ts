import { DatePickerControl } from '../../../pyxclientfx/controls/native/DatePickerControl';
import type { TextView } from '../../../pyxclientfx/text/TextView';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { destroyView } from '../../../pyxclientfx/views/helpers/destroyView';
import type { View } from '../../../pyxclientfx/views/View';
import { screenContainer, uiContext } from '../../../yarrowui/core/uiContext';
import type { FormTexts } from '../../strings';
import { coverScreen, createTextButton, DIMMED } from '../presses';

const WIDTH = 300;
const PICKER_HEIGHT = 200;
const BUTTON_HEIGHT = 50;
const BACKGROUND = 0xffffffff;

interface DateActions {
  /** Gets the very date that the pop-up was opened with if the user picked no other, and null if they cleared it. */
  commit(date: Date | null): void;
  cancel(): void;
}

/** The calendar of a date field, over the dimmed screen. A press beside it commits the date, and so does Enter. */
export class DatePopUp {
  private readonly m_overlay: View;
  private readonly m_dateContainer = new ContainerView();
  private readonly m_datePicker = new DatePickerControl();
  private readonly m_clearButton: TextView;
  private readonly m_todayButton: TextView;

  /** The pop-up opens at once, and closes with its owner at the latest. */
  constructor(owner: View, texts: FormTexts, date: Date, actions: DateActions) {
    const picker = this.m_datePicker;
    this.m_overlay = coverScreen(owner, () => actions.commit(picker.m_date), actions.cancel);
    this.m_overlay.SetBackgroundColor(DIMMED);
    this.m_clearButton = createTextButton(texts.BUTTON_Clear, () => actions.commit(null));
    this.m_todayButton = createTextButton(texts.BUTTON_Today, () => picker.SetCurrentDate(new Date()));
    this._LayOut();

    picker.SetCurrentDate(date);
    this._CommitOnEnter(actions);
    picker.SetFocus();
  }

  Close(): void {
    destroyView(this.m_overlay);
  }

  private _LayOut(): void {
    const { m_dateContainer: panel, m_datePicker: picker } = this;
    panel.SetDimensions(WIDTH, PICKER_HEIGHT + BUTTON_HEIGHT);
    panel.SetBackgroundColor(BACKGROUND);
    panel.Midpoint().Align(this.m_overlay.Midpoint());
    screenContainer().AddView(this.m_overlay.Lifetime.Own(panel));

    picker.SetDimensions(WIDTH, PICKER_HEIGHT);
    picker.SetBackgroundColor(BACKGROUND);
    picker.LeftBottomCorner().Align(panel.LeftBottomCorner());
    panel.AddView(picker);

    this.m_clearButton.LeftTopCorner().Align(panel.LeftTopCorner());
    this.m_todayButton.RightTopCorner().Align(panel.RightTopCorner());
    for (const button of [this.m_clearButton, this.m_todayButton]) {
      button.SetHeight(BUTTON_HEIGHT);
      panel.AddView(button);
    }
  }

  /** The native calendar picks the highlighted day after the scripts have seen the key. */
  private _CommitOnEnter(actions: DateActions): void {
    const { Enter, Return } = uiContext().Keyboard.KeyCodes;
    let isEnterDown = false;
    this.m_datePicker.OnKeyDown = ({ Code, IsRepeat }) => {
      isEnterDown = !IsRepeat && (Code === Enter || Code === Return);
      return false;
    };
    this.m_datePicker.OnKeyUp = () => {
      if (isEnterDown) actions.commit(this.m_datePicker.m_date);
      return isEnterDown;
    };
  }
}
