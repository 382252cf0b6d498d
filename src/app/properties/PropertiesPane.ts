/*
 * Shows the properties of one element as expandable sections and its links as a flat list, with a
 * toolbar to switch between them. `SetElementInfo` copies a record into fields, `FilterProperties`
 * derives the visible sections from these, and `SetMode` decides which list appears. The lists
 * pull their rows from those fields through callbacks, so new data must be in place before a list
 * is told its counts. The mode is static and so outlives a pane, while the element's data belongs
 * to the instance. Row menus lead on to `findSimilar` or to copying the value.
 */
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { sendWithoutReply } from '../../pyxclientfx/core/bridge/send';
import { HorizontalAlignment, LineBreakMode, PresentForContextPosition } from '../../pyxclientfx/core/enums';
import { localeTag } from '../../pyxclientfx/core/locale';
import { LOGI } from '../../pyxclientfx/core/log';
import { ExpandableListView } from '../../pyxclientfx/lists/ExpandableListView';
import { ListView } from '../../pyxclientfx/lists/ListView';
import { TextView } from '../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../pyxclientfx/theming/ColorScheme';
import { LayoutScheme } from '../../pyxclientfx/theming/LayoutScheme';
import { PlatformTextStyles, type TextStyle } from '../../pyxclientfx/theming/platformStyles';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { setShown } from '../../pyxclientfx/views/helpers/setShown';
import { View } from '../../pyxclientfx/views/View';
import { ColorScheme as LibraryColorScheme } from '../../yarrowui/core/ColorScheme';
import { uiContext } from '../../yarrowui/core/uiContext';
import { PyxClientFxUiHorizontalPicker } from '../../yarrowui/pickers/PyxClientFxUiHorizontalPicker';
import { IconButton } from '../kit/buttons/IconButton';
import { copyText, menuPointOf, showMenu } from '../kit/lists/rowMenu';
import { SectionHeader } from '../kit/lists/SectionHeader';
import { MODEL_STAGE } from '../kit/stageIds';
import { dropTemporaryColorCoding } from '../search/slots';
import type { ElementId } from '../selection/messages';
import { SelectionSetManager } from '../selection/SelectionSetManager';
import { TessivaneUi } from '../shell/TessivaneUi';
import { findSimilar } from './findSimilar';
import { copyLabelsByClass, labelsOf } from './labelsByClass';
import type { ClassInfo, ElementInfo, HierarchyDirection, LabelsByClass, LinkInfo } from './messages';
import { filterSections, labelProperties, type Property } from './propertySections';
import { highlightPressedRow, paintRow, ROW_HEIGHT } from './rows/highlight';
import { LinkRow } from './rows/LinkRow';
import { PropertyRow } from './rows/PropertyRow';
import { PropertySettingsPane } from './settings/PropertySettingsPane';
import { openSettingsDialog } from './settings/settingsDialogs';
import { PropertiesUi } from './strings';

/**
 * The picker hands its choice index straight to `SetMode`, so this number must match the position
 * of the first icon in `_FillToolbar`.
 */
const PROPERTIES_MODE = 0;
/** Keeps long labels clear of the widget's settings corner. */
const LABEL_INSET = 32;

/**
 * The object is taken when the module loads, but the texts on it are read later, when a pane is
 * built or a menu opens.
 */
const { l10n } = PropertiesUi;

/** Shows the properties or the links of the selected element. */
export class PropertiesPane extends ContainerView {
  /** The list that all panes show: 0 for the properties, 1 for the links. */
  private static s_selectedPropertiesMode = PROPERTIES_MODE;

  /** Null until the first element is shown. */
  sections: Property[][] | null = null;
  /**
   * Entry n names section n of `sections`, before filtering.
   */
  sectionLabels: string[] = [];
  filteredSections: Property[][] = [];
  /**
   * Runs parallel to `filteredSections`: the header of section n reads entry n, so the two are
   * replaced together.
   */
  private filteredSectionLabels: string[] = [];
  /**
   * `findSimilar` looks up a property's `ClassKey` here and does nothing if the class is missing.
   */
  qxClasses = new Map<string, ClassInfo>();
  primaryClassKey = '';
  primaryInstanceId: ElementId = '';
  /** The first hit of the last search, as it was when the element arrived. */
  elementId?: ElementId;
  hideEmptyProperties = false;
  /**
   * Both maps are keyed by class, but filtering applies just the labels stored under
   * `primaryClassKey`.
   */
  filteredProperties: LabelsByClass = {};
  favoriteProperties: LabelsByClass = {};
  pyxLinks: LinkInfo[] = [];

  readonly instanceLabel = createLabel('InstanceLabel', PlatformTextStyles.Current.Title);
  private readonly classLabel = createLabel('ClassLabel', PlatformTextStyles.Current.Body1);
  readonly toolbar = new ContainerView();
  /**
   * This call runs while the fields are still being set up, so `_CreateHierarchyButton` must not
   * read fields declared further down.
   */
  private readonly navigateToParentBtn = this._CreateHierarchyButton(
    'up',
    'arrow_parent_24.png',
    l10n.TOOLTIP_SelectParent,
  );
  private readonly navigateToChildrenBtn = this._CreateHierarchyButton(
    'down',
    'arrow_child_24.png',
    l10n.TOOLTIP_SelectChild,
  );
  private readonly propPyxLinksPicker = new PyxClientFxUiHorizontalPicker();
  private readonly propertySettingsBtn = new IconButton(
    () => this.OnPropertySettings(),
    'cog.png',
    l10n.TOOLTIP_PropertySettings,
  );
  readonly propertiesListView = new ExpandableListView();
  private readonly pyxLinksListView = new ListView();
  private readonly m_noLinksLabel = createLabel('NoLinksLabel', PlatformTextStyles.Current.Title);

  constructor() {
    super();
    this.Configure({
      id: 'PropertiesContainer',
      background: ColorScheme.Current.WidgetBackground,
      drawerIcon: 'info.png',
      drawerTooltip: l10n.TOOLTIP_Properties,
      drawerPriority: 0,
    });
    this.instanceLabel.SetTextLineBreakMode(LineBreakMode.TruncateMiddle);
    this.toolbar.SetHeight(LayoutScheme.Current.AppBarHeight);
    this.FillV([this.instanceLabel, this.classLabel, this.toolbar], 0, LayoutScheme.Current.SmallMargin, 0, null);
    this._FillToolbar();
    // Both lists take up the same area below the toolbar. `SetMode` shows at most one of them.
    this._AddPropertyList();
    this._AddLinkList();
    // This concerns the model rather than the element shown: it puts the model's information on
    // `TessivaneUi` for other code and leaves the lists as they are.
    this.Lifetime.OnMessage('Tessivane.FrontStage.Message.ModelOpened', ({ modelInfo }) => {
      LOGI('properties: Tessivane.FrontStage.Message.ModelOpened');
      TessivaneUi.ModelInfo = modelInfo;
      dropTemporaryColorCoding();
    });
  }

  /** Replaces everything that the pane shows. The record is left unchanged. */
  SetElementInfo(info: ElementInfo): void {
    // The array is copied so that later changes to it cannot reach the record.
    this.sectionLabels = [...info.sectionLabels];
    this.sections = labelProperties(info.sections, info.sectionLabels);
    // Without display information the map is empty, and find similar then has no effect for this
    // element.
    this.qxClasses = new Map(Object.entries(info.qxDisplayInfo?.Classes ?? {}));
    this.primaryClassKey = info.primaryClassKey;
    this.primaryInstanceId = info.primaryInstanceId;
    this.instanceLabel.SetText(info.FromConstructionDomain ? info.displayLabel : info.primaryInstanceLabel);
    this.classLabel.SetText(info.FromConstructionDomain ? info.subDisplayLabel : info.primaryQxClassLabel);
    // Stored now because `findSimilar` sends this id with its request, whatever the selection is
    // by then.
    this.elementId = SelectionSetManager.GetSelectedElementId();
    // A missing flag counts as off, here and for the two hierarchy buttons below.
    this.hideEmptyProperties = info.hideEmptyProperties === true;
    this.filteredProperties = copyLabelsByClass(info.propertySettings?.filteredProperties);
    this.favoriteProperties = copyLabelsByClass(info.propertySettings?.favoriteProperties);
    // `||` also replaces an empty description: a link with `Descr` '' and `Name` 'Manual' gets the
    // description 'Manual'. The spread makes a new object, so the record keeps its own.
    this.pyxLinks = (info.pyxLinks ?? []).map((link) => ({ ...link, Descr: link.Descr || link.Name }));
    // Must follow the assignments above, since it reads the sections, their labels, the class key
    // and the settings from the fields.
    this.FilterProperties();
    this.pyxLinksListView.SetItemCount(this.pyxLinks.length);
    setShown(this.navigateToParentBtn, info.HasParent === true);
    setShown(this.navigateToChildrenBtn, info.HasChildren === true);
    // Comes last because visibility depends on the filtered sections and the number of links. It
    // also leaves the user in the mode chosen earlier, even for another element.
    this.SetMode(PropertiesPane.s_selectedPropertiesMode);
  }

  /** Takes effect with the next `FilterProperties`. */
  SetFilteredProperties(hidden: LabelsByClass): void {
    this.filteredProperties = hidden;
  }

  /** Takes effect with the next `FilterProperties`. */
  SetFavoriteProperties(favorites: LabelsByClass): void {
    this.favoriteProperties = favorites;
  }

  /** Takes effect with the next `FilterProperties`. */
  SetHideEmptyProperties(hidesEmpty: boolean): void {
    this.hideEmptyProperties = hidesEmpty;
  }

  /** Rebuilds the sections that are shown, and expands them all. */
  FilterProperties(): void {
    // Filtering starts from the full `sections` each time, not from the previous result, so a
    // property that is no longer hidden comes back.
    const { sections, labels } = filterSections(
      { sections: this.sections ?? [], labels: this.sectionLabels },
      {
        hidden: labelsOf(this.filteredProperties, this.primaryClassKey),
        favorites: labelsOf(this.favoriteProperties, this.primaryClassKey),
        favoritesLabel: l10n.LABEL_Favorites,
        hidesEmpty: this.hideEmptyProperties,
      },
    );
    this.filteredSections = sections;
    this.filteredSectionLabels = labels;
    const list = this.propertiesListView;
    // Runs before the early return below, so that a list which keeps its old sections on Android
    // is at least out of sight.
    setShown(list, this._ShowsPropertyList());
    // Android's list cannot be left without sections.
    if (sections.length === 0 && uiContext().IsAndroidPlatform()) return;
    // The section count comes first because the loop addresses sections by index.
    list.SetSectionCount(sections.length, true);
    for (const [index, section] of sections.entries()) {
      list.SetItemCount(section.length, index, true);
      list.ExpandSection(index, true);
    }
    list.Update();
  }

  /**
   * Redraws the rows from the present fields. It does not filter again, so changed settings need
   * `FilterProperties` instead.
   */
  Refresh(): void {
    this.propertiesListView.Update();
    this.pyxLinksListView.Update();
  }

  SetMode(mode: number): void {
    // Stored before the check for an element, so a choice made while the pane is still empty takes
    // effect with the first `SetElementInfo`.
    PropertiesPane.s_selectedPropertiesMode = mode;
    if (!this.sections) return;
    setShown(this.propertiesListView, this._ShowsPropertyList());
    setShown(this.pyxLinksListView, mode !== PROPERTIES_MODE);
    // In link mode with no links, this label appears over the empty list. In property mode with no
    // sections left, neither list nor label is shown.
    setShown(this.m_noLinksLabel, mode !== PROPERTIES_MODE && this.pyxLinks.length === 0);
    this.OnPageSelected();
  }

  /**
   * Moves the focus to the list that belongs to the mode, subject to the check in `focus`.
   */
  OnPageSelected(): void {
    focus(
      PropertiesPane.s_selectedPropertiesMode === PROPERTIES_MODE ? this.propertiesListView : this.pyxLinksListView,
    );
  }

  /**
   * No reply is awaited and the pane changes nothing itself. It goes on showing the present
   * element until `SetElementInfo` is called.
   */
  private NavigateElementHierarchy(direction: HierarchyDirection): void {
    sendWithoutReply('Tessivane.Method.NavigateHierarchy', { direction });
  }

  private OnPropertySettings(): void {
    if (!this.sections) return;
    // Uses the unfiltered sections, so that hidden properties are offered too and can be shown
    // again. `flat` returns a new array, so sorting it in place leaves the order within `sections`
    // alone.
    const properties = this.sections.flat().sort((a, b) => a.DisplayLabel.localeCompare(b.DisplayLabel, localeTag()));
    openSettingsDialog(
      new PropertySettingsPane(properties, this.primaryClassKey, this.filteredProperties, this.favoriteProperties),
    );
  }

  /** The menu stays with its property, even if another element arrives while it is open. */
  public OnContextMenu(row: View, property: Property): void {
    // Without a current front stage the id is undefined, which also ends here.
    if (getManager().Frontstage()?.GetFrontstageId() !== MODEL_STAGE) return;
    const entries = [
      { Title: l10n.Text_FindSimilar, run: () => this.OnFindSimilarContextMenu(property) },
      { Title: l10n.Text_CopyText, run: () => copyText(property.value) },
    ];
    // The index counts in the order of `entries`. Title and action sit in the same object, so
    // entries can be added or moved without a second list to adapt.
    const menu = showMenu(entries, menuPointOf(row), PresentForContextPosition.Top, (index) => entries[index].run());
    this.Lifetime.Own(menu);
  }

  // Searching

  OnFindSimilarContextMenu(property: Property): void {
    findSimilar(this, property);
  }

  // Rows

  private _ShowsPropertyList(): boolean {
    // Both `FilterProperties` and `SetMode` ask this, so the list stays hidden if a filter empties
    // it, whichever of them ran last.
    return PropertiesPane.s_selectedPropertiesMode === PROPERTIES_MODE && this.filteredSections.length > 0;
  }

  private _ConfigurePropertyRow(row: PropertyRow, position: number, section: number): void {
    const list = this.propertiesListView;
    // The list may ask for a row that the current sections no longer have, for instance when
    // Android keeps its old sections. Such a row is hidden, and shown again once it is configured
    // for an existing property.
    const property = this.filteredSections[section]?.[position];
    setShown(row, property !== undefined);
    if (!property) return;
    // The callbacks capture this property and position, so they must be replaced whenever the row
    // is reused for another one.
    row.ShowProperty(property, {
      select: () => list.OnItemPressed(row, position, section),
      openMenu: () => this.OnContextMenu(row, property),
    });
    paintRow(row, list.IsSelected(position, section));
  }

  /**
   * Positions index `pyxLinks` directly, since this list has neither sections nor a filter.
   */
  private _ConfigureLinkRow(row: LinkRow, position: number): void {
    const list = this.pyxLinksListView;
    const link = this.pyxLinks[position];
    if (link) row.ShowLink(link, () => list.OnItemPressed(row, position));
    paintRow(row, list.IsSelected(position));
  }

  // Construction

  private _CreateHierarchyButton(direction: HierarchyDirection, icon: string, tooltip: string): IconButton {
    const button = new IconButton(() => this.NavigateElementHierarchy(direction), icon, tooltip);
    // Stays hidden until `SetElementInfo` reports a parent or children to go to.
    button.Hide();
    return button;
  }

  private _FillToolbar(): void {
    const { AppBarHeight, AppBarIconSize } = LayoutScheme.Current;
    const { toolbar, navigateToParentBtn, navigateToChildrenBtn, propertySettingsBtn } = this;
    const picker = this.propPyxLinksPicker;
    picker.ConfigureFromTheme(LibraryColorScheme.Light);
    picker.SetDimensions(2 * AppBarHeight, AppBarIconSize);
    picker.SetIcons('item_list.png', 'pyx_links.png');
    picker.SetTooltips(l10n.TOOLTIP_ItemList, l10n.TOOLTIP_PyxLinks);
    // Selected before the handler is attached, so setting the initial choice cannot run `SetMode`
    // on a half-built pane.
    picker.SelectChoice(PropertiesPane.s_selectedPropertiesMode);
    picker.OnChoicePicked = (index) => this.SetMode(index);
    navigateToParentBtn.LeftEdgeMidpoint().Align(toolbar.LeftEdgeMidpoint());
    navigateToChildrenBtn.LeftEdgeMidpoint().Align(navigateToParentBtn.RightEdgeMidpoint());
    picker.Midpoint().Align(toolbar.Midpoint());
    propertySettingsBtn.RightEdgeMidpoint().Align(toolbar.RightEdgeMidpoint());
    for (const view of [navigateToParentBtn, navigateToChildrenBtn, picker, propertySettingsBtn]) toolbar.AddView(view);
  }

  private _AddPropertyList(): void {
    const list = this.propertiesListView;
    // The callback looks up the field at each call, so it finds the new array after
    // `FilterProperties` has replaced the old one.
    SectionHeader.UseIn(list, (section) => this.filteredSectionLabels[section]);
    list.CreateItemView = () => new PropertyRow();
    list.ConfigureItemView = (row: PropertyRow, position, section) =>
      this._ConfigurePropertyRow(row, position, section);
    this._AddList(list, 'PropertiesList', true);
  }

  private _AddLinkList(): void {
    const list = this.pyxLinksListView;
    list.CreateItemView = () => new LinkRow();
    list.ConfigureItemView = (row: LinkRow, position) => this._ConfigureLinkRow(row, position);
    this._AddList(list, 'PyxLinksList', false);
    const label = this.m_noLinksLabel;
    label.SetText(l10n.Text_NoLinks);
    label.AlignLeftToLeft(list);
    label.AlignRightToRight(list);
    label.VerticalAxisCenterline().Align(list.VerticalAxisCenterline());
    // `SetMode` decides when to show it, once the number of links is known.
    label.Hide();
    this.AddView(label);
  }

  /**
   * Shared set-up for both lists. The row callbacks are assigned by the caller beforehand, and
   * entering a list with the pointer gives it the focus.
   */
  private _AddList(list: ListView | ExpandableListView, id: string, handlesPointerEnter: boolean): void {
    list.Configure({ id, rowHeight: ROW_HEIGHT });
    highlightPressedRow(list);
    list.OnPointerEnter = () => {
      focus(list);
      return handlesPointerEnter;
    };
    list.FitInView(this);
    list.AlignTopToBottom(this.toolbar);
    // Nothing is shown until an element arrives, because `SetMode` returns early before that.
    list.Hide();
  }
}

function createLabel(id: string, style: TextStyle): TextView {
  const label = new TextView();
  label.Configure({
    id,
    margin: [LABEL_INSET, 0, LABEL_INSET, 0],
    text: { style, alignment: HorizontalAlignment.Center },
  });
  label.GetHeightFromPlatformTarget();
  return label;
}

/**
 * The one way in which this pane takes the focus, so the check covers mode changes and pointer
 * entry alike. Inside this module the name hides the browser's global `focus`.
 */
function focus(list: View): void {
  if (!TessivaneUi.ShouldIgnoreSetFocus()) View.SetFocusedView(list);
}
