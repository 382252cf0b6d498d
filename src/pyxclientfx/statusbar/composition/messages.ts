/*
 * Describes the data that the view composition field and its pickers exchange with the host, and
 * ties each message name to the types of its request and reply. It holds types only and has no
 * effect at run time.
 */
import type { NoData } from '../../core/bridge/messageTypes';

export interface SelectedContentInfo {
  /** Present, with any value, if the content is a model view. */
  isPyxView?: unknown;
  name?: string;
  initialViewGroupName?: string;
}

/**
 * ModelPickerDialog writes isDisplayed on each press, so a row that is configured again shows the
 * latest choice.
 */
export interface ModelRecord {
  id: string;
  name: string;
  isDisplayed: boolean;
}

/** The scripts send it back whole, because the host decides which members identify the sub-category. */
export interface SubCategoryRecord {
  id?: string | number;
  label: string;
  appearance: { invisible: boolean };
}

export interface CategoryRecord {
  id: string | number;
  label: string;
  isDisplayed: boolean;
  subCategories: SubCategoryRecord[];
}

type ViewFlagName = 'fill' | 'grid' | 'acs' | 'visEdges' | 'hidEdges' | 'shadows';

export interface DisplayStyleRecord {
  isSpatialView: boolean;
  isCameraView: boolean;
  /**
   * A flag that is missing shows as a box that is off.
   */
  flags: { renderMode?: number } & Partial<Record<ViewFlagName, boolean>>;
  /**
   * The boxes for sky and ground need the outer display as well: with display false and
   * sky.display true, the sky box is off.
   */
  env: { display: boolean; sky: { display: boolean }; ground: { display: boolean } };
}

/**
 * Merges these entries into the interfaces of the bridge's own module, next to those declared
 * elsewhere.
 */
declare module '../../core/bridge/messageTypes' {
  interface Requests {
    'PyxClientFx.Message.RequestSelectedContentInfo': { request: NoData; reply: SelectedContentInfo };
    'PyxClientFx.Message.RequestModelList': { request: { orderBy: string; idFormat: string }; reply: ModelRecord[] };
    'PyxClientFx.Message.RequestCategoryDisplayList': { request: { orderBy: string }; reply: CategoryRecord[] };
    'PyxClientFx.Message.SetSubCategoryDisplayValue': { request: SubCategoryRecord; reply: unknown };
    'PyxClientFx.Message.RequestDisplayStyleInfo': { request: null; reply: DisplayStyleRecord };
    'PyxClientFx.Message.ApplyViewSetting': {
      /**
       * The value is a number for renderMode and a boolean for the check boxes.
       */
      request: { propertyName: string; propertyValue: boolean | number };
      reply: unknown;
    };
  }

  interface Events {
    'PyxClientFx.Message.OnSelectedViewPortChanged': SelectedContentInfo;
  }
}
