/*
 * Answers the scripts' requests to list and switch models, categories and sub-categories, working
 * on whichever view is active when a request arrives. What is switched off is kept by the view as
 * sets of ids, and the lists are built by checking the model's groups against those sets.
 * Announcements don't come from the request handlers: they follow from comparing the sets before
 * and after each change that the viewports report.
 */
import type { ItemsQuery, ViewedItem } from '../../../src/app/display/messages';
import type { CategoryRecord } from '../../../src/pyxclientfx/statusbar/composition/messages';
import type { Bridge } from '../../bridge/Bridge';
import { compareNames } from '../../language/formats';
import type { Group, Id } from '../model/types';
import type { Scene } from '../scene/Scene';
import type { ModelView } from '../view/ModelView';
import type { Viewports } from '../view/Viewports';

/** Lists and switches the models, categories and sub-categories of the active view, and announces every switch. */
export function serveCategories(bridge: Bridge, viewports: Viewports): void {
  // Two messages share this. One passes the user's query on, the other asks for all models sorted
  // by name.
  const listModels = (query: ItemsQuery) => {
    const view = viewports.requireView();
    return list(view.scene.model.models, view.listSwitchedOff('hiddenModels'), query);
  };
  bridge.onWork('CnM.Message.GetViewedModels', (query) => ({ modelList: listModels(query) }));
  bridge.onWork('CnM.Message.GetViewedCategories', (query) => {
    const view = viewports.requireView();
    const hidden = view.listSwitchedOff('hiddenCategories');
    return { categoryList: list(view.scene.model.categories, hidden, query) };
  });
  // The ids become strings because the sets of what is off are searched by the groups' string ids.
  bridge.onWork('CnM.Message.ChangeItemsDisplay', ({ categories, onOff, ids }) =>
    viewports.requireView().setDisplayed(categories ? 'hiddenCategories' : 'hiddenModels', ids.map(String), onOff),
  );

  bridge.onWork('PyxClientFx.Message.RequestModelList', () => listModels({ sort: true }));
  bridge.onWork('PyxClientFx.Message.RequestCategoryDisplayList', () => describeCategories(viewports.requireView()));
  // The message says what is invisible, while setDisplayed takes what is shown, hence the
  // negation.
  bridge.onWork('PyxClientFx.Message.SetSubCategoryDisplayValue', ({ id, appearance }) =>
    viewports.requireView().setDisplayed('hiddenSubCategories', [String(id)], !appearance.invisible),
  );

  announceSwitches(bridge, viewports);
}

/** The filter matches any part of the name or the description, in any case. */
function list(groups: Group[], hidden: ReadonlySet<Id>, { sort, orderBy, filter = '' }: ItemsQuery) {
  // Without a filter this is the empty string, which every text includes, so all groups pass.
  const wanted = filter.trim().toLowerCase();
  return (sort || orderBy === 'Name' ? byName(groups) : groups)
    .filter(({ name, description }) => [name, description].some((text) => text.toLowerCase().includes(wanted)))
    .map((group) => ({ ...group, isDisplayed: !hidden.has(group.id) }) satisfies ViewedItem);
}

function describeCategories(view: ModelView): CategoryRecord[] {
  const { model } = view.scene;
  // Sorted once here, as filtering keeps the order within each category.
  const subCategories = byName(model.subCategories);
  const hiddenCategories = view.listSwitchedOff('hiddenCategories');
  const hiddenSubCategories = view.listSwitchedOff('hiddenSubCategories');
  return byName(model.categories).map((category) => ({
    id: category.id,
    label: category.name,
    isDisplayed: !hiddenCategories.has(category.id),
    subCategories: subCategories
      .filter(({ categoryId }) => categoryId === category.id)
      .map(({ id, name }) => ({ id, label: name, appearance: { invisible: hiddenSubCategories.has(id) } })),
  }));
}

/**
 * Sorts a copy, because the lists passed in belong to the model and their own order is used when
 * no sorting is asked for.
 */
function byName<T extends { name: string }>(items: T[]): T[] {
  return [...items].sort((a, b) => compareNames(a.name, b.name));
}

/** Compares what is off, so it does not matter who made a switch, or whether another viewport became the active one. */
function announceSwitches(bridge: Bridge, viewports: Viewports): void {
  let known: { scene: Scene; models: ReadonlySet<Id>; categories: ReadonlySet<Id> } | undefined;

  // If A and B were off before and B and C are off after, this sends C as switched off and A as
  // switched on. B is in both sets and isn't mentioned.
  const announce = (categories: boolean, before: ReadonlySet<Id>, after: ReadonlySet<Id>) => {
    const send = (onOff: boolean, ids: Id[]) => {
      if (ids.length > 0) bridge.send('CnM.Message.ItemsDisplayChanged', { categories, onOff, ids });
    };
    send(false, without(after, before));
    send(true, without(before, after));
  };

  viewports.activeSwitchesChanged.subscribe(() => {
    const view = viewports.activeView;
    // The last state has to be taken before it is replaced below. It is replaced even if nothing
    // gets announced, so that the next comparison starts from here.
    const before = known;
    known = view
      ? {
          scene: view.scene,
          models: view.listSwitchedOff('hiddenModels'),
          categories: view.listSwitchedOff('hiddenCategories'),
        }
      : undefined;
    // The first state of a scene only serves as the baseline. Ids of different scenes are not
    // compared, and without an active view the baseline is dropped.
    if (!known || known.scene !== before?.scene) return;
    announce(true, before.categories, known.categories);
    announce(false, before.models, known.models);
  });
}

function without(ids: ReadonlySet<Id>, excluded: ReadonlySet<Id>): Id[] {
  return [...ids].filter((id) => !excluded.has(id));
}
