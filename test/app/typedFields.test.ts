/*
 * Enters the same texts into fields of very different parts of the app and expects one meaning
 * from all of them, in three languages. `startIn` gives each language a fresh app, and an entry of
 * `FIELDS` knows how to put a text into its field and get the resulting value back. `kind` selects
 * which of a text's two expected readings applies: '3250 mm' is 3.25 as a length but is refused as
 * a plain number.
 */
import { describe, expect, test, vi } from 'vitest';
import type { PortableUiEditTextView } from '../../host/views/text/PortableUiEditTextView';

/**
 * Stands for the different ways in which a field declines a text: an error, a missing value or a
 * zero.
 */
const REFUSED = 'refused';
type Reading = number | typeof REFUSED;

/** What each text means where a length or a number is typed, and metres are set. */
const TEXTS: { text: string; length: Reading; number: Reading }[] = [
  { text: '3.25', length: 3.25, number: 3.25 },
  { text: '3,25', length: 3.25, number: 3.25 },
  { text: '３．２５', length: 3.25, number: 3.25 },
  { text: '3250 mm', length: 3.25, number: REFUSED },
  { text: `10' 8"`, length: 3.2512, number: REFUSED },
  { text: '3 kg', length: REFUSED, number: REFUSED },
  { text: '3.2.5', length: REFUSED, number: REFUSED },
  { text: '3.250,5', length: 3250.5, number: 3250.5 },
  { text: `3'250`, length: 3250, number: 3250 },
];
/** "3.250" or "3,250" has the language's decimal sign; the other one can mean two things. */
const ofLanguage = (language: string) => {
  // Languages other than German take the second pair, which suits both English and Japanese here.
  const [decimal, ambiguous] = language === 'de' ? ['3,250', '3.250'] : ['3.250', '3,250'];
  return [
    { text: decimal, length: 3.25, number: 3.25 },
    { text: ambiguous, length: REFUSED, number: REFUSED },
  ] as typeof TEXTS;
};

/** Starts the app in a language. Many modules read it when they are imported. */
async function startIn(language: string) {
  // Modules that are already loaded would keep the former language. The cache is therefore emptied
  // first, the language set next, and the app imported last; static imports of app modules at the
  // top would defeat this.
  vi.resetModules();
  const { setLanguage } = await import('../../host/language/language');
  setLanguage(language, language, { Words: {} });
  const { runApp } = await import('../startApp');
  const host = await runApp();
  const { showModel } = await import('../features/showModel');
  const view = await showModel(host);
  const { askerOf } = await import('../features/askEngine');
  return { host, view, ask: askerOf(host) };
}

type App = Awaited<ReturnType<typeof startIn>>;

/**
 * `read` may also throw, which the test takes for a refusal. It must not return 0 for a valid
 * text, as some fields use 0 as the sign of a refusal.
 */
interface Field {
  kind: 'length' | 'number';
  /** Enters a text, and returns the value that the host gets or stores. */
  read(app: App, text: string): Promise<unknown>;
}

const FIELDS: Record<string, Field> = {
  'the elevation of a section': {
    kind: 'length',
    async read({ host, ask }, text) {
      await ask('Tessivane.Method.SetSection', { name: 'Cut', description: '', type: 0 });
      host.viewing.tools.start('TessivaneTools', 'SectionCreateTool');
      await ask('Tessivane.Method.SetSectionPlaneElevation', { name: 'Cut', planeElevation: text });
      // Leaves the section tool before the result is read, so the next text starts it afresh. The
      // elevation is the third coordinate of the section's centre.
      host.viewing.tools.start('PyxTools', 'Select');
      await host.settle();
      return host.sections.current!.shape.centre[2];
    },
  },
  'the distance of the front clip': {
    kind: 'length',
    async read({ view, ask }, text) {
      await ask('Tessivane.Message.SetClipFrontDistance', {
        clipDistance: text,
        shouldOverrideUnitSystem: false,
        masterUnitOverride: 0,
        subUnitOverride: 0,
      });
      return view.state.frontClip;
    },
  },
  'the clearance of a clash job': {
    kind: 'length',
    async read({ ask }, text) {
      const units = { shouldOverrideUnitSystem: false, masterUnitOverride: 0, subUnitOverride: 0 };
      // The unit is put after whatever was typed, so '3250 mm' arrives as '3250 mm m' and must
      // still give 3.25.
      return (await ask('ClashDetection.Message.ParseDistanceString', { value: `${text} m`, ...units }))!.value;
    },
  },
  'a length in a search': {
    kind: 'length',
    async read(_, text) {
      const { readNumber } = await import('../../host/engine/search/readNumber');
      const property = { id: 1, name: 'Length', label: 'Length', group: '', type: 'double', unit: 'm' } as const;
      const { toStoredValue } = await import('../../host/engine/search/typedValues');
      const typed = { DateValue: null, DisplayValue: text, Value: text, ValueIndex: null, ValueType: null };
      // The search works with a range around the typed number, from `low` to `high`; its middle is
      // the number itself.
      const [low, high] = readNumber(property, toStoredValue(property, typed, null));
      return (low + high) / 2;
    },
  },
  'a length in a clash rule': {
    kind: 'length',
    async read(_, text) {
      const { readTypedValue } = await import('../../src/clashdetection/rules/pickers/typedValue');
      // `??` replaces a missing value alone, so a 0 would pass as a number.
      return readTypedValue(text, { propertyType: 'double', unit: 'm' }) ?? REFUSED;
    },
  },
  'an amount in a form': {
    kind: 'number',
    async read({ host }, text) {
      const { issueForm } = await import('../../host/assets/forms/issueForms');
      const form = host.forms.prepare(issueForm, {}, 'item');
      form.change({ Binding: 'Site:Issue.LabourCost', Value: text });
      return form.data.LabourCost;
    },
  },
  'the setting of a tool': {
    kind: 'number',
    async read({ host }, text) {
      const { QxDoubleInputView } = await import('../../src/pyxclientfx/toolsettings/controls/QxDoubleInputView');
      const { rootView } = await import('../screen');
      const field = rootView().AddView(new QxDoubleInputView('Settings', 'size'))!;
      // Forgets earlier messages, so that `find` below can only meet one that this text has
      // caused.
      host.sent.length = 0;
      field.SetText(text);
      const sent = host.sent.find(({ type }) => type.endsWith('OnValueChange'));
      rootView().RemoveView(field);
      // Until a number is clear, the tool has its former value, which is 0 here.
      return (sent?.data as { propertyValue: number } | undefined)?.propertyValue || REFUSED;
    },
  },
  'a property': {
    kind: 'number',
    async read({ host }, text) {
      const { EditorStand, leaveField, retype } = await import('../widgets/propertyEditors');
      const { FloatInputView } = await import('../../src/pyxclientfx/properties/inputs/FloatInputView');
      const { findViews } = await import('../screen');
      const stand = new EditorStand('float', { Value: 7 });
      const [field] = findViews(FloatInputView);
      // The field starts with 7. Emptying it first keeps that value from passing for the reading
      // of a refused text.
      retype(host, field, '');
      host.nativeOf<PortableUiEditTextView>(field).edit(text, text.length);
      leaveField(host);
      // A refused text leaves the field empty, which counts as 0.
      return Number(stand.commits[0]) || REFUSED;
    },
  },
};

describe.each(['de', 'en', 'ja'])('in the language "%s"', (language) => {
  test('each field reads a text as it is meant, or refuses it', { timeout: 60_000 }, async () => {
    const app = await startIn(language);
    for (const [name, { kind, read }] of Object.entries(FIELDS)) {
      // `meanings` is what remains beside `text`, namely `length` and `number`, and is indexed by
      // the field's kind below.
      for (const { text, ...meanings } of [...TEXTS, ...ofLanguage(language)]) {
        const value = await read(app, text).catch(() => REFUSED);
        // Conversions leave tiny errors of floating point. 10' 8" is 128 inches, and 128 x 0.0254
        // is 3.2512 once it is rounded to six places.
        const rounded = typeof value === 'number' ? Number(value.toFixed(6)) : value;
        // A soft expectation lets the loops go on, so one run lists all wrong combinations of
        // field and text.
        expect.soft(rounded, `${name}: ${text}`).toBe(meanings[kind]);
      }
    }
  });
});
