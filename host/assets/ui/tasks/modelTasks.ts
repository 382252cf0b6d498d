import { ComparisonState } from '../../../engine/comparison/ComparisonTool';
import type { ItemConfiguration, PageItem, TaskManagerConfiguration, ToolItem } from '../../../ui/tasks/configuration';
import { screenTexts } from '../strings';
import { startClashReview } from './clashTasks';
import { display } from './displayTools';
import { measure } from './measureTools';
import {
  clearSelection,
  collaborate,
  compare,
  compass,
  fit,
  layoutPicker,
  navigation,
  perspective,
  search,
  select,
  standardViews,
  virtualMouse,
  walk,
  zoomToSelection,
} from './tools';

/** Four fit across a phone, beside the tabs of the panels. */
const commonItems: ItemConfiguration[] = [select, clearSelection, zoomToSelection, fit];

/** Drawings and viewpoints, without leaving the model. */
const documents: PageItem = {
  id: 'KelvraIndex',
  isPage: true,
  label: screenTexts.viewsAndDocuments,
  tooltip: screenTexts.chooseViewOrDocument,
  iconPath: 'backstage_index.png',
};

// What users have switched on in another task stays on, and can be switched off in this one.
const endComparison: ToolItem = {
  ...compare,
  id: 'Tool.EndComparison',
  visibleWhen: { state: ComparisonState.IsActive },
};
const endVirtualMouse: ToolItem = { ...virtualMouse, id: 'Tool.EndVirtualMouse', visibleWhen: 'isVirtualMouseOn' };

/** The tools around the 3D model, in a set for each kind of work. */
export const modelTasks: TaskManagerConfiguration = {
  id: 'taskManager',
  classId: 'TaskManager',
  position: 'topLeft',
  label: screenTexts.tools,
  iconPath: 'task_review.png',
  isFreeform: true,
  cornerItem: 'ApplicationButton',
  buttons: [compass],
  tasks: [
    {
      id: 'Task.Review',
      label: screenTexts.review,
      tooltip: screenTexts.reviewTooltip,
      iconPath: 'task_review.png',
      commonItems,
      items: [
        navigation,
        standardViews,
        display,
        measure,
        search,
        startClashReview,
        collaborate,
        compare,
        walk,
        perspective,
        virtualMouse,
        layoutPicker,
      ],
    },
    {
      id: 'Task.SiteVisit',
      label: screenTexts.siteVisit,
      tooltip: screenTexts.siteVisitTooltip,
      iconPath: 'task_site_visit.png',
      commonItems,
      items: [walk, measure, search, documents, layoutPicker, endComparison, endVirtualMouse],
    },
    {
      id: 'Task.Coordination',
      label: screenTexts.coordination,
      tooltip: screenTexts.coordinationTooltip,
      iconPath: 'task_coordination.png',
      commonItems,
      items: [standardViews, display, measure, startClashReview, compare, collaborate, layoutPicker, endVirtualMouse],
    },
  ],
};
