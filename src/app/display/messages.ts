import type { NoData } from '../../pyxclientfx/core/bridge/messageTypes';
import type { PackedColor } from '../../pyxclientfx/core/colors';
import type { DisplayItem } from './legend/DisplayItem';

/** A category or a model of the open view. */
export interface ViewedItem {
  id?: string | null;
  name: string;
  description?: string;
  isDisplayed?: boolean;
}

export interface ItemsQuery {
  sort?: boolean;
  /** Another way to ask for sorting; only "Name" is known. */
  orderBy?: string;
  filter?: string;
}

interface ItemsDisplayChange {
  /** False if the ids are those of models. */
  categories: boolean;
  onOff: boolean;
  ids: string[];
}

export interface Elements {
  elementIds: string[];
}

/** The elements that one step has changed. The count and the label are those of the objects that the user chose. */
export interface ElementGroupReport extends Elements {
  objectCount: number;
  instanceLabel?: string;
}

interface IsolationReport extends ElementGroupReport {
  grayed?: boolean;
}

interface AppearanceReport extends ElementGroupReport {
  parentElementIds?: string[];
  colorSet: boolean;
  colorValue: PackedColor;
  transparencySet: boolean;
  /** From 0, opaque, to 1. */
  transparencyValue: number;
}

export interface AppearanceSetup {
  colorEnabled: boolean;
  color: PackedColor;
  transparencyEnabled: boolean;
  transparency: number;
}

/** The contents of a legend that the host asks to be shown. */
export interface HostLegendData {
  hiddenItems?: DisplayItem[];
  isolatedItems?: DisplayItem[];
  appearanceItems?: DisplayItem[];
  /** Not read: JSON turns its rows into copies of those in `appearanceItems`. */
  appearanceMap?: unknown;
  categories?: Record<string, DisplayItem>;
  models?: Record<string, DisplayItem>;
  modePickerChoice?: number;
}

interface FrontClipRequest {
  /** As the user typed it. "0" turns the clip off. */
  clipDistance: string;
  shouldOverrideUnitSystem: boolean;
  masterUnitOverride: number;
  subUnitOverride: number;
}

type Command<Data> = { request: Data; reply: unknown };

declare module '../../pyxclientfx/core/bridge/messageTypes' {
  interface Requests {
    'CnM.Message.GetViewedCategories': { request: ItemsQuery; reply: { categoryList?: ViewedItem[] } | null };
    'CnM.Message.GetViewedModels': { request: ItemsQuery; reply: { modelList?: ViewedItem[] } | null };
    'CnM.Message.ChangeItemsDisplay': Command<ItemsDisplayChange>;
    'Tessivane.Method.UnhideElements': Command<Elements>;
    'Tessivane.Method.UnisolateElements': Command<Elements>;
    'Tessivane.Method.RemoveGrayout': Command<Elements>;
    'Tessivane.Command.PreviewHiddenElements': Command<Elements>;
    'Tessivane.Command.ClearPreviewHiddenElements': Command<NoData>;
    'Tessivane.Command.ClearElementAppearance': Command<Elements>;
    'Tessivane.Command.ClearAllAppearanceOverrides': Command<NoData>;
    'Tessivane.Command.SetupAppearance': Command<AppearanceSetup>;
    'Tessivane.Command.SetAppearance': Command<{ apply: boolean }>;
    'Tessivane.Message.SetClipFrontDistance': Command<FrontClipRequest>;
  }

  interface Events {
    'CnM.Message.ItemsDisplayChanged': ItemsDisplayChange;
    'Tessivane.Message.Elements.Hidden': ElementGroupReport;
    'Tessivane.Message.Elements.ShowHidden': NoData | null;
    'Tessivane.Method.UnhideElements': Elements;
    'Tessivane.Message.Elements.Isolated': IsolationReport;
    'Tessivane.Message.Elements.ClearIsolated': NoData | null;
    'Tessivane.Method.UnisolateElements': Elements;
    'Tessivane.Message.Elements.AppearanceUpdated': AppearanceReport;
    /** No element is recoloured any more. A host that never clears overrides by itself need not send it. */
    'Tessivane.Message.Elements.ClearAppearance': NoData | null;
    'ItemDisplay.Messages.CreateLegend': HostLegendData | null;
    'ItemDisplay.Messages.CloseLegend': { disable?: boolean } | null;
    'ItemDisplay.Messages.ShowLegend': null;
    'ItemDisplay.Messages.HideLegend': null;
  }
}
