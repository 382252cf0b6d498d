import type { PackedColor } from '../../pyxclientfx/core/colors';
import { FontWeight, HorizontalAlignment } from '../../pyxclientfx/core/enums';
import type { TextView } from '../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../pyxclientfx/theming/ColorScheme';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { freeFrame } from '../../pyxclientfx/views/helpers/edges';
import { HORIZONTAL, placeAcross, stackFromStart, VERTICAL } from '../../pyxclientfx/views/helpers/stackViews';
import type { View } from '../../pyxclientfx/views/View';
import { PyxClientFxUiPages } from '../drawers/PyxClientFxUiPages';
import type { SelectableButtonBase, SelectionStyle } from './SelectableButtonBase';

const Style = { TopSelectors: 1, LeftSelectors: 2 } as const;
/** The label of the selected page is bold, and so wider than measured. */
const BOLD_WIDTH = 1.1;
/** Where a column of selectors would leave the pages less than this, the selectors form a row above them. */
const MIN_PAGE_WIDTH = 304;

/** The owner gives the name and the page; the view adds the selector. */
export interface PageEntry {
  name: string;
  page: View;
  selector?: SelectableButtonBase;
}

/** What tells the multi-page views of the widget kits apart. */
export interface MultiPageLook {
  highlightBackgroundColor: PackedColor;
  highlightForegroundColor: PackedColor;
  contentBackgroundColor: PackedColor;
  contentForegroundColor: PackedColor;
  inactiveContentBackgroundColor: PackedColor;
  topPanelHeight: number;
  selectorHeight: number;
  selectorTextSize: number;
  /** Makes a selector that calls `select` when the user chooses it. */
  createSelector(style: SelectionStyle, select: () => void): SelectableButtonBase;
  leftPanelWidth(selectorPanel: ContainerView): number;
}

/** Shows one of several pages, chosen by a row of selectors above or a column on the left. At first it shows none. */
export class MultiPageViewBase extends ContainerView {
  static readonly Style = Style;

  private readonly m_selectorStyle: number;
  readonly m_selectorPanel = this.Lifetime.Own(new ContainerView());
  readonly m_pagesContainer = this.Lifetime.Own(new PyxClientFxUiPages());
  private readonly m_pagesList: PageEntry[] = [];
  private readonly m_selectorTextSize: number;
  private readonly m_selectorHeight: number;
  private m_columnWidth = 0;
  private m_hasColumn = false;

  /** An unknown style leaves the view empty. */
  constructor(look: MultiPageLook, pagesList: PageEntry[], style: number = Style.TopSelectors) {
    super();
    this.m_selectorStyle = style;
    this.m_selectorTextSize = look.selectorTextSize;
    this.m_selectorHeight = look.selectorHeight;
    if (style !== Style.TopSelectors && style !== Style.LeftSelectors) return;
    this.m_pagesList = pagesList;
    if (style === Style.TopSelectors) this._BuildTopSelectors(look);
    else this._BuildLeftSelectors(look);
    this.RequestLayoutChangedCallback();
  }

  /** For a view that is not one of the pages, every selector is unmarked and the shown page stays. */
  SelectPage(page: View): void {
    this._Select((entry) => entry.page === page);
  }

  OnPageSelectorSelected(selector: SelectableButtonBase): void {
    this._Select((entry) => entry.selector === selector);
  }

  override OnLayoutChanged(_left: number, _top: number, width: number): void {
    if (this.m_selectorStyle === Style.LeftSelectors) this._ShowColumn(width - this.m_columnWidth >= MIN_PAGE_WIDTH);
    if (this.m_hasColumn) return;
    const selectorWidth = width / this.m_pagesList.length;
    for (const { selector } of this.m_pagesList) selector?.SetWidth(selectorWidth);
    this._FitLabels(selectorWidth);
  }

  /** On a narrow screen, all labels shrink to the size at which the longest one fits. */
  private _FitLabels(room: number): void {
    const size = this.m_selectorTextSize;
    const labels = this.m_pagesList.flatMap(({ selector }) => selector?.GetLabelView() ?? []);
    const boldWidth = (label: TextView) =>
      label.MeasureText(label.GetText(), size) * (label.GetTextWeight() === FontWeight.Bold ? 1 : BOLD_WIDTH);
    const widest = Math.max(1, ...labels.map(boldWidth));
    const inset = this.m_pagesList[0]?.selector?.GetLabelInset() ?? 0;
    const fittingSize = Math.floor((size * (room - inset)) / widest);
    for (const label of labels) label.SetTextSize(Math.min(size, fittingSize));
  }

  private _Select(matches: (entry: PageEntry) => boolean): void {
    for (const entry of this.m_pagesList) {
      entry.selector?.SetSelected(matches(entry));
      if (matches(entry)) this.m_pagesContainer.SelectItem(entry.page);
    }
  }

  private _BuildTopSelectors(look: MultiPageLook): void {
    this.m_selectorPanel.SetHeight(look.topPanelHeight);
    this.FillV([this.m_selectorPanel, this.m_pagesContainer]);
    const selectors = this._AddPages(look, {
      selectedBackgroundColor: look.highlightBackgroundColor,
      unselectedBackgroundColor: look.contentBackgroundColor,
      selectedTextColor: look.highlightForegroundColor,
      unselectedTextColor: look.contentForegroundColor,
      selectionIndicator: false,
    });
    this.m_selectorPanel.FillH(selectors);
  }

  private _BuildLeftSelectors(look: MultiPageLook): void {
    this.m_selectorPanel.SetBackgroundColor(look.inactiveContentBackgroundColor);
    this.AddView(this.m_selectorPanel);
    this.AddView(this.m_pagesContainer);
    const selectors = this._AddPages(look, {
      selectedIndicatorColor: look.highlightBackgroundColor,
      unselectedIndicatorColor: ColorScheme.Transparent,
      selectedBackgroundColor: look.contentBackgroundColor,
      unselectedBackgroundColor: ColorScheme.Transparent,
      selectedTextColor: look.contentForegroundColor,
      unselectedTextColor: look.contentForegroundColor,
      selectionIndicator: true,
    });
    for (const selector of selectors) selector.GetLabelView()?.SetTextAlignment(HorizontalAlignment.Left);
    for (const selector of selectors) this.m_selectorPanel.AddView(selector);
    this.m_columnWidth = look.leftPanelWidth(this.m_selectorPanel);
    this._ShowColumn(true);
  }

  /** Places the selectors in a column beside the pages, or in a row above them. */
  private _ShowColumn(isColumn: boolean): void {
    if (isColumn === this.m_hasColumn) return;
    this.m_hasColumn = isColumn;
    const { m_selectorPanel: panel, m_pagesContainer: pages } = this;
    const selectors = this.m_pagesList.flatMap(({ selector }) => selector ?? []);
    for (const view of [panel, pages, ...selectors]) freeFrame(view);
    for (const selector of selectors) selector.SetHeight(this.m_selectorHeight);
    if (isColumn) this._FitLabels(Number.POSITIVE_INFINITY);
    if (isColumn) panel.SetWidth(this.m_columnWidth);
    else panel.SetHeight(this.m_selectorHeight);

    const [along, across] = isColumn ? [HORIZONTAL, VERTICAL] : [VERTICAL, HORIZONTAL];
    for (const view of [panel, pages]) placeAcross(this, view, across, 0, 0);
    stackFromStart(this, [panel, pages], along, 0, 0);
    for (const selector of selectors) placeAcross(panel, selector, along, 0, 0);
    stackFromStart(panel, selectors, across, 0, null);
  }

  /** Adds every page, hidden, and returns the selectors. */
  private _AddPages(look: MultiPageLook, style: SelectionStyle): SelectableButtonBase[] {
    return this.m_pagesList.map((entry) => {
      const selector = look.createSelector({ ...style }, () => this.OnPageSelectorSelected(selector));
      selector.isTab = true;
      selector.Configure({
        height: look.selectorHeight,
        title: { title: entry.name, color: look.contentForegroundColor, size: look.selectorTextSize },
      });
      entry.selector = selector;
      this.m_pagesContainer.AddItem(entry.page);
      return selector;
    });
  }
}
