/*
 * Builds the heading row of a group, with a label on the left and a delete button on the right.
 * The button hands the header itself to the callback, so the receiver can read section at the
 * moment of the press, even if the position has changed since the row was built.
 */
import { VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { setAccessibleName } from '../../../pyxclientfx/views/helpers/setAccessibleName';
import { IconButton } from '../../kit/buttons/IconButton';
import { Theme } from '../../kit/theme/Theme';
import { fieldNames, SearchUi } from '../strings';
import { GAP } from './editorLayout';

const TEXT = { size: 14, padding: [10, 0, 10, 0], verticalAlignment: VerticalAlignment.Middle } as const;

/** The first row of a group of several conditions. */
export class GroupHeaderView extends ContainerView {
  /** The position of the group that it shows. */
  section = 0;

  constructor(onDelete: (header: GroupHeaderView) => void) {
    super();
    const color = Theme.listHeaderForegroundColor;
    const button = new IconButton(() => onDelete(this), 'trash.png', null, color, Theme.activeForegroundColor);
    // The button is created with a null tooltip, so its accessible name is set separately here.
    setAccessibleName(button, fieldNames.LABEL_DeleteConditionGroup);
    button.RightEdgeMidpoint().Align(this.RightEdgeMidpoint(), GAP);
    const label = new TextView();
    label.Configure({ text: { ...TEXT, text: SearchUi.TEXT_Group, color } });
    label.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint(), GAP);
    this.AddView(label);
    this.AddView(button);
  }
}
