import type { StatusBarContent, StatusFieldItem } from '../../src/pyxclientfx/statusbar/messages';
import { TOOL_PROMPT_FIELD } from '../engine/status/Status';
import type { NativeView } from '../views/NativeView';
import type { ConfiguredUi } from './ConfiguredUi';
import type { WidgetConfiguration } from './configuration';

/** The load parameters for one class of screens, by field. */
type FieldParams = Record<string, object>;

export interface StatusBarConfiguration extends WidgetConfiguration {
  /** The ids of the fields that the host fills, and the registered names of the others, from left to right. */
  fields: string[];
  /** The fields in which the host shows an icon, with its name. They are hidden while they have no text. */
  icons?: Record<string, string>;
  /** The fields that are hidden where not all fit, the one to hide first at the start. The prompt goes before them. */
  dispensable?: string[];
  wide: { minScreenWidth: number; params: FieldParams };
  narrow: { params: FieldParams };
}

/** How a bar is fitted to the screen. */
interface Fit {
  hidden: Set<string>;
  /** The width of the prompt's text. */
  promptWidth: number;
}

/** The scripts put at least this much between the fields, and the margin before the first. */
const GAP = 8;
const MARGIN = 16;
/** The gap and the padding at either side of the prompt's text. */
const PROMPT_FRAME = 24;
const MAX_PROMPT_WIDTH = 360;
const MIN_PROMPT_WIDTH = 80;

/** Fields size themselves, so the host hides those that don't fit and gives the tool's prompt the room that is left. */
export function serveStatusBars(ui: ConfiguredUi): void {
  const { clock, laidOut, screen, screenWidthChanged, status, viewing, views, visibilityChanged } = ui.host;
  const bars = new Map<string, StatusBarConfiguration>();
  const openBars = () => [...bars].filter(([uniqueId]) => ui.isControlOpen(uniqueId));
  const fitBar = (bar: StatusBarConfiguration) => {
    const fields = [...views.values()].filter((view) => bar.fields.includes(view.nativeId));
    const silent = Object.keys(bar.icons ?? {}).filter((id) => !status.iconOf(id)?.info);
    // Some buttons show only while there is something to open. Their empty fields would leave holes in the row.
    silent.push(...fields.filter(isEmpty).map(({ nativeId }) => nativeId));
    return fitFields(bar, screen.width, new Map(fields.map((field) => [field.nativeId, field.frame.width])), silent);
  };
  /** The arrangement that each bar has, as JSON, by configuration id: stages that list the same id share one bar. */
  const arrangements = new Map<string, string>();

  const refit = () => {
    for (const [uniqueId, bar] of openBars()) {
      const { hidden, promptWidth } = fitBar(bar);
      const content = arrangeFields(bar, screen.width, promptWidth);
      const display = bar.fields.map((id) => ({ StatusFieldId: id, isVisible: !hidden.has(id) }));
      const arrangement = JSON.stringify([content, display]);
      if (arrangements.get(bar.id) === arrangement) continue;
      arrangements.set(bar.id, arrangement);
      ui.notify(uniqueId, 'refreshItemLayout', content);
      ui.notify(uniqueId, 'refreshItemDisplay', display);
    }
  };

  screenWidthChanged.subscribe(refit);
  status.iconChanged.subscribe(refit);
  visibilityChanged.subscribe(({ parent }) => {
    if (parent && openBars().some(([, bar]) => bar.fields.includes(parent.nativeId))) clock.schedule(0, refit);
  });
  // A field's width changes with its parameters, and when its label or its buttons arrive.
  laidOut.subscribe((moved) => {
    const fields = new Set(openBars().flatMap(([, bar]) => bar.fields));
    if ([...moved].some((view) => fields.has(view.nativeId))) refit();
  });
  // Where the bar has no room for the prompt, it appears briefly over the model. Selecting needs no explanation.
  viewing.tools.promptChanged.subscribe((prompt) => {
    const isHidden = openBars().some(
      ([, bar]) => !isWide(bar, screen.width) && fitBar(bar).hidden.has(TOOL_PROMPT_FIELD),
    );
    if (isHidden) ui.notifier.show(viewing.tools.isDefaultActive ? '' : prompt);
  });
  ui.onControlOpening('StatusBar', ({ uniqueId, options }) => {
    if (!('wide' in options)) return options;
    const configuration = options as StatusBarConfiguration;
    bars.set(uniqueId, configuration);
    // A bar that an earlier stage left keeps its fields, whatever the options say, and a new bar shows them all.
    arrangements.delete(configuration.id);
    clock.schedule(0, refit);
    return { ...options, ...arrangeFields(configuration, screen.width, 0) };
  });
}

function isEmpty({ children }: NativeView): boolean {
  return children.length > 0 && children.every(({ isVisible }) => !isVisible);
}

function isWide({ wide }: StatusBarConfiguration, room: number): boolean {
  return room >= wide.minScreenWidth;
}

/** A bar without a prompt is treated like one that has no room for it. */
function fitFields(
  { fields, dispensable = [] }: StatusBarConfiguration,
  room: number,
  widths: Map<string, number>,
  silent: string[],
): Fit {
  const hidden = new Set([TOOL_PROMPT_FIELD, ...silent]);
  const measureRest = () => {
    const shown = fields.filter((id) => !hidden.has(id)).map((id) => widths.get(id) ?? 0);
    return room - shown.reduce((sum, width) => sum + width + GAP, MARGIN - GAP);
  };
  for (const id of dispensable) if (measureRest() < 0) hidden.add(id);
  const promptWidth = Math.min(Math.max(0, measureRest() - PROMPT_FRAME), MAX_PROMPT_WIDTH);
  if (fields.includes(TOOL_PROMPT_FIELD) && promptWidth >= MIN_PROMPT_WIDTH) hidden.delete(TOOL_PROMPT_FIELD);
  return { hidden, promptWidth };
}

function arrangeFields(bar: StatusBarConfiguration, room: number, minDockedTextWidth: number): StatusBarContent {
  const { params } = isWide(bar, room) ? bar.wide : bar.narrow;
  const describe = (id: string): StatusFieldItem => {
    if (id === TOOL_PROMPT_FIELD)
      return { StatusFieldId: id, StatusFieldName: 'TextStatusField', StatusFieldParams: { minDockedTextWidth } };
    const defaultIconPath = bar.icons?.[id];
    if (defaultIconPath)
      return { StatusFieldId: id, StatusFieldName: 'IconStatusField', StatusFieldParams: { defaultIconPath } };
    return { StatusFieldId: id, StatusFieldName: id, StatusFieldParams: params[id] ?? {} };
  };
  return { fields: bar.fields, items: Object.fromEntries(bar.fields.map((id) => [id, describe(id)])) };
}
