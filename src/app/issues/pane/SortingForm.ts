/*
 * Builds a form of 400 by 500 with a toolbar on top and two choice buttons stacked below it. The
 * constructor wires all three buttons to methods of the form. Cancel is the one that dismisses it;
 * choosing an order leaves it open.
 */
import { Button } from '../../../pyxclientfx/controls/buttons/Button';
import { LOGI } from '../../../pyxclientfx/core/log';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { TessivaneToolbar } from '../../kit/bars/TessivaneToolbar';
import { PunchlistUi } from '../strings';

const BUTTON_GAP = 8;
const COLUMN_INSET = 10;

/** Offers the two orders of a column. No screen presents it yet, and its choices are only logged. */
export class SortingForm extends ContainerView {
  private readonly cancelButton = new Button();

  constructor() {
    super();
    const { l10n } = PunchlistUi;
    this.Configure({ width: 400, height: 500, background: 0xffffffff });
    this.cancelButton.Configure({ width: 96, title: { title: l10n.ISSUES_LABEL_Cancel, color: 0x33ccffaa } });
    this.cancelButton.OnPressed(() => this.OnCancelButtonPress());
    const ascending = createChoice(l10n.ISSUES_LABEL_AtoZ, () => this.OnAToZButtonPress());
    const descending = createChoice(l10n.ISSUES_LABEL_ZtoA, () => this.OnZToAButtonPress());
    const column = new ContainerView();
    // The gap stands in the list between the two buttons as a plain number, so FillV takes spacing
    // and views in the same sequence.
    column.FillV([ascending, BUTTON_GAP, descending], COLUMN_INSET, COLUMN_INSET, COLUMN_INSET, null);
    this.FillV([new TessivaneToolbar(l10n.ISSUES_LABEL_ReorderColumn, [this.cancelButton]), column]);
  }

  OnCancelButtonPress(): void {
    this.Dismiss();
    LOGI('OnCancelButtonPress');
  }

  private OnAToZButtonPress(): void {
    LOGI('OnAToZButtonPress');
  }

  private OnZToAButtonPress(): void {
    LOGI('OnZToAButtonPress');
  }
}

/**
 * Both orders share this look, with a fixed height of 44. The caller supplies the title and the
 * handler, so a further choice needs no styling of its own.
 */
function createChoice(title: string, onPressed: () => void): Button {
  const button = new Button();
  button.Configure({ height: 44, background: 0x808080ff, title: { title, color: 0x000000ff } });
  button.OnPressed(onPressed);
  return button;
}
