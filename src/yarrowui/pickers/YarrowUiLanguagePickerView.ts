import { FontWeight } from '../../pyxclientfx/core/enums';
import { TextView } from '../../pyxclientfx/text/TextView';
import { PlatformTextStyles } from '../../pyxclientfx/theming/platformStyles';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { uiContext } from '../core/uiContext';

const LABEL_HEIGHT = 24;
const INSET = { left: 16, top: 2, right: 2 };

/** An option of the language picker: the language's own name over its name in the app's language. */
export class YarrowUiLanguagePickerView extends ContainerView {
  readonly label = this._AddLabel('Label');
  readonly detailLabel = this._AddLabel('DetailLabel');

  constructor() {
    super();
    this.label.AlignTopToTop(this, INSET.top);
    this.detailLabel.AlignTopToBottom(this.label);
    styleLanguageLabels(this);
  }

  private _AddLabel(id: string): TextView {
    const label = new TextView();
    label.SetPlatformTargetId(id);
    label.SetHeight(LABEL_HEIGHT);
    label.AlignLeftToLeft(this, INSET.left);
    label.AlignRightToRight(this, INSET.right);
    // On this host a label would take the taps that are meant for the row.
    if (uiContext().IsWpfPlatform()) label.SetDisablePointerEvents();
    this.AddView(label);
    return label;
  }
}

export function styleLanguageLabels({ label, detailLabel }: { label: TextView; detailLabel: TextView }): void {
  label.SetStyle(PlatformTextStyles.Current.Body2);
  label.SetTextWeight(FontWeight.Bold);
  detailLabel.SetStyle(PlatformTextStyles.Current.Caption);
}
