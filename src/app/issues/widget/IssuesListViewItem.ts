/*
 * Draws one issue as two stacked labels with an edit button at the right edge. The constructor
 * lays the parts out once; afterwards ShowIssue fills in the texts and SetSelectedLook the colours
 * whenever IssuesList configures the row. What a press on the row or on the button does is decided
 * by IssuesList, which assigns the handlers.
 */
import { Button } from '../../../pyxclientfx/controls/buttons/Button';
import { VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { ResourcePath } from '../../../pyxclientfx/images/paths/ResourcePath';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { LayoutScheme } from '../../../pyxclientfx/theming/LayoutScheme';
import { PlatformTextStyles, type TextStyle } from '../../../pyxclientfx/theming/platformStyles';
import { pressByKeyboard } from '../../../yarrowui/helpers/pressByKeyboard';
import { rowColors } from '../../kit/lists/rowColors';
import { ToggleRow } from '../../kit/lists/ToggleRow';
import type { Issue } from '../records';
import { PunchlistUi } from '../strings';

/**
 * Two labels of 22 make 44, which fits into the row height of 48 that IssuesList sets.
 */
const LABEL_HEIGHT = 22;
/** Between the row's border and its texts. */
const TEXT_INSET = 2;
const BUTTON_SIZE = 48;
const ICON_SIZE = 32;
const CHANGED_MARK = ' ▲';

/** A row of the issues widget: the number above the subject, and a button to edit. The list reuses it. */
export class IssuesListViewItem extends ToggleRow {
  /** The position in the list that the row shows at present. */
  position = -1;
  /**
   * Field initializers run right after super(), so both labels exist when the rest of the
   * constructor aligns them.
   */
  readonly Id = this._AddLabel(PlatformTextStyles.Current.Body2);
  readonly Subject = this._AddLabel(PlatformTextStyles.Current.Caption);
  readonly editIssueButton = new Button();

  constructor() {
    super();
    const colors = ColorScheme.Current;
    this.Configure({ border: { color: colors.TableBorderColor, width: LayoutScheme.Current.TableBorderWidth } });
    this.Id.AlignTopToTop(this);
    this.Subject.AlignTopToBottom(this.Id);
    const button = this.editIssueButton;
    button.SetDimensions(BUTTON_SIZE, BUTTON_SIZE);
    button.SetIcon(new ResourcePath('edit.png'), colors.ForegroundColor, ICON_SIZE);
    button.SetTooltip(PunchlistUi.l10n.TOOLTIP_EditPunchListItem);
    button.RightEdgeMidpoint().Align(this.RightEdgeMidpoint());
    this.AddView(button);
    // The labels are made without a colour, so the row gets the unselected look until the list
    // configures it.
    this.SetSelectedLook(false);
    this.RegisterPlatformTargetPressGestureListener();
    // The arrow function looks up OnPressGesture at each press, because IssuesList assigns it only
    // after the constructor has run.
    pressByKeyboard(this, () => this.OnPressGesture());
  }

  ShowIssue({ IdNumber, Subject, LocalEdit }: Issue, position: number): void {
    this.position = position;
    // A missing number gives an empty text instead of "undefined". ISS-002 with a local edit reads
    // "ISS-002 ▲".
    this.Id.SetText(`${IdNumber ?? ''}${LocalEdit ? CHANGED_MARK : ''}`);
    this.Subject.SetText(Subject);
  }

  SetSelectedLook(isSelected: boolean): void {
    const { background, foreground } = rowColors(isSelected);
    this.SetBackgroundColor(background);
    this.Id.SetTextColor(foreground);
    this.Subject.SetTextColor(foreground);
  }

  private _AddLabel(style: TextStyle): TextView {
    const label = new TextView();
    const padding = [LayoutScheme.Current.TableBorderWidth + TEXT_INSET, 0, 0, 0] as const;
    const text = { style, verticalAlignment: VerticalAlignment.Bottom, padding };
    label.Configure({ id: 'Name', height: LABEL_HEIGHT, text });
    label.AlignLeftToLeft(this);
    // The label ends 48 before the right edge, so that a long text does not run under the button.
    label.AlignRightToRight(this, BUTTON_SIZE);
    // Presses on the text have to reach the row, which listens for the gesture.
    label.SetDisablePointerEvents();
    this.AddView(label);
    return label;
  }
}
