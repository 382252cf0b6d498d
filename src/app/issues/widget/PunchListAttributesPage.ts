import { DateFormat, FontWeight, TimeFormat, VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { PlatformTextSizes } from '../../../pyxclientfx/theming/platformStyles';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { uiContext } from '../../../yarrowui/core/uiContext';
import type { Issue } from '../records';
import { PunchlistUi } from '../strings';

const LABEL_HEIGHT = 22;
const INSET = 2;

/** Shows an issue's number, creator, dates and model. */
export class PunchListAttributesPage extends ContainerView {
  readonly m_attributesPane = new ContainerView();

  constructor(issue: Issue) {
    super();
    const { l10n } = PunchlistUi;
    const rows = [
      createRow(l10n.ISSUES_HEADER_LABEL_IDNumber, String(issue.IdNumber ?? '')),
      createRow(l10n.ISSUES_HEADER_LABEL_CreatedBy, issue.CreatedByDisplayName),
      createRow(l10n.ISSUES_HEADER_LABEL_CreatedOn, formatDate(issue.DateCreated)),
      createRow(l10n.ISSUES_HEADER_LABEL_ModifiedOn, formatDate(issue.DateModified)),
      createRow(l10n.ISSUES_HEADER_LABEL_Model, issue.ModelName),
    ];
    this.m_attributesPane.FillV(rows, INSET, 0, INSET, null);
    this.AddView(this.m_attributesPane);
  }
}

function formatDate(date: string | undefined): string {
  return date ? uiContext().FormatLocalizedDate(date, DateFormat.Short, TimeFormat.Long) : '';
}

function createRow(name: string, value: string | undefined): ContainerView {
  const { Body, Caption } = PlatformTextSizes.Current;
  const row = new ContainerView();
  row.SetHeight(2 * LABEL_HEIGHT + INSET);
  const labels = [createLabel(name, Body, FontWeight.Bold), createLabel(value, Caption, FontWeight.Normal)];
  row.FillV(labels, INSET, 0, INSET, null);
  return row;
}

function createLabel(text: string | undefined, size: number, weight: FontWeight): TextView {
  const color = ColorScheme.Current.ListRowForegroundColor;
  const label = new TextView();
  label.Configure({
    id: 'Name',
    height: LABEL_HEIGHT,
    text: { text, size, weight, color, verticalAlignment: VerticalAlignment.Bottom },
  });
  return label;
}
