/*
 * Turns an issue record into a column of label and value pairs. The constructor fills a pane
 * through SetupContent and then adds that pane to the page; SetupContent lists the facts, makes
 * one row for each and writes the texts into them. The record is read at that moment, so later
 * changes to it show only after another call.
 */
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

/** A name above its value. */
class AttributeValueContainerView extends ContainerView {
  readonly m_AttributeName = createLabel(PlatformTextSizes.Current.Body, FontWeight.Bold);
  readonly m_AttributeValue = createLabel(PlatformTextSizes.Current.Caption, FontWeight.Normal);

  constructor() {
    super();
    // Two labels of 22 plus 2 give 46; the labels take their height from the same constant, so
    // they grow together.
    this.SetHeight(2 * LABEL_HEIGHT + INSET);
    this.FillV([this.m_AttributeName, this.m_AttributeValue], INSET, 0, INSET, null);
  }
}

/** Shows an issue's number, creator, dates and model. */
export class PunchListAttributesPage extends ContainerView {
  private readonly m_attributesPane = new ContainerView();

  constructor(private readonly m_formData: Issue) {
    super();
    this.SetupContent();
    this.AddView(this.m_attributesPane);
  }

  SetupContent(): void {
    const { l10n } = PunchlistUi;
    const issue = this.m_formData;
    // The order here is the order of the rows. An issue without a number gives '' instead of the
    // text 'undefined', while number 0 still shows as '0'.
    const facts = [
      [l10n.ISSUES_HEADER_LABEL_IDNumber, String(issue.IdNumber ?? '')],
      [l10n.ISSUES_HEADER_LABEL_CreatedBy, issue.CreatedByDisplayName],
      [l10n.ISSUES_HEADER_LABEL_CreatedOn, formatDate(issue.DateCreated)],
      [l10n.ISSUES_HEADER_LABEL_ModifiedOn, formatDate(issue.DateModified)],
      [l10n.ISSUES_HEADER_LABEL_Model, issue.ModelName],
    ];
    const rows = this.CreateAttributeArray(facts.length);
    for (const [index, [name, value]] of facts.entries()) {
      rows[index].m_AttributeName.SetText(name ?? '');
      rows[index].m_AttributeValue.SetText(value ?? '');
    }
    // Without this, a second call would add new rows to the old ones.
    this.m_attributesPane.RemoveAllViews();
    this.m_attributesPane.FillV(rows, INSET, 0, INSET, null);
  }

  /** Returns empty rows. */
  private CreateAttributeArray(count: number): AttributeValueContainerView[] {
    return Array.from({ length: count }, () => new AttributeValueContainerView());
  }
}

/**
 * A missing or empty date gives an empty value, and its row stays.
 */
function formatDate(date: string | undefined): string {
  return date ? uiContext().FormatLocalizedDate(date, DateFormat.Short, TimeFormat.Long) : '';
}

function createLabel(size: number, weight: FontWeight): TextView {
  const color = ColorScheme.Current.ListRowForegroundColor;
  const label = new TextView();
  label.Configure({
    id: 'Name',
    height: LABEL_HEIGHT,
    text: { size, weight, color, verticalAlignment: VerticalAlignment.Bottom },
  });
  return label;
}
