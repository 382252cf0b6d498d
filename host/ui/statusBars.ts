import type { StatusBarContent, StatusFieldItem } from '../../src/pyxclientfx/statusbar/messages';
import { TOOL_PROMPT_FIELD } from '../engine/status/Status';
import type { ConfiguredUi } from './ConfiguredUi';
import type { WidgetConfiguration } from './configuration';

/** How the fields are set up on one class of screens. */
interface Arrangement {
  /** The width of everything in the bar but the text of the prompt, which gets the rest. */
  fieldsWidth: number;
  /** The load parameters, by field. */
  params: Record<string, object>;
}

export interface StatusBarConfiguration extends WidgetConfiguration {
  /** The tool prompt's id, and the registered names of the other fields, from left to right. */
  fields: string[];
  /** The fields that give way on a narrow screen, with the screen width from which each shows. */
  minScreenWidths?: Record<string, number>;
  wide: Arrangement & { minScreenWidth: number };
  narrow: Arrangement;
}

const MAX_PROMPT_WIDTH = 360;
const MIN_PROMPT_WIDTH = 80;

/** Fields have fixed widths, so the host fits them to the screen when a status bar opens and when the width changes. */
export function serveStatusBars(ui: ConfiguredUi): void {
  const { clock, screen, screenWidthChanged, viewing } = ui.host;
  const bars = new Map<string, StatusBarConfiguration>();
  const openBars = () => [...bars].filter(([uniqueId]) => ui.isControlOpen(uniqueId));
  const showsPrompt = (bar: StatusBarConfiguration) => promptWidth(bar, screen.width) >= MIN_PROMPT_WIDTH;
  /** The arrangement that each bar has, as JSON, by configuration id: stages that list the same id share one bar. */
  const arrangements = new Map<string, string>();

  const refit = () => {
    for (const [uniqueId, bar] of openBars()) {
      const content = arrangeFields(bar, screen.width);
      const display = Object.entries(bar.minScreenWidths ?? {})
        .map(([StatusFieldId, width]) => ({ StatusFieldId, isVisible: screen.width >= width }))
        .concat({ StatusFieldId: TOOL_PROMPT_FIELD, isVisible: showsPrompt(bar) });
      const arrangement = JSON.stringify([content, display]);
      if (arrangements.get(bar.id) === arrangement) continue;
      arrangements.set(bar.id, arrangement);
      ui.notify(uniqueId, 'refreshItemLayout', content);
      ui.notify(uniqueId, 'refreshItemDisplay', display);
    }
  };

  screenWidthChanged.subscribe(refit);
  // Where the bar has no room for the prompt, it appears briefly over the model. Selecting needs no explanation.
  viewing.tools.promptChanged.subscribe((prompt) => {
    const isHidden = openBars().some(([, bar]) => !showsPrompt(bar));
    if (isHidden) ui.notifier.show(viewing.tools.isDefaultActive ? '' : prompt);
  });
  ui.onControlOpening('StatusBar', ({ uniqueId, options }) => {
    if (!('wide' in options)) return options;
    const configuration = options as StatusBarConfiguration;
    bars.set(uniqueId, configuration);
    // A bar that an earlier stage left keeps its fields, whatever the options say, and a new bar shows them all.
    arrangements.delete(configuration.id);
    clock.schedule(0, refit);
    return { ...options, ...arrangeFields(configuration, screen.width) };
  });
}

function arrangementFor({ wide, narrow }: StatusBarConfiguration, room: number): Arrangement {
  return room >= wide.minScreenWidth ? wide : narrow;
}

function promptWidth(bar: StatusBarConfiguration, room: number): number {
  return Math.max(0, Math.min(room - arrangementFor(bar, room).fieldsWidth, MAX_PROMPT_WIDTH));
}

function arrangeFields(bar: StatusBarConfiguration, room: number): StatusBarContent {
  const { params } = arrangementFor(bar, room);
  const minDockedTextWidth = promptWidth(bar, room);
  const describe = (id: string): StatusFieldItem =>
    id === TOOL_PROMPT_FIELD
      ? { StatusFieldId: id, StatusFieldName: 'TextStatusField', StatusFieldParams: { minDockedTextWidth } }
      : { StatusFieldId: id, StatusFieldName: id, StatusFieldParams: params[id] ?? {} };
  return { fields: bar.fields, items: Object.fromEntries(bar.fields.map((id) => [id, describe(id)])) };
}
