import type { ContentDisplayType } from '../../../../src/pyxclientfx/presentation/contentModel/ContentDescriptor';
import type { ContentRequest, DescriptorRequest } from '../../../../src/pyxclientfx/presentation/messages';
import type { Bridge } from '../../../bridge/Bridge';
import type { Engine } from '../../Engine';
import { propertyLengthUnit, type SettingsStore } from '../../settings/appSettings';
import type { Viewing } from '../../Viewing';
import type { Presentation } from '../Presentation';
import { ContentSet } from './ContentSet';

/** The one rule set that has content but no hierarchy. All rule sets give the same content. */
const PROPERTIES_RULE_SET = 'Properties';

interface ContentHost {
  readonly bridge: Bridge;
  readonly engine: Engine;
  readonly viewing: Viewing;
  readonly presentation: Presentation;
  readonly stores: SettingsStore;
}

/** Serves the requests of tables and property panes. While no model is open, there are no fields and no items. */
export function serveContent({ bridge, engine, viewing, presentation, stores }: ContentHost): void {
  /** The content that each kind of view asked for last. */
  const latest = new Map<ContentDisplayType, ContentSet>();

  function contentFor(displayType: ContentDisplayType, { SelectionInfo, Options }: DescriptorRequest | ContentRequest) {
    const { model } = engine;
    if (!model) return undefined;
    const rulesetId = Options?.RulesetId ?? '';
    if (rulesetId !== PROPERTIES_RULE_SET && !presentation.hierarchy(rulesetId))
      throw new Error(`There is no rule set "${rulesetId}"`);
    // A table clears the sub-selection after each new selection, and a pane must then go on showing that selection.
    const marked = SelectionInfo.IsSubSelection ? presentation.selectedElements(true) : [];
    const selected = marked.length > 0 ? marked : presentation.selectedElements(false);
    const unit = propertyLengthUnit(stores, model);
    const cached = latest.get(displayType);
    if (cached?.chosenUnit === unit && areEqual(cached.selected, selected)) return cached;
    const content = new ContentSet(model, displayType, selected, unit);
    latest.set(displayType, content);
    return content;
  }

  bridge.onWork('PyxClientFx.Presentation.Messages.GetContentDescriptor', (request) => {
    const { PreferredDisplayType } = request;
    const content = contentFor(PreferredDisplayType, request);
    return content?.describe() ?? { PreferredDisplayType, Fields: [], SortingFieldIndex: -1, ContentFlags: 0 };
  });
  bridge.onWork('PyxClientFx.Presentation.Messages.GetContentSetSize', (request) => {
    const { Descriptor } = request;
    return contentFor(Descriptor.PreferredDisplayType, request)?.count(Descriptor) ?? 0;
  });
  bridge.onWork('PyxClientFx.Presentation.Messages.GetContent', (request) => {
    const { Descriptor, PageOptions } = request;
    const content = contentFor(Descriptor.PreferredDisplayType, request);
    return content?.page(Descriptor, PageOptions) ?? { Descriptor: { ...Descriptor, Fields: [] }, ContentSet: [] };
  });
  bridge.onWork('PyxClientFx.Presentation.Messages.SaveValueChange', () => {
    throw new Error('The properties of a packaged model are read-only');
  });

  engine.onOpen(() => () => latest.clear());
  // The scripts hear nothing of a silent selection, so their next page would not belong with the cached ones.
  viewing.selectionChanged.subscribe((_scene, origin) => {
    if (origin === 'silent' && latest.size > 0) presentation.sendUpdate({ Content: { FullUpdateRecords: ['*'] } });
  });
}

function areEqual(a: readonly number[], b: readonly number[]): boolean {
  return a.length === b.length && a.every((element, index) => element === b[index]);
}
